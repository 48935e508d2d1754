#pragma once
#include "configuration/rules/BattlePass.h"
#include "framework/reactive/ReactiveProperty.h"

namespace game {

struct BattlePassLevelInformation {
    int32_t Level = 1;
    int32_t MobsKilled = 1;  // within the level
    int32_t MobsRequired = 1;
    float Progress = 1;
    bool InfiniteStepReached = false;  // all levels are done; every further block of kills is rewarded

    bool operator==(const BattlePassLevelInformation&) const = default;
};

// The free or the paid reward of a level. Only the battle pass state changes it.
class BattlePassReward {
public:
    BattlePassReward(const std::string& award, int32_t index, framework::ReadOnlyProperty<bool> available)
        : _award(award), _index(index), _available(std::move(available)) {}
    BattlePassReward(const BattlePassReward&) = delete;
    BattlePassReward& operator=(const BattlePassReward&) = delete;

    const std::string& Award() const { return _award; }  // as the rules write it
    int32_t Index() const { return _index; }             // the level
    const framework::ReadOnlyProperty<bool>& Available() const { return _available; }
    const framework::ReadOnlyProperty<bool>& Taken() const { return _taken; }

private:
    friend class BattlePassState;

    const std::string& _award;
    int32_t _index;
    framework::ReadOnlyProperty<bool> _available;
    framework::ReactiveProperty<bool> _taken;
};

// A level of the season.
class BattlePassStep {
public:
    using Row = configuration::BattlePassesTable::BattlePassReward;

    BattlePassStep(const Row& row, const framework::ReadOnlyProperty<BattlePassLevelInformation>& level,
                   const framework::ReadOnlyProperty<bool>& purchased)
        : _row(row),
          _nextToUnlock(Derive([&row](auto& now) { return row.LevelIndex == now.Level + 1; }, level)),
          _reached(Derive([&row](auto& now) { return row.LevelIndex <= now.Level; }, level)),
          _free(row.FreeReward, row.LevelIndex, _reached),
          _paid(row.PaidReward, row.LevelIndex,
                Derive([](bool reached, bool bought) { return reached && bought; }, _reached, purchased)) {}
    BattlePassStep(const BattlePassStep&) = delete;
    BattlePassStep& operator=(const BattlePassStep&) = delete;

    int32_t Level() const { return _row.LevelIndex; }
    int32_t UnlockCost() const { return _row.HardForLevelSkip; }  // gems
    // The one level that can be bought with gems.
    const framework::ReadOnlyProperty<bool>& NextToUnlock() const { return _nextToUnlock; }

    BattlePassReward& Free() { return _free; }
    BattlePassReward& Paid() { return _paid; }

private:
    friend class BattlePassState;

    const Row& _row;
    framework::ReadOnlyProperty<bool> _nextToUnlock;
    framework::ReadOnlyProperty<bool> _reached;  // the level in progress counts
    BattlePassReward _free;
    BattlePassReward _paid;
};

}  // namespace game
