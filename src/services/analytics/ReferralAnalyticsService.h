#pragma once
#include <string>

#include "services/analytics/Parameters.h"

namespace game {

// Events for the service that attributes installs to campaigns. It takes texts only.
class ReferralAnalyticsService {
public:
    explicit ReferralAnalyticsService(std::string appType) : _appType(std::move(appType)) {}

    void SetupUserId(const std::string& userId) const;
    void Custom(const std::string& event, const Parameters& parameters = {}) const;

private:
    std::string _appType;
};

}  // namespace game
