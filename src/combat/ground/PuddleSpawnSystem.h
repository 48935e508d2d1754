#pragma once
#include "combat/Activities.h"
#include "run/hits/HitHandlerCache.h"
#include "run/level/ILevelEffects.h"

namespace game {

struct Puddle {
    float age = 0, timeToLive = 0;  // seconds
    float radius = 0;
    glm::vec3 position{0};
    framework::Lent<IVisualEffectActivity> effect;
    bool IsLost() const { return false; }
    void OnEnd() const { effect.Dispose(); }
};

// The trail of burning puddles behind the hero. There is one trail in a level.
class PuddleSpawnSystem final : public AActivitySystem<Puddle> {
public:
    using SpawnEffect = framework::Callback<framework::Lent<IVisualEffectActivity>(float scale)>;
    using OnBurn = framework::Callback<void(HitHandler& target, std::int32_t damage, float timeout)>;

    PuddleSpawnSystem(HitHandlerCache& hitHandlers, std::uint32_t damageLayerMask, const PivotRefComp& player,
                      SpawnEffect spawnEffect, OnBurn onBurn)
        : _hitHandlers(hitHandlers),
          _damageLayerMask(damageLayerMask),
          _player(player),
          _spawnEffect(std::move(spawnEffect)),
          _onBurn(std::move(onBurn)) {}

    // Replaces what an earlier call asked for. `timeout` is how long somebody burns who stands in a puddle. A
    // timeToLive of 0 lays none.
    void StartPuddleSpawnActivity(float radius, float spawnDistance, float timeToLive, float timeout,
                                  std::int32_t damage);

    void OnUpdate(float deltaTime) override;

private:
    static constexpr int MAX_COUNT = 256;

    void LayPuddle();

    HitHandlerCache& _hitHandlers;
    std::uint32_t _damageLayerMask;
    const PivotRefComp& _player;
    SpawnEffect _spawnEffect;
    OnBurn _onBurn;

    std::array<engine::Collider*, 64> _touched;  // each enemy has two
    glm::vec3 _lastSpawnPosition{0};
    float _radius = 0, _spawnDistance = 0, _timeToLive = 0, _timeout = 0;
    std::int32_t _damage = 0;
};

}  // namespace game
