#pragma once
#include "combat/Activities.h"
#include "engine/physics/CharacterController.h"
#include "run/stats/References.h"
#include "run/stats/ValueComp.h"

namespace game {

struct CharacterMove {
    engine::Handle<engine::CharacterController> character;
    std::shared_ptr<const DirectionComp> direction;
    std::shared_ptr<const ISpeedSource> speed;
    bool lookForward = false;
    float smoothAngleSpeed = -1;  // degrees per second; 0 or less turns at once
    bool IsLost() const { return !character; }
};

// Walks characters where their direction says.
class CharacterMovementSys final : public AActivitySystem<CharacterMove> {
public:
    Activity StartMoveActivity(engine::Handle<engine::CharacterController> character,
                               std::shared_ptr<const DirectionComp> direction,
                               std::shared_ptr<const ISpeedSource> speed, bool lookForward,
                               float smoothAngleSpeed) {
        return _activities.Start(
            {character, std::move(direction), std::move(speed), lookForward, smoothAngleSpeed});
    }

    void OnUpdate(float deltaTime) override;
};

}  // namespace game
