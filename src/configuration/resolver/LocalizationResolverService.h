#pragma once
#include "configuration/resolver/ResolverService.h"

namespace configuration {

// Gets the table of the game's texts (CSV), from the server or from a copy on the device.
class LocalizationResolverService {
public:
    // The copy with this hash, else a download, else any copy. Fails when there is none.
    framework::Promise<std::string> DownloadByUrl(const std::string& url,
                                                  const std::optional<std::string>& hash) const;
    // Empty when there is no usable copy.
    framework::Promise<std::string> LoadOfflineLocalization() const;
    // The table that came with the game. It knows the keys of this version, which an older cached one may
    // lack.
    std::string EmbeddedLocalization() const;

    // For tools. They throw a GameError and cache nothing.
    static std::string DownloadByUrlSynchronous(const std::string& url);
    // Makes it the table that comes with the game whose content lies in this folder.
    static void Embed(std::string_view localization, const std::filesystem::path& contentFolder);
};

}  // namespace configuration
