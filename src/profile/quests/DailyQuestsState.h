#pragma once
#include <string>

#include "configuration/rules/DailyQuests.h"
#include "engine/core/OrderedMap.h"
#include "framework/lifetime/ADisposable.h"
#include "framework/reactive/ReactiveCollection.h"
#include "framework/reactive/ReactiveProperty.h"
#include "profile/IPersistentState.h"
#include "profile/snapshots/DailyQuestsSnapshot.h"

namespace game {

struct ProfileServices;

// The quest of the day: steps that count what the player does, points for those that are completed, and
// rewards for points. When every reward is taken, bonus steps follow.
class DailyQuestsState final : public framework::ADisposable, public IPersistentState<DailyQuestsSnapshot> {
public:
    using Parameter = configuration::DQParameterAmount;
    using Step = configuration::DailyQuestsTable::DailyQuestStep;
    using Reward = configuration::DailyQuestsTable::DailyQuestsReward;
    using Names = framework::ReadOnlyCollection<std::string>;

    using Flag = framework::ReadOnlyProperty<bool>;

    // Steps that can't be done now are left out of a new quest.
    struct Unlocks {
        Flag TalentAvailable;
        Flag TavernAvailable;
        Flag WitchAvailable;
        Flag HardAvailable;  // for any chapter
    };

    DailyQuestsState(const ProfileServices& services,
                     const framework::ReadOnlyProperty<int32_t>& maximumAvailableRaidIndex, Unlocks unlocks);

    // The chests of the present quest, lowest first, and the points that open the last.
    const std::vector<const Reward*>& Rewards() const { return _questRewards; }
    int32_t MaximumScores() const { return Rewards().empty() ? 0 : Rewards().back()->Scores; }
    // There are enough points for all rewards: more would be lost until those are taken.
    bool AreRewardsFirst() const {
        return !Rewards().empty() && !AreRewardsTaken() && CurrentScores().Get() >= MaximumScores();
    }
    bool AreRewardsTaken() const;  // false when there are none
    // Chests and bonus steps, too, as far as the player can do them now.
    const Flag& AllDone() const { return _allDone; }

    // Empty before the first.
    const framework::ReadOnlyProperty<std::string>& CurrentDailyQuest() const { return _quest; }
    const framework::ReadOnlyProperty<int32_t>& Index() const { return _index; }
    const framework::ReadOnlyProperty<int64_t>& ResetIn() const { return _resetIn; }  // a moment
    const framework::ReadOnlyProperty<int32_t>& CurrentScores() const { return _scores; }
    const Flag& Notification() const { return _notification; }  // something can be claimed

    // What the player sees, by points.
    const framework::ReadOnlyCollection<const Step*>& CurrentSteps() const { return _currentSteps; }
    const Names& StepsFinished() const { return _stepsFinished; }    // to be claimed
    const Names& CompletedSteps() const { return _completedSteps; }  // claimed
    const Names& BonusSteps() const { return _bonusSteps; }
    const Names& RewardsCanBeTaken() const { return _rewardsCanBeTaken; }
    const Names& RewardsTaken() const { return _rewardsTaken; }

    // How often the player did this since the quest, or its bonus phase, began.
    const framework::ReadOnlyProperty<int32_t>& GetParam(Parameter parameter) const;

    // Counts only while quests are open. Below 0: what was counted has come back.
    void AddToParam(Parameter parameter, int32_t count);
    // Finishes the steps whose target is reached.
    void CheckForComplete(Parameter parameter);
    // Claims a finished step. What it brings besides points is the caller's business.
    void FinishStep(const std::string& name);
    // Moves a reward to those taken. False when it wasn't open. The caller gives the award.
    bool TakeReward(const std::string& name);
    void AddScores(int32_t scores);
    // The award texts of rewards that waited when the rules lost them. They count as given.
    std::vector<std::string> TakeLeftBehind() { return std::exchange(_leftBehind, {}); }

    DailyQuestsSnapshot Store() const override;
    void Restore(const DailyQuestsSnapshot* snapshot) override;

    framework::Event<const Step&> StepStarted;
    framework::Event<const Step&> StepCompleted;
    framework::Event<const Reward&> RewardTaken;

private:
    using NameList = framework::ReactiveCollection<std::string>;

    void Update();
    bool IsOpen(int64_t now);
    int64_t NextBoundary(int64_t now) const;
    void StartCycle(int64_t nextResetIn);
    const configuration::DailyQuestsTable::DailyQuest* PeekNextDailyQuest() const;
    void ChooseQuest(const std::string& name);
    bool CanBeDone(const Step& step) const;

    bool IsBonusPhase() const;
    bool IsReached(const Step& step) const;
    bool IsNew(const Step& step) const;
    void StartBonusPhase();
    void OpenRewards();
    std::vector<std::string> TakeRowlessRewards(const std::vector<std::string>& due);
    void UpdateNotification();
    void UpdateScores();
    void ResetParams();

    const ProfileServices& _services;
    framework::ReadOnlyProperty<int32_t> _raid;
    Unlocks _unlocks;
    engine::OrderedMap<Parameter, framework::ReactiveProperty<int32_t>> _counters;
    framework::ReactiveProperty<std::string> _quest;
    framework::ReactiveProperty<int32_t> _index;
    framework::ReactiveProperty<int64_t> _resetIn;
    framework::ReactiveProperty<int32_t> _scores;
    framework::ReactiveProperty<bool> _notification;
    framework::ReactiveProperty<bool> _allDone;
    framework::ReactiveCollection<const Step*> _currentSteps;
    NameList _stepsFinished;
    NameList _completedSteps;
    NameList _bonusSteps;
    NameList _rewardsCanBeTaken;
    NameList _rewardsTaken;
    std::vector<const Step*> _questSteps;  // also those that the player doesn't see
    std::vector<const Reward*> _questRewards;
    std::vector<std::string> _leftBehind;
    bool _openByTime = false;
    bool _openByRaid = false;
};

}  // namespace game
