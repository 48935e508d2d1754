/*
 * Writes the window's texts straight from built-in strings, in Russian for "ru" and in English for
 * other languages, and decides by _isRequired whether the player may go on without the update.
 */
#include "app/DialogUpdate.h"

#include "configuration/application/GameSettings.h"
#include "configuration/constants/Constants.h"
#include "configuration/constants/Localization.h"
#include "engine/services/Platform.h"

namespace game {

using namespace configuration::Constants::Localization;

void DialogUpdate::OnOpen(engine::Handle<DialogUpdateView> view, framework::IDisposeProvider& scope) {
    const bool isRussian = configuration::GameSettings::Current().Language().Get() == "ru";
    const char* english = _isRequired ? UPDATE_REQUIRED_DESCRIPTION_EN : UPDATE_AVAILABLE_DESCRIPTION_EN;
    const char* russian = _isRequired ? UPDATE_REQUIRED_DESCRIPTION_RU : UPDATE_AVAILABLE_DESCRIPTION_RU;
    view->Description->SetText(isRussian ? russian : english);
    view->TextButtonSkip->SetText(isRussian ? UPDATE_BUTTON_SKIP_RU : UPDATE_BUTTON_SKIP_EN);
    view->TextButtonOk->SetText(isRussian ? UPDATE_BUTTON_OK_RU : UPDATE_BUTTON_OK_EN);
    // When the update is required, the button's owner is switched off, and with it the one click
    // that calls Close here.
    view->ButtonContinue->Owner().SetActive(!_isRequired);
    Subscribe(view->ButtonContinue->Clicked, scope, [this] { Close(); });
    // Doesn't close the window: it is still open after the page has been asked for.
    Subscribe(view->ButtonUpdate->Clicked, scope, [] {
        engine::Platform::Current().OpenWebPage(configuration::Constants::GOOGLE_PLAY_UPDATE_URL);
    });
}

}  // namespace game
