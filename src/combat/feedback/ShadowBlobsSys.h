#pragma once
#include <vector>

#include "engine/scene/SceneObject.h"
#include "framework/lifetime/ADisposable.h"
#include "framework/pools/Pool.h"
#include "run/Activity.h"

namespace configuration {
struct EnemiesViewConfiguration;
}
namespace engine {
class InstanceQueue;
}

namespace game {

// Soft shadows on the ground below enemies, all in one draw call.
class ShadowBlobsSys final : public framework::ADisposable, public virtual framework::IUpdatableSystem {
public:
    static constexpr int MAX_BLOB_COUNT = 200;

    ShadowBlobsSys(engine::InstanceQueue& queue,
                   const configuration::EnemiesViewConfiguration& configuration);

    // Scale: its width in metres. Null when there are too many.
    Activity CreateShadowBlob(engine::Handle<engine::SceneObject> target, float scale);
    void OnUpdate(float deltaTime) override;

private:
    class ShadowBlobAct;
    engine::InstanceQueue& _queue;
    const configuration::EnemiesViewConfiguration& _configuration;
    std::vector<glm::mat4> _places;
    framework::Ref<framework::Pool<ShadowBlobAct>> _pool;
};

}  // namespace game
