/*
 * Starts install attribution with the key and application id from the constants table, and passes
 * on the listener that receives the answers.
 */
#include "app/sdk/ReferralSys.h"

#include "configuration/rules/ConstantsTable.h"
#include "engine/services/Platform.h"
#include "services/ReferralCallbacks.h"

namespace game {

void StartReferral(const configuration::ConstantsTable& constants, ReferralCallbacks& callbacks) {
    const auto& platform = engine::Platform::Current();
    // Android knows the application by its package.
    const bool isAndroid = platform.Device.kind == engine::DeviceKind::Android;
    // The id is empty on Android only; other device kinds get it.
    platform.Attribution->Start(constants.ReferralDevKey, isAndroid ? "" : constants.ReferralAppId,
                                callbacks.Listener());
}

}  // namespace game
