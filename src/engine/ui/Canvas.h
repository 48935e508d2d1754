#pragma once
#include "engine/ui/CanvasStyle.h"
#include "engine/ui/Widget.h"

namespace engine {

// The top of a tree of widgets. Every canvas fills the window: at least 1080 × 1920 units of it are always
// there, with more to the sides or above and below when the window has another shape.
class Canvas final : public Widget {
public:
    static constexpr glm::vec2 Reference{1080, 1920};

    // Canvases with a higher order lie in front; equal ones in order of creation.
    int Order() const { return _order; }
    void SetOrder(int order);

    // Runs the widgets' own motion.
    void Frame(float seconds);
    // Gives every rectangle its place.
    void Layout();
    // The same for one object and all that it lies in, now and even while they are hidden.
    static void LayoutDownTo(const SceneObject& object);
    void DrawAll(CanvasWriter& writer) const;
    // The touch target in front at this place, or null.
    SceneObject* Hit(glm::vec2 point) const;

private:
    void OnEnabled() override;
    void OnDisabled() override;
    static void FrameBelow(const SceneObject& object, float seconds);
    static void LayoutBelow(const SceneObject& object);
    static void DrawBelow(const SceneObject& object, CanvasStyle style, CanvasWriter& writer);
    static SceneObject* HitBelow(SceneObject& object, CanvasStyle style, glm::vec2 point);

    int _order = 0;
};

// Keeps its rectangle, which fills the canvas, inside of the part that no notch or rounded corner covers.
class SafeArea final : public Widget {
    void OnCreated() override { Arrange(); }
    void Arrange() override;
};

}  // namespace engine
