/*
 * Sets up the engine's layers and answers which layer an enemy's body is on and what stops it. The
 * table Kinds feeds both SetCollisions and the two getters, so the physics and the masks that
 * callers ask for agree. SetCollisions first switches off every pair and then switches on the
 * wanted ones, so nothing set earlier survives it.
 */
#include "configuration/constants/Layers.h"

#include <string>
#include <vector>

#include "engine/core/GameError.h"
#include "engine/physics/Layers.h"
#include "engine/physics/Physics.h"

namespace configuration::Constants::Layers {
namespace {

struct Kind {
    int layer;
    std::uint32_t obstacles;
};

// In the order of EnemyType.
constexpr Kind Kinds[] = {
    {LayerEnemySolid, MaskEnemyObstacleSolid},   {LayerEnemyMelee, MaskEnemyObstacleMelee},
    {LayerEnemyGhost, MaskEnemyObstacleGhost},   {LayerEnemyFlying, MaskEnemyObstacleFlying},
    {LayerEnemyHollow, MaskEnemyObstacleHollow},
};

const Kind& KindOf(EnemyType type) {
    const auto index = static_cast<std::size_t>(type);
    // A negative value would turn into a huge index, so this one test covers both ends.
    if (index >= std::size(Kinds)) throw engine::GameError("Argument out of range: type");
    return Kinds[index];
}

}  // namespace

void SetNames() { engine::Layers::SetNames({Names.begin(), Names.end()}); }

void SetCollisions() {
    auto& physics = engine::Physics::Get();
    const auto meets = [&](int layer, std::uint32_t others) {
        for (int other = 0; other < engine::Layers::Count; ++other) {
            // The shift comes before the &. For ghosts the obstacles are Border (5) and Water (7),
            // a mask of 0xA0, so only those two rounds switch a pair on.
            if (others >> other & 1) physics.SetCollides(layer, other, true);
        }
    };
    for (int layer = 0; layer < engine::Layers::Count; ++layer) {
        // Going up to the layer itself visits each pair once, a layer with itself included.
        for (int other = 0; other <= layer; ++other) physics.SetCollides(layer, other, false);
    }
    const std::uint32_t floor = Mask({"Default"});
    meets(LayerDefault, floor);
    meets(LayerPlayer, floor | MaskEnemyObstacleSolid | MaskEnemyCollisions | Mask({"Ignore Raycast"}));
    for (const Kind& enemy : Kinds) meets(enemy.layer, floor | enemy.obstacles);
    // Solid and melee bodies also block each other and their own kind; the other enemies pass
    // through them.
    for (const int body : {LayerEnemySolid, LayerEnemyMelee}) meets(body, MaskEnemyCollisions);
    meets(LayerVFX, floor | MaskBorders);
}

int GetEnemyLayerByType(EnemyType type) { return KindOf(type).layer; }

std::uint32_t GetEnemyObstacleMaskByType(EnemyType type) { return KindOf(type).obstacles; }

}  // namespace configuration::Constants::Layers
