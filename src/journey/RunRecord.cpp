#include "journey/RunRecord.h"

#include "abilities/PlayerAbilitiesComp.h"
#include "configuration/ConfigurationExtensions.h"
#include "configuration/constants/Constants.h"
#include "configuration/rules/GoalKinds.h"
#include "engine/core/Log.h"
#include "engine/services/Platform.h"
#include "meta/IMetaContext.h"
#include "meta/analytics/AnalyticsController.h"
#include "meta/common/MetaCommonController.h"
#include "meta/journey/CompletedJourney.h"
#include "meta/journey/MetaCoreController.h"
#include "meta/journey/RaidAbilityModController.h"
#include "meta/journey/RunRewards.h"
#include "meta/quests/DailyQuestsController.h"
#include "profile/IMetaState.h"
#include "profile/currency/ExperienceState.h"
#include "services/IGameCtx.h"

namespace game {

namespace {

// How much more materials a player of this level finds.
float DropFactor(const IGameCtx& game, const RunRecord::Raid& chapter) {
    if (chapter.DropMultiplier <= 0) return 1;
    return chapter.DropMultiplier * static_cast<float>(game.MetaContext().State().Experience().Level().Get());
}

}  // namespace

RunRecord::RunRecord(IGameCtx& game, const Raid& chapter, configuration::GameDifficulty difficulty,
                     bool isEvent)
    : _game(game),
      _runId(engine::NewUuid(*engine::Platform::Current().Random)),
      // What falls in the tutorial is lost with it: a newcomer's gifts wait for the first chapter.
      _drop(chapter, difficulty, game, DropFactor(game, chapter),
            isEvent || configuration::IsTutorial(chapter.Name)) {}

void RunRecord::ResetRecord() {
    _drop.Reset();
    _reward = {};
    _duration = 0;
    _firstDeathLevelIndex = -1;
    _achievements.clear();
}

void RunRecord::StoreRecord(JourneyProgressState& run) const {
    run.RunId = _runId;
    static_cast<RunCosts&>(run) = _game.MetaContext().Core().CostsOfRun();
    run.State = _drop.Store();
    run.RewardState = _reward;
    run.Duration = _duration;
    run.FirstDeathLevelIndex = _firstDeathLevelIndex;
    run.AchievementCounters = _achievements;
}

void RunRecord::RestoreRecord(const JourneyProgressState& run) {
    if (run.RunId) _runId = *run.RunId;
    EnterRun(run);
    _drop.Restore(run.State);
    _reward = run.RewardState;
    _duration = run.Duration;
    _firstDeathLevelIndex = run.FirstDeathLevelIndex;
    _achievements = run.AchievementCounters;
}

// ---- loot ----

void RunRecord::ReceiveReward(const RewardDefinition& reward) {
    using namespace configuration::Constants;
    const auto* gems = std::get_if<HardCurrencyRewardDefinition>(&reward);
    if (!gems || gems->Dropped) return Book(_reward, reward, _game.ItemGeneratorService());
    const std::string source = CurrentChapterConfig().Index < 0 ? AssetSource::EVENT
                               : GameDifficulty() == configuration::GameDifficulty::Normal
                                   ? AssetSource::RAID
                                   : AssetSource::HARDMODE;
    _game.MetaContext().Core().FindGemsInRun(gems->Count, source);
}

// ---- counters ----

void RunRecord::TrackPlayerFirstDeath(std::int32_t levelIdx) {
    if (_firstDeathLevelIndex < 0) _firstDeathLevelIndex = levelIdx;
}

void RunRecord::IncrementAchievementCounter(configuration::AdditionalDamageTarget kind) {
    using enum configuration::AdditionalDamageTarget;
    switch (kind) {
        case Flying: return IncrementAchievementCounter(CoreAchievementCounter::Flying);
        case Ground: return IncrementAchievementCounter(CoreAchievementCounter::Ground);
        case Melee: return IncrementAchievementCounter(CoreAchievementCounter::Melee);
        case Ranged: return IncrementAchievementCounter(CoreAchievementCounter::Ranged);
        case Boss: return IncrementAchievementCounter(CoreAchievementCounter::Boss);
        default: return;  // nothing is counted for these
    }
}

// ---- the run in the profile ----

void RunRecord::EnterRun(const RunCosts& costs) {
    using enum configuration::DQParameterAmount;
    auto& meta = _game.MetaContext();
    if (!meta.Core().EnterRun(_runId, costs)) return;
    meta.DailyQuests().IncrementParameter(Event().empty() ? RAIDS_START : EVENTS_START);
    if (GameDifficulty() != configuration::GameDifficulty::Normal) {
        meta.DailyQuests().IncrementParameter(HARD_MODE_START);
    }
}

void RunRecord::TrackStart() { _game.MetaContext().Analytics().OnRunStarted(Place()); }

void RunRecord::TrackJourneyExited() {
    if (IsCounted()) return;  // its end has been told
    _game.MetaContext().Analytics().OnRunExited(Place(), CurrentLevelIndex(), Abilities().GetAbilitiesList());
}

void RunRecord::TrackEnd(bool completed) {
    auto& meta = _game.MetaContext();
    meta.Analytics().OnRunEnded(Place(), CurrentLevelIndex(), completed, Abilities().GetAbilitiesList(),
                                _duration);
    if (Place().IsChapter()) meta.RaidAbilityMod().OnRaidEnded(Place().Chapter, completed);
}

JourneyCompletionResults RunRecord::CompleteJourney(bool completed) {
    if (_results) return *_results;
    engine::Log::Info(completed ? "The run is won" : "The run is lost");
    TrackEnd(completed);
    const auto& chapter = CurrentChapterConfig().Name;
    const auto committed = _game.MetaContext().Common().CommitCompletedJourney(
        {.RunId = _runId,
         .Chapter = chapter,
         .LevelIndex = CurrentLevelIndex(),
         .Rewards = _reward,
         .MobsKilled = _drop.EnemiesKilled(),
         .CurrentLevelMobsKilled = _drop.CurrentLevelEnemiesKilled(),
         .Completed = completed,
         .Difficulty = GameDifficulty(),
         .Duration = _duration,
         .FirstDeathLevelIndex = _firstDeathLevelIndex,
         .AchievementCounters = _achievements});
    if (!committed) engine::Log::Error("The run was not counted: " + engine::ToText(committed.Why()));
    _results = committed ? *committed : JourneyCompletionResults{.Chapter = chapter};
    return *_results;
}

}  // namespace game
