/*
 * Books an ended run into the profile once and leaves its loot to be taken later. Commit refuses a
 * run that is already booked or whose chapter is unknown, settles loot still waiting from an
 * earlier run, and then adds experience, kills, progress and league points. Its helpers read the
 * same run, and what the end screen needs is gathered in one results object. The awards are only
 * recorded here; ProcessJourneyRewards gives them.
 */
#include "meta/journey/JourneyCommit.h"

#include <algorithm>

#include "configuration/ConfigurationExtensions.h"
#include "configuration/constants/Constants.h"
#include "configuration/rules/GoalKinds.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "meta/MetaContext.h"
#include "meta/achievements/AchievementStorageController.h"
#include "meta/journey/MetaCoreController.h"
#include "meta/leagues/LeaderboardsController.h"
#include "meta/quests/DailyQuestsController.h"
#include "profile/MetaState.h"
#include "profile/battlepass/BattlePassState.h"
#include "profile/chapters/ChaptersProgressionState.h"
#include "profile/currency/ExperienceState.h"
#include "profile/leagues/LeaderboardsState.h"
#include "profile/progress/JourneysState.h"
#include "run/RunAwards.h"

namespace game {

using configuration::GameDifficulty;
namespace AssetSource = configuration::Constants::AssetSource;

Result<JourneyCompletionResults> JourneyCommit::Commit() {
    // Both refusals come before the first change, so a refused run leaves the profile as it was.
    if (Profile.Journeys->IsCommitted(_run.RunId)) return Refusal::AlreadyDone;
    const auto* found = configuration::FindRaid(Rules, _run.Chapter);
    if (!found) {
        engine::Log::Error("Unknown raid: " + _run.Chapter);
        return Refusal::Unknown;
    }
    Meta.Core().ProcessJourneyRewards(false);  // of a run whose end was never seen
    const Raid& raid = *found;

    JourneyCompletionResults results;
    results.Chapter = raid.Name;
    results.ChapterIndex = raid.Index;
    AddExperience(*Profile.Experience, results);
    results.Awards = AwardsOf(_run.Rewards);

    // A league that this run opens begins with the next one.
    const bool hasLeague = Profile.Leaderboards->Raids().Counts();
    CountKills();
    CountProgress(raid, results);
    if (hasLeague) results.LeaderboardPoints = LeaguePoints(raid);

    // A negative index marks a timed event, whatever its difficulty. In ordinary chapters
    // everything but Normal counts as hard mode, Nightmare included.
    const char* source = raid.Index < 0                              ? AssetSource::EVENT
                         : _run.Difficulty == GameDifficulty::Normal ? AssetSource::RAID
                                                                     : AssetSource::HARDMODE;
    if (results.LeaderboardPoints > 0) {  // now: the league may end before the loot is taken
        Meta.Leaderboards().AddRaidsPoints(results.LeaderboardPoints, source);
    }
    // From here on a second Commit with the same run id ends in AlreadyDone.
    Profile.Journeys->Commit(_run.RunId);
    // Has to follow the ProcessJourneyRewards(false) above, which would otherwise pay this loot at
    // once and leave nothing for a film to multiply.
    Profile.Journeys->Leave({results.Awards, source, results.LeaderboardPoints});
    return results;
}

// Needs results.Chapter to be filled in already. The level and its progress are read on both sides
// of CommitCompletedJourney, because that call changes them and the screen shows the difference.
void JourneyCommit::AddExperience(ExperienceState& experience, JourneyCompletionResults& results) {
    results.LevelBeforeJourney = experience.Level().Get();
    results.LevelProgressBeforeJourney = experience.ProgressToNextLevel().Get();
    results.Experience = experience.CommitCompletedJourney(results.Chapter);
    results.LevelAfterJourney = experience.Level().Get();
    results.LevelProgressAfterJourney = experience.ProgressToNextLevel().Get();
}

void JourneyCommit::CountKills() {
    // Kills of an unfinished level are left out: 50 in the run with 8 of them in the current level
    // count as 42.
    const int32_t kills = _run.Completed ? _run.MobsKilled : _run.MobsKilled - _run.CurrentLevelMobsKilled;
    Profile.ChaptersProgression->AddKilledMobs(kills);
    Profile.BattlePass->AddMobsKilled(kills);
    Meta.AchievementStorage().TrackJourneyCounters(_run.AchievementCounters);
}

void JourneyCommit::CountProgress(const Raid& raid, JourneyCompletionResults& results) {
    // Events don't touch the chapter progression, so NewBest stays false for them.
    if (raid.Index < 0) {
        results.CompletedStages = std::max(0, _run.LevelIndex - 1);
        return;
    }
    auto& chapters = *Profile.ChaptersProgression;
    // Compared before UpdateProgression below, which may move the maximum.
    if (_run.Completed && raid.Index == chapters.MaximumCompletedRaidIndex().Get()) {
        Meta.DailyQuests().IncrementParameter(configuration::DQParameterAmount::COMPLETE_LAST_AVAILABLE_RAID);
    }
    const auto starting = std::ranges::count_if(raid.StagesNormal, [](const auto& stage) {
        return configuration::Constants::Level::IsStarting(stage.Type);
    });
    // Starting stages don't count as completed ones: level index 7 in a chapter with two of them
    // gives 5. They are counted in StagesNormal for every difficulty.
    results.CompletedStages = _run.LevelIndex - static_cast<int32_t>(starting);
    results.NewBest =
        chapters.UpdateProgression(raid.Name, results.CompletedStages, _run.Completed, _run.Difficulty);
}

// Points grow with the time left under the target and with the levels reached. With a target of
// 600, a duration of 400, a multiplier of 2 and 10 levels without a death, it is 200 * 20 = 4000,
// times the general multiplier. A run slower than the target still gets the minimum duration, so
// the time never turns negative through slowness.
int32_t JourneyCommit::LeaguePoints(const Raid& raid) const {
    const auto& constants = Rules.Constants;
    const bool normal = _run.Difficulty == GameDifficulty::Normal;
    const float multiplier = normal ? raid.LeaderboardsNormalMultiplier : raid.LeaderboardsHardMultiplier;
    const int32_t target =
        normal ? raid.LeaderboardsNormalTargetDuration : raid.LeaderboardsHardTargetDuration;
    const float time = std::max(static_cast<float>(constants.LeaderboardsMinimumLevelDuration),
                                static_cast<float>(target) - _run.Duration);
    const auto levels = static_cast<float>(_run.LevelIndex);
    // A negative index means that the hero never died; 0 is already a death, on the first level.
    const float stages = _run.FirstDeathLevelIndex < 0
                             ? multiplier * levels
                             : multiplier * static_cast<float>(_run.FirstDeathLevelIndex) +
                                   constants.LeaderboardsAfterDeathMultiplier * levels;
    return engine::Round(time * stages * constants.LeaderboardsMultiplier);
}

}  // namespace game
