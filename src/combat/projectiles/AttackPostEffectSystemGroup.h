#pragma once
#include <set>
#include <vector>

#include "combat/projectiles/IProjectileSystem.h"
#include "framework/lifetime/ADisposable.h"
#include "framework/pools/Pool.h"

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

    static constexpr int MAX_DAMAGE_ZONES = 50;

    // splashEffect: shown below every splash that can hurt the hero; may be empty.
    AttackPostEffectSystemGroup(ILevelTargets& targets, VisualEffectsSys& effects, AudioSystem& audio,
                                const configuration::LogicalConfiguration& rules, std::string splashEffect,
                                SpawnEnemy spawnEnemy);

    void ApplyPostEffect(const Effect& effect, const AttackPostEffectPlace& place);
    void OnUpdate(float deltaTime) override;

private:
    class DamageZoneActivity;
    void DamageZone(const Effect& effect, const AttackPostEffectPlace& place);
    void Splash(const Effect& effect, const AttackPostEffectPlace& place);
    void Shrapnel(const Effect& effect, const AttackPostEffectPlace& place);
    void Spawn(const Effect& effect, const AttackPostEffectPlace& place);

    void Scatter(const Effect& effect, const AttackPostEffectPlace& place);
    void ReportOnce(const Effect& effect, const char* fault);

    ILevelTargets& _targets;
    VisualEffectsSys& _visualEffects;
    AudioSystem& _audio;
    const configuration::LogicalConfiguration& _rules;
    std::string _splashEffect;
    SpawnEnemy _spawnEnemy;
    framework::Ref<framework::Pool<DamageZoneActivity>> _damageZones;
    std::vector<const Effect*> _underWay;  // an effect that leads to itself at once would never end
    std::set<const Effect*> _reported;
};

}  // namespace game
