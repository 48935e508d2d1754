#pragma once
#include "framework/lifetime/ADisposable.h"
#include "profile/IPersistentState.h"
#include "profile/achievements/IAchievementStorageState.h"
#include "profile/snapshots/AchievementStorageSnapshot.h"

namespace configuration {
struct LogicalConfiguration;
}

namespace game {

class IEquipmentState;
class IInventoryState;

class AchievementStorageState final : public framework::ADisposable,
                                      public IAchievementStorageState,
                                      public IPersistentState<AchievementStorageSnapshot> {
public:
    AchievementStorageState(const configuration::LogicalConfiguration& rules,
                            const IEquipmentState& equipment, const IInventoryState& inventory);

    const Counters<std::string>& EventCompletions() const override { return _events; }
    const Counters<int32_t>& MinimumRaidTime() const override { return _raidTimes; }
    const Counter& MinimumRaidTimeOverall() const override { return _fastestRaid; }
    const Counters<CoreAchievementCounter>& CoreCounters() const override { return _core; }
    const Counter& PotionUse() const override { return _potionUse; }
    const Counter& PotionUseMultiple() const override { return _potionUseMultiple; }
    const Counter& PotionCreate() const override { return _potionCreate; }
    const Counter& InnkeeperTasks() const override { return _innkeeperTasks; }
    const Counter& SoftGet() const override { return _softGet; }
    const Counter& SoftSpend() const override { return _softSpend; }
    const Counter& DailiesCompleted() const override { return _dailies; }
    std::vector<std::shared_ptr<IItemState>> Items() const override;
    const framework::ReadOnlyProperty<uint32_t>& ItemChanges() const override { return _itemChanges; }

    // Events and raids that the rules don't have aren't counted.
    void AddEventCompletion(const std::string& event);
    void AddRaidTime(int32_t index, int32_t seconds);
    void AddCoreCounter(CoreAchievementCounter counter, int32_t count) { Add(_core.at(counter), count); }
    void AddPotionUse(int32_t count) { Add(_potionUse, count); }
    void AddPotionUseMultiple() { Add(_potionUseMultiple, 1); }
    void AddPotionCreate(int32_t count) { Add(_potionCreate, count); }
    void AddInnkeeperTask() { Add(_innkeeperTasks, 1); }
    void AddSoftGet(int32_t count) { Add(_softGet, count); }
    void AddSoftSpend(int32_t count) { Add(_softSpend, count); }
    void AddDaily() { Add(_dailies, 1); }
    // For changes within an item, which aren't noticed here.
    void OnItemChanged() { _itemChanges.Set(_itemChanges.Get() + 1); }

    AchievementStorageSnapshot Store() const override;
    void Restore(const AchievementStorageSnapshot* snapshot) override;

private:
    using Value = framework::ReactiveProperty<int32_t>;

    static void Add(Value& counter, int32_t count);

    const IEquipmentState& _equipment;
    const IInventoryState& _inventory;
    Counters<std::string> _events;
    Counters<int32_t> _raidTimes;
    Counters<CoreAchievementCounter> _core;
    Value _fastestRaid{NeverCompleted};
    Value _potionUse;
    Value _potionUseMultiple;
    Value _potionCreate;
    Value _innkeeperTasks;
    Value _softGet;
    Value _softSpend;
    Value _dailies;
    framework::ReactiveProperty<uint32_t> _itemChanges;
};

}  // namespace game
