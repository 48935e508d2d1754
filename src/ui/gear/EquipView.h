#pragma once
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Button.h"
#include "engine/ui/TextureView.h"
#include "engine/ui/TweenAnimation.h"
#include "framework/ui/ReactiveCollectionLayoutUIView.h"
#include "ui/gear/ItemCell.h"
#include "ui/parts/CharacterRenderer.h"
#include "ui/parts/LongList.h"
#include "ui/parts/NotifyCounter.h"
#include "ui/window/ShortNames.h"

namespace game {

// One of the hero's abilities.
struct EquipAbilityView final : View {
    Button TooltipButton;
    Picture Icon;
    Widget LockIcon, SharedIcon;
};
COMPONENT(EquipAbilityView, TooltipButton, Icon, LockIcon, SharedIcon)

struct EquipTooltipView final : View {
    Text AbilityName, OpenText;
    Widget SharedAbilityBlock, RaidLevelBlock;
};
COMPONENT(EquipTooltipView, AbilityName, OpenText, SharedAbilityBlock, RaidLevelBlock)

// A number of the hero, and for a moment by how much it changes.
struct CharacteristicView final : View {
    Text Value, Delta;
    std::vector<Handle<engine::TweenAnimation>> Rising;  // of the change
};
COMPONENT(CharacteristicView, Value, Delta, Rising)

// Asks which of two things that are worn makes room for another one.
struct SlotChoiceView final : View {
    Handle<ItemCell> Item;
    std::vector<Handle<ItemCell>> Slots;
    Button ButtonCancel;
};
COMPONENT(SlotChoiceView, Item, Slots, ButtonCancel)

struct EquipView final : View {
    std::vector<Handle<ItemCell>> Slots;  // as EquipmentSlots; each lies in front of what belongs there
    Handle<ItemFlights> Flights;
    Handle<SlotChoiceView> SlotChoice;

    Text HeroName;
    Handle<CharacterRenderer> Stage;
    Handle<engine::TextureView> Hero;
    Handle<CharacteristicView> Damage, HP;
    List Abilities;
    Handle<EquipTooltipView> Tooltip;
    Button TooltipOverlay;

    Handle<LongListView> Inventory;
    Widget Empty;  // in place of an empty bag
    List Pockets;
    Text SortingOrder;
    Button ButtonChangeHero, ButtonSortingOrder, ButtonFuse;
    Handle<NotifyCounter> HeroUpgradeNotify, FuseNotify;
    Widget TutorialFuse;
};
COMPONENT(EquipView, Slots, Flights, SlotChoice, HeroName, Stage, Hero, Damage, HP, Abilities, Tooltip,
          TooltipOverlay, Inventory, Empty, Pockets, SortingOrder, ButtonChangeHero, ButtonSortingOrder,
          ButtonFuse, HeroUpgradeNotify, FuseNotify, TutorialFuse)

}  // namespace game
