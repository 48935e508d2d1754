/*
 * Sends an event with its own parameters first, then those of the context whose names it lacks.
 */
#include "services/analytics/EngineAnalyticsService.h"

#include "engine/services/Platform.h"

namespace game {

void EngineAnalyticsService::Custom(const std::string& event, Parameters parameters) const {
    parameters.AddMissing(_context);
    engine::Platform::Current().EngineAnalytics->Send(event, parameters.All());
}

}  // namespace game
