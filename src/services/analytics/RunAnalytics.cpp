// What the analytics hear of runs.
#include "services/analytics/WrapperAnalyticsService.h"

namespace game {

// What an event is called in a chapter and in a timed event.
struct RunEvent {
    const char *chapter, *event;

    // RunStarted gives "raid_started" for a chapter and "event_run_started" for a timed event.
    const char* For(const RunReport& run) const { return run.isEvent ? event : chapter; }
};

namespace {

constexpr RunEvent RunStarted{"raid_started", "event_run_started"};
constexpr RunEvent RunEnded{"raid_ended", "event_run_ended"};
constexpr RunEvent LevelStarted{"level_started", "event_started"};
constexpr RunEvent LevelClean{"level_clean", "event_clean"};
constexpr RunEvent LevelEnded{"level_ended", "event_ended"};
constexpr RunEvent LevelDead{"level_dead", "event_dead"};
constexpr RunEvent Angel{"raid_angel", "event_angel"};
constexpr RunEvent Devil{"raid_devil", "event_devil"};
// In a timed event rolls and selections share the name "event_ability"; there "rerolled_from"
// marks the one and "ability_selected" the other.
constexpr RunEvent AbilityRoll{"raid_ability_roll", "event_ability"};
constexpr RunEvent AbilitySelected{"raid_ability", "event_ability"};
constexpr RunEvent Roulette{"raid_roulette", "event_roulette"};
constexpr RunEvent FrameRate{"fps", "fps_event"};
// Used by TrackDead and TrackFPS; Run writes "raid" for timed events, too.
constexpr RunEvent Index{"raid", "event"};  // a parameter of some

using Abilities = WrapperAnalyticsService::Abilities;

// Their numbers, "4,17".
std::string Join(const Abilities& abilities) {
    std::string list;
    for (const auto ability : abilities) {
        // The comma goes before each number but the first. No abilities give an empty text, which
        // is still sent.
        list += (list.empty() ? "" : ",") + std::to_string(static_cast<int>(ability));
    }
    return list;
}

Parameters WithCounts(Parameters at, const RunReport& run) {
    if (run.isEvent) return at;  // nobody counts its runs
    return at.Add("starts", run.starts).Add("completions", run.completions);
}

Parameters Run(const RunReport& run) { return Parameters().Add("raid", run.index).Add("run_id", run.runId); }

// The order is raid, run_id, raid_level, layout, then the counts if it is a chapter. A LevelReport
// is a RunReport, so the same one serves Run and WithCounts.
Parameters In(const LevelReport& level) {
    return WithCounts(Run(level).Add("raid_level", level.level).Add("layout", level.layout), level);
}

Parameters Played(const LevelReport& level, bool wasKilled, std::int64_t seconds) {
    // Health is a part of the whole, so a kill adds one full bar to the loss: from 0.5 to 0.75
    // hp_delta is -0.25 without a kill and 0.75 with one.
    return In(level)
        .Add("hp_started", level.hpStarted)
        .Add("hp_finished", level.hpFinished)
        .Add("hp_delta", level.hpStarted - level.hpFinished + (wasKilled ? 1.0f : 0.0f))
        .Add("was_killed", wasKilled)
        .Add("duration", static_cast<std::int32_t>(seconds))
        .Add("abilities", Join(level.abilities))
        .Add("hero", level.hero);
}

// The hero isn't in here, so the callers add it themselves.
Parameters Choice(const LevelReport& level) {
    return In(level)
        .Add("hp_started", level.hpStarted)
        .Add("hp_finished", level.hpFinished)
        .Add("abilities", Join(level.abilities));
}

}  // namespace

// Adds the player's power in one place, after the event's own parameters, and picks the name by
// the kind of run. The events of this file pass through here, except the frame rate, which goes
// without the power.
void WrapperAnalyticsService::Send(const RunEvent& event, const RunReport& run, Parameters parameters) {
    Send(event.For(run), parameters.Add("player_hp", run.power.hp)
                             .Add("player_dps", run.power.dps)
                             .Add("player_damage", run.power.damage));
}

void WrapperAnalyticsService::TrackRunStarted(const RunReport& run) {
    Send(RunStarted, run, WithCounts(Run(run), run).Add("hero", run.hero));
}

void WrapperAnalyticsService::TrackRunEnded(const RunReport& run, std::int32_t stagesCompleted,
                                            bool interrupted, bool completed) {
    // Completed and interrupted are sent as told, not checked against each other.
    Send(RunEnded, run,
         WithCounts(Run(run), run)
             .Add("completed", completed)
             .Add("interrupted", interrupted)
             .Add("stage", stagesCompleted)
             .Add("abilities", Join(run.abilities))
             .Add("hero", run.hero));
    // Only the first completion of a chapter is a conversion, so completions has to include this
    // run already. Index 0 is reported as 1, and 103, a chapter on Hard, as 104.
    if (!run.isEvent && completed && run.completions == 1) _insight.RaidConversion(run.index + 1);
}

void WrapperAnalyticsService::TrackLevelStarted(const LevelReport& level) {
    // There is no hp_finished yet, since the level has only begun; so Played doesn't fit here.
    Send(LevelStarted, level,
         In(level)
             .Add("hp_started", level.hpStarted)
             .Add("abilities", Join(level.abilities))
             .Add("hero", level.hero));
}

void WrapperAnalyticsService::TrackLevelClean(const LevelReport& level, bool wasKilled,
                                              std::int64_t seconds) {
    // Carries the same parameters as level_ended; only the name tells the two apart.
    Send(LevelClean, level, Played(level, wasKilled, seconds));
}

void WrapperAnalyticsService::TrackLevelCompleted(const LevelReport& level, bool wasKilled,
                                                  std::int64_t seconds) {
    Send(LevelEnded, level, Played(level, wasKilled, seconds));
}

void WrapperAnalyticsService::TrackDead(const LevelReport& level) {
    // Built without In: the index is called "event" in a timed event, and run_id and the counts
    // are left out.
    Send(LevelDead, level,
         Parameters()
             .Add(Index.For(level), level.index)
             .Add("raid_level", level.level)
             .Add("layout", level.layout)
             .Add("hp_started", level.hpStarted)
             .Add("abilities", Join(level.abilities))
             .Add("hero", level.hero));
}

void WrapperAnalyticsService::TrackAngel(const LevelReport& level, Text abilityToSelect, bool selected) {
    // The ability is named whether or not it was taken; ability_selected is 1 or 0 here, while
    // TrackAbilitySelected puts a text under that name.
    Send(Angel, level,
         Choice(level)
             .Add("ability_to_select", abilityToSelect)
             .Add("ability_selected", selected)
             .Add("hero", level.hero));
}

void WrapperAnalyticsService::TrackDevil(const LevelReport& level, Text abilityToAccept, bool accepted) {
    Send(Devil, level,
         Choice(level)
             .Add("ability_to_accept", abilityToAccept)
             .Add("accepted", accepted)
             .Add("hero", level.hero));
}

void WrapperAnalyticsService::TrackAbilityRoll(const LevelReport& level, const Abilities& rerolled,
                                               const Abilities& selection, Text source) {
    // An empty list of rerolled abilities is sent as an empty rerolled_from.
    Send(AbilityRoll, level,
         Choice(level)
             .Add("rerolled_from", Join(rerolled))
             .Add("abilities_to_select", Join(selection))
             .Add("hero", level.hero)
             .Add("source", source));
}

void WrapperAnalyticsService::TrackAbilitySelected(const LevelReport& level, const Abilities& selection,
                                                   Text selected, Text source) {
    Send(AbilitySelected, level,
         Choice(level)
             .Add("abilities_to_select", Join(selection))
             .Add("ability_selected", selected)
             .Add("hero", level.hero)
             .Add("source", source));
}

void WrapperAnalyticsService::TrackRoulette(const LevelReport& level, Text spinType, std::int32_t spinNumber,
                                            Text reward) {
    Send(Roulette, level,
         Choice(level)
             .Add("hero", level.hero)
             .Add("spin_type", spinType)
             .Add("spin_number", spinNumber)
             .Add("reward", reward));
}

void WrapperAnalyticsService::TrackFPS(const LevelReport& level, std::int32_t fps) {
    // Names the event itself and so skips the Send that adds the player's power. For a timed event
    // it is "fps_event" with the index under "event".
    Send(FrameRate.For(level), Parameters()
                                   .Add(Index.For(level), level.index)
                                   .Add("raid_level", level.level)
                                   .Add("layout", level.layout)
                                   .Add("run_id", level.runId)
                                   .Add("fps", fps));
}

}  // namespace game
