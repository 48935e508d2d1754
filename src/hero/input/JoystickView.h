#pragma once
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/TapArea.h"

namespace game {

// The stick of the level's HUD, on the object whose rectangle the finger may use.
class JoystickView : public engine::Component {
public:
    engine::Handle<engine::RectTransform> Background;  // stands where the drag began
    engine::Handle<engine::RectTransform> Stick;       // the knob, inside the background
    engine::Handle<engine::RectTransform> Direction;   // turns to where the knob is; optional
    engine::Handle<engine::CanvasGroup> Look;          // faint at rest; optional
    engine::Handle<engine::DragArea> DragHandler;
};
COMPONENT(JoystickView, Background, Stick, NOTE(Direction, "optional"), NOTE(Look, "optional"), DragHandler)

}  // namespace game
