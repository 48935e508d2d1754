#pragma once
#include "combat/Activities.h"
#include "engine/physics/CharacterController.h"
#include "run/stats/References.h"

namespace game {

struct CharacterChase {
    engine::Handle<engine::CharacterController> character;
    std::shared_ptr<const DirectionComp> direction;
    float speed = 0;  // metres per second, times the direction's length
    bool IsLost() const { return !character; }
};

// Runs on wherever the caller steers, facing ahead.
class CharacterChaseSystem final : public AActivitySystem<CharacterChase> {
public:
    // plainDirection: where it begins; written into `direction`.
    Activity StartChaseActivity(engine::Handle<engine::CharacterController> character,
                                std::shared_ptr<DirectionComp> direction, const glm::vec2& plainDirection,
                                float speed);

    void OnUpdate(float deltaTime) override;
};

}  // namespace game
