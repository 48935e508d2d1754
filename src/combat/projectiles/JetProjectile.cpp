/*
 * Burns the hero in a narrow box in front of a fixed origin for as long as the shot lasts. Launch
 * takes the sizes and the duration, and Fly moves nothing: it counts time and, once the harmless
 * moment is over, strikes at each call what overlaps the box. Position and direction stay as Arm
 * left them, and the speed factor is ignored.
 */
#include "combat/projectiles/JetProjectile.h"

#include <array>

#include "configuration/constants/Layers.h"
#include "configuration/view/EnemiesViewConfiguration.h"
#include "engine/core/Rotations.h"
#include "engine/physics/Physics.h"
#include "engine/render/Look.h"
#include "engine/render/Stage.h"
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
    // Dispose, not Expire: a jet that burns out doesn't call OnExpired.
    if (_time > _duration) return Dispose();
    if (around.Looks.DebugFlameJet) DrawPlate(around.Looks);
    // Half a metre is left out at either end: reach 5 gives a half length of 2 round a centre at
    // 2.5, so it burns from 0.5 to 4.5. At reach 1 or less nothing is left to test.
    const glm::vec3 halfExtents{HalfThickness, HalfThickness, _reach / 2 - 0.5f};
    if (_time < HarmlessTime || halfExtents.z <= 0) return;

    std::array<engine::Collider*, 8> found;  // the hero has a few
    const glm::vec3 centre = Centre();
    const glm::quat rotation = engine::LookRotation(_direction);
    const std::size_t count = engine::Physics::Get().OverlapBox(
        centre, halfExtents, rotation, configuration::Constants::Layers::MaskPlayer, found);
    using framework::DebugTools;
    if (DebugTools::ShowsHits) {
        DebugTools::DrawBox({centre, halfExtents, rotation},
                            count > 0 ? DebugTools::Striking : DebugTools::Searching);
    }
    // Dispose() empties _load, yet Strike needs Damage for each target still to come.
    const Load load = _load;  // somebody may end it meanwhile
    for (std::size_t i = 0; i < count; ++i) {
        HitHandler* target = around.Targets.HitHandlerCache().GetHitHandler(*found[i]);
        if (target) load.Strike(*target, target->Owner().Position(), _direction, DamageElement::Fire);
    }
}

// Its x lies along the jet, its y across.
void JetProjectile::DrawPlate(const configuration::EnemiesViewConfiguration& looks) const {
    constexpr float Thickness = 0.05f;
    const auto look = looks.LairMesh.Get();
    if (!look) return;
    const glm::mat3 axes = engine::LookAxes(_direction);
    // The two minus signs cancel out, so the plate keeps the handedness of axes and isn't
    // mirrored.
    const glm::mat4 place(glm::vec4(-axes[2] * _reach, 0), glm::vec4(axes[0] * _width, 0),
                          glm::vec4(-axes[1] * Thickness, 0), glm::vec4(Centre(), 1));
    engine::Stage::Get().InstancesOfThisFrame().Draw(look->Shape(), looks.LairMaterial, {&place, 1},
                                                     configuration::Constants::Layers::LayerTransparent,
                                                     true);
}

}  // namespace game
