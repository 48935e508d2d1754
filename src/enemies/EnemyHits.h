#pragma once
#include <glm/vec4.hpp>

#include "engine/scene/SceneObject.h"
#include "framework/lifetime/ADisposable.h"
#include "run/Activity.h"
#include "run/hits/HitResult.h"

namespace game {

class EnemyCtx;

// What one sees of a hit on an enemy, and what it sets off: his friends come when he has lost enough health.
class EnemyHits final : public framework::ADisposable {
public:
    explicit EnemyHits(EnemyCtx& enemy);

    void OnHitHandled(const HitResult& result);
    void StartBounceActivity();

private:
    void ShowBlow(const HitResult& result);
    void SpawnEffect(bool critical);
    void SetRim(const glm::vec4& colour);
    void CallFriends();

    EnemyCtx& _enemy;
    engine::Handle<engine::SceneObject> _figure;  // what is squeezed and pushed
    glm::vec3 _originalScale{1};
    glm::vec4 _defaultRim{0};
    EndingActivity _bounce, _bouncePush;
    Operation _flash, _effectPause;
    std::int32_t _thresholds = 0, _passedThresholds = 0;
};

// How often an enemy calls others while he loses his health: each time that this share of it is gone.
std::int32_t CountSpawnThresholds(float share);

}  // namespace game
