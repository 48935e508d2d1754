#pragma once
#include <memory>
#include <optional>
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
// those who bought the pass once more.
class BattlePassState final : public framework::ADisposable, public IPersistentState<BattlePassSnapshot> {
public:
    using Season = configuration::BattlePassesTable::BattlePass;

    BattlePassState(const ProfileServices& services,
                    const framework::ReadOnlyProperty<int32_t>& maximumAvailableRaidIndex);

    // Chosen when the game starts; null when there is none.
    const Season* CurrentBattlePass() const { return _season; }
    const framework::ReadOnlyProperty<int64_t>& EndsIn() const { return _endsIn; }  // seconds
    const std::vector<std::shared_ptr<BattlePassStep>>& Steps() const { return _steps; }
    const framework::ReadOnlyProperty<BattlePassLevelInformation>& LevelInformation() const { return _level; }
    // Blocks of kills after the last level whose rewards wait.
    const framework::ReadOnlyProperty<int32_t>& InfiniteStepsAvailable() const { return _infinite; }

    // Nothing while no pass is open to the player.
    const framework::ReadOnlyProperty<std::optional<BattlePassStatus>>& Status() const { return _status; }
    const framework::ReadOnlyProperty<bool>& Available() const { return _available; }
    const framework::ReadOnlyProperty<bool>& Purchased() const { return _purchased; }

    // What a bought pass gives elsewhere.
    // Bought in this season: the next ones come with the advanced pass.
    bool HasNextSeasons() const { return _season && _nextSeasonsBoughtAt >= _season->DateStart; }
    const framework::ReadOnlyProperty<bool>& AdsDisabled() const { return _adsDisabled; }
    const framework::ReadOnlyProperty<int32_t>& BonusEnergy() const { return _bonusEnergy; }
    const framework::ReadOnlyProperty<int32_t>& BonusEvents() const { return _bonusEvents; }
    const framework::ReadOnlyProperty<int32_t>& BonusAbility() const { return _bonusAbility; }

    // Enemies killed while the pass is closed don't count.
    void AddMobsKilled(int32_t amount);

    // The store has sold it.
    void OnBuy();
    void OnAdvancedBuy();  // also the upgrade of a bought pass
    void OnNextAdvancedBuy();

    // False when it was taken already. Whether it is available is the caller's business.
    bool Take(BattlePassReward& reward);
    void OnInfiniteStepTaken();

    BattlePassSnapshot Store() const override;
    void Restore(const BattlePassSnapshot* snapshot) override;

private:
    void RestoreSeason(const BattlePassSnapshot& saved);

    const ProfileServices& _services;
    const Season* _season;
    BattlePassTrack _track;
    framework::ReactiveProperty<bool> _bought;
    framework::ReactiveProperty<bool> _boughtAdvanced;
    framework::ReactiveProperty<int32_t> _mobsKilled;
    framework::ReactiveProperty<int32_t> _infiniteStepsTaken;
    int64_t _nextSeasonsBoughtAt = 0;  // 0: never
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
    std::vector<std::shared_ptr<BattlePassStep>> _steps;
};

}  // namespace game
