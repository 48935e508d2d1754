#pragma once
#include <string>

namespace configuration {

// The servers that the game talks to. The defaults come from settings.cmake; tests and the driver set others.
struct ConfigurationResolverSettings {
    ConfigurationResolverSettings();

    std::string Localization;
    std::string LogInAddress;  // empty: no server, the game starts from its own copies
    std::string LoggerAddress;
    std::string GrabberAddress;          // for tools
    std::string ResolverAddress;         // for tools
    bool EmulateConnectionFail = false;  // the start treats a loaded configuration as missing
};

}  // namespace configuration
