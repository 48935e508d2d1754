#pragma once
#include "framework/reactive/ReactiveProperty.h"

namespace game {

// What the player has been shown or taught. Each is reached once.
enum class TutorialStep {
    TutorialTalentAcquired,
    TutorialChestOpened,
    TutorialItemEquipped,
    TutorialItemUpgraded,
    TutorialFuseCompleted,
    TutorialEventsViewed,
    TutorialTavernViewed,
    TutorialWitchViewed,
    CoreTutorialCompleted,      // the tutorial's levels were played or left
    CoreTutorialFullCompleted,  // a journey was started after that
    TavernSplashShown,
    TavernSplashWitchShown,
    LeaderboardsSplashShown,
};

class ITutorialState {
public:
    virtual ~ITutorialState() = default;

    virtual const framework::ReadOnlyProperty<bool>& Reached(TutorialStep step) const = 0;
};

}  // namespace game
