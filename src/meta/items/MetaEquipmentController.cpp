/*
 * Wears, upgrades, takes apart and fuses the player's items. Items are the profile's own objects,
 * told apart by address, and move between Inventory and Equipment. The changing methods check
 * first, then take or charge, then change the item, and only then report to analytics, quests or
 * the tutorial. Refunds for dismantling and fusing both come from CalculateRefund and are paid
 * through Give, while the returned outputs only tell what was paid. ApplyBlacksmithAbility is
 * shared by checks, charges and refunds, so that they agree on the price.
 */
#include "meta/items/MetaEquipmentController.h"

#include <algorithm>
#include <map>

#include "abilities/AbilitiesService.h"
#include "abilities/AbilityParameters.h"
#include "configuration/constants/Constants.h"
#include "configuration/rules/GoalKinds.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "engine/core/Numbers.h"
#include "meta/MetaContext.h"
#include "meta/achievements/AchievementStorageController.h"
#include "meta/analytics/AnalyticsController.h"
#include "meta/common/AwardGiver.h"
#include "meta/common/MetaCommonController.h"
#include "meta/player/PlayerComputeState.h"
#include "meta/quests/DailyQuestsController.h"
#include "meta/statistics/MetaStatisticsProvider.h"
#include "profile/MetaState.h"
#include "profile/currency/CurrencyState.h"
#include "profile/items/EquipmentState.h"
#include "profile/items/InventoryState.h"
#include "profile/progress/TutorialState.h"
#include "services/IGameCtx.h"

