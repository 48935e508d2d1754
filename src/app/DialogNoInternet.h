#pragma once
#include "engine/core/Describe.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/shell/AppearDialogAnimator.h"

namespace game {

// Tells the player that the game couldn't start. It speaks before any text has been loaded.
class DialogNoInternet final : public engine::Component {
public:
    engine::Handle<engine::Label> Description, TextButtonOk;
    engine::Handle<engine::Button> ButtonRestart;
    engine::Handle<AppearDialogAnimator> Animator;

    void ShowNoInternet(framework::Action onReboot);
    // The same with the texts of the game, for later.
    void ShowInternetUnavailable(framework::Action restartLoad);

private:
    engine::Connection _restart;
};

DESCRIBE(DialogNoInternet, Description, TextButtonOk, ButtonRestart, Animator)

}  // namespace game
