#include "combat/movement/CharacterJumpSys.h"

#include "configuration/constants/Layers.h"
#include "engine/physics/Physics.h"

namespace game {
namespace {

constexpr float PushFrom = 0.8f;    // share of the way
constexpr float LandingRadius = 1;  // metres

}  // namespace

Activity CharacterJumpSys::StartJumpActivity(engine::Handle<engine::CharacterController> character,
                                             const glm::vec3& landingPoint, float duration,
                                             framework::Action onCompleted) {
    if (IsDisposed()) {
        if (onCompleted) onCompleted();
        return nullptr;
    }
    const engine::SceneObject& object = character->Owner();
    return _activities.Start(
        {character, landingPoint, duration, std::move(onCompleted), object.Position(), 0, Airborne(object)});
}

void CharacterJumpSys::OnUpdate(float deltaTime) {
    _activities.Visit([&](CharacterJump& jump) {
        engine::SceneObject& object = jump.character->Owner();
        jump.timePassed += deltaTime;
        if (jump.timePassed >= jump.duration) {
            object.SetPosition(jump.landingPoint);
            if (jump.onCompleted) jump.onCompleted();
            return false;
        }
        const float share = jump.timePassed / jump.duration;
        object.SetPosition(glm::mix(jump.initialPoint, jump.landingPoint, share));
        if (share >= PushFrom) ClearLandingPoint(jump);
        return true;
    });
}

void CharacterJumpSys::ClearLandingPoint(const CharacterJump& jump) {
    engine::Collider* touched = nullptr;
    if (!engine::Physics::Get().OverlapSphere(jump.landingPoint, LandingRadius,
                                              configuration::Constants::Layers::MaskEnemy, {&touched, 1})) {
        return;
    }
    PushableHandlerBehaviour* pushable = _pushables.GetPushableHandler(*touched);
    if (!pushable || &pushable->Owner() == &jump.character->Owner()) return;
    glm::vec3 away = pushable->Owner().Position() - jump.landingPoint;
    away.y = 0;
    // Who stands in the very middle gives way, too.
    pushable->Push(glm::length(away) > 0 ? glm::normalize(away) : glm::vec3(1, 0, 0), 1);
}

}  // namespace game
