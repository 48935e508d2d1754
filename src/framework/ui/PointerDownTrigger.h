#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/ui/TouchSystem.h"
#include "framework/reactive/ReactiveProperty.h"

namespace framework {

// Whether a finger is down that was put on its area; a finger that slides off still counts.
class PointerDownTrigger final : public engine::Component, public engine::ITouchTarget {
public:
    const ReadOnlyProperty<bool>& PointerDown() const { return _pointerDown; }

private:
    void OnTouchDown(const engine::TouchEvent&) override { _pointerDown.Set(true); }
    void OnTouchUp(const engine::TouchEvent&) override { _pointerDown.Set(false); }

    ReactiveProperty<bool> _pointerDown;
};

}  // namespace framework
