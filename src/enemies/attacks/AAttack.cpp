/*
 * Holds the parts from which attacks are put together. Run calls the derived Attack once for each
 * attack of the entry, and Attack awaits parts such as Cast, Focus and Burst. A burst calls the
 * derived Strike back for its shots, either from the animation or by the clock, and Strike usually
 * ends in Shoot, which fills a projectile and launches it.
 */
#include "enemies/attacks/AAttack.h"

#include <algorithm>

#include "combat/feedback/ShotLine.h"
#include "configuration/constants/Layers.h"
#include "configuration/view/AudioConfiguration.h"
#include "enemies/EnemyCtx.h"
#include "services/AudioSystem.h"
#include "services/IGameCtx.h"

namespace game {
namespace {

// Cast and Burst divide by their time, so this also keeps a duration of 0 from breaking the
// animation speed.
constexpr float Shortest = 0.1f;  // seconds of a part of an attack

}  // namespace

Step AAttack::Run() {
    // A count of 0 still gives one attack and no division by zero. An AttackTime of 3 with two
    // attacks passes 1.5 to each.
    const std::int32_t count = std::max(1, Parameters().AttacksCount);
    for (std::int32_t i = 0; i < count; ++i) {
        co_await Attack(Parameters().AttackTime / static_cast<float>(count));
    }
}

AttackLane AAttack::Lane() const {
    return {.Reach = EndlessLine, .Width = Enemy().EnemyConfig().DirectionTelegraphWidth};
}

// ---- announcing ----

Step AAttack::Cast(float duration, bool lookAtPlayer) {
    // A cast of 0 still takes 0.1 s, which comes on top of what the caller planned.
    const float time = std::max(Shortest, duration);
    const While line(Telegraph());
    const While mark(TelegraphDestination());
    const While looking(lookAtPlayer ? StartLookAtPlayerAct() : Activity());
    const std::int32_t animation = Parameters().AnimationIndex;
    // A cast clip of 0.6 s that has to fit into 0.3 s plays at speed 2.
    Figure().StartCast(animation, Figure().LengthOf(animation).cast / time);
    co_await Wait(time);
}

Step AAttack::Focus(float duration) {
    if (duration <= 0 || !Configuration().DirectionTelegraph) co_return;
    {
        // The inner block ends the line and the mark at half time. Of 1 s, he shows his aim for
        // 0.5 s and waits another 0.5 s without it.
        const While line(Telegraph());
        const While mark(TelegraphDestination());
        co_await Wait(duration / 2);
    }
    co_await Wait(duration / 2);
}

Step AAttack::LookAtPlayer(float duration) {
    const While looking(StartLookAtPlayerAct());
    co_await Wait(duration);
}

// Null when the row wants no line or nothing flies, and then there is no sound either. Cast and
// Focus both call this, so an attack that uses both plays the sound twice.
Activity AAttack::Telegraph() const {
    const auto* shot = Parameters().ProjectileBehaviour;
    if (!Configuration().DirectionTelegraph || !shot) return nullptr;
    Game().Audio().PlaySound(&configuration::AudioConfiguration::Aimed);
    return Level().StartDrawTrajectoryAct(Enemy().Pivot(), shot->ObstacleBounce, Lane());
}

std::shared_ptr<framework::IDisposable> AAttack::TelegraphDestination() const {
    const auto* shot = Parameters().ProjectileBehaviour;
    if (!Configuration().TrajectoryTelegraph || !shot) return nullptr;
    const float width = Enemy().EnemyConfig().TelegraphWidth;
    // The mark gets the hero's pivot here, while for other shots it starts at the enemy and is
    // handed to the drawn trajectory, which knows the bounces.
    if (shot->Archetype == "Arc") {  // flies over what stands between them
        return MarkGround({}, width, Level().PlayerPivotRefComp().Val);
    }
    const auto mark = MarkGround(Pivot().Position(), width);
    return Level().StartDrawDestinationTrajectoryAct(mark, Enemy().Pivot(), shot->ObstacleBounce);
}

// ---- striking ----

void AAttack::StartBurst(std::int32_t shots, float speed, framework::Action onFinished) {
    // Set before the animation starts, because its callback counts down from here. Strikes after
    // the last shot are ignored, so a clip that loops once more does not shoot again.
    _shotsLeft = std::max(1, shots);
    const auto onStrike = [this] {
        if (_shotsLeft <= 0) return;
        Strike();
        if (--_shotsLeft == 0) Figure().StopAttack();
    };
    Figure().StartAttack(Parameters().AnimationIndex, speed, onStrike, std::move(onFinished));
}

void AAttack::EndBurst() { Figure().EndAttack(); }

Step AAttack::Burst(std::int32_t shots, float duration) {
    const float time = std::max(Shortest, duration);
    // One swing for several shots, or no animation at all, gives no strike for each shot, so the
    // clock has to call them.
    if (Parameters().AnimateSingleShot || !Figure().IsAnimated()) {
        co_await BurstByClock(shots, time);
        co_return;
    }
    const auto& length = Figure().LengthOf(Parameters().AnimationIndex);
    Moment finished;
    // Runs also when the step is stopped halfway, so the attack animation never outlives it. It is
    // declared after `finished`, which the animation may still reach until then.
    const Finally ended([this] { EndBurst(); });
    // The clip loops once for each shot and then runs out. With a loop of 0.5 s, a stop of 0.3 s
    // and 4 shots in 1.15 s the speed is 2.3 / 1.15 = 2.
    StartBurst(shots, (length.loop * static_cast<float>(std::max(1, shots)) + length.stop) / time,
               finished.ToReach());
    co_await finished;
}

Step AAttack::BurstByClock(std::int32_t shots, float duration) {
    const auto& length = Figure().LengthOf(Parameters().AnimationIndex);
    // The sum of both lengths must be above 0, even for a figure without animation. In 2 s, a loop
    // of 0.6 and a stop of 0.4 give a swing of 1.2 s, and with NormalizedAttackTime 0.5 the first
    // shot comes after 0.6 s.
    const float swing = duration * length.loop / (length.loop + length.stop);
    const float first =
        swing * static_cast<float>(Enemy().EnemyView()->AnimationSettings.NormalizedAttackTime);
    const std::int32_t count = std::max(1, shots);
    const Finally ended([this] { EndBurst(); });
    // No callbacks: the loop below calls Strike, and one from the animation would double the
    // shots.
    Figure().StartAttack(Parameters().AnimationIndex, (length.loop + length.stop) / duration, nullptr,
                         nullptr);
    co_await Wait(first);
    for (std::int32_t i = 0; i < count; ++i) {
        Strike();
        co_await Wait((duration - swing - first) / static_cast<float>(count));
    }
    // `ended` calls this once more, so ending an attack twice has to be harmless.
    EndBurst();
    co_await Wait(length.stop);
}

// ---- shooting ----

Activity AAttack::Shoot(const glm::vec3& target, float duration) {
    const auto& muzzle = Enemy().EnemyView()->ProjectileSpawnPoint;
    ProjectileSpawn shot = MakeShot(muzzle ? muzzle->Position() : AtShotHeight(Pivot().Position()), target);
    shot.Duration = duration;
    return Launch(Level(), Configuration(), Enemy().EnemyConfig(), std::move(shot));
}

// Static, with all it needs as arguments, so that it works without the attack or its enemy. The
// mark goes into the shot before the shot is moved away.
Activity AAttack::Launch(ILevelCtx& level, const Row& attack, const EnemyRow& enemy, ProjectileSpawn shot) {
    if (!shot.Behaviour) return nullptr;
    if (attack.TrajectoryTelegraph && !enemy.TrajectoryTelegraphVFX.empty()) {
        shot.TrajectoryEffect = MarkGround(level, enemy, shot.To, enemy.TelegraphWidth);
    }
    return level.SpawnProjectile(std::move(shot));
}

// Without a behaviour the speed is 0 and Launch drops the shot. ShooterPosition is his pivot, even
// when `from` is the muzzle.
ProjectileSpawn AAttack::MakeShot(const glm::vec3& from, const glm::vec3& to) const {
    const auto* behaviour = Parameters().ProjectileBehaviour;
    ProjectileSpawn shot;
    shot.From = from;
    shot.To = to;
    shot.Damage = Parameters().Damage;
    shot.TargetMask = configuration::Constants::Layers::MaskPlayer;
    shot.Behaviour = behaviour;
    shot.View = Parameters().ProjectileView;
    shot.AttackPostEffect = Parameters().AttackPostEffect;
    shot.Speed = behaviour ? behaviour->Speed : 0;
    shot.ShooterPosition = Pivot().Position();
    shot.EnemySender = framework::Ref<IAbilityTarget>(&Enemy());
    return shot;
}

}  // namespace game
