#pragma once
#include "engine/core/Describe.h"

namespace game {

struct TutorialSnapshot {
    bool TutorialTalentAcquired = false;
    bool TutorialChestOpened = false;
    bool TutorialItemEquipped = false;
    bool TutorialFuseCompleted = false;
    bool TutorialEventsViewed = false;
    bool CoreTutorialCompleted = false;
    bool CoreTutorialFullCompleted = false;
    bool TutorialItemUpgraded = false;
    bool TavernSplashShown = false;
    bool TutorialTavernViewed = false;
    bool TavernWitchSplashShown = false;
    bool TutorialWitchViewed = false;
    bool LeaderboardsSplashShown = false;
};

DESCRIBE(TutorialSnapshot, TutorialTalentAcquired, TutorialChestOpened, TutorialItemEquipped,
         TutorialFuseCompleted, TutorialEventsViewed, CoreTutorialCompleted, CoreTutorialFullCompleted,
         TutorialItemUpgraded, TavernSplashShown, TutorialTavernViewed, TavernWitchSplashShown,
         TutorialWitchViewed, LeaderboardsSplashShown)

}  // namespace game
