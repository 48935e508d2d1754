#pragma once
#include <vector>

#include "engine/core/Vectors.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"

namespace game {

// Small pictures that light up around a place, such as stars around a reward. Ranges are from, to; times in
// seconds, lengths in canvas units.
class UIFXSpawner final : public engine::Component {
public:
    engine::Handle<engine::SceneObject> Particle;  // a sample, inactive
    glm::vec2 SpawnRadius{100, 300}, InitialScale{0.5f, 1}, Duration{1, 1.2f};
    float EmissionRate = 3;  // a second

    void Emit();
    // Takes those that are still there away, too.
    void Stop();

private:
    void OnUpdate(float deltaTime) override;
    void OnDestroyed() override { Stop(); }
    void Spawn();

    bool _emitting = false;
    float _due = 0;  // seconds until the next one
    std::vector<engine::Tween> _particles;
};
COMPONENT(UIFXSpawner, Particle, SpawnRadius, InitialScale, Duration, EmissionRate)

}  // namespace game
