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
    _analytics.OnLevelStarted(Place(), Facts());
    if (_level.IsTutorial()) _analytics.OnTutorialBegin(level.LevelIdx());
}

RunPlace LevelAnalytics::Place() const { return _level.JourneyCtx().Place(); }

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
    _analytics.OnFPS(Place(), Facts(), average);
}

void LevelAnalytics::TrackPlayerDead() {
    _wasKilled = true;
    _level.JourneyCtx().TrackPlayerFirstDeath(_level.LevelIdx());
    _analytics.OnDead(Place(), Facts());
}

void LevelAnalytics::TrackGatesOpened() {
    _level.JourneyCtx().TrackLevelDuration(
        static_cast<float>(engine::Frame::Current().Time() - _startedTime));
    if (_level.IsTutorial()) return _analytics.OnTutorialCompleted(_level.LevelIdx());
    _analytics.OnLevelClean(Place(), Facts(), _wasKilled);
}

void LevelAnalytics::TrackLevelCompleted() {
    if (_level.IsTutorial()) _analytics.OnTutorialEnd(_level.LevelIdx());
    _analytics.OnLevelCompleted(Place(), Facts(), _wasKilled);
}

void LevelAnalytics::TrackAbilityRolled(const Abilities& before, const Abilities& offer,
                                        const std::string& source) {
    if (!_level.IsTutorial()) _analytics.OnAbilityRoll(Place(), Facts(), before, offer, source);
}

void LevelAnalytics::TrackAbilitySelected(const Abilities& offer, PlayerAbilityId selected,
                                          const std::string& source) {
    if (!_level.IsTutorial()) _analytics.OnAbilitySelected(Place(), Facts(), offer, selected, source);
}

void LevelAnalytics::TrackAngel(PlayerAbilityId ability, bool accepted) {
    if (!_level.IsTutorial()) _analytics.OnAngel(Place(), Facts(), ability, accepted);
}

void LevelAnalytics::TrackDevil(PlayerAbilityId ability, bool accepted) {
    if (!_level.IsTutorial()) _analytics.OnDevil(Place(), Facts(), ability, accepted);
}

void LevelAnalytics::TrackRouletteRoll(const std::string& spinType, std::int32_t spinNumber,
                                       const std::string& reward) {
    if (!_level.IsTutorial()) _analytics.OnRoulette(Place(), Facts(), spinType, spinNumber, reward);
}

}  // namespace game
