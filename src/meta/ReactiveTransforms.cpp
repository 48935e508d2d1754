#include "meta/ReactiveTransforms.h"

#include <algorithm>

#include "configuration/GameConfiguration.h"
#include "engine/core/Numbers.h"
#include "framework/reactive/ReactiveExtensions.h"
#include "meta/MetaContext.h"
#include "meta/items/MetaEquipmentController.h"
#include "profile/MetaState.h"
#include "profile/achievements/AchievementsState.h"
#include "profile/battlepass/BattlePassState.h"
#include "profile/chapters/ChaptersProgressionState.h"
#include "profile/chests/ChestsState.h"
#include "profile/currency/CurrencyState.h"
#include "profile/currency/ExperienceState.h"
#include "profile/heroes/HeroesState.h"
#include "profile/items/EquipmentState.h"
#include "profile/items/InventoryState.h"
#include "profile/leagues/LeaderboardsState.h"
#include "profile/progress/TutorialState.h"
#include "profile/quests/DailyQuestsState.h"
#include "profile/statistics/AnalyticsState.h"
#include "profile/talents/TalentsState.h"
#include "profile/tavern/InnkeeperState.h"
#include "profile/tavern/WitchState.h"
#include "services/IGameCtx.h"

namespace game {

using configuration::GameDifficulty;
using Flag = ReactiveTransforms::Flag;
using Ping = ReactiveTransforms::Ping;
template <class T>
using Value = ReactiveTransforms::Value<T>;

namespace {

Flag EventsOpen(const MetaState& profile, int32_t chapter) {
    const auto& chapters = profile.ChaptersProgression->Chapters();
    if (chapters.empty()) return framework::ReactiveProperty<bool>();
    const int32_t position = std::clamp(chapter, 1, static_cast<int32_t>(chapters.size())) - 1;
    return (chapters.begin() + position)->second->Completed();
}

Flag ButNot(const Flag& flag, const Flag& other) {
    return Derive([](bool set, bool unless) { return set && !unless; }, flag, other);
}

Value<int32_t> ChestKeys(const ChestsState& chests) {
    const std::vector<const ChestEntryState*> all{&chests.Silver(), &chests.Golden(), &chests.Obsidian(),
                                                  &chests.Materials()};
    std::vector<Value<ChestOpeningMode>> modes;
    for (const auto* chest : all) modes.push_back(chest->OpeningMode());
    return DeriveFromAll(
        [all](auto& modes) {
            const bool attracts = std::ranges::any_of(modes, [](auto& mode) {
                return mode.Get() == ChestOpeningMode::Key || mode.Get() == ChestOpeningMode::Free;
            });
            int32_t keys = 0;
            for (const auto* chest : all) keys = engine::AddSaturated(keys, chest->Keys().Get());
            return attracts ? keys : -1;
        },
        std::move(modes));
}

Flag RewardWaits(const ChapterState::Rewards& rewards) {
    std::vector<Flag> waiting;
    for (const auto& reward : rewards) waiting.push_back(ButNot(reward->Available(), reward->Collected()));
    return framework::ObservableAny(std::move(waiting));
}

// Another number whenever one of the values changes.
template <class T>
Ping PingOf(std::vector<Value<T>> values) {
    return DeriveFromAll([count = 0u](auto&) mutable { return ++count; }, std::move(values));
}

Ping RewardsPing(const ChapterState::Rewards& rewards) {
    std::vector<Flag> flags;
    for (const auto& reward : rewards) {
        flags.push_back(reward->Available());
        flags.push_back(reward->Collected());
    }
    return PingOf(std::move(flags));
}

Flag AchievementWaits(const AchievementsState& achievements) {
    std::vector<Flag> waiting;
    for (const auto& achievement : achievements.Achievements()) waiting.push_back(achievement->CanBeTaken());
    return framework::ObservableAny(std::move(waiting));
}

Value<DifficultyProgress> ProgressOn(const ChaptersProgressionState& progression, GameDifficulty difficulty) {
    std::vector<Flag> flags;  // two for each chapter
    for (const auto& [name, chapter] : progression.Chapters()) {
        flags.push_back(chapter->Available(difficulty));
        flags.push_back(chapter->Completed(difficulty));
    }
    return DeriveFromAll(
        [](auto& all) {
            DifficultyProgress progress;
            for (std::size_t i = 0; i < all.size(); i += 2) {
                progress.Available += all[i].Get();
                progress.Completed += all[i + 1].Get();
            }
            return progress;
        },
        std::move(flags));
}

Flag LeagueWaits(const LeaderboardsState& leagues) {
    return Derive(
        [](LeagueStatus raids, LeagueStatus tavern) {
            return raids == LeagueStatus::Completed || tavern == LeagueStatus::Completed;
        },
        leagues.Raids().Status(), leagues.Tavern().Status());
}

Flag HeroUpgrade(const MetaState& profile, IHeroState& hero) {
    return Derive(
        [&hero](bool owned, int32_t level, const HeroUpgradeCost& cost, int32_t tablets, int32_t soft) {
            return owned && level < hero.MaximumLevel() && tablets >= cost.Materials && soft >= cost.Coins;
        },
        hero.Owned(), hero.Level(), hero.UpgradeCost(), profile.Inventory->Tablets(),
        profile.Currency->Soft());
}

Flag AnyHeroUpgrade(const MetaState& profile) {
    std::vector<Flag> flags;
    for (const auto& hero : profile.Heroes->Heroes()) flags.push_back(HeroUpgrade(profile, *hero));
    return framework::ObservableAny(std::move(flags));
}

Ping OrdersPing(const InnkeeperState& innkeeper) {
    std::vector<Ping> pings{PingOf(innkeeper.Orders()), innkeeper.AnyOrderActivated(),
                            innkeeper.AnyOderCompleted()};
    return PingOf(std::move(pings));
}

Value<int32_t> CountDeliverable(const InnkeeperState& innkeeper, const Ping& changed) {
    return Derive(
        [&orders = innkeeper.Orders()](auto) {
            return static_cast<int32_t>(std::ranges::count_if(
                orders, [](auto& slot) { return slot.Get() && slot.Get()->CanBeCollected().Get(); }));
        },
        changed);
}

}  // namespace

ReactiveTransforms::ReactiveTransforms(MetaContext& meta)
    : _meta(meta),
      _cohort(meta.Profile().Analytics->Cohort()),
      _eventsAvailable(EventsOpen(meta.Profile(), meta.Rules().Constants.UnlocksEventsAfterRaid)),
      _hints(MakeHints()),
      _chestsNotification(ChestKeys(*meta.Profile().Chests)),
      _heroUpgradeAvailable(AnyHeroUpgrade(meta.Profile())),
      _battlePassStepAvailable(meta.Profile().BattlePass->RewardWaits()),
      _anyNormalReward(RewardWaits(meta.Profile().ChaptersProgression->Rewards(GameDifficulty::Normal))),
      _anyHardReward(RewardWaits(meta.Profile().ChaptersProgression->Rewards(GameDifficulty::Hard))),
      _anyLeaderboardsCompleted(LeagueWaits(*meta.Profile().Leaderboards)),
      _notifyDailyQuests(meta.Profile().DailyQuests->Notification()),
      _notifyAchievements(AchievementWaits(*meta.Profile().Achievements)),
      _progressNormal(ProgressOn(*meta.Profile().ChaptersProgression, GameDifficulty::Normal)),
      _progressHard(ProgressOn(*meta.Profile().ChaptersProgression, GameDifficulty::Hard)),
      _normalRewardsChanged(RewardsPing(meta.Profile().ChaptersProgression->Rewards(GameDifficulty::Normal))),
      _hardRewardsChanged(RewardsPing(meta.Profile().ChaptersProgression->Rewards(GameDifficulty::Hard))),
      _innkeeperOrdersChanged(OrdersPing(*meta.Profile().Innkeeper)),
      _deliverableOrders(CountDeliverable(*meta.Profile().Innkeeper, _innkeeperOrdersChanged)) {}

// In the order in which they are taught. One that is due keeps out those after it.
std::vector<Flag> ReactiveTransforms::MakeHints() const {
    const MetaState& profile = _meta.Profile();
    const auto& constants = _meta.Rules().Constants;
    const auto reached = [&](TutorialStep step) { return profile.Tutorial->Reached(step); };

    const Flag talent =
        Derive([](bool exists, int32_t level, int32_t required, int32_t coins,
                  int32_t cost) { return exists && level >= required && coins >= cost; },
               profile.Talents->IncreaseAvailable(), profile.Experience->Level(),
               profile.Talents->LevelRequired(), profile.Currency->Soft(), profile.Talents->Cost());
    const Flag fuse = Derive(
        [times = constants.TutorialFuseDisableAfterTimes, interval = constants.TutorialFuseInterval](
            int32_t fuses, int64_t last, const TimeInfo& now, bool possible) {
            return possible && fuses < times && (fuses < 1 || now.Timestamp() - last >= interval);
        },
        profile.Analytics->Fuses(), profile.Analytics->FuseTimestamp(), _meta.Time(),
        profile.Equipment->CanAnyItemBeFused());
    const Flag silverKey = Derive([](int32_t keys) { return keys > 0; }, profile.Chests->Silver().Keys());
    const Flag weapon = Derive([](const std::shared_ptr<IItemState>& worn) { return worn != nullptr; },
                               profile.Equipment->In(EquipmentSlot::Weapon));

    const Flag due[] = {
        ButNot(talent, reached(TutorialStep::TutorialTalentAcquired)),
        fuse,
        ButNot(silverKey, reached(TutorialStep::TutorialChestOpened)),
        ButNot(profile.Equipment->CanAnyItemBeEquipped(), reached(TutorialStep::TutorialItemEquipped)),
        ButNot(weapon, reached(TutorialStep::TutorialItemUpgraded)),
        ButNot(_eventsAvailable, reached(TutorialStep::TutorialEventsViewed)),
        ButNot(profile.Innkeeper->TavernAvailable(), reached(TutorialStep::TutorialTavernViewed)),
        ButNot(profile.Witch->Available(), reached(TutorialStep::TutorialWitchViewed))};
    std::vector<Flag> hints, before;
    for (const Flag& hint : due) {
        hints.push_back(ButNot(hint, framework::ObservableAny(before)));
        before.push_back(hint);
    }
    return hints;
}

// ---- made for one thing

Flag ReactiveTransforms::BuildHeroUpgradeAvailable(IHeroState& hero) const {
    return HeroUpgrade(_meta.Profile(), hero);
}

// Comes back after each pause, the same for everybody, so that there is nothing to save.
ReactiveTransforms::Value<int64_t> ReactiveTransforms::BuildHeroOfferEndsIn(IHeroState& hero) const {
    return Derive(
        [&row = hero.Configuration()](const TimeInfo& now, int32_t completed, bool isOwned) -> int64_t {
            const int64_t round = int64_t{row.OfferDuration} + row.OfferCooldown;
            if (!row.OfferEnabled || isOwned || round < 1 || completed < row.OfferAvailableAfterRaid)
                return 0;
            return std::max<int64_t>(0, row.OfferDuration - now.Timestamp() % round);
        },
        _meta.Time(), _meta.Profile().ChaptersProgression->MaximumCompletedRaidIndex(), hero.Owned());
}

Flag ReactiveTransforms::ItemUpgradeable(const std::shared_ptr<IItemState>& item) const {
    const auto& pocket = _meta.Profile().Inventory->Materials().at(item->Configuration().UpgradeMaterial);
    return Derive(
        [item, &equipment = _meta.Equipment()](auto, auto&, auto, auto) {
            return equipment.CanUpgradeItem(*item) && equipment.HaveResourcesToUpgradeItem(*item);
        },
        item->Rarity(), item->UpgradeCost(), pocket->Count(), _meta.Profile().Currency->Soft());
}

}  // namespace game
