/*
 * Declares the service through which a room's characters are set moving: walking, chasing,
 * charging, jumping, teleporting, pushing or following a path. Each such call gives the caller an
 * Activity or Operation for what it began, while two further queries only return points around a
 * centre. The object borrows the level's systems, the room and the game, and owns just the cache
 * of pushable handlers.
 */
#pragma once
#include "run/hits/PushableHandlerCache.h"
#include "run/level/ILevelMovement.h"

namespace game {

class IGameCtx;
class LevelRoom;
class LevelSystems;

// The virtual base keeps a single ILevelMovement inside a class that reaches it by more than one
// path.
class LevelMovement : public virtual ILevelMovement {
public:
    // Stores references only, so all three arguments must outlive this object.
    LevelMovement(LevelSystems& systems, const LevelRoom& room, IGameCtx& game)
        : _systems(systems), _room(room), _game(game) {}

    Activity StartCharacterMoveAct(Character character, Direction direction, Speed speed, bool lookForward,
                                   float smoothAngleSpeed) override;
    Activity StartCharacterChasePlayer(Character character, Direction direction,
                                       const glm::vec2& plainDirection, float speed) override;
    Activity StartCharacterLookAtAct(Pivot pivot, std::shared_ptr<const PivotRefComp> target) override;
    Activity StartCharacterChargeAct(framework::Action onCompleted, Character character, float speed,
                                     const glm::vec3& direction, float distance) override;
    Activity StartCharacterJumpActivity(Character character, const glm::vec3& landingPoint, float duration,
                                        framework::Action completed) override;
    Activity StartTrajectoryJumpActivity(Character character, const glm::vec3& landingPoint, float velocity,
                                         float height, framework::Callback<void(bool)> onComplete) override;
    Activity StartTeleportActivity(TeleportSettings settings) override;
    Activity StartCharacterRoveActivity(Character character, Direction direction, Speed speed,
                                        configuration::EnemyType type, framework::Action onWallHit) override;
    Activity StartPushableAct(Character character, engine::Handle<PushableHandlerBehaviour> pushable,
                              float factor, framework::Action makeMeleeAttack) override;
    // Hands out the member itself, not a copy, so all callers work on one cache. The type needs
    // its game:: prefix because this method hides it by name inside the class.
    game::PushableHandlerCache& PushableHandlerCache() override { return _pushables; }
    Operation StartGroundingAct(Character character) override;

    Activity StartPathTargetAct(Pivot pivot) override;
    Activity StartPathWalkerAct(Pivot pivot, Direction direction) override;
    Activity StartNavigationPointAct(Pivot point, float offset, Direction direction) override;

    glm::vec3 PickRandomPointWithinLevel(const glm::vec3& center, float from, float to) override;
    // A span owns nothing: copy the points that have to be kept.
    std::span<glm::vec3> PickValidPointsWithinLevel(const glm::vec3& center, float from, float to) override;

private:
    LevelSystems& _systems;
    const LevelRoom& _room;
    IGameCtx& _game;
    game::PushableHandlerCache _pushables;
};

}  // namespace game
