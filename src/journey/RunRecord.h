#pragma once
#include <optional>

#include "meta/journey/JourneyCompletionResults.h"
#include "meta/journey/JourneyDropCtx.h"
#include "run/IJourneyCtx.h"

namespace game {

// What a run brings: its loot, what it counts for achievements and leagues, and the moment in which the
// profile takes all of it over, once. A part of the journey.
class RunRecord : public virtual IJourneyCtx {
public:
    using Raid = configuration::RaidsConfiguration::Raid;

    RunRecord(IGameCtx& game, const Raid& chapter, configuration::GameDifficulty difficulty, bool isEvent);

    const JourneyCompletionReward& CompletionReward() const override { return _reward; }
    void ReceiveReward(const RewardDefinition& reward) override;
    RewardDefinitions GetDropForKilledEnemy() override { return _drop.GetDropForKilledEnemy(); }
    void ResetCurrentLevelMobsKilled() override { _drop.ResetCurrentLevelEnemiesKilled(); }

    void TrackLevelDuration(float seconds) override { _duration += seconds; }
    void TrackPlayerFirstDeath(std::int32_t levelIdx) override;
    void IncrementAchievementCounter(CoreAchievementCounter counter) override { ++_achievements[counter]; }
    void IncrementAchievementCounter(configuration::AdditionalDamageTarget kind) override;

    void TrackJourneyExited() override;
    JourneyCompletionResults CompleteJourney(bool completed) override;

protected:
    // Plans the loot anew.
    void ResetRecord();
    void StoreRecord(JourneyProgressState& run) const;
    void RestoreRecord(const JourneyProgressState& run);
    // Counts its start, once. A new one has cost nothing yet.
    void EnterRun(const RunCosts& costs = {});
    void TrackStart();
    const std::string& RunId() const { return _runId; }
    bool IsCounted() const { return _results.has_value(); }

private:
    void TrackEnd(bool completed);

    IGameCtx& _game;
    std::string _runId;  // keeps it from being counted twice
    JourneyDropCtx _drop;
    JourneyCompletionReward _reward;
    std::optional<JourneyCompletionResults> _results;  // once the run has ended
    float _duration = 0;                               // seconds in its rooms
    std::int32_t _firstDeathLevelIndex = -1;
    engine::OrderedMap<CoreAchievementCounter, std::int32_t> _achievements;
};

}  // namespace game
