/*
 * Lets the player mute music and sounds and change the language. The switches write straight to
 * the audio flags and are redrawn by the flags' own subscriptions. A new language goes through a
 * window of its own; its texts are loaded first, and then the menu is reloaded or the old choice
 * restored.
 */
#include <algorithm>

#include "configuration/application/ApplicationContext.h"
#include "configuration/application/GameSettings.h"
#include "configuration/constants/Localization.h"
#include "engine/core/Guard.h"
#include "framework/services/ILocalizationService.h"
#include "services/IAudioController.h"
#include "services/IRootCtx.h"
#include "ui/screen/MenuWindows.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

struct SettingsView final : View {
    Button ButtonChangeLanguage, ButtonMusic, ButtonSounds;
    Text TitleLanguage, Version;
    Widget SoundEnabled, SoundDisabled, MusicEnabled, MusicDisabled;
};
COMPONENT(SettingsView, ButtonChangeLanguage, ButtonMusic, ButtonSounds, TitleLanguage, Version, SoundEnabled,
          SoundDisabled, MusicEnabled, MusicDisabled)

using configuration::GameSettings;
using engine::Handle;

// Music, sounds and language. Another language builds the menu anew.
class SettingsContext final : public MainWindow<SettingsView> {
public:
    explicit SettingsContext(IMainScreenCtx& main) : MainWindow(main, "views/menu/settings") {}

private:
    void OnOpen(Handle<SettingsView> view, Scope& scope) override {
        GameSettings::Current().Language().Subscribe(scope, [view](const std::string& language) {
            const auto& all = configuration::Constants::Localization::SupportedLanguages;
            // A language that isn't in the list is shown under the name of the first one, so the
            // list may not be empty.
            const auto found =
                std::ranges::find(all, language, [](auto& one) { return std::string(one.Key); });
            view->TitleLanguage->SetText((found == all.end() ? all.front() : *found).Name);
        });
        // The button only flips the flag, and the pictures follow the flag, so they stay right
        // when something else mutes. The click handler keeps a reference to muted, which has to
        // outlive the scope.
        const auto bindSwitch = [&scope](IAudioController::Flag& muted, Handle<engine::Button> button,
                                         Handle<engine::SceneObject> on, Handle<engine::SceneObject> off) {
            muted.Subscribe(scope, [on, off](bool isMuted) {
                on->SetActive(!isMuted);
                off->SetActive(isMuted);
            });
            Subscribe(button->Clicked, scope, [&muted] { muted.Set(!muted.Get()); });
        };
        IRootCtx& root = Game().RootCtx();
        bindSwitch(root.Audio().MuteMusic(), view->ButtonMusic, view->MusicEnabled, view->MusicDisabled);
        bindSwitch(root.Audio().MuteSounds(), view->ButtonSounds, view->SoundEnabled, view->SoundDisabled);

        const auto& application = root.ApplicationContext();
        // Only who tries another build has to know which.
        const std::string type = application.Type() == "production" ? "" : application.Type() + " ";
        // Type "test", version "1.0" and key "a" give "test 1.0 a"; in production it is "1.0 a".
        view->Version->SetText(type + application.Version() + " " + application.ABKey());
        Subscribe(view->ButtonChangeLanguage->Clicked, scope, [this] { ChangeLanguage(); });
    }

    void ChangeLanguage() {
        // Read before the window opens, because afterwards the setting already holds the new
        // choice.
        const std::string before = GameSettings::Current().Language().Get();
        LanguageWindow(Main())->Open(*this).Then(*this, [this, before](bool changed) {
            if (!changed) return;
            // Loading may fail. The guard turns that into false, so the handler can go on and undo
            // the choice.
            const bool isRead = engine::Guard("language", [this] {
                Game().LocalizationService().LoadLanguage(GameSettings::Current().Language().Get());
            });
            if (isRead) return Main().MainMenuCtx().Reload();
            // Puts the setting back, and with it the title, which follows the setting. The menu
            // isn't reloaded, and the player is told why nothing changed.
            GameSettings::Current().UpdateLanguage(before);
            Main().Explain(Refusal::Unavailable);
        });
    }
};

}  // namespace

Window<> SettingsWindow(IMainScreenCtx& main) { return Make<SettingsContext>(main); }

const NamedWindow Settings("settings", SettingsWindow);

}  // namespace game
