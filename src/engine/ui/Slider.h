#pragma once
#include "engine/core/Signal.h"
#include "engine/ui/TouchSystem.h"
#include "engine/ui/Widget.h"

namespace engine {

// A value that the player drags. Its child "Fill", a picture, is filled up to the value; its child
// "Handle" stands there. Without either it still works.
class Slider final : public Widget, public ITouchTarget, public IDragTarget {
public:
    Signal<float> Changed;

    float Value() const { return _value; }
    void SetValue(float value);
    float Least() const { return _least; }
    float Most() const { return _most; }
    void SetRange(float least, float most);
    void SetWhole(bool whole) { _whole = whole; }  // steps of 1
    // The value's place between least and most, 0 to 1.
    float Part() const { return _most > _least ? (_value - _least) / (_most - _least) : 0; }
    bool IsInteractable() const { return _interactable; }
    void SetInteractable(bool interactable) { _interactable = interactable; }

private:
    void OnTap(const TouchEvent& event) override { Follow(event); }
    bool WantsDrag(glm::vec2 way) const override { return std::abs(way.x) >= std::abs(way.y); }
    void OnDrag(const TouchEvent& event) override { Follow(event); }
    void Follow(const TouchEvent& event);
    void Arrange() override;

    float _value = 0, _least = 0, _most = 1;
    bool _whole = false, _interactable = true;
};

}  // namespace engine
