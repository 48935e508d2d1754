#pragma once
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"

namespace game {

// A line that tells something and goes by itself: `<use part="message"/>`. Times in seconds.
class ShortMessage final : public engine::Component {
public:
    engine::Handle<engine::CanvasGroup> Group;
    engine::Handle<engine::Label> Text;
    float Duration = 1.6f, FadeDuration = 0.25f;

    // Takes the place of the one before. Without a text nothing happens.
    void Show(const std::string& text);
    // The same, with the sound of a refusal.
    void Refuse(const std::string& text);
    // It is out of date.
    void Hide();

private:
    void OnDestroyed() override { _showing.Kill(); }

    engine::Tween _showing;
};
COMPONENT(ShortMessage, Group, Text, Duration, FadeDuration)

}  // namespace game
