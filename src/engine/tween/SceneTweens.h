#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"

namespace engine {

// Tweens of an object's placement. They end silently with the object.
Tween MoveTo(SceneObject& object, const glm::vec3& position, float seconds);
Tween MoveLocalTo(SceneObject& object, const glm::vec3& position, float seconds);
Tween ScaleTo(SceneObject& object, const glm::vec3& scale, float seconds);
// The short way round, to a local rotation.
Tween RotateTo(SceneObject& object, const glm::quat& rotation, float seconds);
// Degrees about the object's own axes, also beyond a full turn.
Tween RotateBy(SceneObject& object, const glm::vec3& degrees, float seconds);
// To a local position in `count` hops of this height along y.
Tween JumpTo(SceneObject& object, const glm::vec3& position, float height, int count, float seconds);

// Out by `strength` and back to where it was. `vibrato` is the number of swings a second, `elasticity` 0 to 1
// how far they go to the other side; 0 of both is a single push: a third of the time out, the rest back.
// Rotations are in degrees.
Tween PunchPosition(SceneObject& object, const glm::vec3& strength, float seconds, int vibrato = 10,
                    float elasticity = 1);
Tween PunchRotation(SceneObject& object, const glm::vec3& strength, float seconds, int vibrato = 10,
                    float elasticity = 1);
Tween PunchScale(SceneObject& object, const glm::vec3& strength, float seconds, int vibrato = 10,
                 float elasticity = 1);

// Trembles around where it was and returns there. `randomness` 0 swings to and fro, 180 is all chance.
struct Shake {
    glm::vec3 strength{1};
    int vibrato = 10;  // swings a second
    float randomness = 90;
    bool fadeOut = true;
};
Tween ShakePosition(SceneObject& object, float seconds, const Shake& shake);
Tween ShakeRotation(SceneObject& object, float seconds, const Shake& shake);
Tween ShakeScale(SceneObject& object, float seconds, const Shake& shake);

}  // namespace engine
