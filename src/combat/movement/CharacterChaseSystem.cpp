#include "combat/movement/CharacterChaseSystem.h"

#include "combat/movement/Steps.h"

namespace game {

Activity CharacterChaseSystem::StartChaseActivity(engine::Handle<engine::CharacterController> character,
                                                  std::shared_ptr<DirectionComp> direction,
                                                  const glm::vec2& plainDirection, float speed) {
    if (IsDisposed()) return nullptr;
    direction->Val = plainDirection;
    return _activities.Start({character, std::move(direction), speed});
}

void CharacterChaseSystem::OnUpdate(float deltaTime) {
    _activities.Visit([&](CharacterChase& chase) {
        const glm::vec2 step = chase.direction->Val * (chase.speed * deltaTime);
        chase.character->Move(OnGround(step, StepDown));
        chase.character->Owner().SetForward(OnGround(step));
    });
}

}  // namespace game
