#pragma once
#include <optional>
#include <string>

#include "engine/core/Describe.h"

namespace configuration {

enum class ConfigurationUpdateStatus {
    Ok,
    Offline,    // the login failed
    Available,  // there is a newer version of the application
    Required,   // which the player must install first
};
DESCRIBE_ENUM(ConfigurationUpdateStatus, Ok, Offline, Available, Required)

// What the login said: the state of the application, and where rules and texts are to be had.
struct LogInResolution {
    bool Succeeded = false;
    ConfigurationUpdateStatus UpdateStatus = ConfigurationUpdateStatus::Offline;
    std::string ABKey;
    std::optional<std::string> Configuration;  // its name
    // Of the unpacked documents; without a hash any copy on the device will do.
    std::optional<std::string> ConfigurationHash, LocalizationHash;
    std::string ConfigurationUrl, LocalizationUrl;
};
DESCRIBE(LogInResolution, Succeeded, UpdateStatus, ABKey, Configuration, ConfigurationHash, LocalizationHash,
         ConfigurationUrl, LocalizationUrl)

}  // namespace configuration
