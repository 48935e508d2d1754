#pragma once
#include <optional>
#include <string_view>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/ui/Rect.h"

namespace engine {

class Widget;

// The part of the parent's rectangle that a rectangle holds on to, in fractions of it.
struct Anchors {
    glm::vec2 min{0.5f}, max{0.5f};

    // Two numbers for a point, four for min and max, or words: "left", "right", "top", "bottom" name a side
    // and "fill", "fill-x", "fill-y" the whole length; what isn't named is the middle.
    static std::optional<Anchors> Parse(std::string_view text);
    bool operator==(const Anchors&) const = default;
};

// The rectangle of an object on a canvas, in canvas units with y up. It is the anchors' part of the parent's
// rectangle, less the margin, grown by the size delta and moved by the anchored position. The pivot is the
// point of the own rectangle that scaling and turning leave in place. Moving the scene object itself is the
// same as changing the anchored position.
class RectTransform final : public Component {
public:
    void SetAnchors(const Anchors& anchors);
    glm::vec2 Pivot() const { return _pivot; }
    void SetPivot(glm::vec2 pivot);

    // The pivot, seen from the same point of the anchors' rectangle.
    glm::vec2 AnchoredPosition() const;
    void SetAnchoredPosition(glm::vec2 position);
    // Where the anchors coincide this is its size.
    glm::vec2 SizeDelta() const { return _size; }
    void SetSizeDelta(glm::vec2 size);
    glm::vec4 Margin() const { return _margin; }  // left, top, right, bottom
    void SetMargin(glm::vec4 margin);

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
    glm::vec2 AnchoredSize() const;
    glm::vec2 Origin() const;  // local position at anchored position 0
    void TakeMoves() const;

    Anchors _anchors;
    glm::vec2 _pivot{0.5f}, _size{0};
    glm::vec4 _margin{0};
    glm::vec2 _placedSize{-1};  // by a layout group; negative: not placed
    glm::vec2 _placedAt{0};
    mutable glm::vec2 _anchoredPosition{0};
    mutable glm::vec2 _written{0};                       // local position as this class last set it
    mutable const SceneObject* _writtenUnder = nullptr;  // the parent it had then
    mutable Handle<RectTransform> _parentRect;
    mutable SceneObject* _parentObject = nullptr;
    mutable std::vector<Widget*> _widgets;
    mutable std::size_t _components = 0;
};

}  // namespace engine
