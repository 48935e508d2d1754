#pragma once
#include <string>

#include "engine/core/Callback.h"

namespace engine {

// Tells the makers of the game what went wrong on a player's device.
class ICrashReports {
public:
    virtual ~ICrashReports() = default;
    // `status` is "Available", or the name of what is missing.
    virtual void Start(Callback<void(const std::string& status)> done) = 0;
    virtual void Report(const std::string& message, const std::string& stackTrace,
                        const std::string& source) = 0;
};

}  // namespace engine
