#include "level/services/LevelMovement.h"

#include "engine/services/Platform.h"
#include "level/LevelRoom.h"
#include "level/LevelSystems.h"
#include "services/IGameCtx.h"

namespace game {

Activity LevelMovement::StartCharacterMoveAct(Character character, Direction direction, Speed speed,
                                              bool lookForward, float smoothAngleSpeed) {
    return _systems.CharacterMovement->StartMoveActivity(character, std::move(direction), std::move(speed),
                                                         lookForward, smoothAngleSpeed);
}
Activity LevelMovement::StartCharacterChasePlayer(Character character, Direction direction,
                                                  const glm::vec2& plainDirection, float speed) {
    return _systems.CharacterChase->StartChaseActivity(character, std::move(direction), plainDirection,
                                                       speed);
}
Activity LevelMovement::StartCharacterLookAtAct(Pivot pivot, std::shared_ptr<const PivotRefComp> target) {
    return _systems.CharacterLookAt->StartLookAtActivity(pivot, std::move(target));
}
Activity LevelMovement::StartCharacterChargeAct(framework::Action onCompleted, Character character,
                                                float speed, const glm::vec3& direction, float distance) {
    return _systems.CharacterCharge->StartChargeActivity(std::move(onCompleted), character, speed, direction,
                                                         distance);
}
Activity LevelMovement::StartCharacterJumpActivity(Character character, const glm::vec3& landingPoint,
                                                   float duration, framework::Action completed) {
    return _systems.CharacterJump->StartJumpActivity(character, landingPoint, duration, std::move(completed));
}
Activity LevelMovement::StartTrajectoryJumpActivity(Character character, const glm::vec3& landingPoint,
                                                    float velocity, float height,
                                                    framework::Callback<void(bool)> onComplete) {
    return _systems.TrajectoryJump->StartTrajectoryJumpActivity(character, landingPoint, velocity, height,
                                                                std::move(onComplete));
}
Activity LevelMovement::StartTeleportActivity(TeleportSettings settings) {
    return _systems.CharacterTeleport->StartTeleportActivity(std::move(settings));
}
Activity LevelMovement::StartCharacterRoveActivity(Character character, Direction direction, Speed speed,
                                                   configuration::EnemyType type,
                                                   framework::Action onWallHit) {
    return _systems.CharacterRove->StartRoveActivity(character, std::move(direction), std::move(speed), type,
                                                     std::move(onWallHit));
}
Activity LevelMovement::StartPushableAct(Character character,
                                         engine::Handle<PushableHandlerBehaviour> pushable, float factor,
                                         framework::Action makeMeleeAttack) {
    return _systems.Push->StartPushableActivity(character, pushable, factor, std::move(makeMeleeAttack));
}

Operation LevelMovement::StartGroundingAct(Character character) {
    constexpr float Period = 0.1f, Height = 0.1f, Step = 0.05f;  // seconds, metres
    return _game.StartPulseAct(
        [character] {
            if (character && character->Owner().ActiveInHierarchy() &&
                character->Owner().Position().y > Height) {
                character->Move({0, -Step, 0});
            }
        },
        Period);
}

Activity LevelMovement::StartPathTargetAct(Pivot pivot) {
    return _systems.Pathfind->StartPathTargetAct(pivot);
}
Activity LevelMovement::StartPathWalkerAct(Pivot pivot, Direction direction) {
    return _systems.Pathfind->StartPathWalkerAct(pivot, std::move(direction));
}
Activity LevelMovement::StartNavigationPointAct(Pivot point, float offset, Direction direction) {
    return _systems.NavigationPoint->StartLookAtActivity(point, offset, std::move(direction));
}

glm::vec3 LevelMovement::PickRandomPointWithinLevel(const glm::vec3& center, float from, float to) {
    return _room.PickRandomPoint(center, from, to, *engine::Platform::Current().Random);
}
std::span<glm::vec3> LevelMovement::PickValidPointsWithinLevel(const glm::vec3& center, float from,
                                                               float to) {
    return _room.PickValidPoints(center, from, to);
}

}  // namespace game
