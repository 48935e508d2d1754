#pragma once
#include <string>

#include "services/analytics/Parameters.h"

namespace game {

// Events for the engine's own analytics. What is known of the player goes along with each.
class EngineAnalyticsService {
public:
    explicit EngineAnalyticsService(const std::string& appType) { _context.Add("app_type", appType); }

    void SetupUserId(const std::string& userId) { _context.Add("auth_id", userId); }
    void SetupCampaign(const std::string& campaign) { _context.Add("campaign", campaign); }
    void Custom(const std::string& event, Parameters parameters = {}) const;

private:
    Parameters _context;
};

}  // namespace game
