#include "ui/parts/ShortMessage.h"

#include "engine/ui/UiTweens.h"
#include "meta/Result.h"

namespace game {

// NotEnoughCoins: "refusal-not-enough-coins".
std::string TextOf(Refusal why) {
    std::string key = "refusal";
    for (const char c :
         engine::TypeOf<Refusal>().As<engine::EnumInfo>().NameOf(static_cast<std::int64_t>(why))) {
        const bool begins = c >= 'A' && c <= 'Z';
        if (begins) key += '-';
        key += begins ? static_cast<char>(c - 'A' + 'a') : c;
    }
    return key;
}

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

}  // namespace game
