#pragma once
#include <string>

#include "framework/lifetime/ADisposable.h"
#include "profile/IMetaState.h"
#include "profile/ProfileServices.h"
#include "profile/snapshots/MetaSnapshot.h"

namespace game {

class JourneysState;
class Item;
class RaidAbilityModState;
template <class TSnapshot>
class IPersistentState;

// The player's profile: thirty-one parts, each with its own rules and its own place in the file. Controllers
// change the parts; everybody else reads them through the View. The meta context owns it.
//
// A new part: its state and snapshot; here a link to it; in MetaState.cpp one line each in the constructor
// and EachPart; and a getter in IMetaState.
class MetaState final : public framework::ADisposable {
public:
    // The parts that can't be restored take their values from `defaults`, the profile of a new player.
    MetaState(const ProfileServices& services, MetaSnapshot defaults);

    IMetaState& View() const { return *_view; }

    const std::string& UserId() const { return _userId; }

    MetaSnapshot Store() const;
    // A part that can't be restored becomes that of a new player. False when there was one: then the snapshot
    // holds more than the profile.
    bool Restore(const MetaSnapshot& snapshot);

    // The same item, to be changed where it is. Null when the player doesn't own it.
    Item* FindItem(const Item& item) const;
    // Out of its slot or out of the inventory. Null when it is in neither.
    std::shared_ptr<Item> TakeItem(const Item& item);

    // Parts stand in the order in which they need each other.
    framework::Ref<TutorialState> Tutorial;
    framework::Ref<ExperienceState> Experience;
    framework::Ref<CurrencyState> Currency;
    framework::Ref<EquipmentState> Equipment;
    framework::Ref<InventoryState> Inventory;
    framework::Ref<ChaptersProgressionState> ChaptersProgression;
    framework::Ref<IdleState> Idle;
    framework::Ref<BattlePassState> BattlePass;
    framework::Ref<ChestsState> Chests;
    framework::Ref<TalentsState> Talents;
    framework::Ref<AdsState> Ads;
    framework::Ref<AnalyticsState> Analytics;
    framework::Ref<ShopState> Shop;
    framework::Ref<HeroesState> Heroes;
    framework::Ref<EventsState> Events;
    framework::Ref<RateState> Rate;
    framework::Ref<DailyPacksState> DailyPacks;
    framework::Ref<LadderPacksState> LadderPacks;
    framework::Ref<WishRewardState> WishRewards;
    framework::Ref<RaidAbilityModState> RaidAbilityMod;
    framework::Ref<WanderingVendorStateNew> WanderingVendorNew;
    framework::Ref<PlayerStatsState> PlayerStats;
    framework::Ref<PromotionsState> Promotions;
    framework::Ref<InnkeeperState> Innkeeper;
    framework::Ref<WitchState> Witch;
    framework::Ref<LeaderboardsState> Leaderboards;
    framework::Ref<DailyQuestsState> DailyQuests;
    framework::Ref<ExpeditionsState> Expeditions;
    framework::Ref<AchievementsState> Achievements;
    framework::Ref<AchievementStorageState> AchievementStorage;
    framework::Ref<JourneysState> Journeys;

private:
    template <class TVisit>
    void EachPart(TVisit visit) const;
    template <class TSnapshot>
    bool RestorePart(IPersistentState<TSnapshot>& part, const MetaSnapshot& snapshot,
                     std::optional<TSnapshot> MetaSnapshot::*member);

    const ProfileServices& _services;
    MetaSnapshot _defaults;
    std::string _userId;
    std::shared_ptr<IMetaState> _view;
};

}  // namespace game
