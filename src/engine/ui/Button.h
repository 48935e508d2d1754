#pragma once
#include "engine/core/Signal.h"
#include "engine/ui/TouchSystem.h"
#include "engine/ui/Widget.h"

namespace engine {

// Can be tapped. Whatever touch target is on its object or below it belongs to the button.
class Button final : public Widget, public ITouchTarget {
public:
    Signal<> Clicked;
    // These two are heard from a disabled button as well. Released comes before Clicked.
    Signal<> Pressed;
    Signal<> Released;

    bool IsInteractable() const { return _interactable; }
    void SetInteractable(bool interactable) { _interactable = interactable; }
    // Whether a tap would click it: its groups count too.
    bool CanClick() const;
    // Greys itself out while it isn't interactable.
    void SetShowsDisabled(bool shows) { _showsDisabled = shows; }
    // Takes no finger's tap until the screen has settled (UiSystem::IsSettled): for what spends or closes.
    void SetCareful(bool careful) { _careful = careful; }
    bool IsPressed() const { return _pressed; }

private:
    void OnTouchDown(const TouchEvent&) override;
    void OnTouchUp(const TouchEvent&) override;
    void OnTouchExit(const TouchEvent&) override { _pressed = false; }
    void OnTouchEnter(const TouchEvent&) override { _pressed = true; }
    void OnTap(const TouchEvent&) override;
    void OnDisabled() override;
    void OnFrame(float seconds) override;
    void Style(CanvasStyle& style) const override;

    bool _interactable = true, _showsDisabled = true, _careful = false, _pressed = false;
    float _depth = 0;  // how far the press is shown: 0 up … 1 down
};

}  // namespace engine
