#pragma once
#include <span>

#include "configuration/rules/Enemies.h"
#include "engine/physics/CharacterController.h"
#include "run/Activity.h"
#include "run/stats/References.h"
#include "run/stats/ValueComp.h"

namespace game {

class PushableHandlerBehaviour;
class PushableHandlerCache;

// From one place to another, unseen in between. Times in seconds.
struct TeleportSettings {
    engine::Handle<engine::CharacterController> Character;
    glm::vec3 TargetPoint{0};
    float Duration = 0;
    std::string VfxStart, VfxEnd;  // effects
    float VfxStartDelay = 0;       // how long the first one stays
    float VfxEndDelay = 0;         // how long before his arrival the other one begins
    std::shared_ptr<const RectTransformRefComp> HpBarRect;  // optional; hidden meanwhile
    framework::Action OnCompleted;
};

// How the hero, enemies and pets get about. Speeds in metres per second, angles in degrees.
class ILevelMovement {
public:
    using Character = engine::Handle<engine::CharacterController>;
    using Pivot = engine::Handle<engine::SceneObject>;
    using Direction = std::shared_ptr<DirectionComp>;
    using Speed = std::shared_ptr<const ISpeedSource>;

    virtual ~ILevelMovement() = default;

    // smoothAngleSpeed: how fast he turns to where he goes; 0 or less turns at once.
    virtual Activity StartCharacterMoveAct(Character character, Direction direction, Speed speed,
                                           bool lookForward, float smoothAngleSpeed) = 0;
    // Runs wherever `direction` is steered, beginning with `plainDirection`.
    virtual Activity StartCharacterChasePlayer(Character character, Direction direction,
                                               const glm::vec2& plainDirection, float speed) = 0;
    virtual Activity StartCharacterLookAtAct(Pivot pivot, std::shared_ptr<const PivotRefComp> target) = 0;
    virtual Activity StartCharacterChargeAct(framework::Action onCompleted, Character character, float speed,
                                             const glm::vec3& direction, float distance) = 0;
    virtual Activity StartCharacterJumpActivity(Character character, const glm::vec3& landingPoint,
                                                float duration, framework::Action completed) = 0;
    // In an arc of that height over everything in his way. `onComplete` is told false when the level closes.
    virtual Activity StartTrajectoryJumpActivity(Character character, const glm::vec3& landingPoint,
                                                 float velocity, float height,
                                                 framework::Callback<void(bool landed)> onComplete) = 0;
    virtual Activity StartTeleportActivity(TeleportSettings settings) = 0;
    // Straight on, turning back at walls.
    virtual Activity StartCharacterRoveActivity(Character character, Direction direction, Speed speed,
                                                configuration::EnemyType type,
                                                framework::Action onWallHit) = 0;
    // factor: how far he is pushed. makeMeleeAttack: see IPushBackHandler::OnControllerHit.
    virtual Activity StartPushableAct(Character character, engine::Handle<PushableHandlerBehaviour> pushable,
                                      float factor, framework::Action makeMeleeAttack) = 0;
    virtual game::PushableHandlerCache& PushableHandlerCache() = 0;
    // Brings somebody who was lifted back to the ground.
    virtual Operation StartGroundingAct(Character character) = 0;

    // The hero; who walks towards him around obstacles.
    virtual Activity StartPathTargetAct(Pivot pivot) = 0;
    virtual Activity StartPathWalkerAct(Pivot pivot, Direction direction) = 0;
    // The arrow at the hero's feet goes out to `offset` metres as the stick is pushed.
    virtual Activity StartNavigationPointAct(Pivot point, float offset, Direction direction) = 0;

    // Free places of the floor, at a distance from `from` to `to` metres.
    virtual glm::vec3 PickRandomPointWithinLevel(const glm::vec3& center, float from, float to) = 0;
    virtual std::span<glm::vec3> PickValidPointsWithinLevel(const glm::vec3& center, float from,
                                                            float to) = 0;
};

}  // namespace game
