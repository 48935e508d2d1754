/*
 * Binds the settings window to the stored language and the audio flags. Taps on the switches only
 * change a flag, and the pictures follow through its subscription. Changing the language goes
 * through another window and ends in a reload of the menu.
 */
#include "ui/shell/dialogs/DialogSettings.h"

#include <algorithm>

#include "configuration/application/ApplicationContext.h"
#include "configuration/application/GameSettings.h"
#include "configuration/constants/Localization.h"
#include "framework/services/ILocalizationService.h"
#include "services/IAudioController.h"
#include "services/IRootCtx.h"

namespace game {

using configuration::GameSettings;
using engine::Handle;

void DialogSettings::OnOpen(Handle<DialogSettingsUIView> view, framework::IDisposeProvider& scope) {
    GameSettings::Current().Language().Subscribe(scope, [view](const std::string& language) {
        const auto& all = configuration::Constants::Localization::SupportedLanguages;
        // Keys are turned into std::string to compare with the stored language. An unknown one
        // shows the name of the first supported language, so the list mustn't be empty.
        const auto found = std::ranges::find(all, language, [](auto& one) { return std::string(one.Key); });
        view->TitleLanguage->SetText((found == all.end() ? all.front() : *found).Name);
    });
    // The flag says muted, so the pictures are its inverse: false shows "on", a tap sets true and
    // "off" takes its place.
    const auto bindSwitch = [&scope](IAudioController::Flag& muted, Handle<engine::Button> button,
                                     Handle<engine::SceneObject> on, Handle<engine::SceneObject> off) {
        muted.Subscribe(scope, [on, off](bool isMuted) {
            on->SetActive(!isMuted);
            off->SetActive(isMuted);
        });
        Subscribe(button->Clicked, scope, [&muted] { muted.Set(!muted.Get()); });
    };
    IRootCtx& root = Context().GameCtx().RootCtx();
    bindSwitch(root.Audio().MuteMusic(), view->ButtonMusic, view->MusicEnabled, view->MusicDisabled);
    bindSwitch(root.Audio().MuteSounds(), view->ButtonSounds, view->SoundEnabled, view->SoundDisabled);

    const auto& application = root.ApplicationContext();
    view->Version->SetText(application.Type() + " " + application.Version() + " " + application.ABKey());
    Subscribe(view->ButtonChangeLanguage->Clicked, scope, [this] { ChangeLanguage(); });
}

void DialogSettings::ChangeLanguage() {
    Context().CreateDialogLanguageUIContext()->Open(*this).Then(*this, [this](bool changed) {
        // Nothing needs loading when the language is the same.
        if (!changed) return;
        // The new language is already stored when true comes back. Its texts are loaded before the
        // reload, so that the menu is built with them.
        Context().GameCtx().LocalizationService().LoadLanguage(GameSettings::Current().Language().Get());
        Context().MainMenuCtx().Reload();
    });
}

}  // namespace game
