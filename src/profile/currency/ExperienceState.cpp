/*
 * Turns one stored number, the experience, into level, progress and time reward rate. These three
 * are derived from it through the level table of the rules, so they aren't saved and follow each
 * change by themselves. Experience comes in directly, by completed chapters or from a snapshot.
 */
#include "profile/currency/ExperienceState.h"

#include <algorithm>

#include "configuration/ConfigurationExtensions.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"

namespace game {
namespace {

// Profiles of an older level table are cut down once to the start of this entry.
constexpr std::size_t CapEntry = 30;

}  // namespace

ExperienceState::ExperienceState(const configuration::LogicalConfiguration& rules)
    : _rules(rules),
      _progress(Derive([this](int32_t exp) { return ProgressFor(exp); }, _experience)),
      _level(
          Derive([this](int32_t exp) { return static_cast<int32_t>(LevelIndexFor(exp)) + 1; }, _experience)),
      _timeRewardRate(Derive([this](int32_t exp) { return TimeRewardRateFor(exp); }, _experience)) {}

// Looks for the first later threshold that isn't reached yet. With thresholds 0, 100 and 250, an
// experience of 100 gives index 1, and 250 gives 3, the length of the table. Callers must check
// for that before they use the index.
std::size_t ExperienceState::LevelIndexFor(int32_t experience) const {
    const auto& levels = _rules.Constants.PlayerLevels;
    for (std::size_t i = 0; i + 1 < levels.size(); ++i) {
        if (experience < levels[i + 1].Experience) return i;
    }
    return levels.size();
}

float ExperienceState::ProgressFor(int32_t experience) const {
    const auto& levels = _rules.Constants.PlayerLevels;
    const std::size_t index = LevelIndexFor(experience);
    // There is no next threshold to divide by, which also holds for an empty table.
    if (index == levels.size()) return 1;
    const int32_t start = levels[index].Experience;
    // With thresholds 100 and 250, an experience of 175 gives 75 / 150 = 0.5.
    return static_cast<float>(experience - start) / static_cast<float>(levels[index + 1].Experience - start);
}

float ExperienceState::TimeRewardRateFor(int32_t experience) const {
    const auto& levels = _rules.Constants.PlayerLevels;
    if (levels.empty()) return 0;
    std::size_t index = LevelIndexFor(experience);
    // Beyond the table the rate stays what it was on the last step of the way there.
    if (index == levels.size()) index = std::max<std::size_t>(index, 2) - 2;
    return static_cast<float>(levels[index].TimeRewardRate);
}

void ExperienceState::AddExperience(int32_t exp) {
    _experience.Set(engine::AddSaturated(_experience.Get(), exp));
}

int32_t ExperienceState::CommitCompletedJourney(const std::string& chapter) {
    const auto* raid = configuration::FindRaid(_rules, chapter);
    if (!raid) {
        engine::Log::Error("Completed chapter was not found in configuration: " + chapter);
        return 0;
    }
    AddExperience(raid->Experience);
    return raid->Experience;
}

ExperienceSnapshot ExperienceState::Store() const { return {_experience.Get(), _capApplied}; }

void ExperienceState::Restore(const ExperienceSnapshot* snapshot) {
    if (!snapshot) return;
    const auto& levels = _rules.Constants.PlayerLevels;
    int32_t experience = snapshot->Experience;
    // A table of 30 rows or fewer has no such entry to read.
    if (!snapshot->Workaround30Level && levels.size() > CapEntry) {
        experience = std::min(experience, levels[CapEntry].Experience);
    }
    // Set before the experience, so that a Store called in answer to the change already has the
    // flag.
    _capApplied = true;
    _experience.Set(experience);
}

}  // namespace game
