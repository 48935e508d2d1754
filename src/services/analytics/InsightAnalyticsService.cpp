/*
 * Passes events and facts about the player on to the platform's analytics. Properties and the user
 * id go through a guard, events don't. The conversions are ordinary events with fixed names that
 * reach the service by way of Custom.
 */
#include "services/analytics/InsightAnalyticsService.h"

#include "engine/core/Guard.h"
#include "engine/services/Platform.h"

namespace game {
namespace {

// Parameters that the service itself understands.
constexpr const char* Value = "value";
constexpr const char* Currency = "currency";

engine::IAnalytics& Service() { return *engine::Platform::Current().Analytics; }

// Something about the player that can't be told is no reason not to play.
void SetProperty(const char* name, const std::string& value) {
    engine::Guard("analytics property", [&] { Service().SetProperty(name, value); });
}

}  // namespace

InsightAnalyticsService::InsightAnalyticsService(const std::string& deviceId, const std::string& appType,
                                                 const std::string& appVersion, bool offlineConfiguration,
                                                 const std::string& abKey) {
    SetProperty("device_id", deviceId);
    SetProperty("app_type", appType);
    SetProperty("app_version", appVersion);
    // Told as a word, since SetProperty takes texts.
    SetProperty("offline", offlineConfiguration ? "offline" : "online");
    SetProperty("ab_key", abKey);
}

void InsightAnalyticsService::SetupUserId(const std::string& userId) const {
    // Guarded, so that WrapperAnalyticsService::SetUserId goes on to the attribution service if
    // this fails.
    engine::Guard("user id of the analytics", [&] { Service().SetUserId(userId); });
}

void InsightAnalyticsService::SetupCampaign(const std::string& campaign,
                                            const std::string& mediaSource) const {
    SetProperty("campaign", campaign);
    SetProperty("media_source", mediaSource);
}

void InsightAnalyticsService::Custom(const std::string& event, const Parameters& parameters) const {
    Service().Send(event, parameters.All());
}

void InsightAnalyticsService::PurchaseConversion(double revenue) const {
    // The currency is fixed, so the revenue has to be converted to dollars beforehand.
    Custom("c_purchase", Parameters().Add(Value, revenue).Add(Currency, "USD"));
}

void InsightAnalyticsService::RaidConversion(std::int32_t raid) const {
    // The value is the number that TrackRunEnded passes, the run's index plus 1.
    Custom("c_raid", Parameters().Add(Value, raid));
}

// An ad counts as 1, so the sum of the values is the number of ads.
void InsightAnalyticsService::AdConversion() const { Custom("c_ad", Parameters().Add(Value, 1)); }

}  // namespace game
