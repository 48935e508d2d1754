#pragma once
#include "combat/projectiles/IProjectileSystem.h"
#include "framework/lifetime/ADisposable.h"

namespace configuration {
struct LogicalConfiguration;
}

namespace game {

class AudioSystem;
class ILevelTargets;
class VisualEffectsSys;

// Where something happens after an attack, and to whom.
struct AttackPostEffectPlace {
    ProjectileExpiration End;
    std::shared_ptr<const IDamageRangeSource> Damage;
    std::uint32_t TargetMask = 0;
    framework::Callback<void(const glm::vec3& position)> OnTargetHit;  // optional
    // Optional: shoots what the effect scatters. `next` may be null.
    framework::Callback<void(const glm::vec3& from, const glm::vec3& to,
                             const configuration::ProjectilesTable::Behaviour& behaviour,
                             const std::string& view,
                             const configuration::EnemiesTable::AttackPostEffect* next)>
        SpawnProjectile;
};

// What is left where a shot ended or an enemy died: a burning place, a splash, splinters, another enemy. Ends
// with the gates' opening.
class AttackPostEffectSystemGroup final : public framework::ADisposable,
                                          public virtual framework::IUpdatableSystem {
public:
    using Effect = configuration::EnemiesTable::AttackPostEffect;
    using SpawnEnemy = framework::Callback<void(const std::string& enemy, const glm::vec3& position)>;

    // splashEffect: shown below every splash that can hurt the hero; may be empty.
    AttackPostEffectSystemGroup(ILevelTargets& targets, VisualEffectsSys& effects, AudioSystem& audio,
                                const configuration::LogicalConfiguration& rules, std::string splashEffect,
                                SpawnEnemy spawnEnemy);

    void ApplyPostEffect(const Effect& effect, const AttackPostEffectPlace& place);
    void OnUpdate(float deltaTime) override;
};

}  // namespace game
