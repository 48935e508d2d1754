/*
 * Plays the moment after a boss falls: sound, light and tint at once, then slow motion and silence
 * that a timed sequence undoes. Pace and music volume belong to services outside this class, so
 * OnDispose puts both back even if the sequence was cut short.
 */
#include "level/BossFarewell.h"

#include "configuration/view/AudioConfiguration.h"
#include "run/IJourneyCtx.h"
#include "run/RunMusic.h"
#include "run/level/ILevelCtx.h"
#include "services/AudioSystem.h"
#include "services/IAudioController.h"
#include "services/IGameCtx.h"
#include "services/IRootCtx.h"

namespace game {
namespace {

constexpr const char* Light = "boss_death";  // an effect
constexpr float Slowest = 0.12f;             // of the usual pace
// Real seconds.
constexpr float Still = 0.45f, SpeedingUp = 0.9f, Quiet = 2.4f, MusicReturns = 1.2f;

}  // namespace

BossFarewell::BossFarewell(ILevelCtx& level, const glm::vec3& place) : _level(level) {
    level.JourneyCtx().GameCtx().Audio().PlaySound(&configuration::AudioConfiguration::BossDead);
    level.SpawnVisualEffect(Light, {.Position = place});
    level.ShowColorOverlay({1, 0.9f, 0.6f}, 1);
    SetPace(Slowest);
    SetMusic(0);
    _course = engine::Sequence();
    // After 0.45 s the pace climbs for 0.9 s, slowly at first: halfway it is 0.12 + 0.88 x 0.25 =
    // 0.34.
    _course.Insert(Still, engine::Tween::Between(Slowest, 1.0f, SpeedingUp, [this](float now) {
                              SetPace(now);
                          }).SetEase(engine::Easing::InQuad));
    _course.InsertCallback(Quiet, [this] { BringMusicBack(); });
    _course.Insert(Quiet,
                   engine::Tween::Between(0.0f, 1.0f, MusicReturns, [this](float now) { SetMusic(now); }));
    // Runs in real time, or the slowed pace would stretch the very sequence that ends it.
    _course.SetRealTime();
}

void BossFarewell::OnDispose() {
    // Killed first, so that no tween writes over the values set below.
    _course.Kill();
    SetPace(1);
    BringMusicBack();
    SetMusic(1);
}

void BossFarewell::BringMusicBack() {
    // Both the sequence and OnDispose come here; the flag lets the music start once.
    if (!std::exchange(_isMusicBack, true)) PlayRunMusic(_level.JourneyCtx());
}

void BossFarewell::SetPace(float pace) {
    _level.JourneyCtx().GameCtx().RootCtx().PauseService().Pace.Set(pace);
}

void BossFarewell::SetMusic(float volume) {
    _level.JourneyCtx().GameCtx().RootCtx().Audio().VolumeMusic().Set(volume);
}

}  // namespace game
