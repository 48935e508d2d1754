/*
 * Declares the settings window. Its view holds a button and a pair of pictures for each of music
 * and sounds, plus the language's title and the version line.
 */
#pragma once
#include "engine/core/Describe.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "framework/ui/AUIView.h"
#include "ui/shell/AMainWindow.h"

namespace game {

class DialogSettingsUIView final : public framework::AUIView {
public:
    engine::Handle<engine::Button> ButtonChangeLanguage, ButtonMusic, ButtonSounds;
    engine::Handle<engine::Label> TitleLanguage, Version;
    // In each pair one is shown at a time, as both follow the same flag in opposite ways.
    engine::Handle<engine::SceneObject> SoundEnabled, SoundDisabled, MusicEnabled, MusicDisabled;
};
DESCRIBE(DialogSettingsUIView, ButtonChangeLanguage, ButtonMusic, ButtonSounds, TitleLanguage, Version,
         SoundEnabled, SoundDisabled, MusicEnabled, MusicDisabled)

// Music, sounds and language. Another language builds the menu anew.
class DialogSettings final : public AMainWindow<DialogSettingsUIView> {
public:
    explicit DialogSettings(IMainScreenCtx& main) : AWindow(main, "views/settings") {}

private:
    void OnOpen(engine::Handle<DialogSettingsUIView> view, framework::IDisposeProvider& scope) override;
    // Opens the choice of language and reloads the menu only if it has changed.
    void ChangeLanguage();
};

}  // namespace game
