/*
 * Checks items by themselves and on their way through equipment, inventory and saved data. An item
 * takes its values, abilities and price from the rules, its rarity and its level. Equipment and
 * inventory hold shared pointers, so the tests follow the very same object from one to the other.
 * The last tests cover what happens when a slot is empty or when saved names don't match the
 * rules.
 */
#include <gmock/gmock.h>

#include "profile/TestProfile.h"
#include "profile/items/EquipmentState.h"
#include "profile/items/InventoryState.h"
#include "profile/progress/TutorialState.h"

namespace game {
namespace {

using configuration::ItemRarity;
using configuration::ItemType;
using configuration::PlayerAbilityId;
using testing::ElementsAre;
using testing::IsEmpty;

class ItemsTest : public testing::Test {
protected:
    std::shared_ptr<Item> NewItem(const char* name, ItemRarity rarity = ItemRarity::Common,
                                  int32_t level = 1) {
        // The item is tied to the tutorial step of this profile, so reaching that step changes the
        // price of items that already exist.
        return std::make_shared<Item>(_profile.Rules.Items.Items.at(name), _profile.Rules.Items,
                                      _profile->Tutorial->Reached(TutorialStep::TutorialItemUpgraded), rarity,
                                      level);
    }
    EquipmentState& Equipment() { return *_profile->Equipment; }
    InventoryState& Inventory() { return *_profile->Inventory; }

