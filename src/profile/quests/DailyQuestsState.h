#pragma once
#include "engine/core/OrderedMap.h"
#include "framework/lifetime/ADisposable.h"
#include "profile/IPersistentState.h"
#include "profile/quests/IDailyQuestsState.h"
#include "profile/snapshots/DailyQuestsSnapshot.h"

namespace game {

struct ProfileServices;

class DailyQuestsState final : public framework::ADisposable,
                               public IDailyQuestsState,
                               public IPersistentState<DailyQuestsSnapshot> {
public:
    using Flag = framework::ReadOnlyProperty<bool>;

    // Steps that can't be done now are left out of a new quest.
    struct Unlocks {
        Flag TalentAvailable;
        Flag TavernAvailable;
        Flag WitchAvailable;
    };

    DailyQuestsState(const ProfileServices& services,
                     const framework::ReadOnlyProperty<int32_t>& maximumAvailableRaidIndex, Unlocks unlocks);

    const std::vector<const Reward*>& Rewards() const override { return _questRewards; }
    const Flag& AllDone() const override { return _allDone; }
    const framework::ReadOnlyProperty<std::string>& CurrentDailyQuest() const override { return _quest; }
    const framework::ReadOnlyProperty<int32_t>& Index() const override { return _index; }
    const framework::ReadOnlyProperty<int64_t>& ResetIn() const override { return _resetIn; }
    const framework::ReadOnlyProperty<int32_t>& CurrentScores() const override { return _scores; }
    const Flag& Notification() const override { return _notification; }
    const framework::ReadOnlyCollection<const Step*>& CurrentSteps() const override { return _currentSteps; }
    const Names& StepsFinished() const override { return _stepsFinished; }
    const Names& CompletedSteps() const override { return _completedSteps; }
    const Names& BonusSteps() const override { return _bonusSteps; }
    const Names& RewardsCanBeTaken() const override { return _rewardsCanBeTaken; }
    const Names& RewardsTaken() const override { return _rewardsTaken; }
    const framework::ReadOnlyProperty<int32_t>& GetParam(Parameter parameter) const override;

    // Counts only while quests are open.
    void AddToParam(Parameter parameter, int32_t count);
    // Finishes the steps whose target is reached.
    void CheckForComplete(Parameter parameter);
    // Claims a finished step. What it brings besides points is the caller's business.
    void FinishStep(const std::string& name);
    // Moves a reward to those taken. False when it wasn't open. The caller gives the award.
    bool TakeReward(const std::string& name);
    void AddScores(int32_t scores) { _scores.Set(_scores.Get() + scores); }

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
    bool _openByTime = false;
    bool _openByRaid = false;
};

}  // namespace game
