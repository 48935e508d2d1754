#pragma once
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "framework/ui/AUIView.h"
#include "ui/window/AWindow.h"

namespace game {

class DialogUpdateView final : public framework::AUIView {
public:
    engine::Handle<engine::Label> Description, TextButtonSkip, TextButtonOk;
    engine::Handle<engine::Button> ButtonContinue, ButtonUpdate;
};
COMPONENT(DialogUpdateView, Description, TextButtonSkip, TextButtonOk, ButtonContinue, ButtonUpdate)

// Tells the player of a newer version of the game. It closes when they choose to do without; a version that
// they have to install can't be refused. It speaks before any text has been loaded.
class DialogUpdate final : public AWindow<DialogUpdateView> {
public:
    DialogUpdate(IWindowContext& context, bool isRequired)
        : AWindow(context, "views/start/update"), _isRequired(isRequired) {}

private:
    void OnOpen(engine::Handle<DialogUpdateView> view, framework::IDisposeProvider& scope) override;

    bool _isRequired;
};

}  // namespace game
