#pragma once
#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/ui/Rect.h"

namespace engine {

class Widget;

// The rectangle of an object on a canvas, in canvas units with y up. The anchors are fractions of the
// parent's rectangle; the pivot is the point of the own rectangle that scaling and turning leave in place.
// Moving the scene object itself is the same as changing the anchored position.
class RectTransform final : public Component {
public:
    glm::vec2 AnchorMin() const { return _anchorMin; }
    glm::vec2 AnchorMax() const { return _anchorMax; }
    void SetAnchors(glm::vec2 min, glm::vec2 max);
    glm::vec2 Pivot() const { return _pivot; }
    void SetPivot(glm::vec2 pivot);

    // The pivot, seen from the same point of the anchors' rectangle.
    glm::vec2 AnchoredPosition() const;
    void SetAnchoredPosition(glm::vec2 position);
    // What the rectangle is larger than the anchors' one: its size where the anchors coincide.
    glm::vec2 SizeDelta() const { return _sizeDelta; }
    void SetSizeDelta(glm::vec2 size);
    // Distances from the anchors' rectangle, inwards positive.
    void SetInsets(float left, float top, float right, float bottom);

    glm::vec2 Size() const;
    // Changes the size delta so that the rectangle gets this size.
    void SetSize(glm::vec2 size);
    // The own rectangle around the pivot, which is its origin.
    Rect LocalRect() const;
    // The upright rectangle around it on the canvas.
    Rect CanvasRect() const;
    glm::vec2 ToLocal(glm::vec2 canvasPoint) const;
    glm::vec2 ToCanvas(glm::vec2 localPoint) const;

    // Of the widgets on the same object.
    float PreferredWidth() const;
    float PreferredHeight(float width) const;
    bool CanShrink() const;

    // For layout groups: puts the rectangle at this place of the parent's, measured from its top left
    // corner with y down. The size delta keeps the authored size.
    void Place(glm::vec2 topLeft, glm::vec2 size);
    // For canvases: a rectangle without a parent.
    void SetRootSize(glm::vec2 size);
    // Brings the scene object to where the anchors want it, for the parent's size of this moment.
    void Update() const;

    const std::vector<Widget*>& Widgets() const;
    // Null above the canvas.
    RectTransform* ParentRect() const;

private:
    glm::vec2 ParentSize() const;
    glm::vec2 Origin() const;  // local position at anchored position 0
    void TakeMoves() const;

    glm::vec2 _anchorMin{0.5f}, _anchorMax{0.5f}, _pivot{0.5f}, _sizeDelta{0};
    glm::vec2 _placedSize{-1};  // by a layout group; negative: not placed
    glm::vec2 _placedAt{0};
    mutable glm::vec2 _anchoredPosition{0};
    mutable glm::vec2 _written{0};  // local position as this class last set it
    mutable const SceneObject* _writtenUnder = nullptr;  // the parent it had then
    mutable Handle<RectTransform> _parentRect;
    mutable SceneObject* _parentObject = nullptr;
    mutable std::vector<Widget*> _widgets;
    mutable std::size_t _components = 0;
};

}  // namespace engine
