/*
 * Claims an achievement's current step inside Do: the state moves on first, then the award it
 * returns is paid through the common controller.
 */
#include "meta/achievements/AchievementsController.h"

#include "meta/MetaContext.h"
#include "meta/common/MetaCommonController.h"
#include "profile/MetaState.h"
#include "profile/achievements/AchievementsState.h"

namespace game {

Result<Awards> AchievementsController::TakeStep(AchievementState& achievement) {
    return Do([&]() -> Result<Awards> {
        if (achievement.Completed().Get()) return Refusal::AlreadyDone;
        const auto award = Profile.Achievements->TakeStep(achievement);
        if (!award) return Refusal::Unavailable;
        // An award that is present but empty is still a success, with nothing to pay.
        if (award->empty()) return Awards();
        return Meta.Common().ProcessAwards({Meta.Common().GetAward(*award)}, "ACHIEVEMENTS");
    });
}

}  // namespace game
