#pragma once
#include "engine/tween/Tween.h"
#include "engine/ui/Button.h"

namespace engine {

// Gives something a push whenever a button is clicked.
//     <button name="Chest"><TweenButtonClick button="." punch-scale="0.2 0.2 0" duration="0.3"/></button>
class TweenButtonClick final : public Component {
public:
    Handle<engine::Button> Button;
    Handle<SceneObject> Target;  // the button's object when there is none
    glm::vec3 PunchScale{0};     // how much larger it grows
    float Duration = 1;          // seconds

private:
    void OnCreated() override;
    void OnClick();

    Connection _clicked;
    Tween _tween;
};

}  // namespace engine
