#pragma once
#include <cstdint>
#include <optional>
#include <string>

#include "engine/core/Describe.h"
#include "profile/snapshots/AchievementStorageSnapshot.h"
#include "profile/snapshots/AchievementsSnapshot.h"
#include "profile/snapshots/AdsSnapshot.h"
#include "profile/snapshots/AnalyticsSnapshot.h"
#include "profile/snapshots/BattlePassSnapshot.h"
#include "profile/snapshots/ChaptersProgressionSnapshot.h"
#include "profile/snapshots/ChestsSnapshot.h"
#include "profile/snapshots/ClockSnapshot.h"
#include "profile/snapshots/CurrencySnapshot.h"
#include "profile/snapshots/DailyPacksSnapshot.h"
#include "profile/snapshots/DailyQuestsSnapshot.h"
#include "profile/snapshots/EquipmentSnapshot.h"
#include "profile/snapshots/EventsSnapshot.h"
#include "profile/snapshots/ExpeditionSnapshot.h"
#include "profile/snapshots/ExperienceSnapshot.h"
#include "profile/snapshots/HeroesSnapshot.h"
#include "profile/snapshots/IdleSnapshot.h"
#include "profile/snapshots/InnkeeperSnapshot.h"
#include "profile/snapshots/InventorySnapshot.h"
#include "profile/snapshots/JourneysSnapshot.h"
#include "profile/snapshots/LadderPacksSnapshot.h"
#include "profile/snapshots/LeaderboardsSnapshot.h"
#include "profile/snapshots/PlayerStatsSnapshot.h"
#include "profile/snapshots/PromotionsSnapshot.h"
#include "profile/snapshots/RaidAbilityModSnapshot.h"
#include "profile/snapshots/RateSnapshot.h"
#include "profile/snapshots/ShopSnapshot.h"
#include "profile/snapshots/TalentsSnapshot.h"
#include "profile/snapshots/TutorialSnapshot.h"
#include "profile/snapshots/WanderingVendorSnapshotNew.h"
#include "profile/snapshots/WishRewardSnapshot.h"
#include "profile/snapshots/WitchSnapshot.h"

namespace game {

// The saved profile: what stands in "snapshot.json". The names of its members are the keys of the file, so
// they never change, odd spellings included. A part without a value was missing in the file.
struct MetaSnapshot {
    std::string UserId;
    int64_t SnapshotTime = 0;  // of the device, in Unix seconds
    std::optional<CurrencySnapshot> Currency;
    std::optional<EquipmentSnapshot> Equipment;
    std::optional<InventorySnapshot> Inventory;
    std::optional<ChaptersProgressionSnapshot> ChaptersProgression;
    std::optional<IdleSnapshot> Idle;
    std::optional<TalentsSnapshot> Talents;
    std::optional<ChestsSnapshot> Chests;
    std::optional<ExperienceSnapshot> Experience;
    std::optional<AdsSnapshot> Ads;
    std::optional<ShopSnapshot> Shop;
    std::optional<EventsSnapshot> Events;
    std::optional<TutorialSnapshot> Tutorial;
    std::optional<HeroesSnapshot> Heroes;
    std::optional<AnalyticsSnapshot> Analytics;
    std::optional<BattlePassSnapshot> BattlePass;
    std::optional<RateSnapshot> Rate;
    std::optional<DailyPacksSnapshot> DailyPacks;
    std::optional<LadderPacksSnapshot> LadderPacks;
    std::optional<WishRewardSnapshot> WishRewards;
    std::optional<RaidAbilityModSnapshot> RaidAbilityMod;
    std::optional<DailyQuestsSnapshot> DailyQuests;
    std::optional<WanderingVendorSnapshotNew> WanderingVendorNew;
    std::optional<PromotionsSnapshot> Promotions;
    std::optional<PlayerStatsSnapshot> PlayerStats;
    std::optional<InnkeeperSnapshot> Innkeeper;
    std::optional<WitchSnapshot> Witch;
    std::optional<LeaderboardsSnapshot> Leaderboards;
    std::optional<ExpeditionSnapshot> Expeditions;
    std::optional<AchievementsSnapshot> Achievements;
    std::optional<AchievementStorageSnapshot> AchievementStorage;
    std::optional<JourneysSnapshot> Journeys;
    std::optional<ClockSnapshot> Clock;
};

DESCRIBED(MetaSnapshot)

}  // namespace game
