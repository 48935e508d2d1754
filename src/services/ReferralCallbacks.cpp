/*
 * Turns the service's answers into a resolved promise or a line in the log.
 */
#include "services/ReferralCallbacks.h"

#include "services/ExternalLoggerService.h"

namespace game {

engine::IAttribution::Listener ReferralCallbacks::Listener() {
    const engine::Handle<ReferralCallbacks> self = this;
    const auto report = [self](const char* what) {
        return [self, what](const std::string& error) {
            // Checked when the answer comes, for the component or its logger may not be there by
            // then.
            if (self && self->_logger) self->_logger->Log(what + error);
        };
    };
    return {
        .conversionData = [data = _conversionData](const Data& found) { data.Resolve(found); },
        .conversionFailed = report("Referral Conversion Failed - "),
        .attributionFailed = report("Referral Attribution Failed - "),
    };
}

}  // namespace game
