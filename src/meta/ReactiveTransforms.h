#pragma once
#include <memory>
#include <vector>

#include "framework/reactive/ReactiveProperty.h"
#include "profile/heroes/HeroState.h"
#include "profile/items/Item.h"

namespace game {

class MetaContext;

// How many chapters can be played on a difficulty, and how many are completed.
struct DifficultyProgress {
    int32_t Available = 0;
    int32_t Completed = 0;
};
DESCRIBE(DifficultyProgress, Available, Completed)

// What follows from the profile, for those who show it: hints, badges, counters. The meta context owns it.
class ReactiveTransforms {
public:
    template <class T>
    using Value = framework::ReadOnlyProperty<T>;
    using Flag = Value<bool>;
    // A number that is another one after every change.
    using Ping = Value<uint32_t>;

    explicit ReactiveTransforms(MetaContext& meta);

    const Value<int32_t>& Cohort() const { return _cohort; }  // by past purchases
    // The chapter that opens the events is completed.
    const Flag& EventsAvailable() const { return _eventsAvailable; }

    // ---- what the player could learn now; at most one of them
    const Flag& TutorialTalentAvailable() const { return _hints.at(0); }
    const Flag& TutorialFuseAvailable() const { return _hints.at(1); }
    const Flag& TutorialSilverChestAvailable() const { return _hints.at(2); }
    const Flag& TutorialItemToEquipAvailable() const { return _hints.at(3); }
    const Flag& TutorialItemToUpgradeAvailable() const { return _hints.at(4); }
    const Flag& TutorialEventsAvailable() const { return _hints.at(5); }
    const Flag& TutorialTavernAvailable() const { return _hints.at(6); }
    const Flag& TutorialWitchAvailable() const { return _hints.at(7); }

    // ---- badges
    // Keys, while some chest can be opened with one or for nothing; -1: none can.
    const Value<int32_t>& ChestsNotification() const { return _chestsNotification; }
    const Flag& HeroUpgradeAvailable() const { return _heroUpgradeAvailable; }
    const Flag& BattlePassStepAvailable() const { return _battlePassStepAvailable; }
    const Flag& AnyNormalRewardAvailable() const { return _anyNormalReward; }
    const Flag& AnyHardRewardAvailable() const { return _anyHardReward; }
    const Flag& AnyLeaderboardsCompleted() const { return _anyLeaderboardsCompleted; }
    const Value<int32_t>& DeliverableOrders() const { return _deliverableOrders; }  // of the innkeeper's
    const Flag& NotifyDailyQuests() const { return _notifyDailyQuests; }
    const Flag& NotifyAchievements() const { return _notifyAchievements; }

    const Value<DifficultyProgress>& DifficultyProgressNormal() const { return _progressNormal; }
    const Value<DifficultyProgress>& DifficultyProgressHard() const { return _progressHard; }

    // ---- something about them is different
    const Ping& NormalRewardsChanged() const { return _normalRewardsChanged; }
    const Ping& HardRewardsChanged() const { return _hardRewardsChanged; }
    const Ping& InnkeeperOrdersChanged() const { return _innkeeperOrdersChanged; }

    // ---- made for one thing; they live as long as somebody listens
    Flag BuildHeroUpgradeAvailable(IHeroState& hero) const;
    // Seconds that he still costs only CostSoftOffer; 0: not now.
    Value<int64_t> BuildHeroOfferEndsIn(IHeroState& hero) const;
    Flag ItemUpgradeable(const std::shared_ptr<IItemState>& item) const;

private:
    std::vector<Flag> MakeHints() const;

    MetaContext& _meta;
    Value<int32_t> _cohort;
    Flag _eventsAvailable;
    std::vector<Flag> _hints;
    Value<int32_t> _chestsNotification;
    Flag _heroUpgradeAvailable;
    Flag _battlePassStepAvailable;
    Flag _anyNormalReward;
    Flag _anyHardReward;
    Flag _anyLeaderboardsCompleted;
    Flag _notifyDailyQuests;
    Flag _notifyAchievements;
    Value<DifficultyProgress> _progressNormal;
    Value<DifficultyProgress> _progressHard;
    Ping _normalRewardsChanged;
    Ping _hardRewardsChanged;
    Ping _innkeeperOrdersChanged;
    Value<int32_t> _deliverableOrders;
};

}  // namespace game
