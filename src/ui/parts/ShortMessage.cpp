/*
 * Fades a line of text in, holds it and fades it out in one real-time sequence, which a newer
 * message or Hide cuts short.
 */
#include "ui/parts/ShortMessage.h"

#include "configuration/view/AudioConfiguration.h"
#include "engine/ui/UiTweens.h"
#include "services/AudioSystem.h"

namespace game {

void ShortMessage::Show(const std::string& text) {
    if (text.empty()) return;
    Text->SetText(text);
    // Last among its siblings, so that they don't cover it.
    Owner().SetSiblingIndex(static_cast<int>(Owner().Parent()->Children().size()));
    _showing.Kill();
    _showing = engine::Sequence()
                   .Append(engine::FadeTo(*Group, 1, FadeDuration))
                   .AppendInterval(Duration)
                   .Append(engine::FadeTo(*Group, 0, FadeDuration))
                   .SetRealTime();
}

void ShortMessage::Refuse(const std::string& text) {
    // Checked here as well as in Show, or the sound would play without a message.
    if (text.empty()) return;
    if (auto* audio = AudioSystemProvider::System())
        audio->PlaySound(&configuration::AudioConfiguration::Refused);
    Show(text);
}

void ShortMessage::Hide() {
    _showing.Kill();
    Group->SetAlpha(0);
}

}  // namespace game
