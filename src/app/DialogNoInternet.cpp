/*
 * Fills the window with its text and closes it when the button is clicked. Given a key, it
 * localizes the text; with a null key it chooses between built-in Russian and English strings.
 */
#include "app/DialogNoInternet.h"

#include "configuration/application/GameSettings.h"
#include "configuration/constants/Localization.h"
#include "framework/ui/LocalizedText.h"

namespace game {

using namespace configuration::Constants::Localization;

void DialogNoInternet::OnOpen(engine::Handle<DialogNoInternetView> view, framework::IDisposeProvider& scope) {
    if (_problem) {
        framework::Localize(*view->Description, _problem);
        framework::Localize(*view->TextButtonOk, POPUP_NO_INTERNET_ACCEPT);
    } else {
        // Compared with "ru" alone, so a player whose language is "de" reads English.
        const bool isRussian = configuration::GameSettings::Current().Language().Get() == "ru";
        view->Description->SetText(isRussian ? RUS_NO_INTERNET_TEXT : ENG_NO_INTERNET_TEXT);
        view->TextButtonOk->SetText(isRussian ? RUS_NO_INTERNET_BUTTON : ENG_NO_INTERNET_BUTTON);
    }
    Subscribe(view->ButtonRestart->Clicked, scope, [this] { Close(); });
}

}  // namespace game
