#pragma once
#include "engine/tween/Tween.h"
#include "engine/ui/RectTransform.h"

namespace engine {

// Lets its rectangle hop for as long as it is shown, a few times in a row: something that waits for a tap.
class TweenBouncyJump final : public Component {
public:
    float JumpHeight = 0;         // canvas units
    float Duration = 1;           // seconds that a hop takes
    glm::vec3 PunchScale{0};      // how much larger it grows meanwhile
    std::int32_t SmallLoop = 1;   // hops in a row
    float SmallLoopInterval = 0;  // seconds after each hop
    float BigLoopInterval = 0;    // and after each row

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override { _tween.Kill(); }

    Handle<RectTransform> _rect;
    glm::vec2 _position{0};  // where it rests
    glm::vec3 _scale{1};
    Tween _tween;
};

}  // namespace engine
