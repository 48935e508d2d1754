#pragma once
#include "engine/ui/Widget.h"

namespace engine {

// Fades its object and everything below it, can cut them off at its edges, and can keep fingers from using or
// touching them.
class CanvasGroup final : public Widget {
public:
    float Alpha() const { return _alpha; }
    void SetAlpha(float alpha) { _alpha = std::clamp(alpha, 0.f, 1.f); }
    bool IsInteractable() const { return _interactable; }
    void SetInteractable(bool interactable) { _interactable = interactable; }
    // False: fingers reach what lies behind.
    void SetTouchable(bool touchable) { _touchable = touchable; }
    // True: nothing reaches beyond its rectangle.
    void SetClipping(bool clipping) { _clipping = clipping; }

private:
    void Style(CanvasStyle& style) const override;

    float _alpha = 1;
    bool _interactable = true, _touchable = true, _clipping = false;
};

// Whether no group around the object keeps it from being used.
bool IsInteractable(const SceneObject& object);

}  // namespace engine
