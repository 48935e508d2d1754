// What the analytics hear of runs: the same moments of chapters and of timed events, which have no counts of
// starts and completions.
#include "services/analytics/WrapperAnalyticsService.h"

namespace game {
namespace {

using Abilities = WrapperAnalyticsService::Abilities;

// Their numbers, "4,17".
std::string Join(const Abilities& abilities) {
    std::string list;
    for (const auto ability : abilities) {
        list += (list.empty() ? "" : ",") + std::to_string(static_cast<int>(ability));
    }
    return list;
}

Parameters Run(const RunReport& run) { return Parameters().Add("raid", run.index).Add("run_id", run.runId); }
Parameters ChapterRun(const RunReport& run) {
    return Run(run).Add("starts", run.starts).Add("completions", run.completions);
}

Parameters EventLevel(const LevelReport& level) {
    return Run(level).Add("raid_level", level.level).Add("layout", level.layout);
}
Parameters ChapterLevel(const LevelReport& level) {
    return EventLevel(level).Add("starts", level.starts).Add("completions", level.completions);
}

// The following complete what was said about the run and level.

Parameters Started(Parameters at, const LevelReport& level) {
    return at.Add("hp_started", level.hpStarted)
        .Add("abilities", Join(level.abilities))
        .Add("hero", level.hero);
}

Parameters Played(Parameters at, const LevelReport& level, bool wasKilled, std::int64_t seconds) {
    return at.Add("hp_started", level.hpStarted)
        .Add("hp_finished", level.hpFinished)
        .Add("hp_delta", level.hpStarted - level.hpFinished + (wasKilled ? 1.0f : 0.0f))
        .Add("was_killed", wasKilled)
        .Add("duration", static_cast<std::int32_t>(seconds))
        .Add("abilities", Join(level.abilities))
        .Add("hero", level.hero);
}

Parameters Dead(const char* index, const LevelReport& level) {
    return Parameters()
        .Add(index, level.index)
        .Add("raid_level", level.level)
        .Add("layout", level.layout)
        .Add("hp_started", level.hpStarted)
        .Add("abilities", Join(level.abilities))
        .Add("hero", level.hero);
}

Parameters Ended(Parameters at, const RunReport& run, std::int32_t stages, bool interrupted, bool completed) {
    return at.Add("completed", completed)
        .Add("interrupted", interrupted)
        .Add("stage", stages)
        .Add("abilities", Join(run.abilities))
        .Add("hero", run.hero);
}

Parameters Met(Parameters at, const LevelReport& level) {
    return at.Add("hp_started", level.hpStarted)
        .Add("hp_finished", level.hpFinished)
        .Add("abilities", Join(level.abilities));
}
Parameters Angel(Parameters at, const LevelReport& level, const std::string& ability, bool selected) {
    return Met(std::move(at), level)
        .Add("ability_to_select", ability)
        .Add("ability_selected", selected)
        .Add("hero", level.hero);
}
Parameters Devil(Parameters at, const LevelReport& level, const std::string& ability, bool accepted) {
    return Met(std::move(at), level)
        .Add("ability_to_accept", ability)
        .Add("accepted", accepted)
        .Add("hero", level.hero);
}
Parameters Rolled(Parameters at, const LevelReport& level, const Abilities& rerolled,
                  const Abilities& selection, const std::string& source) {
    return Met(std::move(at), level)
        .Add("rerolled_from", Join(rerolled))
        .Add("abilities_to_select", Join(selection))
        .Add("hero", level.hero)
        .Add("source", source);
}
Parameters Selected(Parameters at, const LevelReport& level, const Abilities& selection,
                    const std::string& selected, const std::string& source) {
    return Met(std::move(at), level)
        .Add("abilities_to_select", Join(selection))
        .Add("ability_selected", selected)
        .Add("hero", level.hero)
        .Add("source", source);
}
Parameters Roulette(Parameters at, const LevelReport& level, const std::string& spinType,
                    std::int32_t spinNumber, const std::string& reward) {
    return Met(std::move(at), level)
        .Add("hero", level.hero)
        .Add("spin_type", spinType)
        .Add("spin_number", spinNumber)
        .Add("reward", reward);
}

Parameters FrameRate(const char* index, const LevelReport& level, std::int32_t fps) {
    return Parameters()
        .Add(index, level.index)
        .Add("raid_level", level.level)
        .Add("layout", level.layout)
        .Add("run_id", level.runId)
        .Add("fps", fps);
}

}  // namespace

void WrapperAnalyticsService::SendRun(Text event, const RunReport& run, Parameters parameters) {
    Send(event, parameters.Add("player_hp", run.power.hp)
                    .Add("player_dps", run.power.dps)
                    .Add("player_damage", run.power.damage));
}

// ---- runs through a chapter ----

void WrapperAnalyticsService::TrackRaidStarted(const RunReport& run) {
    SendRun("raid_started", run, ChapterRun(run).Add("hero", run.hero));
}
void WrapperAnalyticsService::TrackRaidLevelStarted(const LevelReport& level) {
    SendRun("level_started", level, Started(ChapterLevel(level), level));
}
void WrapperAnalyticsService::TrackRaidLevelClean(const LevelReport& level, bool wasKilled,
                                                  std::int64_t seconds) {
    SendRun("level_clean", level, Played(ChapterLevel(level), level, wasKilled, seconds));
}
void WrapperAnalyticsService::TrackRaidLevelCompleted(const LevelReport& level, bool wasKilled,
                                                      std::int64_t seconds) {
    SendRun("level_ended", level, Played(ChapterLevel(level), level, wasKilled, seconds));
}
void WrapperAnalyticsService::TrackRaidDead(const LevelReport& level) {
    SendRun("level_dead", level, Dead("raid", level));
}
void WrapperAnalyticsService::TrackRaidEnded(const RunReport& run, std::int32_t stagesCompleted,
                                             bool interrupted, bool completed) {
    SendRun("raid_ended", run, Ended(ChapterRun(run), run, stagesCompleted, interrupted, completed));
    if (completed && run.completions == 1) _insight.RaidConversion(run.index + 1);
}
void WrapperAnalyticsService::TrackRaidAngel(const LevelReport& level, Text abilityToSelect, bool selected) {
    SendRun("raid_angel", level, Angel(ChapterLevel(level), level, abilityToSelect, selected));
}
void WrapperAnalyticsService::TrackRaidDevil(const LevelReport& level, Text abilityToAccept, bool accepted) {
    SendRun("raid_devil", level, Devil(ChapterLevel(level), level, abilityToAccept, accepted));
}
void WrapperAnalyticsService::TrackRaidAbilityRoll(const LevelReport& level, const Abilities& rerolled,
                                                   const Abilities& selection, Text source) {
    SendRun("raid_ability_roll", level, Rolled(ChapterLevel(level), level, rerolled, selection, source));
}
void WrapperAnalyticsService::TrackRaidAbilitySelected(const LevelReport& level, const Abilities& selection,
                                                       Text selected, Text source) {
    SendRun("raid_ability", level, Selected(ChapterLevel(level), level, selection, selected, source));
}
void WrapperAnalyticsService::TrackRaidRoulette(const LevelReport& level, Text spinType,
                                                std::int32_t spinNumber, Text reward) {
    SendRun("raid_roulette", level, Roulette(ChapterLevel(level), level, spinType, spinNumber, reward));
}
void WrapperAnalyticsService::TrackRaidFPS(const LevelReport& level, std::int32_t fps) {
    Send("fps", FrameRate("raid", level, fps));
}

// ---- runs through a timed event ----

void WrapperAnalyticsService::TrackEventStarted(const RunReport& run) {
    SendRun("event_run_started", run, Run(run).Add("hero", run.hero));
}
void WrapperAnalyticsService::TrackEventLevelStarted(const LevelReport& level) {
    SendRun("event_started", level, Started(EventLevel(level), level));
}
void WrapperAnalyticsService::TrackEventLevelClean(const LevelReport& level, bool wasKilled,
                                                   std::int64_t seconds) {
    SendRun("event_clean", level, Played(EventLevel(level), level, wasKilled, seconds));
}
void WrapperAnalyticsService::TrackEventLevelCompleted(const LevelReport& level, bool wasKilled,
                                                       std::int64_t seconds) {
    SendRun("event_ended", level, Played(EventLevel(level), level, wasKilled, seconds));
}
void WrapperAnalyticsService::TrackEventDead(const LevelReport& level) {
    SendRun("event_dead", level, Dead("event", level));
}
void WrapperAnalyticsService::TrackEventEnded(const RunReport& run, std::int32_t stagesCompleted,
                                              bool interrupted, bool completed) {
    SendRun("event_run_ended", run, Ended(Run(run), run, stagesCompleted, interrupted, completed));
}
void WrapperAnalyticsService::TrackEventAngel(const LevelReport& level, Text abilityToSelect, bool selected) {
    SendRun("event_angel", level, Angel(EventLevel(level), level, abilityToSelect, selected));
}
void WrapperAnalyticsService::TrackEventDevil(const LevelReport& level, Text abilityToAccept, bool accepted) {
    SendRun("event_devil", level, Devil(EventLevel(level), level, abilityToAccept, accepted));
}
void WrapperAnalyticsService::TrackEventAbilityRoll(const LevelReport& level, const Abilities& rerolled,
                                                    const Abilities& selection, Text source) {
    SendRun("event_ability", level, Rolled(EventLevel(level), level, rerolled, selection, source));
}
void WrapperAnalyticsService::TrackEventAbilitySelected(const LevelReport& level, const Abilities& selection,
                                                        Text selected, Text source) {
    SendRun("event_ability", level, Selected(EventLevel(level), level, selection, selected, source));
}
void WrapperAnalyticsService::TrackEventRoulette(const LevelReport& level, Text spinType,
                                                 std::int32_t spinNumber, Text reward) {
    SendRun("event_roulette", level, Roulette(EventLevel(level), level, spinType, spinNumber, reward));
}
void WrapperAnalyticsService::TrackEventFPS(const LevelReport& level, std::int32_t fps) {
    Send("fps_event", FrameRate("event", level, fps));
}

}  // namespace game
