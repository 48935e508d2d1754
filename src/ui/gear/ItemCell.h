#pragma once
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "framework/ui/AUIView.h"
#include "meta/items/ItemsComparerService.h"
#include "profile/items/Item.h"
#include "ui/parts/ValueChange.h"

namespace game {

class IGameCtx;

// An item, wherever it is shown: `<use part="gear-cell"/>`.
class ItemCell final : public framework::AUIView {
public:
    engine::Handle<engine::Picture> Rarity, Icon, SlotType;
    engine::Handle<engine::Label> Level;
    engine::Handle<engine::SceneObject> Mark;           // it is worth a look
    engine::Handle<engine::SceneObject> Shade, Chosen;  // it can't be used now; because it is in use
    engine::Handle<engine::SceneObject> TutorialMark;
    engine::Handle<engine::Button> Button;

    void Show(IItemState& item, const IGameCtx& game);
    // The same at another rarity and level.
    void Show(const configuration::ItemsConfiguration::Item& item, configuration::ItemRarity rarity,
              std::int32_t level, const IGameCtx& game);
};
COMPONENT(ItemCell, Rarity, Icon, SlotType, Level, Mark, Shade, Chosen, TutorialMark, Button)

// Pictures of items that fly over a page or window from one place to another.
class ItemFlights final : public framework::AUIView {
public:
    engine::Handle<engine::SceneObject> Sample;  // a gear-cell, inactive
    float Duration = 0.38f;                      // seconds
    float Arc = 130;                             // canvas units that it rises above the straight line

    struct Way {
        glm::vec3 from, to;      // in the world
        glm::vec2 scales{1, 1};  // its size at both ends
        float delay = 0;
    };
    engine::Tween Fly(const ItemCell& like, const Way& way, framework::Action landed = nullptr);
};
COMPONENT(ItemFlights, Sample, Duration, Arc)

// What a higher rarity changes.
void ShowChange(const ItemComparison::Entry& change, ValueChangeView& row, const IGameCtx& game);

}  // namespace game
