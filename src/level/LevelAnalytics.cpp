#include "level/LevelAnalytics.h"

#include "abilities/PlayerAbilitiesComp.h"
#include "engine/core/Numbers.h"
#include "engine/scene/Frame.h"
#include "meta/IMetaContext.h"
#include "run/IJourneyCtx.h"
#include "run/level/ILevelCtx.h"
#include "services/IGameCtx.h"

namespace game {
namespace {

constexpr float SecondsBetweenSamples = 2;

}  // namespace

LevelAnalytics::LevelAnalytics(ILevelCtx& level)
    : _level(level),
      _game(level.JourneyCtx().GameCtx()),
      _analytics(_game.MetaContext().Analytics()),
      _startedTime(engine::Frame::Current().Time()),
      _hpStarted(level.JourneyCtx().PlayerHp()->Ratio()) {
    Report([&](auto... run) { _analytics.OnRaidLevelStarted(run..., Facts()); },
           [&](auto event) { _analytics.OnEventLevelStarted(event, Facts()); });
    if (IsTutorialRun()) _analytics.OnTutorialBegin(level.LevelIdx());
}

template <class Raid, class Event>
void LevelAnalytics::Report(Raid raid, Event event) {
    const IJourneyCtx& journey = _level.JourneyCtx();
    const std::int32_t chapter = journey.CurrentChapterConfig().Index;
    if (chapter >= 0) {
        raid(chapter, journey.GameDifficulty());
    } else if (journey.EventIndex() >= 0) {
        event(journey.EventIndex());
    }
}

template <class Raid, class Event>
void LevelAnalytics::ReportChoice(Raid raid, Event event) {
    if (!_level.IsTutorial()) Report(raid, event);
}

bool LevelAnalytics::IsTutorialRun() const {
    const IJourneyCtx& journey = _level.JourneyCtx();
    return journey.CurrentChapterConfig().Index < 0 && journey.EventIndex() < 0 && _level.IsTutorial();
}

LevelFacts LevelAnalytics::Facts() const {
    const IJourneyCtx& journey = _level.JourneyCtx();
    return {_level.LevelIdx(), _level.LevelConfig().Name, _hpStarted, journey.PlayerHp()->Ratio(),
            journey.Abilities().GetAbilitiesList()};
}

void LevelAnalytics::StartTrackFPS() {
    Add(_game.StartPulseAct(
        [this] {
            _fpsSum += _game.FPS();
            ++_fpsSamples;
        },
        SecondsBetweenSamples));
}

void LevelAnalytics::OnDispose() {
    if (_fpsSamples == 0) return;
    const std::int32_t average = engine::Round(static_cast<double>(_fpsSum) / _fpsSamples);
    Report([&](auto... run) { _analytics.OnRaidFPS(run..., Facts(), average); },
           [&](auto event) { _analytics.OnEventFPS(event, Facts(), average); });
}

void LevelAnalytics::TrackPlayerDead() {
    _wasKilled = true;
    _level.JourneyCtx().TrackPlayerFirstDeath(_level.LevelIdx());
    Report([&](auto... run) { _analytics.OnRaidDead(run..., Facts()); },
           [&](auto event) { _analytics.OnEventDead(event, Facts()); });
}

void LevelAnalytics::TrackGatesOpened() {
    _level.JourneyCtx().TrackLevelDuration(
        static_cast<float>(engine::Frame::Current().Time() - _startedTime));
    if (_level.IsTutorial()) return _analytics.OnTutorialCompleted(_level.LevelIdx());
    Report([&](auto... run) { _analytics.OnRaidLevelClean(run..., Facts(), _wasKilled); },
           [&](auto event) { _analytics.OnEventLevelClean(event, Facts(), _wasKilled); });
}

void LevelAnalytics::TrackLevelCompleted() {
    if (IsTutorialRun()) return _analytics.OnTutorialEnd(_level.LevelIdx());
    Report([&](auto... run) { _analytics.OnRaidLevelCompleted(run..., Facts(), _wasKilled); },
           [&](auto event) { _analytics.OnEventLevelCompleted(event, Facts(), _wasKilled); });
}

void LevelAnalytics::TrackAbilityRolled(const Abilities& before, const Abilities& offer,
                                        const std::string& source) {
    ReportChoice([&](auto... run) { _analytics.OnRaidAbilityRoll(run..., Facts(), before, offer, source); },
                 [&](auto event) { _analytics.OnEventAbilityRoll(event, Facts(), before, offer, source); });
}

void LevelAnalytics::TrackAbilitySelected(const Abilities& offer, PlayerAbilityId selected,
                                          const std::string& source) {
    ReportChoice(
        [&](auto... run) { _analytics.OnRaidAbilitySelected(run..., Facts(), offer, selected, source); },
        [&](auto event) { _analytics.OnEventAbilitySelected(event, Facts(), offer, selected, source); });
}

void LevelAnalytics::TrackAngel(PlayerAbilityId ability, bool accepted) {
    ReportChoice([&](auto... run) { _analytics.OnRaidAngel(run..., Facts(), ability, accepted); },
                 [&](auto event) { _analytics.OnEventAngel(event, Facts(), ability, accepted); });
}

void LevelAnalytics::TrackDevil(PlayerAbilityId ability, bool accepted) {
    ReportChoice([&](auto... run) { _analytics.OnRaidDevil(run..., Facts(), ability, accepted); },
                 [&](auto event) { _analytics.OnEventDevil(event, Facts(), ability, accepted); });
}

void LevelAnalytics::TrackRouletteRoll(const std::string& spinType, std::int32_t spinNumber,
                                       const std::string& reward) {
    ReportChoice(
        [&](auto... run) { _analytics.OnRaidRoulette(run..., Facts(), spinType, spinNumber, reward); },
        [&](auto event) { _analytics.OnEventRoulette(event, Facts(), spinType, spinNumber, reward); });
}

}  // namespace game
