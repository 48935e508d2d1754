#include "profile/statistics/AnalyticsState.h"

#include <algorithm>

#include "configuration/rules/LogicalConfiguration.h"
#include "engine/core/IRandom.h"
#include "engine/core/Numbers.h"
#include "engine/core/Reversed.h"
#include "profile/LastReached.h"
#include "profile/ProfileServices.h"

namespace game {

using configuration::GameDifficulty;
using configuration::ItemType;

namespace {

constexpr int32_t HardIndex = 100;  // starts and wins on Hard count under the raid's index and this

// The last raid that the player has reached chooses the list, the last sum that they have paid the cohort.
int32_t CohortFor(const configuration::ShopConfiguration& shop, int32_t spends, int32_t completedRaid) {
    const auto* list = LastReached(shop.Cohorts, completedRaid + 1, [](auto& entry) { return entry.first; });
    if (!list) return 0;
    // Of equal sums the last counts.
    const engine::Reversed bindings(list->second);
    const auto* binding = LastReached(bindings, spends, &configuration::CohortBinding::Spend);
    return binding ? binding->Cohort : 0;
}

}  // namespace

AnalyticsState::AnalyticsState(const ProfileServices& services,
                               const framework::ReadOnlyProperty<int32_t>& maximumCompletedRaidIndex)
    : _services(services),
      _cohort(Derive([&shop = services.Rules.Shop](int32_t spends,
                                                   int32_t raid) { return CohortFor(shop, spends, raid); },
                     _spends, maximumCompletedRaidIndex)) {
    for (auto* counters : {&_raidStarts, &_raidCompletions, &_raidTries, &_raidTriesHardmode}) {
        Reset(*counters);
    }
    services.Time.SubscribeChanges(*this, [this](auto&) { _services.Clock.Mend(_fuseTimestamp); });
}

// ---- counters by raid

int32_t AnalyticsState::CountOf(const Counters& counters, int32_t index) {
    const auto* counter = counters.Find(index);
    return counter ? counter->Get() : 0;
}

void AnalyticsState::Add(Counters& counters, int32_t index) {
    auto& counter = counters[index];
    counter.Set(engine::AddSaturated(counter.Get(), 1));
}

// Those of the rules stay the same values, which others may follow.
void AnalyticsState::Reset(Counters& counters) const {
    Counters kept;
    for (const auto& raid : _services.Rules.Raids.Raids) {
        if (raid.Index >= 0) kept.Add(raid.Index, counters[raid.Index]);
    }
    counters = std::move(kept);
    for (auto& [index, counter] : counters) counter.Set(0);
}

void AnalyticsState::AddRaidEnd(int32_t index, bool completed, int32_t stagesCompleted,
                                GameDifficulty difficulty) {
    const auto& raids = _services.Rules.Raids.Raids;
    const auto raid = std::ranges::find(raids, index, &configuration::RaidsConfiguration::Raid::Index);
    const int32_t needed = raid == raids.end() ? 5 : raid->StagesNeededForTry;
    if (stagesCompleted >= needed) Add(TriesOf(*this, difficulty), index);
    if (completed) Add(_raidCompletions, index + HardIndex * static_cast<int32_t>(difficulty));
}

int32_t AnalyticsState::GetConsecutiveRaidTries(int32_t index, GameDifficulty difficulty) const {
    int32_t tries = 0;
    for (const auto& [raid, counter] : TriesOf(*this, difficulty)) {
        if (raid >= index) tries = engine::AddSaturated(tries, counter.Get());
    }
    return tries;
}

framework::ReadOnlyProperty<int32_t> AnalyticsState::GetRaidDeaths(int32_t index) const {
    const auto counter = [index](const Counters& counters) -> framework::ReadOnlyProperty<int32_t> {
        const auto* found = counters.Find(index);
        return found ? *found : framework::ReactiveProperty<int32_t>();
    };
    return Derive([](int32_t tries, int32_t completions) { return tries - completions; }, counter(_raidTries),
                  counter(_raidCompletions));
}

// ---- the rest

void AnalyticsState::ResetRunId() { _runId = engine::NewUuid(_services.Random); }

void AnalyticsState::AddUpgrade(ItemType type) {
    int32_t& count = _upgrades.at(static_cast<std::size_t>(type));
    count = engine::AddSaturated(count, 1);
}

void AnalyticsState::IncrementFuses() {
    _fuses.Set(engine::AddSaturated(_fuses.Get(), 1));
    _fuseTimestamp.Set(_services.Now());
}

void AnalyticsState::AddSpends(float value) {
    _spends.Set(engine::AddSaturated(_spends.Get(), engine::Round(value)));
}

void AnalyticsState::Reset() {
    ResetRunId();
    _upgrades = {};
    _fuses.Set(0);
    _fuseTimestamp.Set(0);
    _spends.Set(0);
    for (auto* counters : {&_raidStarts, &_raidCompletions, &_raidTries, &_raidTriesHardmode}) {
        Reset(*counters);
    }
}

// ---- the file

engine::OrderedMap<int32_t, int32_t> AnalyticsState::Store(const Counters& counters) {
    engine::OrderedMap<int32_t, int32_t> saved;
    for (const auto& [index, counter] : counters) {
        if (counter.Get() > 0) saved.Add(index, counter.Get());
    }
    return saved;
}

void AnalyticsState::Restore(Counters& counters, const engine::OrderedMap<int32_t, int32_t>& saved) {
    for (const auto& [index, count] : saved) {
        if (counters.Find(index % HardIndex)) counters[index].Set(count);
    }
}

AnalyticsSnapshot AnalyticsState::Store() const {
    return {Upgrades(ItemType::Weapon),
            Upgrades(ItemType::Armor),
            Upgrades(ItemType::Ring),
            Upgrades(ItemType::Pet),
            Upgrades(ItemType::Bracelet),
            Upgrades(ItemType::Locket),
            _fuses.Get(),
            _fuseTimestamp.Get(),
            _runId,
            Store(_raidStarts),
            Store(_raidCompletions),
            Store(_raidTries),
            Store(_raidTriesHardmode),
            _spends.Get()};
}

void AnalyticsState::Restore(const AnalyticsSnapshot* snapshot) {
    Reset();
    if (!snapshot) return;
    _upgrades = {snapshot->UpgradesWeapon, snapshot->UpgradesArmor,     snapshot->UpgradesRings,
                 snapshot->UpgradesPets,   snapshot->UpgradesBracelets, snapshot->UpgradesLockets};
    _fuses.Set(snapshot->Fuses);
    const bool unknown = snapshot->FuseTimestamp == 0 && snapshot->Fuses > 0;
    _fuseTimestamp.Set(unknown ? _services.Now() : snapshot->FuseTimestamp);
    if (snapshot->RunId && !snapshot->RunId->empty()) _runId = *snapshot->RunId;
    Restore(_raidStarts, snapshot->RaidStarts);
    Restore(_raidCompletions, snapshot->RaidCompletions);
    Restore(_raidTries, snapshot->RaidTries);
    Restore(_raidTriesHardmode, snapshot->RaidTriesHardmode);
    _spends.Set(snapshot->Spends);
}

}  // namespace game
