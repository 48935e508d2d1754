#include "app/DialogNoInternet.h"

#include "configuration/application/GameSettings.h"
#include "configuration/constants/Localization.h"
#include "engine/scene/SceneObject.h"
#include "framework/ui/LocalizedText.h"

namespace game {

using namespace configuration::Constants::Localization;

void DialogNoInternet::ShowNoInternet(framework::Action onReboot) {
    const bool russian = configuration::GameSettings::Current().Language().Get() == "ru";
    Owner().SetActive(true);
    Description->SetText(russian ? RUS_NO_INTERNET_TEXT : ENG_NO_INTERNET_TEXT);
    TextButtonOk->SetText(russian ? RUS_NO_INTERNET_BUTTON : ENG_NO_INTERNET_BUTTON);
    _restart = ButtonRestart->Clicked.Connect([this, onReboot] {
        Owner().SetActive(false);
        if (onReboot) onReboot();
    });
    Animator->Play();
}

void DialogNoInternet::ShowInternetUnavailable(framework::Action restartLoad) {
    Owner().SetActive(true);
    framework::Localize(*Description, POPUP_NO_INTERNET_DESCRIPTION);
    framework::Localize(*TextButtonOk, POPUP_NO_INTERNET_ACCEPT);
    _restart = ButtonRestart->Clicked.Connect([this, restartLoad] {
        Animator->Reverse().Then([self = engine::Handle(this), restartLoad](framework::Unit) {
            if (self) self->Owner().SetActive(false);
            restartLoad();
        });
    });
    Animator->Play();
}

}  // namespace game
