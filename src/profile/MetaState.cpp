/*
 * Builds the player's profile out of its parts and moves it to and from a MetaSnapshot. The
 * constructor wires the parts together: later ones are given properties of earlier ones, or the
 * parts themselves. Store and Restore both go through EachPart, which pairs a part with its member
 * of the snapshot, so saving and loading cover the same parts. Restore hands each pair to
 * RestorePart, which falls back to the values of a new player when a part throws, and then moves
 * the rowless entries of Equipment to Inventory. Readers get a ReadOnlyView, which looks at the
 * same live parts.
 */
#include "profile/MetaState.h"

#include <algorithm>

#include "configuration/rules/LogicalConfiguration.h"
#include "engine/core/IClock.h"
#include "engine/core/Log.h"
#include "framework/reactive/ReactiveExtensions.h"
#include "profile/IMetaState.h"
#include "profile/achievements/AchievementStorageState.h"
#include "profile/achievements/AchievementsState.h"
#include "profile/battlepass/BattlePassState.h"
#include "profile/chapters/ChaptersProgressionState.h"
#include "profile/chests/ChestsState.h"
#include "profile/currency/CurrencyState.h"
#include "profile/currency/ExperienceState.h"
#include "profile/events/EventsState.h"
#include "profile/expeditions/ExpeditionsState.h"
#include "profile/heroes/HeroesState.h"
#include "profile/idle/IdleState.h"
#include "profile/items/EquipmentState.h"
#include "profile/items/InventoryState.h"
#include "profile/leagues/LeaderboardsState.h"
#include "profile/packs/DailyPacksState.h"
#include "profile/packs/LadderPacksState.h"
#include "profile/progress/AdsState.h"
#include "profile/progress/JourneysState.h"
#include "profile/progress/RaidAbilityModState.h"
#include "profile/progress/RateState.h"
#include "profile/progress/TutorialState.h"
#include "profile/promotions/PromotionsState.h"
#include "profile/quests/DailyQuestsState.h"
#include "profile/shop/ShopState.h"
#include "profile/statistics/AnalyticsState.h"
#include "profile/statistics/PlayerStatsState.h"
#include "profile/talents/TalentsState.h"
#include "profile/tavern/InnkeeperState.h"
#include "profile/tavern/WitchState.h"
#include "profile/vendor/WanderingVendorStateNew.h"
#include "profile/wishes/WishRewardState.h"

namespace game {

using framework::Make;

namespace {

// Forwards each getter to the part itself, so a reader sees a change at once and nothing is
// copied. RaidAbilityMod and Journeys have no getter here; they are reached through MetaState.
class ReadOnlyView final : public IMetaState {
public:
    explicit ReadOnlyView(const MetaState& state) : _state(state) {}

