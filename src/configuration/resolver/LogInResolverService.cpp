/*
 * Logs in to the configuration server and boils its answer down to a LogInResolution. LogIn and
 * LogInSynchronous share BuildUrl and BuildResolution and differ only in how they wait for the
 * request. ResolverService takes off the outer API envelope, so what arrives here is the payload
 * or nothing. Nothing becomes a resolution with Succeeded false and status Offline, the defaults
 * of the struct. The AB key makes a round trip: the context's key goes out in the query, and the
 * key in the reply is handed to the context before the resolution reads it back.
 */
#include "configuration/resolver/LogInResolverService.h"

#include "engine/core/Guard.h"
#include "engine/core/IRandom.h"
#include "engine/core/Json.h"
#include "engine/core/Text.h"
#include "engine/net/Url.h"
#include "engine/services/Platform.h"

namespace configuration {
namespace {

// The payload as the server writes it. The member names are the names in the JSON, so renaming one
// here stops it from being read.
struct LoginResponse {
    std::string UpdateStatus, ABVersion;
    std::optional<std::string> Configuration;
    // "Compressed" are the addresses of packed texts and the hashes of what is in them.
    std::optional<std::string> CompressedConfigurationHash, CompressedLocalizationHash;
    std::string CompressedConfigurationAddress, CompressedLocalizationAddress;
};
DESCRIBE(LoginResponse, UpdateStatus, ABVersion, Configuration, CompressedConfigurationHash,
         CompressedLocalizationHash, CompressedConfigurationAddress, CompressedLocalizationAddress)

std::string_view PlatformName() {
    switch (engine::Platform::Current().Device.kind) {
        case engine::DeviceKind::IPhone: return "IOS";
        case engine::DeviceKind::Android: return "Android";
        case engine::DeviceKind::Other: break;
    }
    return "Editor";
}

// Capitals and outer blanks don't matter: " Required " gives Required. An empty or unknown word
// gives Ok, so a new word on the server holds no player up. Offline never comes from here; it is
// what stays when there was no reply.
ConfigurationUpdateStatus ParseUpdateStatus(std::string_view status) {
    status = engine::Trim(status);
    if (engine::SameIgnoringCase(status, "required")) return ConfigurationUpdateStatus::Required;
    if (engine::SameIgnoringCase(status, "available")) return ConfigurationUpdateStatus::Available;
    return ConfigurationUpdateStatus::Ok;
}

}  // namespace

framework::Promise<LogInResolution> LogInResolverService::LogIn() const {
    if (_settings.LogInAddress.empty()) {
        return framework::Promise<LogInResolution>::Resolved(BuildResolution(_context, std::nullopt));
    }
    // The continuation holds its own copy of the context and not `this`, because the service may
    // be gone when the reply comes. It runs after a failed request too, with an empty reply.
    return ResolverService::MakeAPIRequestAsync(BuildUrl())
        .Then([context = _context](const ResolverService::Reply& json) {
            return BuildResolution(context, json);
        });
}

LogInResolution LogInResolverService::LogInSynchronous() const {
    if (_settings.LogInAddress.empty()) return BuildResolution(_context, std::nullopt);
    return BuildResolution(_context, ResolverService::MakeAPIRequest(BuildUrl()));
}

std::string LogInResolverService::BuildUrl() const {
    // A new seed for each call gives each login a key of its own, so two requests practically
    // never have the same address.
    engine::Random random(engine::Random::NewSeed());
    return engine::WithQuery(_settings.LogInAddress, {{"stage", _context.Type()},
                                                      {"version", _context.Version()},
                                                      {"platform", PlatformName()},
                                                      {"localization", _settings.Localization},
                                                      {"ab", _context.ABKey()},
                                                      {"key", engine::NewUuid(random)}});
}

LogInResolution LogInResolverService::BuildResolution(const ApplicationContext& context,
                                                      const ResolverService::Reply& json) {
    std::optional<LoginResponse> response;
    // `response` is assigned only after ReadJson is through, so a reply that can't be read leaves
    // it empty and the defaults below stand.
    engine::Guard("login", [&] {
        if (json && !json->empty()) response = engine::ReadJson<std::optional<LoginResponse>>(*json);
    });
    LogInResolution resolution;
    if (response) {
        // Has to come before the key is read back at the end; otherwise the resolution would carry
        // the key from before this login. Without a response that older key is the one reported.
        context.UpdateABKey(response->ABVersion);
        resolution.Succeeded = true;
        resolution.UpdateStatus = ParseUpdateStatus(response->UpdateStatus);
        resolution.Configuration = response->Configuration;
        resolution.ConfigurationHash = response->CompressedConfigurationHash;
        resolution.ConfigurationUrl = response->CompressedConfigurationAddress;
        resolution.LocalizationHash = response->CompressedLocalizationHash;
        resolution.LocalizationUrl = response->CompressedLocalizationAddress;
    }
    resolution.ABKey = context.ABKey();
    return resolution;
}

}  // namespace configuration
