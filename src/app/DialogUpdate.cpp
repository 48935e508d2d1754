#include "app/DialogUpdate.h"

#include "configuration/application/GameSettings.h"
#include "configuration/constants/Constants.h"
#include "configuration/constants/Localization.h"
#include "engine/scene/SceneObject.h"
#include "engine/services/Platform.h"

namespace game {

using namespace configuration::Constants::Localization;

void DialogUpdate::ShowUpdateAvailable(framework::Action startGame) {
    Show(UPDATE_AVAILABLE_DESCRIPTION_EN, UPDATE_AVAILABLE_DESCRIPTION_RU, true);
    _continue = ButtonContinue->Clicked.Connect([this, startGame] {
        Animator->Reverse().Then([self = engine::Handle(this), startGame](framework::Unit) {
            if (self) self->Owner().SetActive(false);
            startGame();
        });
    });
}

void DialogUpdate::ShowUpdateRequired() {
    Show(UPDATE_REQUIRED_DESCRIPTION_EN, UPDATE_REQUIRED_DESCRIPTION_RU, false);
}

void DialogUpdate::Show(const char* english, const char* russian, bool canSkip) {
    const bool isRussian = configuration::GameSettings::Current().Language().Get() == "ru";
    Owner().SetActive(true);
    Description->SetText(isRussian ? russian : english);
    TextButtonSkip->SetText(isRussian ? UPDATE_BUTTON_SKIP_RU : UPDATE_BUTTON_SKIP_EN);
    TextButtonOk->SetText(isRussian ? UPDATE_BUTTON_OK_RU : UPDATE_BUTTON_OK_EN);
    ButtonContinue->Owner().SetActive(canSkip);
    _update = ButtonUpdate->Clicked.Connect(
        [] { engine::Platform::Current().OpenWebPage(configuration::Constants::GOOGLE_PLAY_UPDATE_URL); });
    Animator->Play();
}

}  // namespace game
