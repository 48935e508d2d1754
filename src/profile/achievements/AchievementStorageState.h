#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/core/OrderedMap.h"
#include "framework/lifetime/ADisposable.h"
#include "framework/reactive/ReactiveProperty.h"
#include "profile/Enumerations.h"
#include "profile/IPersistentState.h"
#include "profile/items/Item.h"
#include "profile/snapshots/AchievementStorageSnapshot.h"

namespace configuration {
struct LogicalConfiguration;
}

namespace game {

class EquipmentState;
class InventoryState;

// What only achievements count.
class AchievementStorageState final : public framework::ADisposable,
                                      public IPersistentState<AchievementStorageSnapshot> {
public:
    using Counter = framework::ReadOnlyProperty<int32_t>;

    static constexpr int32_t NeverCompleted = INT32_MAX;  // in place of a time

    AchievementStorageState(const configuration::LogicalConfiguration& rules, const EquipmentState& equipment,
                            const InventoryState& inventory);

    template <class TKey>
    using Counters = engine::OrderedMap<TKey, framework::ReactiveProperty<int32_t>>;

    // Completed events by RowKey of their names.
    const Counters<std::string>& EventCompletions() const { return _events; }
    // Fastest completion in seconds: of each raid by its index, and of any.
    const Counters<int32_t>& MinimumRaidTime() const { return _raidTimes; }
    const Counter& MinimumRaidTimeOverall() const { return _fastestRaid; }
    const Counters<CoreAchievementCounter>& CoreCounters() const { return _core; }

    const Counter& PotionUse() const { return _potionUse; }
    const Counter& PotionUseMultiple() const { return _potionUseMultiple; }  // several at once
    const Counter& PotionCreate() const { return _potionCreate; }
    const Counter& InnkeeperTasks() const { return _innkeeperTasks; }
    const Counter& SoftGet() const { return _softGet; }
    const Counter& SoftSpend() const { return _softSpend; }
    const Counter& DailiesCompleted() const { return _dailies; }

    // Worn and stored items. The number changes whenever they do.
    std::vector<std::shared_ptr<IItemState>> Items() const;
    const framework::ReadOnlyProperty<uint32_t>& ItemChanges() const { return _itemChanges; }

    // Events and raids that the rules don't have aren't counted.
    void AddEventCompletion(const std::string& event);
    void AddRaidTime(int32_t index, int32_t seconds);
    void AddCoreCounter(CoreAchievementCounter counter, int32_t count) { Add(_core.at(counter), count); }
    // Below 0: what was counted has come back.
    void AddPotionUse(int32_t count) { Add(_potionUse, count); }
    void AddPotionUseMultiple(int32_t count) { Add(_potionUseMultiple, count); }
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

    const EquipmentState& _equipment;
    const InventoryState& _inventory;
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
