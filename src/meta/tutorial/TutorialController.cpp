/*
 * Passes tutorial progress on to the profile; Finish runs through Do, whereas Reach and Reset run
 * through DoUnsaved.
 */
#include "meta/tutorial/TutorialController.h"

#include "profile/MetaState.h"

namespace game {

void TutorialController::Reach(TutorialStep step) {
    DoUnsaved([&] { Profile.Tutorial->Reach(step); });
}

void TutorialController::Finish() {
    Do([&] { Profile.Tutorial->Reach(TutorialStep::CoreTutorialCompleted); });
}

void TutorialController::Reset() {
    DoUnsaved([&] { Profile.Tutorial->Reset(); });
}

}  // namespace game
