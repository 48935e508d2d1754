/*
 * Plays a sound when the button or toggle on the same object is clicked. Each component connects
 * once when created and keeps the connection; without its control it does nothing. Mute and
 * Override are read at each click, so they can change at any time.
 */
#include "ui/parts/ClickSounds.h"

#include "configuration/view/AudioConfiguration.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Toggle.h"
#include "services/AudioSystem.h"

namespace game {
namespace {

void Play(const std::string& chosen, std::string configuration::AudioConfiguration::*usual) {
    // There may be no audio system, and then the click is silent.
    AudioSystem* audio = AudioSystemProvider::System();
    if (audio) audio->PlaySound(chosen.empty() ? audio->Configuration().*usual : chosen);
}

}  // namespace

void ButtonClickSound::OnCreated() {
    auto* button = Owner().GetComponent<engine::Button>();
    if (!button) return;
    _binding = button->Clicked.Connect([this] {
        if (!Mute) Play(Override, &configuration::AudioConfiguration::DefaultButton);
    });
}

void ToggleClickSound::OnCreated() {
    auto* toggle = Owner().GetComponent<engine::Toggle>();
    if (!toggle) return;
    _binding = toggle->Clicked.Connect([this, toggle] {
        // Only a click that finds the toggle off is heard; tapping one that is already on makes no
        // sound.
        if (!toggle->IsOn() && !Mute) Play(Override, &configuration::AudioConfiguration::MainMenuToggle);
    });
}

}  // namespace game
