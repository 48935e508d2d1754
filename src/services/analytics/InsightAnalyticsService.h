#pragma once
#include <cstdint>
#include <string>

#include "services/analytics/Parameters.h"

namespace game {

// Events for the game's analytics, which hears of nearly everything.
class InsightAnalyticsService {
public:
    InsightAnalyticsService(const std::string& deviceId, const std::string& appType,
                            const std::string& appVersion, bool offlineConfiguration,
                            const std::string& abKey);

    void SetupUserId(const std::string& userId) const;
    void SetupCampaign(const std::string& campaign, const std::string& mediaSource) const;
    void Custom(const std::string& event, const Parameters& parameters) const;

    // What advertisers pay for.
    void PurchaseConversion(double revenue) const;  // dollars
    void RaidConversion(std::int32_t raid) const;
    void AdConversion() const;
};

}  // namespace game
