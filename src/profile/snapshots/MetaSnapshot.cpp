#include "profile/snapshots/MetaSnapshot.h"

namespace game {

DESCRIPTION(MetaSnapshot, UserId, SnapshotTime, Currency, Equipment, Inventory, ChaptersProgression, Idle,
            Talents, Chests, Experience, Ads, Shop, Events, Tutorial, Heroes, Analytics, BattlePass, Rate,
            DailyPacks, LadderPacks, WishRewards, RaidAbilityMod, DailyQuests, WanderingVendorNew, Promotions,
            PlayerStats, Innkeeper, Witch, Leaderboards, Expeditions, Achievements, AchievementStorage,
            Journeys, Clock)

}  // namespace game
