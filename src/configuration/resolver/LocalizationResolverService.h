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
};

}  // namespace configuration
