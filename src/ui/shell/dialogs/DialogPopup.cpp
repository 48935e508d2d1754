/*
 * Localizes the four texts by their keys and turns the two buttons into the window's result: true
 * for accept, false for reject.
 */
#include "ui/shell/dialogs/DialogPopup.h"

#include "framework/ui/LocalizedText.h"

namespace game {

void DialogPopup::OnOpen(engine::Handle<DialogPopupUIView> view, framework::IDisposeProvider& scope) {
    framework::Localize(*view->Title, _title);
    framework::Localize(*view->Description, _description);
    framework::Localize(*view->ButtonAcceptText, _accept);
    framework::Localize(*view->ButtonRejectText, _reject);
    Subscribe(view->ButtonAccept->Clicked, scope, [this] { Close(true); });
    Subscribe(view->ButtonReject->Clicked, scope, [this] { Close(false); });
}

}  // namespace game
