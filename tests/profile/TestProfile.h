#pragma once
#include <map>

#include "engine/core/DeferredRelease.h"
#include "engine/core/IClock.h"
#include "engine/core/IRandom.h"
#include "engine/core/LocalCalendar.h"
#include "engine/storage/KeyValueStore.h"
#include "engine/storage/TemporaryFolder.h"
#include "meta/GameClock.h"
#include "profile/MetaState.h"
#include "profile/TestRules.h"

namespace game {

// A profile in small surroundings: rules of its own, a clock that stands still until it is told, and
// callbacks that only count.
class TestProfile {
public:
    static constexpr int64_t Start = 1767607200;  // Monday 2026-01-05, 11:00 in Berlin

    explicit TestProfile(configuration::LogicalConfiguration rules = TestRules(),
                         const char* zone = "Europe/Berlin");
    ~TestProfile();

    MetaState* operator->() const { return _state.get(); }

    int64_t Now() const { return Clock.Time().Get().Timestamp(); }
    void Advance(int64_t seconds);
    void AdvanceTo(int64_t unixTime);

    // As if the program were closed and opened again: what the file doesn't hold is lost.
    void Restart();
    void Restart(const MetaSnapshot& snapshot);
    // What the file would hold.
    std::string Saved() const;

    // For a profile of the test's own.
    ProfileServices Services();

    const configuration::LogicalConfiguration Rules;
    engine::TemporaryFolder Folder;
    engine::ManualClock Device{Start};
    engine::LocalCalendar Calendar;
    engine::Random Random{7};
    engine::KeyValueStore Memory{Folder.Path() / "memory"};
    GameClock Clock{Device, Calendar, Memory};
    ClockHistory History{Clock.Time()};
    framework::ReactiveProperty<bool> AdsAvailable{true};

    int Saves = 0;
    std::map<configuration::DQParameterAmount, int32_t> QuestActions;
    int32_t MigratedTalents = 0;
    std::vector<std::string> QuestRewards;                                // taken
    std::map<std::string, framework::ReactiveProperty<bool>> Conditions;  // by type
    std::map<std::string, framework::ReactiveProperty<int32_t>> AchievementProgress;

private:
    void Open(const MetaSnapshot& snapshot);
    void Close();

    std::unique_ptr<ProfileServices> _services;
    std::shared_ptr<MetaState> _state;
};

}  // namespace game
