#include "combat/ground/PuddleSpawnSystem.h"

#include "engine/physics/Physics.h"

namespace game {

void PuddleSpawnSystem::StartPuddleSpawnActivity(float radius, float spawnDistance, float timeToLive,
                                                 float timeout, std::int32_t damage) {
    _radius = radius;
    _spawnDistance = spawnDistance;
    _timeToLive = timeToLive;
    _timeout = timeout;
    _damage = damage;
    if (_player.Val) _lastSpawnPosition = _player.Val->Position();
}

void PuddleSpawnSystem::LayPuddle() {
    if (_timeToLive == 0 || !_player.Val || _activities.Count() >= MAX_COUNT) return;
    _lastSpawnPosition = _player.Val->Position();
    _activities.Start({.timeToLive = _timeToLive,
                       .radius = _radius,
                       .position = _lastSpawnPosition,
                       .effect = _spawnEffect(_radius)});
}

void PuddleSpawnSystem::OnUpdate(float deltaTime) {
    if (IsDisposed()) return;
    if (_activities.Count() == 0) return LayPuddle();
    _activities.Visit([&](Puddle& puddle) {
        puddle.age += deltaTime;
        if (puddle.timeToLive <= puddle.age) return false;
        const auto count =
            engine::Physics::Get().OverlapSphere(puddle.position, puddle.radius, _damageLayerMask, _touched);
        for (std::size_t i = 0; i < count; ++i) {
            if (HitHandler* target = _hitHandlers.GetHitHandler(*_touched[i])) {
                _onBurn(*target, _damage, _timeout);
            }
        }
        return true;
    });
    if (_player.Val && glm::distance(_player.Val->Position(), _lastSpawnPosition) > _spawnDistance) {
        LayPuddle();
    }
}

}  // namespace game
