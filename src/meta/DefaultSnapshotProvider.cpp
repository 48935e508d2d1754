#include "meta/DefaultSnapshotProvider.h"

#include "configuration/rules/LogicalConfiguration.h"
#include "engine/core/IClock.h"
#include "engine/core/IRandom.h"
#include "engine/core/Text.h"
#include "profile/snapshots/MetaSnapshot.h"

namespace game {
namespace {

std::optional<ItemSnapshot> ToSnapshot(const std::optional<configuration::DebugItemConfig>& item) {
    if (!item || item->Item.empty()) return std::nullopt;
    return ItemSnapshot{engine::ToLower(item->Item), item->Rarity, item->Level};
}

EquipmentSnapshot StartingEquipment(const configuration::ConstantsTable& constants) {
    return {ToSnapshot(constants.DebugWeapon),   ToSnapshot(constants.DebugArmor),
            ToSnapshot(constants.DebugRing1),    ToSnapshot(constants.DebugRing2),
            ToSnapshot(constants.DebugPet1),     ToSnapshot(constants.DebugPet2),
            ToSnapshot(constants.DebugBracelet), ToSnapshot(constants.DebugLocket)};
}

}  // namespace

MetaSnapshot DefaultSnapshotProvider::Load() {
    const auto& constants = _rules.Constants;
    const int64_t now = _device.UnixTime();
    const ChestEntrySnapshot chest{.LastFreeOpening = now};

    MetaSnapshot made;
    made.UserId = engine::NewUuid(_random);
    made.Currency = {constants.StartSoftCurrency, constants.StartHardCurrency};
    made.Equipment = StartingEquipment(constants);
    made.Inventory.emplace();
    made.Inventory->Items.emplace();
    made.Inventory->Materials.emplace();
    made.Inventory->Hides.emplace();
    made.Inventory->Potions.emplace();
    made.Inventory->Revives = constants.DefaultFreeRevives;
    made.ChaptersProgression.emplace().Chapters.emplace();
    made.Idle = {constants.StartEnergy, now, now};
    made.Talents.emplace();
    made.Chests = {0, chest, chest, chest, chest};
    made.Experience.emplace();
    made.Ads.emplace();
    made.Shop.emplace();
    made.Events.emplace();
    made.Tutorial.emplace();
    made.Heroes.emplace();
    made.Analytics.emplace().RunId = "";
    made.BattlePass.emplace();
    made.Rate.emplace();
    made.DailyPacks.emplace();
    made.DailyPacks->Daily.emplace();
    made.DailyPacks->Weekly.emplace();
    made.LadderPacks.emplace();
    made.WishRewards.emplace();
    made.RaidAbilityMod.emplace();
    made.DailyQuests.emplace().Index = -1;
    made.WanderingVendorNew.emplace();
    made.Promotions.emplace();
    made.PlayerStats.emplace();
    made.Innkeeper.emplace();
    made.Witch.emplace();
    made.Leaderboards.emplace();
    made.Expeditions.emplace();
    made.Achievements.emplace().Entries.emplace();
    made.AchievementStorage.emplace();
    return made;
}

}  // namespace game
