/*
 * Fetches texts from the server, either through promises or by blocking, and decides which copy of
 * a document is used. Plain downloads give the body as it came; API requests go on through
 * HandleAPIRequest, which looks into the envelope and hands out its payload. Most failures are
 * logged and end as an empty Reply, but DownloadUnpacked throws and the promise of Resolve fails.
 */
#include "configuration/resolver/ResolverService.h"

#include "configuration/resolver/SecurityUtilities.h"
#include "engine/core/Describe.h"
#include "engine/core/GameError.h"
#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/services/Platform.h"

namespace configuration {

using engine::Log;
using framework::Promise;

// The envelope around each API payload. Body is itself a text, which the caller parses in a second
// step, as the login does.
struct APIResponse {
    int32_t StatusCode = 0;
    std::optional<std::string> Body;  // on failure a message
};
DESCRIBE(APIResponse, StatusCode, Body)

namespace {

// Nothing when it is something else, such as the page of a hotel's network.
std::string Unpack(const std::string& packed) {
    // A failure becomes an empty text, which Resolve takes for an unusable download, so it goes on
    // to the copies on the device.
    try {
        return SecurityUtilities::Decompress(engine::Trim(packed));
    } catch (const engine::GameError& error) {
        Log::Warning(std::string("Unusable download - ") + error.what());
        return {};
    }
}

}  // namespace

Promise<ResolverService::Reply> ResolverService::DownloadAsync(const std::string& url) {
    framework::Pending<Reply> reply;
    engine::Platform::Current().Http->Get(url, [reply](const engine::HttpReply& answer) {
        if (!answer) Log::Error(answer.error);
        // An answer with an empty body is still a Reply, one that holds "". Only a failed request
        // gives nullopt.
        reply.Resolve(answer ? Reply(answer.body) : std::nullopt);
    });
    return reply;
}

Promise<ResolverService::Reply> ResolverService::MakeAPIRequestAsync(const std::string& url) {
    // The address is captured by value, for the caller's string may be gone when the reply is
    // logged.
    return DownloadAsync(url).Then([url](const Reply& json) { return HandleAPIRequest(json, url); });
}

ResolverService::Reply ResolverService::Download(const std::string& url) {
    const engine::HttpReply answer = engine::Platform::Current().Http->GetNow(url);
    if (answer) return answer.body;
    Log::Error("Exception while downloading from " + url + " - " + answer.error);
    return std::nullopt;
}

ResolverService::Reply ResolverService::MakeAPIRequest(const std::string& url) {
    return HandleAPIRequest(Download(url), url);
}

std::string ResolverService::DownloadUnpacked(const std::string& url) {
    const Reply packed = Download(url);
    if (!packed) throw engine::GameError("Failed to download " + url);
    return SecurityUtilities::Decompress(engine::Trim(*packed));
}

ResolverService::Reply ResolverService::HandleAPIRequest(const Reply& json, const std::string& url) {
    if (!json || json->empty()) {
        Log::Warning("API call failed - " + url);
        return std::nullopt;
    }
    try {
        const auto response = engine::ReadJson<std::optional<APIResponse>>(*json);
        // Only 200 lets the body through. With 500 and the body "busy" the log gets "API call
        // server error - busy" and the caller gets nothing. A 200 without a body also gives
        // nothing, though no line is logged.
        if (response && response->StatusCode == 200) return response->Body;
        Log::Warning(response ? "API call server error - " + response->Body.value_or("")
                              : "API call transport error - " + url);
    } catch (const engine::GameError& error) {
        Log::Error(std::string("API call exception - ") + error.what());
    }
    return std::nullopt;
}

Promise<std::string> ResolverService::Resolve(const StoredDocument& document, const std::string& url,
                                              const std::optional<std::string>& hash,
                                              const StoredDocument::Accept& accept) {
    // A fitting copy on the device saves the request. Without a hash the first copy that `accept`
    // takes is enough, so the server is asked only when there is none.
    if (auto copy = document.LoadOffline(hash, accept))
        return Promise<std::string>::Resolved(std::move(*copy));
    // Document and `accept` are captured as copies, since the caller's references may not last
    // until the reply.
    return DownloadAsync(url).Then([document, accept](const Reply& packed) {
        const std::string content = Unpack(packed.value_or(""));
        // Saved only after `accept` agreed, so an unusable download can't push out a cached copy
        // that works.
        if (!content.empty() && accept(content, StoredDocument::Source::Download)) {
            document.SavePersistent(content);
            return content;
        }
        // The second search drops the hash: an outdated text is better than none. If that fails
        // too, the exception makes the promise fail.
        if (auto copy = document.LoadOffline(std::nullopt, accept)) return *copy;
        throw engine::GameError("Could not download " + document.Title() + " and offline was not found");
    });
}

}  // namespace configuration
