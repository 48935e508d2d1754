/*
 * Counts failed tries of each chapter in the profile and turns them into a percentage of help on
 * Normal difficulty.
 */
#include "meta/journey/RaidAbilityModController.h"

#include <algorithm>

#include "configuration/rules/LogicalConfiguration.h"
#include "profile/MetaState.h"
#include "profile/progress/RaidAbilityModState.h"

namespace game {

// One completed run forgets the chapter's failures, so help starts from nothing again.
void RaidAbilityModController::OnRaidEnded(int32_t raidIndex, bool completed) {
    DoUnsaved([&] {
        if (completed) {
            Profile.RaidAbilityMod->ClearRaidInfo(raidIndex);
        } else {
            Profile.RaidAbilityMod->AddRaidTry(raidIndex);
        }
    });
}

// With 3 tries without help, an increase after every 2 and a modifier of 10: 2 tries give 0, 3 and
// 4 give 10, 5 give 20.
int32_t RaidAbilityModController::GetModifier(int32_t raidIndex,
                                              configuration::GameDifficulty difficulty) const {
    if (difficulty != configuration::GameDifficulty::Normal) return 0;
    const auto& raids = Rules.Raids.Raids;
    const auto raid = std::ranges::find(raids, raidIndex, &configuration::RaidsConfiguration::Raid::Index);
    // An increase of 0 means no help, and would be a division by zero below.
    if (raid == raids.end() || raid->HelpIncreaseAfterTry == 0) return 0;
    const int32_t tries = Profile.RaidAbilityMod->GetRaidTries(raidIndex);
    if (tries < raid->TriesWithoutHelp) return 0;
    const int32_t steps = (tries - raid->TriesWithoutHelp) / raid->HelpIncreaseAfterTry;
    if (steps < 1) return raid->AbilityHelpModifier;
    // Multiplied in 64 bits, so many tries can't overflow before the limit of 100 applies.
    return static_cast<int32_t>(
        std::clamp<int64_t>(int64_t{raid->AbilityHelpModifier} * (int64_t{steps} + 1), 0, 100));
}

}  // namespace game
