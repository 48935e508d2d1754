#pragma once

namespace configuration {
struct ConstantsTable;
}

namespace game {

class ReferralCallbacks;

// Starts the service that attributes installs to campaigns; the callbacks get its answers.
void StartReferral(const configuration::ConstantsTable& constants, ReferralCallbacks& callbacks);

}  // namespace game
