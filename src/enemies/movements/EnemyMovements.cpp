#include "enemies/movements/EnemyMovements.h"

#include "configuration/GameConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "enemies/Archetypes.h"
#include "enemies/EnemyCtx.h"
#include "enemies/movements/Jump.h"
#include "enemies/movements/Rove.h"
#include "enemies/movements/Teleport.h"
#include "enemies/movements/Walk.h"
#include "engine/core/Describe.h"
#include "engine/core/Log.h"
#include "framework/collections/Collections.h"

namespace game {
namespace {

constexpr float WallCheckPeriod = 0.1f, ShortestStep = 0.1f;  // seconds

}  // namespace

EnemyMovements::EnemyMovements(EnemyCtx& enemy) : _enemy(enemy) {
    const auto& entries = enemy.EnemyConfig().Movement.Entries;
    if (entries.empty()) engine::Log::Error("Enemy without movements: " + enemy.EnemyConfig().Name);
    for (std::size_t i = 0; i < entries.size(); ++i) _movements.push_back(Make(i));
}

std::unique_ptr<AMovement> EnemyMovements::Make(std::size_t index) {
    const auto& enemy = _enemy.EnemyConfig();
    const auto& rows = _enemy.Game().GameConfig().Logic().Enemies.Movements;
    const auto& row = rows.at(configuration::RowKey(enemy.Movement.Entries[index].Value));
    const int at = static_cast<int>(index);
    const MovementParameters parameters{
        framework::ByIndexClamped(enemy.MovementTime, at),
        std::make_shared<SpeedComp>(framework::ByIndexClamped(enemy.MovementSpeed, at))};
    if (row.Archetype == "None") return nullptr;
#define MAKE(Kind) \
    if (row.Archetype == #Kind) return std::make_unique<Kind>(_enemy, row, parameters);
    DESCRIBE_EACH(MAKE, ENEMY_MOVEMENTS)
    throw engine::GameError("Unsupported movement archetype: " + row.Archetype);
}

Step EnemyMovements::Run(std::size_t index) {
    return index < _movements.size() && _movements[index] ? _movements[index]->Run() : StandInstead(index);
}

Step EnemyMovements::StandInstead(std::size_t index) {
    const auto& times = _enemy.EnemyConfig().MovementTime;
    float left = std::max(ShortestStep, framework::ByIndexClamped(times, static_cast<int>(index)));
    for (; left > 0 && !_enemy.Heading().CheckWall(); left -= WallCheckPeriod) {
        co_await Wait(std::min(left, WallCheckPeriod));
    }
}

}  // namespace game
