#pragma once
#include "combat/Activities.h"
#include "combat/InstancedLook.h"
#include "engine/scene/SceneObject.h"

namespace configuration {
struct EnemiesViewConfiguration;
}

namespace game {

struct ShadowBlobAct {
    engine::Handle<engine::SceneObject> Target;
    float Scale = 1;

    bool IsLost() const { return !Target; }
};

// Soft shadows on the ground below enemies, all in one draw call.
class ShadowBlobsSys final : public AActivitySystem<ShadowBlobAct> {
public:
    static constexpr int MAX_BLOB_COUNT = 200;

    explicit ShadowBlobsSys(const configuration::EnemiesViewConfiguration& configuration);

    // Scale: its width in metres. Null when there are too many.
    Activity CreateShadowBlob(engine::Handle<engine::SceneObject> target, float scale);
    void OnUpdate(float deltaTime) override;

private:
    InstancedLook _blobs;
};

}  // namespace game
