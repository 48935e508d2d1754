#include "combat/projectiles/JetProjectile.h"

#include <array>

#include "configuration/constants/Layers.h"
#include "engine/core/Rotations.h"
#include "engine/physics/Physics.h"
#include "framework/debug/DebugTools.h"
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
    const glm::vec3 halfExtents{HalfThickness, HalfThickness, _reach / 2 - 0.5f};
    if (_time < HarmlessTime || halfExtents.z <= 0) return;

    std::array<engine::Collider*, 8> found;  // the hero has a few
    const glm::vec3 centre = _position + _direction * (_reach / 2);
    const glm::quat rotation = engine::LookRotation(_direction);
    const std::size_t count = engine::Physics::Get().OverlapBox(
        centre, halfExtents, rotation, configuration::Constants::Layers::MaskPlayer, found);
    using framework::DebugTools;
    if (DebugTools::ShowsHits) {
        DebugTools::DrawBox({centre, halfExtents, rotation},
                            count > 0 ? DebugTools::Striking : DebugTools::Searching);
    }
    const Load load = _load;  // somebody may end it meanwhile
    for (std::size_t i = 0; i < count; ++i) {
        HitHandler* target = around.Targets.HitHandlerCache().GetHitHandler(*found[i]);
        if (target) load.Strike(*target, target->Owner().Position(), _direction, DamageElement::Fire);
    }
}

}  // namespace game
