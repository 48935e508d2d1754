/*
 * Keeps the counters that achievements read, as reactive properties. The constructor makes one for
 * each enabled event, each raid that isn't for debugging and each core counter, and listens to the
 * inventory and the equipment slots. The Add methods keep counts at 0 or above and times at their
 * minimum. Store and Restore carry the counters, while the items stay with the two states that own
 * them.
 */
#include "profile/achievements/AchievementStorageState.h"

#include <algorithm>

#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "engine/core/Numbers.h"
#include "profile/items/EquipmentState.h"
#include "profile/items/InventoryState.h"

namespace game {
namespace {

template <class TKey>
auto Values(const AchievementStorageState::Counters<TKey>& counters) {
    engine::OrderedMap<TKey, int32_t> values;
    for (const auto& [key, counter] : counters) values.Add(key, counter.Get());
    return values;
}

// Counters that weren't saved start anew; those that the rules don't have now are carried along.
template <class TKey>
void SetValues(AchievementStorageState::Counters<TKey>& counters,
               const std::optional<engine::OrderedMap<TKey, int32_t>>& saved, int32_t start) {
    // Runs over all present counters, saved or not, so no value from before the restore survives.
    for (auto& [key, counter] : counters) {
        const int32_t* value = saved ? saved->Find(key) : nullptr;
        counter.Set(value ? *value : start);
    }
    if (!saved) return;
    // A saved key without a counter gets one, so the next Store writes it out again.
    for (const auto& [key, value] : *saved) {
        if (!counters.contains(key)) counters.Add(key, framework::ReactiveProperty<int32_t>(value));
    }
}

}  // namespace

AchievementStorageState::AchievementStorageState(const configuration::LogicalConfiguration& rules,
                                                 const EquipmentState& equipment,
                                                 const InventoryState& inventory)
    : _equipment(equipment), _inventory(inventory) {
    for (const auto& [name, event] : rules.EventsRework.EventsRework) {
        if (event.Enabled) _events[configuration::RowKey(event.Name)];
    }
    for (const auto& raid : rules.Raids.Raids) {
        // The highest possible value, so that the first time is always taken: the minimum of it
        // and 95 is 95.
        if (!raid.Debug) _raidTimes.Add(raid.Index, Value(NeverCompleted));
    }
    for (const auto& value :
         engine::TypeOf<CoreAchievementCounter>().template As<engine::EnumInfo>().values) {
        // Makes the entry, at 0. AddCoreCounter looks it up with at() and relies on its being
        // there.
        _core[static_cast<CoreAchievementCounter>(value.value)];
    }
    inventory.Items().Subscribe(*this, [this](auto&) { OnItemChanged(); });
    for (const auto slot : EquipmentSlots) {
        equipment.In(slot).SubscribeChanges(*this, [this](auto&) { OnItemChanged(); });
    }
}

std::vector<std::shared_ptr<IItemState>> AchievementStorageState::Items() const {
    auto items = _equipment.Items();
    items.insert(items.end(), _inventory.Items().begin(), _inventory.Items().end());
    return items;
}

void AchievementStorageState::Add(Value& counter, int32_t count) {
    // Taking 5 back from a counter at 2 gives 0 and not -3.
    counter.Set(std::max(0, engine::AddSaturated(counter.Get(), count)));
}

void AchievementStorageState::AddEventCompletion(const std::string& event) {
    // The name must go through RowKey as in the constructor, or it wouldn't be found.
    if (auto* counter = _events.Find(configuration::RowKey(event))) Add(*counter, 1);
}

void AchievementStorageState::AddRaidTime(int32_t index, int32_t seconds) {
    if (auto* time = _raidTimes.Find(index)) time->Set(std::min(time->Get(), seconds));
    // Follows each time given, also when the raid has no counter of its own.
    _fastestRaid.Set(std::min(_fastestRaid.Get(), seconds));
}

AchievementStorageSnapshot AchievementStorageState::Store() const {
    // The values go in by position. Most are plain numbers, so two in the wrong order would still
    // compile.
    return {Values(_events),          Values(_raidTimes),  Values(_core),         _potionUse.Get(),
            _potionUseMultiple.Get(), _potionCreate.Get(), _innkeeperTasks.Get(), _softGet.Get(),
            _softSpend.Get(),         _dailies.Get(),      _fastestRaid.Get()};
}

void AchievementStorageState::Restore(const AchievementStorageSnapshot* snapshot) {
    // Without a snapshot, the snapshot's own default values are used.
    const AchievementStorageSnapshot saved = snapshot ? *snapshot : AchievementStorageSnapshot();
    SetValues(_events, saved.Events, 0);
    SetValues(_raidTimes, saved.RaidsCompletionTime, NeverCompleted);
    SetValues(_core, saved.CoreCounters, 0);
    _potionUse.Set(saved.PotionUse);
    _potionUseMultiple.Set(saved.PotionUseMultiple);
    _potionCreate.Set(saved.PotionCreate);
    _innkeeperTasks.Set(saved.InnkeeperTasks);
    _softGet.Set(saved.SoftGet);
    _softSpend.Set(saved.SoftSpend);
    _dailies.Set(saved.DailiesCompleted);
    _fastestRaid.Set(saved.MinimumRaidTimeOverall);
    // Tells those who watch ItemChanges to look at the items again after loading.
    OnItemChanged();
}

}  // namespace game
