#pragma once
#include <array>

#include "framework/lifetime/ADisposable.h"
#include "framework/reactive/ReactiveProperty.h"
#include "profile/IPersistentState.h"
#include "profile/snapshots/TutorialSnapshot.h"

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

class TutorialState final : public framework::ADisposable, public IPersistentState<TutorialSnapshot> {
public:
    const framework::ReadOnlyProperty<bool>& Reached(TutorialStep step) const {
        return _reached.at(static_cast<std::size_t>(step));
    }
    void Reach(TutorialStep step) { _reached.at(static_cast<std::size_t>(step)).Set(true); }

    // Everything can be taught again, except that the game knows a journey was started.
    void Reset();

    TutorialSnapshot Store() const override;
    void Restore(const TutorialSnapshot* snapshot) override;

private:
    std::array<framework::ReactiveProperty<bool>, 13> _reached;
};

}  // namespace game
