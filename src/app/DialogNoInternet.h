#pragma once
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "framework/ui/AUIView.h"
#include "ui/window/AWindow.h"

namespace game {

class DialogNoInternetView final : public framework::AUIView {
public:
    engine::Handle<engine::Label> Description, TextButtonOk;
    engine::Handle<engine::Button> ButtonRestart;
};
COMPONENT(DialogNoInternetView, Description, TextButtonOk, ButtonRestart)

// Tells the player that the game couldn't start, and closes when they want to try again.
class DialogNoInternet final : public AWindow<DialogNoInternetView> {
public:
    // `problem` is the key of its text; null while the game's texts haven't been loaded.
    DialogNoInternet(IWindowContext& context, const char* problem)
        : AWindow(context, "views/start/no-internet"), _problem(problem) {}

private:
    void OnOpen(engine::Handle<DialogNoInternetView> view, framework::IDisposeProvider& scope) override;

    const char* _problem;
};

}  // namespace game
