#include "services/analytics/InsightAnalyticsService.h"

#include "engine/services/Platform.h"

namespace game {
namespace {

// Parameters that the service itself understands.
constexpr const char* Value = "value";
constexpr const char* Currency = "currency";

engine::IAnalytics& Service() { return *engine::Platform::Current().Analytics; }

}  // namespace

InsightAnalyticsService::InsightAnalyticsService(const std::string& deviceId, const std::string& appType,
                                                 const std::string& appVersion, bool offlineConfiguration,
                                                 const std::string& abKey) {
    Service().SetProperty("device_id", deviceId);
    Service().SetProperty("app_type", appType);
    Service().SetProperty("app_version", appVersion);
    Service().SetProperty("offline", offlineConfiguration ? "offline" : "online");
    Service().SetProperty("ab_key", abKey);
}

void InsightAnalyticsService::SetupUserId(const std::string& userId) const { Service().SetUserId(userId); }

void InsightAnalyticsService::SetupCampaign(const std::string& campaign,
                                            const std::string& mediaSource) const {
    Service().SetProperty("campaign", campaign);
    Service().SetProperty("media_source", mediaSource);
}

void InsightAnalyticsService::Custom(const std::string& event, const Parameters& parameters) const {
    Service().Send(event, parameters.All());
}

void InsightAnalyticsService::PurchaseConversion(double revenue) const {
    Custom("c_purchase", Parameters().Add(Value, revenue).Add(Currency, "USD"));
}

void InsightAnalyticsService::RaidConversion(std::int32_t raid) const {
    Custom("c_raid", Parameters().Add(Value, raid));
}

void InsightAnalyticsService::AdConversion() const { Custom("c_ad", Parameters().Add(Value, 1)); }

}  // namespace game
