#pragma once
#include <array>

#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "framework/lifetime/ADisposable.h"
#include "framework/ui/AUIView.h"
#include "framework/ui/ReactiveCollectionLayoutUIView.h"
#include "profile/items/Pocket.h"

namespace game {

class IGameCtx;
class PlayerAbilitiesComp;

class PotionEntryUIView final : public framework::AUIView {
public:
    engine::Handle<engine::Button> Button;
    engine::Handle<engine::Picture> Rarity, Icon;
    engine::Handle<engine::Label> Count;
    engine::Handle<engine::SceneObject> Selection;
};
COMPONENT(PotionEntryUIView, Button, Rarity, Icon, Count, Selection)

// A value of the hero: as it is, or as it is and would be.
class PotionEffectUIView final : public framework::AUIView {
public:
    engine::Handle<engine::Label> Value;
    engine::Handle<engine::SceneObject> ValueChangedBlock;
    engine::Handle<engine::Label> ChangedOrigin, ChangedTo;
};
COMPONENT(PotionEffectUIView, Value, ValueChangedBlock, ChangedOrigin, ChangedTo)

// All potions of one group.
class PotionCategoryUIView final : public framework::AUIView {
public:
    engine::Handle<framework::ReactiveCollectionLayoutUIView> Collection;
    engine::Handle<PotionEffectUIView> Effect;
    engine::Handle<engine::SceneObject> Empty;  // says where they come from
};
COMPONENT(PotionCategoryUIView, Collection, Effect, Empty)

// The potions that the player chooses for a run, or in it: at most one of each group. The best one of each
// lies ready, and is chosen once the player has tapped it.
class PotionSelection final : public framework::ADisposable {
public:
    using PotionGroup = configuration::PotionGroup;
    using PotionPtr = std::shared_ptr<PotionPocket>;

    struct Slot {
        Slot(PotionGroup group, std::int32_t base) : Group(group), Base(base) {}

        const PotionGroup Group;
        const std::int32_t Base;  // the value that its potions change; speeds in percent
        framework::ReactiveProperty<PotionPtr> Potion;
        framework::ReactiveProperty<bool> Selected;
    };

    // `abilities`: the hero's present ones, which count in the values that potions change.
    PotionSelection(const IGameCtx& game, const PlayerAbilitiesComp& abilities);

    std::array<Slot, 4>& Slots() { return _slots; }
    std::vector<std::string> Selected() const;  // their names
    // All that the player has.
    const framework::ReadOnlyProperty<std::int32_t>& Count() const { return _count; }
    // Those of a group, the rarest first, with those that the player has run out of.
    std::vector<PotionPtr> PotionsOf(PotionGroup group) const;

    void ShowEffect(const Slot& slot, framework::IDisposeProvider& scope,
                    engine::Handle<PotionEffectUIView> view) const;
    void ShowPotion(const PotionPocket& potion, PotionEntryUIView& view) const;
    // All potions of the slot's group; a tap chooses one, or lets go of it.
    void ShowGroup(Slot& slot, framework::IDisposeProvider& scope,
                   engine::Handle<PotionCategoryUIView> view) const;

private:
    std::int32_t ValueWith(const Slot& slot) const;
    void FillEmptySlots();

    const IGameCtx& _game;
    const PlayerAbilitiesComp& _abilities;
    framework::ReadOnlyProperty<std::int32_t> _count;
    std::array<Slot, 4> _slots;
};

}  // namespace game
