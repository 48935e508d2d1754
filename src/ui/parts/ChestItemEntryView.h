#pragma once
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "framework/ui/AUIView.h"

namespace game {

struct AwardLook;

// The large card of an item, which starts face down and is then unveiled: `<use part="reveal-card"/>`. Cells
// without room for names or placeholders leave them out.
class ChestItemEntryView final : public framework::AUIView {
public:
    engine::Handle<engine::Picture> Rarity, Type, Icon;
    engine::Handle<engine::Label> TextName, TextRarity, Count;
    engine::Handle<engine::Picture> Glow, BorderGlow, BorderRarity;
    engine::Handle<engine::Picture> IconRandom, TypeRandom, MaterialRandom;  // while it is face down
    engine::Handle<engine::Picture> FuseNotificator;

    void ShowLook(const AwardLook& look);
    // Lays it face down and turns it over, in the light of its rarity. The light goes on for a while.
    engine::Tween Unveil(const engine::Colour& rarity);

private:
    void ShowFace(bool up);
};
COMPONENT(ChestItemEntryView, Rarity, NOTE(Type, "optional"), Icon, NOTE(TextName, "optional"),
          NOTE(TextRarity, "optional"), NOTE(Count, "optional"), Glow, BorderGlow, BorderRarity,
          NOTE(IconRandom, "optional"), NOTE(TypeRandom, "optional"), NOTE(MaterialRandom, "optional"),
          NOTE(FuseNotificator, "optional"))

}  // namespace game
