#pragma once
#include <string>

#include "engine/core/Callback.h"

namespace engine {

// The social network that counts installs of its members.
class ISocial {
public:
    virtual ~ISocial() = default;
    virtual bool IsInitialized() const = 0;
    virtual void Initialize(const std::string& appId, const std::string& clientToken, Action done) = 0;
    virtual void Activate() = 0;
    virtual void Send(const std::string& event) = 0;
};

}  // namespace engine
