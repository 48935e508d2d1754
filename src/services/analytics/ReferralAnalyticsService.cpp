/*
 * Hands events to the attribution service with the values turned into text, while names and order
 * stay as they were.
 */
#include "services/analytics/ReferralAnalyticsService.h"

#include "engine/core/Numbers.h"
#include "engine/services/Platform.h"

namespace game {
namespace {

// Visits a parameter's value; the generic overload takes whatever isn't text.
struct AsText {
    std::string operator()(const std::string& text) const { return text; }
    std::string operator()(auto number) const { return engine::FormatNumber(number); }
};

}  // namespace

void ReferralAnalyticsService::SetupUserId(const std::string& userId) const {
    auto& service = *engine::Platform::Current().Attribution;
    // The app type is set only here, so it reaches the service together with the user id.
    service.SetProperty("app_type", _appType);
    service.SetProperty("u_user_id", userId);
}

void ReferralAnalyticsService::Custom(const std::string& event, const Parameters& parameters) const {
    Parameters texts;
    for (const auto& [name, value] : parameters.All()) texts.Add(name, std::visit(AsText(), value));
    engine::Platform::Current().Attribution->Send(event, texts.All());
}

}  // namespace game
