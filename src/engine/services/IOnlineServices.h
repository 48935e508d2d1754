#pragma once
#include <string>

#include "engine/core/Callback.h"

namespace engine {

// The online services that the other ones build on.
class IOnlineServices {
public:
    virtual ~IOnlineServices() = default;
    // `error` is empty when they are ready.
    virtual void Initialize(const std::string& environment,
                            Callback<void(const std::string& error)> done) = 0;
};

}  // namespace engine
