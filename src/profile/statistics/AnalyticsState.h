#pragma once
#include <array>
#include <string>

#include "configuration/rules/GameDifficulty.h"
#include "configuration/rules/ItemKinds.h"
#include "engine/core/OrderedMap.h"
#include "framework/lifetime/ADisposable.h"
#include "framework/reactive/ReactiveProperty.h"
#include "profile/IPersistentState.h"
#include "profile/snapshots/AnalyticsSnapshot.h"

namespace game {

struct ProfileServices;

// What the game counts about the player. Some of it steers the game, too.
class AnalyticsState final : public framework::ADisposable, public IPersistentState<AnalyticsSnapshot> {
public:
    AnalyticsState(const ProfileServices& services,
                   const framework::ReadOnlyProperty<int32_t>& maximumCompletedRaidIndex);

    const std::string& RunId() const { return _runId; }  // of the present run
    int32_t Upgrades(configuration::ItemType type) const {
        return _upgrades.at(static_cast<std::size_t>(type));
    }
    const framework::ReadOnlyProperty<int32_t>& Fuses() const { return _fuses; }
    const framework::ReadOnlyProperty<int64_t>& FuseTimestamp() const {
        return _fuseTimestamp;
    }                                                                               // of the last; 0: none
    const framework::ReadOnlyProperty<int32_t>& Spends() const { return _spends; }  // money, in whole units
    // Players are sold different things, by what they have paid and how far they are.
    const framework::ReadOnlyProperty<int32_t>& Cohort() const { return _cohort; }

    int32_t GetRaidStarts(int32_t index) const { return CountOf(_raidStarts, index); }
    int32_t GetRaidCompletions(int32_t index) const { return CountOf(_raidCompletions, index); }
    // Of this raid and all later ones. Normal and Hard only.
    int32_t GetConsecutiveRaidTries(int32_t index, configuration::GameDifficulty difficulty) const;
    framework::ReadOnlyProperty<int32_t> GetRaidDeaths(int32_t index) const;

    void ResetRunId();
    // Starts and completions are counted by the index that analytics use, which tells the difficulties apart.
    void AddRaidStart(int32_t index) { Add(_raidStarts, index); }
    // `index` is the raid's own. A run counts as a try when it went far enough. Normal and Hard only.
    void AddRaidEnd(int32_t index, bool completed, int32_t stagesCompleted,
                    configuration::GameDifficulty difficulty);
    void AddUpgrade(configuration::ItemType type);
    void IncrementFuses();
    void AddSpends(float value);
    void Reset();

    AnalyticsSnapshot Store() const override;
    void Restore(const AnalyticsSnapshot* snapshot) override;

private:
    // By raid index. Those of the rules are always there.
    using Counters = engine::OrderedMap<int32_t, framework::ReactiveProperty<int32_t>>;

    static int32_t CountOf(const Counters& counters, int32_t index);
    static void Add(Counters& counters, int32_t index);
    static engine::OrderedMap<int32_t, int32_t> Store(const Counters& counters);
    static void Restore(Counters& counters, const engine::OrderedMap<int32_t, int32_t>& saved);
    void Reset(Counters& counters) const;
    // `self` decides whether they may be changed.
    static auto& TriesOf(auto& self, configuration::GameDifficulty difficulty) {
        if (difficulty == configuration::GameDifficulty::Normal) return self._raidTries;
        if (difficulty == configuration::GameDifficulty::Hard) return self._raidTriesHardmode;
        throw engine::GameError("difficulty");
    }

    const ProfileServices& _services;
    std::string _runId;
    std::array<int32_t, 6> _upgrades{};  // by item type
    framework::ReactiveProperty<int32_t> _fuses;
    framework::ReactiveProperty<int64_t> _fuseTimestamp;
    framework::ReactiveProperty<int32_t> _spends;
    framework::ReadOnlyProperty<int32_t> _cohort;
    Counters _raidStarts;
    Counters _raidCompletions;
    Counters _raidTries;
    Counters _raidTriesHardmode;
};

}  // namespace game
