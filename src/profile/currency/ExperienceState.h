#pragma once
#include <cstdint>

#include "framework/lifetime/ADisposable.h"
#include "framework/reactive/ReactiveProperty.h"
#include "profile/IPersistentState.h"
#include "profile/snapshots/ExperienceSnapshot.h"

namespace configuration {
struct LogicalConfiguration;
}

namespace game {

// The player's level and what it is made of.
class ExperienceState final : public framework::ADisposable, public IPersistentState<ExperienceSnapshot> {
public:
    explicit ExperienceState(const configuration::LogicalConfiguration& rules);

    const framework::ReadOnlyProperty<int32_t>& Level() const { return _level; }  // from 1
    const framework::ReadOnlyProperty<int32_t>& Experience() const { return _experience; }
    const framework::ReadOnlyProperty<float>& ProgressToNextLevel() const { return _progress; }  // 0 to 1
    // How fast the idle time reward grows at this level.
    const framework::ReadOnlyProperty<float>& TimeRewardRate() const { return _timeRewardRate; }

    void AddExperience(int32_t exp);
    // Adds what the chapter is worth and returns it; 0 for an unknown one.
    int32_t CommitCompletedJourney(const std::string& chapter);

    ExperienceSnapshot Store() const override;
    void Restore(const ExperienceSnapshot* snapshot) override;

private:
    // The position in the level table, its length once the last threshold is reached.
    std::size_t LevelIndexFor(int32_t experience) const;
    float ProgressFor(int32_t experience) const;
    float TimeRewardRateFor(int32_t experience) const;

    const configuration::LogicalConfiguration& _rules;
    framework::ReactiveProperty<int32_t> _experience;
    // Before the level, so that whoever hears of a new one sees both.
    framework::ReadOnlyProperty<float> _progress;
    framework::ReadOnlyProperty<int32_t> _level;
    framework::ReadOnlyProperty<float> _timeRewardRate;
    bool _capApplied = false;
};

}  // namespace game
