/*
 * Activates the social network, initializing it first if need be.
 */
#include "app/sdk/SocialService.h"

#include "configuration/constants/Constants.h"
#include "engine/services/Platform.h"

namespace game {

void SocialService::Initialize(bool sendActivated) const {
    auto& network = *engine::Platform::Current().Social;
    if (network.IsInitialized()) return network.Activate();
    using namespace configuration::Constants;
    // "activated" is sent only after an initialization made here; later calls just activate.
    network.Initialize(Social::AppId, Social::ClientToken, [&network, sendActivated] {
        network.Activate();
        if (sendActivated) network.Send("activated");
    });
}

}  // namespace game
