#pragma once
#include "framework/lifetime/ADisposable.h"
#include "profile/IPersistentState.h"
#include "profile/battlepass/BattlePassTrack.h"
#include "profile/battlepass/IBattlePassState.h"
#include "profile/snapshots/BattlePassSnapshot.h"

namespace game {

struct ProfileServices;

class BattlePassState final : public framework::ADisposable,
                              public IBattlePassState,
                              public IPersistentState<BattlePassSnapshot> {
public:
    BattlePassState(const ProfileServices& services,
                    const framework::ReadOnlyProperty<int32_t>& maximumAvailableRaidIndex);

    const Season* CurrentBattlePass() const override { return _season; }
    const framework::ReadOnlyProperty<int64_t>& EndsIn() const override { return _endsIn; }
    const std::vector<std::shared_ptr<BattlePassStep>>& Steps() const override { return _steps; }
    const framework::ReadOnlyProperty<BattlePassLevelInformation>& LevelInformation() const override {
        return _level;
    }
    const framework::ReadOnlyProperty<int32_t>& InfiniteStepsAvailable() const override { return _infinite; }
    const framework::ReadOnlyProperty<std::optional<BattlePassStatus>>& Status() const override {
        return _status;
    }
    const framework::ReadOnlyProperty<bool>& Available() const override { return _available; }
    const framework::ReadOnlyProperty<bool>& Purchased() const override { return _purchased; }
    bool HasNextSeasons() const override { return _season && _nextSeasonsBoughtAt >= _season->DateStart; }
    const framework::ReadOnlyProperty<bool>& AdsDisabled() const override { return _adsDisabled; }
    const framework::ReadOnlyProperty<int32_t>& BonusEnergy() const override { return _bonusEnergy; }
    const framework::ReadOnlyProperty<int32_t>& BonusEvents() const override { return _bonusEvents; }
    const framework::ReadOnlyProperty<int32_t>& BonusAbility() const override { return _bonusAbility; }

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
