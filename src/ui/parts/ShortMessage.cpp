#include "ui/parts/ShortMessage.h"

#include "engine/ui/UiTweens.h"

namespace game {

void ShortMessage::Show(const std::string& text) {
    if (text.empty()) return;
    Text->SetText(text);
    Owner().SetSiblingIndex(static_cast<int>(Owner().Parent()->Children().size()));
    _showing.Kill();
    _showing = engine::Sequence()
                   .Append(engine::FadeTo(*Group, 1, FadeDuration))
                   .AppendInterval(Duration)
                   .Append(engine::FadeTo(*Group, 0, FadeDuration))
                   .SetRealTime();
}

void ShortMessage::Hide() {
    _showing.Kill();
    Group->SetAlpha(0);
}

}  // namespace game
