#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/core/OrderedMap.h"
#include "framework/reactive/ReactiveProperty.h"
#include "profile/Enumerations.h"
#include "profile/items/Item.h"

namespace game {

// What only achievements count.
class IAchievementStorageState {
public:
    using Counter = framework::ReadOnlyProperty<int32_t>;
    template <class TKey>
    using Counters = engine::OrderedMap<TKey, framework::ReactiveProperty<int32_t>>;

    static constexpr int32_t NeverCompleted = INT32_MAX;  // in place of a time

    virtual ~IAchievementStorageState() = default;

    // Completed events by RowKey of their names.
    virtual const Counters<std::string>& EventCompletions() const = 0;
    // Fastest completion in seconds: of each raid by its index, and of any.
    virtual const Counters<int32_t>& MinimumRaidTime() const = 0;
    virtual const Counter& MinimumRaidTimeOverall() const = 0;
    virtual const Counters<CoreAchievementCounter>& CoreCounters() const = 0;

    virtual const Counter& PotionUse() const = 0;
    virtual const Counter& PotionUseMultiple() const = 0;  // several at once
    virtual const Counter& PotionCreate() const = 0;
    virtual const Counter& InnkeeperTasks() const = 0;
    virtual const Counter& SoftGet() const = 0;
    virtual const Counter& SoftSpend() const = 0;
    virtual const Counter& DailiesCompleted() const = 0;

    // Worn and stored items. The number changes whenever they do.
    virtual std::vector<std::shared_ptr<IItemState>> Items() const = 0;
    virtual const framework::ReadOnlyProperty<uint32_t>& ItemChanges() const = 0;
};

}  // namespace game
