/*
 * Declares a reusable question window that returns a bool. It builds on the plain window context,
 * not the main screen's, and holds its texts as keys until opening, when they are localized into
 * the view.
 */
#pragma once
#include "engine/core/Describe.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "framework/ui/AUIView.h"
#include "ui/shell/AWindow.h"

namespace game {

class DialogPopupUIView final : public framework::AUIView {
public:
    engine::Handle<engine::Label> Title, Description, ButtonAcceptText, ButtonRejectText;
    engine::Handle<engine::Button> ButtonAccept, ButtonReject;
};
DESCRIBE(DialogPopupUIView, Title, Description, ButtonAcceptText, ButtonRejectText, ButtonAccept,
         ButtonReject)

// A question with two answers, on any screen; true when the player accepts. Its texts are given by their
// keys.
class DialogPopup final : public AWindow<DialogPopupUIView, bool> {
public:
    // Four strings in a row: title, description, accept, reject. Swapped ones still compile, so
    // mind the order. They are taken by value and moved into the fields.
    DialogPopup(IWindowContext& context, std::string title, std::string description, std::string accept,
                std::string reject)
        : AWindow(context, "views/popup"),
          _title(std::move(title)),
          _description(std::move(description)),
          _accept(std::move(accept)),
          _reject(std::move(reject)) {}

private:
    void OnOpen(engine::Handle<DialogPopupUIView> view, framework::IDisposeProvider& scope) override;

    std::string _title, _description, _accept, _reject;
};

}  // namespace game
