/*
 * Gets the rules as JSON and turns them into a shared object that callers can only read. For
 * stored copies and cached downloads, parsing is itself the test of whether a text is accepted,
 * and ParseInto keeps the result in a shared slot from which the caller then takes it. The static
 * methods bypass the stored document and ask ResolverService directly, so they neither read nor
 * change the copies.
 */
#include "configuration/resolver/ConfigurationResolverService.h"

#include "configuration/resolver/SecurityUtilities.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "engine/core/GameError.h"
#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/net/Url.h"

namespace configuration {
namespace {

using Rules = ConfigurationResolverService::Rules;
using Source = StoredDocument::Source;

struct ConfigurationResolverResponse {
    std::string CompressedUrl;
};
DESCRIBE(ConfigurationResolverResponse, CompressedUrl)

const StoredDocument ConfigurationDocument("Configuration/fbase", "configuration");

// Null when the text can't be read.
Rules ParseConfiguration(const std::string& json, Source source = Source::Download) {
    if (json.empty()) return nullptr;
    try {
        auto rules = std::make_shared<std::optional<LogicalConfiguration>>();
        engine::ReadJson(json, *rules);
        // The returned pointer points at the rules inside the optional but shares ownership of the
        // whole optional, so nothing is copied. A text that leaves the optional empty counts as
        // unreadable.
        return *rules ? Rules(rules, &**rules) : nullptr;
    } catch (const engine::GameError& error) {
        // A bad download is only a warning, a bad copy an error. Callers that name no source count
        // as downloads.
        if (source == Source::Download) {
            engine::Log::Warning(std::string("Exception while deserializing configuration - ") +
                                 error.what());
        } else {
            engine::Log::Error(std::string("Error while deserializing configuration - ") + error.what());
        }
        return nullptr;
    }
}

// Keeps the rules that it accepts.
StoredDocument::Accept ParseInto(const std::shared_ptr<Rules>& rules) {
    // The lambda holds its own share of the slot, so the slot outlives the function that made it.
    // Each try overwrites the slot, and a refused text leaves null in it.
    return [rules](const std::string& json, Source source) {
        *rules = ParseConfiguration(json, source);
        return *rules != nullptr;
    };
}

Rules LoadCopy() {
    auto rules = std::make_shared<Rules>();
    // No hash is asked for, so any copy that parses will do. If none does, the slot stays null.
    ConfigurationDocument.LoadOffline(std::nullopt, ParseInto(rules));
    return *rules;
}

}  // namespace

framework::Promise<Rules> ConfigurationResolverService::DownloadByUrl(
    const std::string& url, const std::optional<std::string>& hash) const {
    auto rules = std::make_shared<Rules>();
    // The promise delivers the accepted text, which is ignored here because the slot already holds
    // the rules parsed from it.
    return ResolverService::Resolve(ConfigurationDocument, url, hash, ParseInto(rules))
        .Then([rules](const std::string&) { return *rules; });
}

framework::Promise<Rules> ConfigurationResolverService::LoadOfflineConfiguration() const {
    // The copy is read and parsed during this call, so the caller waits for it and gets a promise
    // that is already resolved.
    return framework::Promise<Rules>::Resolved(LoadCopy());
}

Rules ConfigurationResolverService::FallBack() const {
    // The copy has to be forgotten first, or LoadCopy could return the very rules that failed.
    ConfigurationDocument.Forget();
    return LoadCopy();
}

Rules ConfigurationResolverService::DownloadByName(const ConfigurationResolverSettings& settings,
                                                   const std::string& name) {
    // Takes two requests: the first reply only names the address of the packed rules, and the
    // second fetches them. An empty answer counts as a failure in both.
    const auto reply =
        ResolverService::MakeAPIRequest(engine::WithQuery(settings.ResolverAddress, {{"name", name}}));
    if (!reply || reply->empty()) throw engine::GameError("Failed to resolve configuration " + name);
    const auto packed =
        ResolverService::Download(engine::ReadJson<ConfigurationResolverResponse>(*reply).CompressedUrl);
    if (!packed || packed->empty()) throw engine::GameError("Failed to download configuration " + name);
    const Rules rules = ParseConfiguration(SecurityUtilities::Decompress(*packed));
    if (!rules) throw engine::GameError("Failed to parse downloaded configuration " + name);
    return rules;
}

Rules ConfigurationResolverService::Grab(const ConfigurationResolverSettings& settings,
                                         const std::string& name) {
    const auto json =
        ResolverService::MakeAPIRequest(engine::WithQuery(settings.GrabberAddress, {{"name", name}}));
    // The reply is the JSON itself, so there is nothing to unpack. A missing reply becomes an
    // empty text, which parses to null and ends in the same error as a bad one.
    const Rules rules = ParseConfiguration(json.value_or(""));
    if (!rules) throw engine::GameError("Could not parse grabbed configuration with name " + name);
    return rules;
}

Rules ConfigurationResolverService::DownloadByUrlSynchronous(const std::string& url) {
    return ParseConfiguration(ResolverService::DownloadUnpacked(url));
}

}  // namespace configuration
