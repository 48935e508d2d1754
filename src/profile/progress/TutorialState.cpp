/*
 * Links the tutorial steps to the named flags of a snapshot through one table of member pointers,
 * which saving and loading both walk by index. A flag's position in the table must equal the value
 * of its step, or progress is stored under another step.
 */
#include "profile/progress/TutorialState.h"

namespace game {
namespace {

// In the order of the steps.
constexpr bool TutorialSnapshot::*Members[] = {
    &TutorialSnapshot::TutorialTalentAcquired, &TutorialSnapshot::TutorialChestOpened,
    &TutorialSnapshot::TutorialItemEquipped,   &TutorialSnapshot::TutorialItemUpgraded,
    &TutorialSnapshot::TutorialFuseCompleted,  &TutorialSnapshot::TutorialEventsViewed,
    &TutorialSnapshot::TutorialTavernViewed,   &TutorialSnapshot::TutorialWitchViewed,
    &TutorialSnapshot::CoreTutorialCompleted,  &TutorialSnapshot::CoreTutorialFullCompleted,
    &TutorialSnapshot::TavernSplashShown,      &TutorialSnapshot::TavernWitchSplashShown,
    &TutorialSnapshot::LeaderboardsSplashShown};

}  // namespace

void TutorialState::Reset() {
    // Read before Restore overwrites every flag; the ones not named below take the snapshot's
    // defaults.
    const bool started = Reached(TutorialStep::CoreTutorialFullCompleted).Get();
    const TutorialSnapshot fresh{.CoreTutorialFullCompleted = started};
    Restore(&fresh);
}

TutorialSnapshot TutorialState::Store() const {
    // Stops the build when table and array differ in length, but can't notice a wrong order.
    static_assert(std::size(Members) == std::tuple_size_v<decltype(_reached)>);
    TutorialSnapshot snapshot;
    for (std::size_t i = 0; i < _reached.size(); ++i) snapshot.*Members[i] = _reached[i].Get();
    return snapshot;
}

void TutorialState::Restore(const TutorialSnapshot* snapshot) {
    if (!snapshot) return;
    for (std::size_t i = 0; i < _reached.size(); ++i) _reached[i].Set(snapshot->*Members[i]);
}

}  // namespace game
