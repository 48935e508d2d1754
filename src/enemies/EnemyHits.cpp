/*
 * Shows and follows up what a hit does to an enemy. The constructor fixes his graded size, rim
 * colour and number of health thresholds, and OnHitHandled then runs for each hit: flinch,
 * counters, the blow's effects, calls for helpers and finally vanishing. Flash, push and bounce
 * each keep a handle to the running activity, so that a new blow replaces the old one instead of
 * adding to it.
 */
#include "enemies/EnemyHits.h"

#include "configuration/GameConfiguration.h"
#include "enemies/EnemyCtx.h"
#include "enemies/EnemyGrade.h"
#include "run/IJourneyCtx.h"
#include "run/level/ILevelCtx.h"
#include "services/IGameCtx.h"

namespace game {
namespace {

constexpr float FlashDuration = 0.15f;  // seconds
const glm::vec4 Flash(1, 1, 1, 0.6f);   // leaves him recognisable

// Thresholds count from 0, hence the plus one: with a share of 0.25, threshold 0 is passed at a
// health of 0.75 and threshold 1 at 0.5.
bool IsPassed(float health, std::int32_t threshold, float share) {
    return health <= 1 - static_cast<float>(threshold + 1) * share;
}

}  // namespace

// Counts the thresholds passed at zero health: a share of 0.25 gives 4, one of 0.3 gives 3. A
// share of 0 or less gives none; without that test the loop wouldn't end.
std::int32_t CountSpawnThresholds(float share) {
    std::int32_t count = 0;
    while (share > 0 && IsPassed(0, count, share)) ++count;
    return count;
}

EnemyHits::EnemyHits(EnemyCtx& enemy) : _enemy(enemy) {
    const EnemyView& view = *enemy.EnemyView();
    // An enemy without an animator must have a renderer, as its owner is then the figure.
    _figure = view.Animator ? &view.Animator->Owner() : &view.Renderer->Owner();
    _figure->SetLocalScale(_figure->LocalScale() * PickGradeScale(enemy.Grade()));
    // Taken after the grade's scaling, so that a bounce starts from the size of his grade.
    _originalScale = _figure->LocalScale();
    _defaultRim = PickDefaultHighlightColor(enemy.Grade(), enemy.Game().GameConfig().View().Enemies);
    SetRim(_defaultRim);
    if (const auto& calls = enemy.EnemyConfig().SpawnOnHP) _thresholds = CountSpawnThresholds(calls->HP);
}

void EnemyHits::OnHitHandled(const HitResult& result) {
    ILevelCtx& level = _enemy.LevelCtx();
    _enemy.Figure().Flinch();
    if (result.Type == HitResult::HitType::HeadShot) {
        level.JourneyCtx().IncrementAchievementCounter(CoreAchievementCounter::Headshot);
    }
    // Damage of other elements still scrolls and counts, but doesn't flash, push or break a
    // freeze.
    if (result.DamageElement == DamageElement::Physical) ShowBlow(result);
    level.StartScrollingHitInfoAct(result, *_enemy.RectTransformRef());
    if (_enemy.GetSettings().CountHP) level.OnEnemyDamageReceived(result.ActualDamage);
    CallFriends();
    const float loss = _enemy.EnemyView()->VanishesAtLoss;
    // A loss of 0 switches this off; 0.4 means that he wants to go at a health of 0.6 or less.
    if (loss > 0 && _enemy.Health().Ratio() <= 1 - loss) _enemy.Vanish();
}

void EnemyHits::ShowBlow(const HitResult& result) {
    const EnemyView& view = *_enemy.EnemyView();
    if (_enemy.Game().GameConfig().Logic().Constants.FreezeBreakable) {
        _enemy.LevelCtx().BreakFreeze(_enemy.HitHandler());
    }
    SetRim(Flash);
    // The earlier timer must go, or it would end the new flash too soon.
    _flash.Dispose();
    _flash = Add(_enemy.Game().StartWaitAct([this] { SetRim(_defaultRim); }, FlashDuration));
    SpawnEffect(result.Critical);
    if (view.UsePushableBounce) {
        _bouncePush.Dispose();
        _bouncePush = Add(_enemy.LevelCtx().StartBouncePushActivity(_figure, result.Direction));
    }
    if (view.UseScaleBounce) StartBounceActivity();
}

void EnemyHits::StartBounceActivity() {
    const EnemyView& view = *_enemy.EnemyView();
    _bounce.Dispose();
    // Gets the stored scale, not the current one, which may be in the middle of a bounce;
    // otherwise quick hits would add up.
    _bounce = Add(_enemy.LevelCtx().StartBounceActivity(
        _figure, _originalScale, view.UseDefaultBounceSettings, view.BounceScaleAxis, view.BounceScaleCurve));
}

void EnemyHits::SpawnEffect(bool critical) {
    const EnemyView& view = *_enemy.EnemyView();
    const auto& looks = _enemy.Game().GameConfig().View();
    const std::string& usual = view.HitEffect.empty() ? looks.Enemies.DefaultEnemyHitEffect : view.HitEffect;
    // A critical hit without an effect of its own looks like a usual one.
    const std::string& effect = critical && !view.HitEffectCritical.empty() ? view.HitEffectCritical : usual;
    if (effect.empty() || _effectPause) return;
    const auto& pivot = _enemy.Pivot();
    _enemy.LevelCtx().SpawnVisualEffect(effect, {.Position = pivot->Position() + view.HitEffectOffset,
                                                 .Rotation = pivot->Rotation(),
                                                 .Scale = glm::length(view.Owner().LocalScale())});
    // The wait does nothing when it ends. It only holds back further effects, so rapid hits don't
    // flood the screen.
    _effectPause = Add(_enemy.Game().StartWaitAct([] {}, looks.VisualEffects.EnemyHitEffectInterval));
}

void EnemyHits::SetRim(const glm::vec4& colour) {
    if (const auto& renderer = _enemy.EnemyView()->Renderer) renderer->Surface.RimColour = colour;
}

void EnemyHits::CallFriends() {
    const auto& calls = _enemy.EnemyConfig().SpawnOnHP;
    const float health = _enemy.Health().Ratio();
    // One heavy hit can pass several thresholds: with a share of 0.25, falling from full health to
    // 0.4 calls the whole list twice. The counter never goes back, so healing and losing the same
    // health again calls nobody.
    while (_passedThresholds < _thresholds && IsPassed(health, _passedThresholds, calls->HP)) {
        ++_passedThresholds;
        for (const std::string& friendly : calls->Spawns) _enemy.SpawnChild(friendly);
    }
}

}  // namespace game