namespace game {

using namespace configuration::Constants;
using configuration::DQParameterAmount;
using configuration::ItemRarity;

Awards Refund(int32_t coins, const std::string& material, int32_t count) {
    Awards awards;
    // Amounts of zero or less are left out, so 0 coins and 5 materials give a single award.
    if (coins > 0) awards.push_back(SoftCurrencyAward{coins});
    if (count > 0) awards.push_back(MaterialAward{material, count});
    return awards;
}

// ---- wearing

EquipmentSlot MetaEquipmentController::PickFreeEquipmentSlotForItem(IItemState& item) const {
    return Profile.Equipment->GetFreeSlot(item.Configuration().Type);
}

bool MetaEquipmentController::IsBetter(IItemState& item) const {
    const float value = item.CharacteristicValue().Get();
    return std::ranges::any_of(EquipmentState::SlotsFor(item.Configuration().Type), [&](EquipmentSlot slot) {
        const auto& worn = Profile.Equipment->In(slot).Get();
        // With rings of 10 and 20 worn, one of 15 is better because it beats the 10. A worn item
        // with another main characteristic can't be compared and is never beaten.
        return !worn ||
               (worn->Configuration().MainCharacteristic == item.Configuration().MainCharacteristic &&
                value > worn->CharacteristicValue().Get());
    });
}

Result<std::shared_ptr<IItemState>> MetaEquipmentController::EquipItem(IItemState& item, EquipmentSlot slot) {
    return DoUnsaved([&]() -> Result<std::shared_ptr<IItemState>> {
        const auto places = EquipmentState::SlotsFor(item.Configuration().Type);
        // Checked before the item leaves the bag, so a refusal moves nothing.
        if (std::ranges::find(places, slot) == places.end()) return Refusal::Unavailable;
        const auto taken = Profile.Inventory->TakeItem(item);
        if (!taken) return Refusal::Unknown;
        // The item is out of the bag by now, so it is never in both places; the one it replaces
        // goes back to the bag.
        const auto before = Profile.Equipment->EquipInSlot(slot, taken);
        if (before) Profile.Inventory->PlaceItem(before);
        Profile.Tutorial->Reach(TutorialStep::TutorialItemEquipped);
        return std::shared_ptr<IItemState>(before);
    });
}

Result<> MetaEquipmentController::UnequipItem(EquipmentSlot slot) {
    return DoUnsaved([&]() -> Result<> {
        // None is no place to wear anything, so it is refused before the equipment is asked.
        if (slot == EquipmentSlot::None) return Refusal::Unavailable;
        const auto taken = Profile.Equipment->UnequipSlot(slot);
        if (!taken) return Refusal::Unavailable;
        Profile.Inventory->PlaceItem(taken);
        return {};
    });
}

// ---- upgrades

bool MetaEquipmentController::CanUpgradeItem(IItemState& item) const {
    // The limit depends on the rarity, so an item at its limit may get further levels from a fuse
    // where the rules allow the next rarity more.
    return item.Level().Get() < Rules.Items.GetMaxLevelForRarity(item.Rarity().Get());
}

int32_t MetaEquipmentController::ApplyBlacksmithAbility(int32_t materials) const {
    const auto* blacksmith = Meta.Game().AbilitiesService().GetParameters<BlacksmithParameters>(
        configuration::PlayerAbilityId::TBlacksmith, Meta.Player().Abilities());
    if (!blacksmith) return materials;
    // The saving is rounded down: a reduction of 0.25 on 10 materials saves 2 and leaves 8, and on
    // 3 it saves nothing. With the ability the price never falls below 1.
    const int32_t saved = engine::Floor(blacksmith->MaterialReduction * static_cast<float>(materials));
    return std::max(1, materials - saved);
}

bool MetaEquipmentController::HaveResourcesToUpgradeItem(IItemState& item) const {
    const auto& cost = item.UpgradeCost().Get();
    const auto* pocket = Profile.Inventory->Materials().Find(item.Configuration().UpgradeMaterial);
    // No next cost or no pocket for the material counts as not having enough. The materials are
    // compared after the discount, the same amount that UpgradeItem withdraws.
    return cost && pocket && Profile.Currency->Soft().Get() >= cost->Soft &&
           (*pocket)->Count().Get() >= ApplyBlacksmithAbility(cost->Materials);
}

Result<> MetaEquipmentController::UpgradeItem(IItemState& item) {
    return Do([&]() -> Result<> {
        Item* owned = Profile.FindItem(item);
        if (!owned) return Refusal::Unknown;
        if (!CanUpgradeItem(item)) return Refusal::AlreadyDone;
        if (!HaveResourcesToUpgradeItem(item)) return WhyNoUpgrade(item);
        // A copy, because the item's cost may change once its level rises. Both withdrawals were
        // covered by the check above, so their results aren't looked at.
        const auto cost = *item.UpgradeCost().Get();
        Meta.Common().WithdrawSoft(cost.Soft, SoftCurrencyConsumers::ITEM_UPGRADE);
        Meta.Common().WithdrawMaterials(item.Configuration().UpgradeMaterial,
                                        ApplyBlacksmithAbility(cost.Materials), "UPGRADE");
        owned->IncreaseLevel();
        Meta.AchievementStorage().TrackItemChanged();
        // Sent after the increase, so analytics see the item at its new level.
        Meta.Analytics().OnItemUpgraded(item);
        Profile.Tutorial->Reach(TutorialStep::TutorialItemUpgraded);
        Meta.DailyQuests().IncrementParameter(DQParameterAmount::ITEM_UPGRADES);
        Meta.MetaStatisticsProvider().UpdateItemUpgrade();
        return {};
    });
}

// Only meaningful after HaveResourcesToUpgradeItem has said no: if the materials suffice then, it
// must be the coins that are short. A missing cost or pocket is reported as materials.
Refusal MetaEquipmentController::WhyNoUpgrade(IItemState& item) const {
    const auto& cost = item.UpgradeCost().Get();
    const auto* pocket = Profile.Inventory->Materials().Find(item.Configuration().UpgradeMaterial);
    // Coins can be had at once, so they are named only when they are all that is missing.
    return cost && pocket && (*pocket)->Count().Get() >= ApplyBlacksmithAbility(cost->Materials)
               ? Refusal::NotEnoughCoins
               : Refusal::NotEnoughMaterials;
}

// ---- taking apart

MetaEquipmentController::Cost MetaEquipmentController::CalculateRefund(IItemState& item) const {
    Cost refund;
    // Upgrade rows are keyed by the level they lead to. An item at level 4 gets back rows 4, 3 and
    // 2, and one at level 1 gets nothing; levels without a row are skipped.
    for (int32_t level = item.Level().Get(); level > 1; --level) {
        const auto* step = Rules.Items.Upgrades.Find(level);
        if (!step) continue;
        refund.soft = engine::AddSaturated(refund.soft, step->Soft);
        // The discount is the one the player has now, whatever was paid back then. Sums stop at
        // the largest number and don't wrap around.
        refund.materials = engine::AddSaturated(refund.materials, ApplyBlacksmithAbility(step->Materials));
    }
    return refund;
}

ItemDismantleOutput MetaEquipmentController::CalculateDismantleOutput(IItemState& item) const {
    int32_t factor = 1;
    // Three to the power of the rarity's number, in step with Fuse, which makes one item out of
    // three. For rarity number 2 the factor is 9, so a base of 5 materials gives 45, plus the
    // refund of the upgrades.
    for (auto rarity = static_cast<int32_t>(item.Rarity().Get()); rarity > 0; --rarity) factor *= 3;
    const Cost refund = CalculateRefund(item);
    return {item.Configuration().UpgradeMaterial,
            engine::AddSaturated(refund.materials, factor * Rules.Constants.DisassembleMaterials),
            engine::AddSaturated(refund.soft, factor * Rules.Constants.DisassembleSoftCurrency)};
}

Result<ItemDismantleOutput> MetaEquipmentController::DismantleItem(IItemState& item) {
    return Do([&]() -> Result<ItemDismantleOutput> {
        // Must be worked out before TakeItem: the pointer it returns isn't kept, so the item may
        // be gone afterwards. Worn items are taken as well; only ForgeItem refuses them.
        const auto output = CalculateDismantleOutput(item);
        if (!Profile.TakeItem(item)) return Refusal::Unknown;
        Give({output.QuantitySoftCurrency, output.QuantityMaterials}, output.Material,
             AssetSource::DISMANTLE);
        return output;
    });
}

Result<ItemDismantleOutput> MetaEquipmentController::ForgeItem(IItemState& item) {
    return Do([&]() -> Result<ItemDismantleOutput> {
        if (Profile.Equipment->GetItemSlot(item) != EquipmentSlot::None) return Refusal::Unavailable;
        const auto output = DismantleItem(item);
        // Counts only a dismantling that succeeded, and doesn't touch `item`, which may no longer
        // exist.
        if (output) Meta.DailyQuests().IncrementParameter(DQParameterAmount::FORGE_ITEM);
        return output;
    });
}

void MetaEquipmentController::Give(const Cost& refund, const std::string& material, const char* source) {
    AwardGiver giver(Meta, {source, "", false});
    giver.Give(SoftCurrencyAward{refund.soft});
    giver.Give(MaterialAward{material, refund.materials});
}

// ---- fusing

ItemRarity MetaEquipmentController::CalculateFuseOutput(IItemState& source, IItemState& target1,
                                                        IItemState& target2) const {
    const ItemRarity rarity = source.Rarity().Get();
    const auto suits = [&](IItemState& other) {
        // Name and rarity must match, but levels may differ. The address tests here and below keep
        // one item from being counted twice.
        return &other != &source && other.Configuration().Name == source.Configuration().Name &&
               other.Rarity().Get() == rarity;
    };
    if (rarity >= ItemRarity::Mythic || !suits(target1) || !suits(target2) || &target1 == &target2)
        return rarity;
    // The next rarity is the sign that the three can be fused; an unchanged one means no, and Fuse
    // relies on that.
    return static_cast<ItemRarity>(static_cast<int>(rarity) + 1);
}

FuseOutput MetaEquipmentController::CalculateFuseRefund(IItemState& target1, IItemState& target2) const {
    const Cost first = CalculateRefund(target1), second = CalculateRefund(target2);
    // Two items that can be fused share a name, so the material of the first stands for both.
    return {engine::AddSaturated(first.soft, second.soft),
            engine::AddSaturated(first.materials, second.materials), target1.Configuration().UpgradeMaterial};
}

Result<FuseOutput> MetaEquipmentController::Fuse(IItemState& source, IItemState& target1,
                                                 IItemState& target2) {
    return Do([&]() -> Result<FuseOutput> {
        // Tested apart, because CalculateFuseOutput also returns the same rarity for Mythic, and
        // the refusal would then be Unavailable.
        if (source.Rarity().Get() >= ItemRarity::Mythic) return Refusal::AlreadyDone;
        if (CalculateFuseOutput(source, target1, target2) == source.Rarity().Get())
            return Refusal::Unavailable;
        const FuseOutput refund = CalculateFuseRefund(target1, target2);  // the source keeps its upgrades
        EquipmentSlot slot = EquipmentSlot::None;
        for (IItemState* item : {&source, &target1, &target2}) {
            // All three must be found before the first is taken, or a refusal halfway would lose
            // items. The slot is that of the first worn one, in the order source, target1,
            // target2.
            if (!Profile.FindItem(*item)) return Refusal::Unknown;
            if (slot == EquipmentSlot::None) slot = Profile.Equipment->GetItemSlot(*item);
        }
        // `fused` keeps the source alive after it leaves the profile. The targets aren't kept, so
        // they must not be used after being taken.
        const auto fused = Profile.TakeItem(source);
        Profile.TakeItem(target1);
        Profile.TakeItem(target2);
        fused->IncreaseRarity();
        if (slot == EquipmentSlot::None) {
            Profile.Inventory->PlaceItem(fused);
        } else {
            // If one of the three was worn, the result is worn in its place. With two worn rings
            // fused, the first one's slot is filled and the other stays empty.
            Profile.Equipment->EquipInSlot(slot, fused);
        }
        Give({refund.SoftCurrency, refund.Materials}, refund.UpgradeMaterial, AssetSource::FUSE);
        Meta.AchievementStorage().TrackItemChanged();
        Meta.Analytics().OnItemFused(*fused);
        Meta.DailyQuests().IncrementParameter(DQParameterAmount::FUSE);
        Profile.Tutorial->Reach(TutorialStep::TutorialFuseCompleted);
        return refund;
    });
}

bool MetaEquipmentController::CanAnyItemBeFused() const {
    // Shared by both passes below, so one worn item and two alike in the bag make three. Items of
    // a kind are recognised by the address of their row in the rules together with their rarity.
    std::map<std::pair<const void*, ItemRarity>, int> kinds;
    const auto add = [&](const auto& items) {
        return std::ranges::any_of(items, [&](auto& item) {
            const ItemRarity rarity = item->Rarity().Get();
            // Mythic items are ruled out before they are counted, and the search ends at the third
            // of a kind.
            return rarity < ItemRarity::Mythic && ++kinds[{&item->Configuration(), rarity}] >= 3;
        });
    };
    return add(Profile.Equipment->Items()) || add(Profile.Inventory->Items());
}

}  // namespace game
