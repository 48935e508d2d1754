#pragma once
#include <optional>
#include <string>

#include "configuration/resolver/StoredDocument.h"
#include "framework/promises/Promise.h"

namespace configuration {

// Requests to the configuration server. What fails is logged and gives nothing.
class ResolverService {
public:
    using Reply = std::optional<std::string>;

    static framework::Promise<Reply> DownloadAsync(const std::string& url);
    // The payload of an API call.
    static framework::Promise<Reply> MakeAPIRequestAsync(const std::string& url);

    // The same for tools, which have no frames to wait for: all stands still until the reply is there.
    static Reply Download(const std::string& url);
    static Reply MakeAPIRequest(const std::string& url);
    // A packed text, unpacked. This one throws a GameError when it fails.
    static std::string DownloadUnpacked(const std::string& url);

    // The document's copy with this hash; else it is downloaded and cached; else any copy. Fails when there
    // is none.
    static framework::Promise<std::string> Resolve(const StoredDocument& document, const std::string& url,
                                                   const std::optional<std::string>& hash,
                                                   const StoredDocument::Accept& accept);

private:
    static Reply HandleAPIRequest(const Reply& json, const std::string& url);
};

}  // namespace configuration
