#pragma once
#include <map>
#include <string>

#include "engine/scene/Component.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/services/IAttribution.h"
#include "framework/lifetime/Ref.h"
#include "framework/promises/Promise.h"

namespace game {

class ExternalLoggerService;

// Hears from the attribution service which campaign brought the player here. Stands in the first scene, so
// that late answers find it.
class ReferralCallbacks final : public engine::Component {
public:
    using Data = std::map<std::string, std::string>;

    void InjectLogger(framework::Ref<ExternalLoggerService> logger) { _logger = logger; }
    // Stays pending when the service never says.
    framework::Promise<Data> GetConversionData() const { return _conversionData; }
    // What to hand to the service.
    engine::IAttribution::Listener Listener();

private:
    framework::Pending<Data> _conversionData;
    framework::Ref<ExternalLoggerService> _logger;
};
COMPONENT(ReferralCallbacks)

}  // namespace game
