#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/tween/Curve.h"
#include "engine/tween/Tween.h"

namespace engine {

enum class TweenChange {
    Move,   // by `To`, in the object's own units
    Turn,   // by `To`, degrees
    Scale,  // to `To` times the size
    Fade,   // its graphic or canvas group to the alpha `To.x`
};

// A movement of its object that is written in the template and started by code: wings that spread, a glow.
//     <TweenAnimation change="Scale" to="1.2 1.2 1" course="0 0, 0.5 1, 1 0" duration="0.4"/>
class TweenAnimation final : public Component {
public:
    TweenChange Change = TweenChange::Scale;
    glm::vec3 To{1};
    Curve Course;                   // 0 where it began, 1 at `To`; without keys it eases out
    float Duration = 1, Delay = 0;  // seconds
    std::int32_t Loops = 1;         // -1: for ever
    bool RealTime = false;          // goes on while the game is paused
    bool PlaysOnEnabled = false;

    // From where the object was the first time, however often it is called.
    void Restart();
    // Jumps to the end, also before the first Restart.
    void Complete();
    // One more tween of this kind, already running: for a sequence.
    Tween Make() const;

private:
    void OnEnabled() override;
    void OnDestroyed() override { _tween.Kill(); }
    Tween Start() const;

    Tween _tween;
    bool _made = false;
};

}  // namespace engine
