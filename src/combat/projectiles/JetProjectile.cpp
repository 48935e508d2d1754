#include "combat/projectiles/JetProjectile.h"

#include <array>

#include "configuration/constants/Layers.h"
#include "engine/core/Rotations.h"
#include "engine/physics/Physics.h"
#include "run/level/ILevelTargets.h"

namespace game {
namespace {

constexpr float HarmlessTime = 0.1f;   // after it has begun, seconds
constexpr float HalfThickness = 0.1f;  // of what burns

}  // namespace

void JetProjectile::Launch(const ProjectileSpawn& shot, float) {
    _width = shot.Behaviour->SectorWidth;
    _reach = shot.Behaviour->SectorHeight;
    _duration = shot.Duration;
    _time = 0;
}

void JetProjectile::Fly(float deltaTime, const ProjectileSurroundings& around) {
    _time += deltaTime;
    if (_time > _duration) return Dispose();
    const float halfLength = _reach / 2 - 0.5f;
    if (_time < HarmlessTime || halfLength <= 0) return;

    std::array<engine::Collider*, 8> found;  // the hero has a few
    const std::size_t count = engine::Physics::Get().OverlapBox(
        _position + _direction * (_reach / 2), {HalfThickness, HalfThickness, halfLength},
        engine::LookRotation(_direction), configuration::Constants::Layers::MaskPlayer, found);
    const Load load = _load;  // somebody may end it meanwhile
    for (std::size_t i = 0; i < count; ++i) {
        HitHandler* target = around.Targets.HitHandlerCache().GetHitHandler(*found[i]);
        if (target) load.Strike(*target, target->Owner().Position(), _direction, DamageElement::Fire);
    }
}

}  // namespace game
