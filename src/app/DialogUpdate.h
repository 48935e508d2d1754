#pragma once
#include "engine/core/Describe.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/shell/AppearDialogAnimator.h"

namespace game {

// Tells the player of a newer version of the game, which they may have to install. It speaks before any text
// has been loaded.
class DialogUpdate final : public engine::Component {
public:
    engine::Handle<engine::Label> Description, TextButtonSkip, TextButtonOk;
    engine::Handle<engine::Button> ButtonContinue, ButtonUpdate;
    engine::Handle<AppearDialogAnimator> Animator;

    // `startGame` runs when the player has chosen to do without.
    void ShowUpdateAvailable(framework::Action startGame);
    // Nothing closes it.
    void ShowUpdateRequired();

private:
    void Show(const char* english, const char* russian, bool canSkip);

    engine::Connection _continue, _update;
};

DESCRIBE(DialogUpdate, Description, TextButtonSkip, TextButtonOk, ButtonContinue, ButtonUpdate, Animator)

}  // namespace game
