#pragma once
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "framework/lifetime/ADisposable.h"
#include "profile/Enumerations.h"
#include "profile/IPersistentState.h"
#include "profile/battlepass/BattlePassStep.h"
#include "profile/battlepass/BattlePassTrack.h"
#include "profile/snapshots/BattlePassSnapshot.h"

namespace game {

struct ProfileServices;

// The battle pass of the season. Killed enemies lead from level to level; each level rewards everybody, and
// those who bought the pass once more. Seasons follow one another while the game runs; when the clock goes
// back, those before return as they were.
class BattlePassState final : public framework::ADisposable, public IPersistentState<BattlePassSnapshot> {
public:
    using Season = configuration::BattlePassesTable::BattlePass;
    using StepList = std::vector<std::shared_ptr<BattlePassStep>>;

    BattlePassState(const ProfileServices& services,
                    const framework::ReadOnlyProperty<int32_t>& maximumAvailableRaidIndex);

    // Null while there is none, if only for a moment between two.
    const framework::ReadOnlyProperty<const Season*>& CurrentBattlePass() const { return _season; }
    const framework::ReadOnlyProperty<int64_t>& EndsIn() const { return _endsIn; }  // seconds
    // Of this season: keep a copy if you may outlive it.
    const StepList& Steps() const { return _steps.Get(); }
    const framework::ReadOnlyProperty<BattlePassLevelInformation>& LevelInformation() const { return _level; }
    // Blocks of kills after the last level whose rewards wait.
    const framework::ReadOnlyProperty<int32_t>& InfiniteStepsAvailable() const { return _infinite; }
    const framework::ReadOnlyProperty<bool>& RewardWaits() const { return _rewardWaits; }

    // Nothing while no pass is open to the player.
    const framework::ReadOnlyProperty<std::optional<BattlePassStatus>>& Status() const { return _status; }
    const framework::ReadOnlyProperty<bool>& Available() const { return _available; }
    const framework::ReadOnlyProperty<bool>& Purchased() const { return _purchased; }

    // The next season is paid for: it comes with the advanced pass.
    bool HasNextSeasons() const;
    // What a bought pass gives elsewhere.
    const framework::ReadOnlyProperty<bool>& AdsDisabled() const { return _adsDisabled; }
    const framework::ReadOnlyProperty<int32_t>& BonusEnergy() const { return _bonusEnergy; }
    const framework::ReadOnlyProperty<int32_t>& BonusEvents() const { return _bonusEvents; }
    const framework::ReadOnlyProperty<int32_t>& BonusAbility() const { return _bonusAbility; }
    // That the advanced pass would add now.
    int32_t LevelsInAdvanced() const;

    // Enemies killed while the pass is closed don't count.
    void AddMobsKilled(int32_t amount);

    // The store has sold it, perhaps long ago. What this season has already, or no season runs for, is for
    // the next one.
    void OnBuy();
    void OnAdvancedBuy();  // also the upgrade of a bought pass
    void OnNextAdvancedBuy(const std::string& soldIn);

    // False when it was taken already. Whether it is available is the caller's business.
    bool Take(BattlePassReward& reward);
    void OnInfiniteStepTaken();
    // What was earned in seasons that are over, and never taken. It counts as taken from now on.
    std::vector<std::string> TakeLeftBehind();

    BattlePassSnapshot Store() const override;
    void Restore(const BattlePassSnapshot* snapshot) override;

private:
    void FollowClock();
    void Begin(const Season* season);
    void End();
    void PayAhead(int64_t moment);
    bool IsPaidAhead(const Season& season) const;
    void GiveAdvanced(const Season& season);
    int32_t KillsWithAdvanced(const Season& season) const;
    // What is due of it by these rules, if they have it.
    void NoteDue(BattlePassSnapshot& played) const;
    BattlePassSnapshot StoreSeason(const Season& season) const;
    void RestoreSeason(const BattlePassSnapshot& saved);

    const ProfileServices& _services;
    framework::ReactiveProperty<const Season*> _season;
    framework::ReactiveProperty<BattlePassTrack> _track;
    framework::ReactiveProperty<StepList> _steps;
    framework::ReactiveProperty<uint32_t> _rewardsChanged;  // another number whenever one is taken
    framework::ReactiveProperty<bool> _bought;
    framework::ReactiveProperty<bool> _boughtAdvanced;
    framework::ReactiveProperty<int32_t> _mobsKilled;
    framework::ReactiveProperty<int32_t> _infiniteStepsTaken;
    int64_t _nextSeasonsBoughtAt = 0;  // 0: never
    bool _nextSeasonsNamed = false;    // the rules knew which season that was for
    std::vector<std::string> _paidAhead;
    std::vector<BattlePassSnapshot> _previous;

    framework::ReadOnlyProperty<int64_t> _endsIn;
    framework::ReadOnlyProperty<std::optional<BattlePassStatus>> _status;
    framework::ReadOnlyProperty<bool> _available;
    framework::ReadOnlyProperty<bool> _purchased;
    framework::ReadOnlyProperty<bool> _adsDisabled;
    framework::ReadOnlyProperty<int32_t> _bonusEnergy;
    framework::ReadOnlyProperty<int32_t> _bonusEvents;
    framework::ReadOnlyProperty<int32_t> _bonusAbility;
    framework::ReadOnlyProperty<BattlePassLevelInformation> _level;
    framework::ReadOnlyProperty<int32_t> _infinite;
    framework::ReadOnlyProperty<bool> _rewardWaits;
};

}  // namespace game
