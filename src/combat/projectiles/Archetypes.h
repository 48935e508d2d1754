#pragma once

// The ways to fly that the sheets name, each with its class, in the order in which they run. The content
// compiler checks the sheets by the same lists.
// clang-format off
#define PROJECTILE_FLIGHTS(ROW) \
    ROW(Arc, ProjectileSystem<ArcProjectile>) \
    ROW(Horizontal, ProjectileSystem<HorizontalProjectile>) \
    ROW(Meteor, ProjectileSystem<MeteorProjectile>) \
    ROW(Cloud, ProjectileSystem<CloudProjectile>) \
    ROW(Instant, ProjectileInstantSystem) \
    ROW(DamageJet, ProjectileSystem<JetProjectile>) \
    ROW(Tornado, ProjectileSystem<TornadoProjectile>) \
    ROW(Spiral, ProjectileSpiralSystem)
// clang-format on

// What may follow when a shot ends or an enemy dies: each is a function of AttackPostEffectSystemGroup.
#define ATTACK_POST_EFFECTS DamageZone, Splash, Shrapnel, Spawn
