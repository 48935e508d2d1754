#include "combat/movement/CharacterRoveSystem.h"

#include "combat/movement/Steps.h"
#include "configuration/constants/Layers.h"
#include "engine/core/Directions.h"
#include "engine/physics/Physics.h"

namespace game {

Activity CharacterRoveSystem::StartRoveActivity(engine::Handle<engine::CharacterController> character,
                                                std::shared_ptr<DirectionComp> direction,
                                                std::shared_ptr<const ISpeedSource> speed,
                                                configuration::EnemyType type, framework::Action onWallHit) {
    return _activities.Start({character, std::move(direction), std::move(speed),
                              configuration::Constants::Layers::GetEnemyObstacleMaskByType(type),
                              std::move(onWallHit)});
}

void CharacterRoveSystem::OnUpdate(float deltaTime) {
    _activities.Visit([&](CharacterRove& rove) {
        engine::SceneObject& object = rove.character->Owner();
        const glm::vec3 direction = OnGround(engine::NormalizedOrZero(rove.direction->Val));
        const glm::vec3 step = direction * (rove.speed->Value() * deltaTime);
        const float reach = glm::length(rove.character->Bounds().Size()) / 2 + glm::length(step);
        engine::RaycastHit wall;
        if (!engine::Physics::Get().Raycast({object.Position() + EyeHeight, direction, reach, rove.obstacles},
                                            wall)) {
            rove.character->Move(step);
            return;
        }
        const glm::vec3 reflected = glm::reflect(direction, wall.normal);
        rove.direction->Val = {reflected.x, reflected.z};
        object.SetForward(reflected);
        if (rove.onWallHit) rove.onWallHit();
    });
}

}  // namespace game
