#pragma once
#include <memory>

#include "configuration/resolver/ConfigurationResolverSettings.h"
#include "configuration/resolver/ResolverService.h"

namespace configuration {

struct LogicalConfiguration;

// Gets the rules of the game, from the server or from a copy on the device.
class ConfigurationResolverService {
public:
    using Rules = std::shared_ptr<const LogicalConfiguration>;

    // The copy with this hash, else a download, else any copy. Fails when there is none.
    framework::Promise<Rules> DownloadByUrl(const std::string& url,
                                            const std::optional<std::string>& hash) const;
    // Null when there is no usable copy.
    framework::Promise<Rules> LoadOfflineConfiguration() const;
    // When the game can't be played by the present rules: forgets their copy and gives the one before it, the
    // embedded one last.
    Rules FallBack() const;

    // For tools: published rules by their name, and rules that are still being worked on. They throw a
    // GameError and cache nothing.
    static Rules DownloadByName(const ConfigurationResolverSettings& settings, const std::string& name);
    static Rules Grab(const ConfigurationResolverSettings& settings, const std::string& name);
    // Likewise by their address; but null when what came are no rules.
    static Rules DownloadByUrlSynchronous(const std::string& url);
};

}  // namespace configuration
