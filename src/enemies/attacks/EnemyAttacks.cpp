#include "enemies/attacks/EnemyAttacks.h"

#include "configuration/GameConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "enemies/Archetypes.h"
#include "enemies/EnemyCtx.h"
#include "enemies/attacks/Bursts.h"
#include "enemies/attacks/DamageJet.h"
#include "enemies/attacks/Rushes.h"
#include "enemies/attacks/Spread.h"
#include "engine/core/Describe.h"
#include "engine/core/Log.h"
#include "framework/collections/Collections.h"
#include "run/stats/SimpleDamageSources.h"

namespace game {
namespace {

constexpr float ShortestStep = 0.1f;  // seconds

// Null for an empty name; a missing row is said once.
template <class Rows>
auto FindRow(const Rows& rows, const std::string& name, const char* kind, const std::string& enemy) {
    const auto* row = name.empty() ? nullptr : rows.Find(configuration::RowKey(name));
    if (!row && !name.empty())
        engine::Log::Error("There is no " + std::string(kind) + " \"" + name + "\" of " + enemy);
    return row;
}

}  // namespace

EnemyAttacks::EnemyAttacks(EnemyCtx& enemy) : _enemy(enemy) {
    const auto& entries = enemy.EnemyConfig().Attack.Entries;
    if (entries.empty()) engine::Log::Error("Enemy without attacks: " + enemy.EnemyConfig().Name);
    for (std::size_t i = 0; i < entries.size(); ++i) _attacks.push_back(Make(i));
}

std::unique_ptr<AAttack> EnemyAttacks::Make(std::size_t index) {
    const std::string id = configuration::RowKey(_enemy.EnemyConfig().Attack.Entries[index].Value);
    const auto* row = _enemy.Game().GameConfig().Logic().Enemies.Attacks.Find(id);
    if (!row) {
        engine::Log::Error("Enemy Attack Config, Invalid Id: " + id);
        return nullptr;
    }
    const std::string archetype = configuration::RowKey(row->Archetype);
    if (archetype.empty() || archetype == "none") return nullptr;
#define MAKE(Kind) \
    if (row->Archetype == #Kind) return std::make_unique<Kind>(_enemy, *row, ReadParameters(index));
    DESCRIBE_EACH(MAKE, ENEMY_ATTACKS)
    throw engine::GameError("Unsupported attack archetype: " + row->Archetype);
}

AttackParameters EnemyAttacks::ReadParameters(std::size_t index) const {
    const auto& enemy = _enemy.EnemyConfig();
    const auto& rules = _enemy.Game().GameConfig().Logic();
    const auto at = [index](const auto& list) {
        return framework::ByIndexClamped(list, static_cast<int>(index));
    };
    AttackParameters read;
    read.Damage = std::make_shared<SimpleDamageRangeSource>(at(enemy.AttackDamage),
                                                            _enemy.GetSettings().DamageMultiplier);
    read.AttacksCount = at(enemy.AttacksCount);
    read.AttackTime = at(enemy.AttackTime);
    read.CastTime = at(enemy.CastTime);
    read.AimedFreezeDuration = at(enemy.AimedFreezeDuration);
    read.ProjectilesCount = at(enemy.ProjectilesCount);
    read.AnimationIndex = at(enemy.AttackAnimationIndex);
    read.AnimateSingleShot = at(enemy.AnimateSingleShot) != 0;
    read.ProjectileBehaviour = FindRow(rules.Projectiles.Behaviours, at(enemy.ProjectileBehaviour),
                                       "projectile behaviour", enemy.Name);
    read.ProjectileView = configuration::RowKey(at(enemy.ProjectileView));
    read.AttackPostEffect = FindRow(rules.Enemies.AttackPostEffects, at(enemy.AttackPostEffect),
                                    "attack post effect", enemy.Name);
    return read;
}

Step EnemyAttacks::Run(std::size_t index) {
    return index < _attacks.size() && _attacks[index] ? _attacks[index]->Run() : WaitInstead(index);
}

Step EnemyAttacks::WaitInstead(std::size_t index) {
    const auto& times = _enemy.EnemyConfig().AttackTime;
    co_await Wait(std::max(ShortestStep, framework::ByIndexClamped(times, static_cast<int>(index))));
}

}  // namespace game
