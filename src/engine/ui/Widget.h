#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/Rect.h"

namespace engine {

class CanvasWriter;
class RectTransform;
struct CanvasStyle;

// Base of every component that takes part in the layout and drawing of a canvas.
class Widget : public Component {
public:
    // The rectangle of its object, made when there is none.
    RectTransform& Transform() const;

    // How large it would like to be; 0 when it doesn't mind. `width` is what it is going to get.
    virtual float PreferredWidth() const { return 0; }
    virtual float PreferredHeight(float /*width*/) const { return 0; }
    // Whether it still serves with less room than it prefers.
    virtual bool CanShrink() const { return false; }

protected:
    friend class Canvas;
    // Once per frame, parents first; real seconds, also while the game is paused.
    virtual void OnFrame(float /*seconds*/) {}
    // Places the children, after its own size is known.
    virtual void Arrange() {}
    // Changes how its object and everything below it is drawn and touched.
    virtual void Style(CanvasStyle& /*style*/) const {}
    virtual void Draw(CanvasWriter& /*writer*/) const {}
    // Whether a finger at this place, in the object's own space, touches it.
    virtual bool IsHit(glm::vec2 /*point*/) const { return false; }

private:
    mutable Handle<RectTransform> _transform;
};

}  // namespace engine
