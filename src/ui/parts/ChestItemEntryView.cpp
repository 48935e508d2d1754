/*
 * Dresses a card with an award's pictures and animates its turn from face down to face up.
 * ShowLook sets the pictures, and Unveil fades between them and their placeholders through
 * ShowFace, so the look should be set before the card turns.
 */
#include "ui/parts/ChestItemEntryView.h"

#include "engine/tween/SceneTweens.h"
#include "engine/ui/UiTweens.h"
#include "ui/parts/AwardLook.h"

namespace game {

void ChestItemEntryView::ShowLook(const AwardLook& look) {
    Rarity->SetSprite(look.Background);
    Icon->SetSprite(look.Icon);
    if (!Type) return;
    Type->SetSprite(look.Slot);
    // An award without a badge hides the whole object, not just its picture.
    Type->Owner().SetActive(look.Slot != nullptr);
}

// Only alpha changes, so the pictures keep their sprites. Cells may lack some of these, hence the
// checks.
void ChestItemEntryView::ShowFace(bool up) {
    for (const auto& picture : {Icon, Type}) {
        if (picture) picture->SetAlpha(up ? 1 : 0);
    }
    for (const auto& picture : {IconRandom, TypeRandom}) {
        if (picture) picture->SetAlpha(up ? 0 : 1);
    }
}

engine::Tween ChestItemEntryView::Unveil(const engine::Colour& rarity) {
    using engine::Tween;
    ShowFace(false);
    for (const auto& light : {BorderRarity, Glow, BorderGlow}) light->SetTint({glm::vec3(rarity), 0});
    const engine::Sequence all;
    for (const auto& light : {Glow, BorderGlow}) {
        all.Insert(0, engine::FadeTo(*light, 1, 0.5f)).Insert(0.5f, engine::FadeTo(*light, 0, 0.5f));
    }
    all.Insert(0, engine::ScaleTo(Glow->Owner(), glm::vec3(1.2f), 0.5f));
    all.Insert(0.25f, engine::RotateBy(Rarity->Owner(), {0, -360, 0}, 0.7f));
    // Swaps the faces while the card is spinning, from 0.25 to 0.95 seconds. The handle makes this
    // do nothing if the card is gone by then.
    all.InsertCallback(0.5f, [self = engine::Handle(this)] {
        if (self) self->ShowFace(true);
    });
    const auto pulse = Tween::Between(0.0f, 1.0f, 1.4f, [border = BorderRarity](float now) {
        if (!border) return;
        border->SetAlpha(1 - now);
        border->Owner().SetLocalScale(glm::vec3(glm::mix(0.8f, 1.1f, now)));
    });
    // Ten pulses of 1.4 seconds from 0.75 on, so the whole sequence lasts 14.75 seconds, long
    // after the card has turned.
    return all.Insert(0.75f, pulse.SetLoops(10));
}

}  // namespace game