    TestProfile _profile;
};

// The second number is what the next level adds: 11 + 2 = 13, and after the new rarity 14 + 3 =
// 17. Beyond the last value in the rules the gain is 0, however many levels follow.
TEST_F(ItemsTest, ValuesFollowLevelAndRarity) {
    auto bow = NewItem("bow", ItemRarity::Great);
    const auto values = [&] {
        return std::pair(bow->CharacteristicValue().Get(), bow->CharacteristicUpgrade().Get());
    };
    EXPECT_EQ(values(), std::pair(11.f, 2.f));
    bow->IncreaseLevel();
    EXPECT_EQ(values(), std::pair(13.f, 3.f));
    bow->IncreaseRarity();
    EXPECT_EQ(values(), std::pair(14.f, 3.f));
    for (int i = 0; i < 9; ++i) bow->IncreaseLevel();
    EXPECT_EQ(values(), std::pair(17.f, 0.f)) << "the last value holds from then on";
}

// A rare ring has the abilities of common, great and rare, in that order, but not the epic one.
// Unknown names are left out, capitals don't matter, and an ability named twice is kept twice.
TEST_F(ItemsTest, AbilitiesOfLowerRaritiesStay) {
    auto row = _profile.Rules.Items.Items.at("ring");
    row.Abilities[ItemRarity::Common] = {"blaze"};
    row.Abilities[ItemRarity::Great] = {"no ability"};
    row.Abilities[ItemRarity::Rare] = {"Blaze", "freeze"};
    row.Abilities[ItemRarity::Epic] = {"bolt"};
    // Declared before the ring that is built on it, so that it outlives the ring.
    const framework::ReactiveProperty<bool> taught;
    const Item ring(row, _profile.Rules.Items, taught, ItemRarity::Rare, 1);
    EXPECT_THAT(ring.Abilities().Get(),
                ElementsAre(PlayerAbilityId::Blaze, PlayerAbilityId::Blaze, PlayerAbilityId::Freeze));
}

// An upgrade from 7 to 8 costs nothing until the tutorial step is reached, then 800. The bow at
// level 70 has no next upgrade, so it has no cost at all.
TEST_F(ItemsTest, UpgradesAreFreeUntilTheyHaveBeenTaught) {
    auto bow = NewItem("bow", ItemRarity::Common, 7), best = NewItem("bow", ItemRarity::Common, 70);
    EXPECT_EQ(bow->UpgradeCost().Get()->To, 8);
    EXPECT_EQ(bow->UpgradeCost().Get()->Soft, 0);
    _profile->Tutorial->Reach(TutorialStep::TutorialItemUpgraded);
    EXPECT_EQ(bow->UpgradeCost().Get()->Soft, 800);
    EXPECT_FALSE(best->UpgradeCost().Get());
}

// A negative addition that would go below zero is ignored as a whole, so 3 stays 3, while one that
// fits is applied: 8 - 5 = 3. Withdrawing too much empties the pocket instead.
TEST_F(ItemsTest, PocketsNeverHoldLessThanNothing) {
    Inventory().AddMaterial("material_ring", 3);
    Inventory().AddMaterial("material_ring", -5);
    EXPECT_EQ(Inventory().Materials().at("material_ring")->Count().Get(), 3);
    Inventory().WithdrawMaterial("material_ring", 10);
    EXPECT_EQ(Inventory().Materials().at("material_ring")->Count().Get(), 0);
    Inventory().AddHide("fur", 8);
    Inventory().AddHide("fur", -5);
    EXPECT_EQ(Inventory().Hides().at("fur")->Count().Get(), 3);
    // A name that the rules don't know must pass without an error.
    Inventory().AddPotion("unknown", 1);

    // Taking away ten is ignored too: the three revives of a new profile are still there, and the
    // fourth try fails.
    Inventory().AddRevives(-10);
    for (int i = 0; i < 3; ++i) EXPECT_TRUE(Inventory().Revive());
    EXPECT_FALSE(Inventory().Revive());
}

TEST_F(ItemsTest, ItemsKeepTheirIdentityOnTheWayBetweenSlotsAndInventory) {
    // Three rings with equal values, so only the pointers can tell them apart.
    auto first = NewItem("ring"), second = NewItem("ring"), third = NewItem("ring");
    EXPECT_EQ(Equipment().GetFreeSlot(ItemType::Ring), EquipmentSlot::Ring1);
    Equipment().EquipInSlot(EquipmentSlot::Ring1, first);
    EXPECT_EQ(Equipment().GetFreeSlot(ItemType::Ring), EquipmentSlot::Ring2);
    Equipment().EquipInSlot(EquipmentSlot::Ring2, second);
    EXPECT_EQ(Equipment().GetFreeSlot(ItemType::Ring), EquipmentSlot::None);
    EXPECT_EQ(Equipment().GetFreeSlot(ItemType::Weapon), EquipmentSlot::Weapon) << "although it is taken";

    // The ring that was in the slot is handed back and now belongs to neither equipment nor
    // inventory, which is why TakeItem can't find it until it is placed.
    EXPECT_EQ(Equipment().EquipInSlot(EquipmentSlot::Ring2, third), second);
    EXPECT_EQ(_profile->TakeItem(*second), nullptr);
    Inventory().PlaceItem(second);
    EXPECT_EQ(Equipment().GetItemSlot(*third), EquipmentSlot::Ring2);
    EXPECT_EQ(_profile->TakeItem(*third), third);
    EXPECT_EQ(_profile->TakeItem(*second), second);
    EXPECT_THAT(Inventory().Items().Items(), IsEmpty());
    // None is an answer of GetFreeSlot, not a slot to look into.
    EXPECT_THROW(Equipment().In(EquipmentSlot::None), engine::GameError);
}

// When the weapon slot is empty, "old_bow" steps in for fighting and stands first among the eight
// entries of Enumerate. It is not counted among the equipped items and is not saved.
TEST_F(ItemsTest, AnEmptyWeaponSlotIsArmedAllTheSame) {
    EXPECT_EQ(Equipment().ActualWeapon()->Configuration().Name, "bow");
    Equipment().UnequipSlot(EquipmentSlot::Weapon);
    Equipment().EquipInSlot(EquipmentSlot::Locket, NewItem("locket"));
    EXPECT_EQ(Equipment().ActualWeapon()->Configuration().Name, "old_bow");
    EXPECT_EQ(Equipment().Enumerate().front(), Equipment().ActualWeapon());
    EXPECT_EQ(Equipment().Enumerate().size(), 8u);
    EXPECT_EQ(Equipment().Items().size(), 1u);
    EXPECT_FALSE(Equipment().Store().Weapon);
}

TEST_F(ItemsTest, WhatTheRulesForgotIsLeftOutOfTheSavedItems) {
    Inventory().PlaceItem(NewItem("coat", ItemRarity::Epic, 9));
    Inventory().AddTablets(4);
    auto saved = Inventory().Store();
    // Tablets are saved among the materials, under a name of their own.
    EXPECT_EQ(saved.Materials, (std::vector<PocketSnapshot>{{"tablet", 4}}));

    // Unknown items and materials are skipped without losing the ones after them. Of two entries
    // for the same material the first one counts, here 5.
    saved.Items->insert(saved.Items->begin(), {"gone", ItemRarity::Common, 1});
    saved.Materials = {{"gone", 9}, {"material_pet", 5}, {"material_pet", 6}};
    // A missing list is not an empty one: the hides that the inventory holds at that moment stay,
    // so the claws added next are kept.
    saved.Hides.reset();
    Inventory().AddHide("claw", 2);
    Inventory().Restore(&saved);
    EXPECT_EQ(Inventory().Store().Items, (std::vector<ItemSnapshot>{{"coat", ItemRarity::Epic, 9}}));
    EXPECT_EQ(Inventory().Materials().at("material_pet")->Count().Get(), 5);
    EXPECT_EQ(Inventory().Hides().at("claw")->Count().Get(), 2);
    EXPECT_EQ(Inventory().Tablets().Get(), 4) << "old files know them only by their own key";
}

}  // namespace
}  // namespace game