    const CurrencyState& Currency() const override { return *_state.Currency; }
    const EquipmentState& Equipment() const override { return *_state.Equipment; }
    const InventoryState& Inventory() const override { return *_state.Inventory; }
    const ChaptersProgressionState& ChaptersProgression() const override {
        return *_state.ChaptersProgression;
    }
    const IdleState& Idle() const override { return *_state.Idle; }
    const TalentsState& Talents() const override { return *_state.Talents; }
    const ChestsState& Chests() const override { return *_state.Chests; }
    const ExperienceState& Experience() const override { return *_state.Experience; }
    const AdsState& Ads() const override { return *_state.Ads; }
    const TutorialState& Tutorial() const override { return *_state.Tutorial; }
    const HeroesState& Heroes() const override { return *_state.Heroes; }
    const RateState& Rate() const override { return *_state.Rate; }
    const BattlePassState& BattlePass() const override { return *_state.BattlePass; }
    const AnalyticsState& Analytics() const override { return *_state.Analytics; }
    const ShopState& Shop() const override { return *_state.Shop; }
    const EventsState& Events() const override { return *_state.Events; }
    const DailyPacksState& DailyPacks() const override { return *_state.DailyPacks; }
    const LadderPacksState& LadderPacks() const override { return *_state.LadderPacks; }
    const WishRewardState& WishRewards() const override { return *_state.WishRewards; }
    // The one getter that gives out a part that can be changed. It compiles although _state is
    // const, because a Ref that is const still leads to a part that isn't.
    PlayerStatsState& PlayerStats() const override { return *_state.PlayerStats; }
    const PromotionsState& Promotions() const override { return *_state.Promotions; }
    const InnkeeperState& Innkeeper() const override { return *_state.Innkeeper; }
    const WitchState& Witch() const override { return *_state.Witch; }
    const DailyQuestsState& DailyQuests() const override { return *_state.DailyQuests; }
    const ExpeditionsState& Expeditions() const override { return *_state.Expeditions; }
    const WanderingVendorStateNew& WanderingVendorNew() const override { return *_state.WanderingVendorNew; }
    const LeaderboardsState& Leaderboards() const override { return *_state.Leaderboards; }
    const AchievementsState& Achievements() const override { return *_state.Achievements; }
    const AchievementStorageState& AchievementStorage() const override { return *_state.AchievementStorage; }

private:
    // Not owned. The view is made by the MetaState it points to, and its getters may not be called
    // once that is gone.
    const MetaState& _state;
};

// True while at least one chapter is open on Hard. The chapters are gathered once, when this is
// called, so one that is added to the progression later would not be watched.
framework::ReadOnlyProperty<bool> AnyOnHard(const ChaptersProgressionState& progression) {
    std::vector<framework::ReadOnlyProperty<bool>> open;
    for (const auto& [name, chapter] : progression.Chapters())
        open.push_back(chapter->Available(configuration::GameDifficulty::Hard));
    return framework::ObservableAny(std::move(open));
}

}  // namespace

// Members are initialised in the order of their declaration in the header, whatever the order
// here. A part that reads another, as Talents reads Experience->Level(), must be declared after
// it, or it would go through a Ref that isn't set yet. The initialisers use the parameter
// `services` because _services is declared after the parts. The view comes last and only keeps the
// reference to this object.
MetaState::MetaState(const ProfileServices& services, MetaSnapshot defaults)
    : Tutorial(Add(Make<TutorialState>())),
      Experience(Add(Make<ExperienceState>(services.Rules))),
      Currency(Add(Make<CurrencyState>())),
      Equipment(
          Add(Make<EquipmentState>(services.Rules, Tutorial->Reached(TutorialStep::TutorialItemUpgraded)))),
      Inventory(Add(
          Make<InventoryState>(services.Rules.Items, Tutorial->Reached(TutorialStep::TutorialItemUpgraded)))),
      ChaptersProgression(Add(Make<ChaptersProgressionState>(services.Rules))),
      Idle(Add(Make<IdleState>(services, Experience->TimeRewardRate()))),
      BattlePass(Add(Make<BattlePassState>(services, ChaptersProgression->MaximumAvailableRaidIndex()))),
      Chests(Add(Make<ChestsState>(services, BattlePass->AdsDisabled()))),
      Talents(Add(Make<TalentsState>(services, Experience->Level()))),
      Ads(Add(Make<AdsState>(services))),
      Analytics(Add(Make<AnalyticsState>(services, ChaptersProgression->MaximumCompletedRaidIndex()))),
      Shop(Add(Make<ShopState>(services.Rules, *ChaptersProgression, Experience->TimeRewardRate(),
                               Analytics->Cohort()))),
      Heroes(Add(Make<HeroesState>(services.Rules))),
      Events(Add(Make<EventsState>(services, BattlePass->BonusEvents(),
                                   ChaptersProgression->MaximumAvailableRaidIndex()))),
      Rate(Add(Make<RateState>(services))),
      DailyPacks(Add(Make<DailyPacksState>(services, ChaptersProgression->MaximumCompletedRaidIndex()))),
      LadderPacks(Add(Make<LadderPacksState>(services, ChaptersProgression->MaximumAvailableRaidIndex()))),
      WishRewards(Add(Make<WishRewardState>(services))),
      RaidAbilityMod(Add(Make<RaidAbilityModState>())),
      WanderingVendorNew(Add(Make<WanderingVendorStateNew>(
          services,
          WanderingVendorStateNew::Sources{*Inventory, *Equipment, Experience->Level(), Analytics->Cohort(),
                                           ChaptersProgression->MaximumAvailableRaidIndex()}))),
      PlayerStats(Add(Make<PlayerStatsState>(services))),
      Promotions(Add(Make<PromotionsState>(services))),
      Innkeeper(
          Add(Make<InnkeeperState>(services, *Inventory, ChaptersProgression->MaximumAvailableRaidIndex()))),
      Witch(Add(Make<WitchState>(services.Rules, *Inventory, *Currency,
                                 ChaptersProgression->MaximumAvailableRaidIndex()))),
      Leaderboards(Add(Make<LeaderboardsState>(services, ChaptersProgression->MaximumAvailableRaidIndex(),
                                               Innkeeper->TavernAvailable()))),
      DailyQuests(Add(Make<DailyQuestsState>(
          services, ChaptersProgression->MaximumAvailableRaidIndex(),
          DailyQuestsState::Unlocks{Talents->IncreaseAvailable(), Innkeeper->TavernAvailable(),
                                    Witch->Available(), AnyOnHard(*ChaptersProgression)}))),
      Expeditions(
          Add(Make<ExpeditionsState>(services, *Heroes, ChaptersProgression->MaximumAvailableRaidIndex()))),
      Achievements(Add(Make<AchievementsState>(services))),
      AchievementStorage(Add(Make<AchievementStorageState>(services.Rules, *Equipment, *Inventory))),
      Journeys(Add(Make<JourneysState>(Experience->Level()))),
      _services(services),
      _defaults(std::move(defaults)),
      _view(std::make_shared<ReadOnlyView>(*this)) {}

// Each part with its place in the file. Parts rely on those before them.
template <class TVisit>
void MetaState::EachPart(TVisit visit) const {
    // The clock history belongs to the services and isn't a part, but it is saved and restored in
    // the same pass, ahead of the parts. The visitor gets objects it can change although this
    // method is const, which is what lets Restore use it too.
    visit(_services.Clock, &MetaSnapshot::Clock);
    visit(*Currency, &MetaSnapshot::Currency);
    visit(*Equipment, &MetaSnapshot::Equipment);
    visit(*Inventory, &MetaSnapshot::Inventory);
    visit(*ChaptersProgression, &MetaSnapshot::ChaptersProgression);
    visit(*Idle, &MetaSnapshot::Idle);
    visit(*Talents, &MetaSnapshot::Talents);
    visit(*Chests, &MetaSnapshot::Chests);
    visit(*Experience, &MetaSnapshot::Experience);
    visit(*Ads, &MetaSnapshot::Ads);
    visit(*Analytics, &MetaSnapshot::Analytics);
    visit(*Shop, &MetaSnapshot::Shop);
    visit(*Tutorial, &MetaSnapshot::Tutorial);
    visit(*Heroes, &MetaSnapshot::Heroes);
    visit(*BattlePass, &MetaSnapshot::BattlePass);
    visit(*Events, &MetaSnapshot::Events);
    visit(*Rate, &MetaSnapshot::Rate);
    visit(*DailyPacks, &MetaSnapshot::DailyPacks);
    visit(*LadderPacks, &MetaSnapshot::LadderPacks);
    visit(*WishRewards, &MetaSnapshot::WishRewards);
    visit(*RaidAbilityMod, &MetaSnapshot::RaidAbilityMod);
    visit(*DailyQuests, &MetaSnapshot::DailyQuests);
    visit(*WanderingVendorNew, &MetaSnapshot::WanderingVendorNew);
    visit(*PlayerStats, &MetaSnapshot::PlayerStats);
    visit(*Innkeeper, &MetaSnapshot::Innkeeper);
    visit(*Witch, &MetaSnapshot::Witch);
    visit(*Leaderboards, &MetaSnapshot::Leaderboards);
    visit(*Expeditions, &MetaSnapshot::Expeditions);
    visit(*Promotions, &MetaSnapshot::Promotions);
    // Visited before Achievements, although it is constructed after it: the counters hold their
    // saved values by the time Achievements is restored.
    visit(*AchievementStorage, &MetaSnapshot::AchievementStorage);
    visit(*Achievements, &MetaSnapshot::Achievements);
    visit(*Journeys, &MetaSnapshot::Journeys);
}

// Takes the values of all parts as they are now; the profile itself isn't changed.
MetaSnapshot MetaState::Store() const {
    MetaSnapshot snapshot;
    snapshot.UserId = _userId;
    // The time of the device, without the offset of the game's clock. A TimeInfo of device time
    // 1000 with an offset of 60 has the Timestamp 1060, while the snapshot would hold 1000.
    snapshot.SnapshotTime = _services.Device.UnixTime();
    // The lambda is generic because each pair has its own snapshot type. The assignment fills the
    // optional, so a snapshot made here has a value for every part; an empty one can only come
    // from elsewhere.
    EachPart([&](auto& part, auto member) { snapshot.*member = part.Store(); });
    return snapshot;
}

bool MetaState::Restore(const MetaSnapshot& snapshot) {
    // Taken over first, and kept even when parts fail below.
    _userId = snapshot.UserId;
    bool complete = true;
    // With &= the call on the right is made whatever `complete` holds. A && in its place would
    // skip all the parts after the first failure and leave them unrestored.
    EachPart([&](auto& part, auto member) { complete &= RestorePart(part, snapshot, member); });
    // Waits until the pass is over, when Equipment and Inventory have both been filled, from the
    // snapshot or from the defaults.
    Inventory->PlaceRowless(Equipment->TakeRowless());
    return complete;
}

// Turns a read-only item, such as one got through the view, into one that can be changed, provided
// that it is the player's.
Item* MetaState::FindItem(const Item& item) const {
    // Compares addresses and not contents: a copy with equal values is not the player's item.
    const bool isStored =
        std::ranges::any_of(Inventory->Items(), [&](auto& own) { return own.get() == &item; });
    // The slots are only asked when the inventory doesn't have the item.
    const bool isOwned = isStored || Equipment->GetItemSlot(item) != EquipmentSlot::None;
    // Removing the const is allowed here because the inventory or a slot holds this very object as
    // one that can be changed.
    return isOwned ? const_cast<Item*>(&item) : nullptr;
}

std::shared_ptr<Item> MetaState::TakeItem(IItemState& item) {
    const EquipmentSlot slot = Equipment->GetItemSlot(item);
    return slot == EquipmentSlot::None ? Inventory->TakeItem(item) : Equipment->UnequipSlot(slot);
}

// Restores one part and keeps its failure from reaching the others. TSnapshot follows from the
// part and the member together, so a part paired with the member of another type doesn't compile.
template <class TSnapshot>
bool MetaState::RestorePart(IPersistentState<TSnapshot>& part, const MetaSnapshot& snapshot,
                            std::optional<TSnapshot> MetaSnapshot::*member) {
    // Used for the snapshot and for the defaults alike. A member without a value reaches the part
    // as null, which is no failure in itself: a file from before the part existed still counts as
    // complete if the part accepts null.
    const auto restoreFrom = [&](const MetaSnapshot& source) {
        const auto& saved = source.*member;
        // The pointer leads into `source` and not to a copy, so a part has to copy what it wants
        // to keep.
        part.Restore(saved ? &*saved : nullptr);
    };
    // Only exceptions derived from std::exception are caught; others leave Restore and end the
    // pass.
    try {
        restoreFrom(snapshot);
        return true;
    } catch (const std::exception& error) {
        // The log names the snapshot type, which tells the parts apart.
        const std::string name(engine::TypeOf<TSnapshot>().name);
        engine::Log::Error("Exception while updating " + name + " part: " + error.what());
    }
    // The first try may have stopped halfway, so this runs over a part that is partly filled. A
    // part's Restore therefore has to replace its old state and not add to it.
    try {
        restoreFrom(_defaults);
    } catch (const std::exception& error) {
        // The rules are to blame. The other parts may be spared.
        engine::Log::Error(std::string("Exception while restoring snapshot: ") + error.what());
    }
    // False even when the defaults went in well, since what the snapshot held for this part isn't
    // in the profile.
    return false;
}

}  // namespace game
