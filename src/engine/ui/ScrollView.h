#pragma once
#include <optional>

#include "engine/core/Signal.h"
#include "engine/ui/TouchSystem.h"
#include "engine/ui/Widget.h"

namespace engine {

// How far a list is scrolled along one axis: 0 at its beginning, `limit` at its end. Moves on after a
// flick and springs back from beyond an end, the same at every frame rate.
struct ScrollMotion {
    float position = 0, velocity = 0;  // units, units per second

    void Advance(float seconds, float limit);
};

// Shows the part of its child "Content" that fits into its own rectangle; fingers and the wheel move it.
// Its child "ScrollBar" follows, and is hidden while everything fits. Needs a touch target on itself or in
// its content.
class ScrollView : public Widget, public IDragTarget {
public:
    Signal<> Moved;

    void SetDirections(bool horizontal, bool vertical) { _scrolls = {horizontal, vertical}; }
    void SetElastic(bool elastic) { _elastic = elastic; }

    // (0, 1) is the top left end. Setting it stops the motion.
    glm::vec2 NormalisedPosition() const;
    void SetNormalisedPosition(glm::vec2 position);
    void Stop();
    // Moves by this much at once, not beyond the ends.
    void Push(glm::vec2 way);
    // Moves just so far that the whole object can be seen, where it fits.
    void Show(const SceneObject& object);
    // Moves until the object begins where the view does, or to the end.
    void ScrollTo(const SceneObject& object);

    RectTransform* Content() const;
    // As high as what it shows: bound it with `most`.
    float PreferredHeight(float width) const override;

    void OnDragPossible(const TouchEvent&) override { Stop(); }
    bool WantsDrag(glm::vec2 way) const override;
    void OnBeginDrag(const TouchEvent& event) override;
    void OnDrag(const TouchEvent& event) override;
    void OnEndDrag(const TouchEvent& event) override;

protected:
    void OnFrame(float seconds) override;
    void Arrange() override;
    void Style(CanvasStyle& style) const override;
    void OnDisabled() override;

private:
    Rect Place(const SceneObject& object) const;
    glm::vec2 Limit() const;
    // Reads and writes where the content is, because code may move it too.
    glm::vec2 Position() const;
    void SetPosition(glm::vec2 position);

    glm::bvec2 _scrolls{false, true};
    bool _elastic = true;
    std::optional<int> _finger;  // that drags it: of several the last
    glm::vec2 _dragStart{0};     // position when the drag began
    glm::vec2 _lastPosition{0};  // a frame ago
    ScrollMotion _motion[2];
};

// Shows how much of a list is seen and where, or progress by its size alone. Its child "Handle" is moved
// along the longer side.
class ScrollBar final : public Widget {
public:
    // The handle's place, 0 at the left or the top … 1, and its length as a part of the bar.
    float Value() const { return _value; }
    void SetValue(float value) { _value = std::clamp(value, 0.f, 1.f); }
    float Size() const { return _size; }
    void SetSize(float size) { _size = std::clamp(size, 0.f, 1.f); }

private:
    void Arrange() override;

    float _value = 0, _size = 1;
};

}  // namespace engine
