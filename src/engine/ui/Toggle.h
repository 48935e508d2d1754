#pragma once
#include "engine/core/Signal.h"
#include "engine/ui/TouchSystem.h"
#include "engine/ui/Widget.h"

namespace engine {

class Toggle;

// Lets one of its toggles be on at a time.
class ToggleGroup final : public Widget {
public:
    // Whether a tap may turn the last one off.
    bool AllowsNone() const { return _allowsNone; }
    void SetAllowsNone(bool allows) { _allowsNone = allows; }
    // Null when none is on.
    Toggle* On() const;

private:
    friend class Toggle;
    bool _allowsNone = false;
    std::vector<Handle<Toggle>> _toggles;
};

// Is on or off and changes with a tap. Its child "On" is shown while it is on, its child "Off" while it
// isn't. Belongs to the nearest ToggleGroup above it.
class Toggle final : public Widget, public ITouchTarget {
public:
    Signal<bool> Changed;
    Signal<> Clicked;  // by a finger, just before it changes

    bool IsOn() const { return _on; }
    void SetIsOn(bool on);
    void SetIsOnWithoutNotify(bool on);
    bool IsInteractable() const { return _interactable; }
    void SetInteractable(bool interactable) { _interactable = interactable; }
    // Whether a tap is heard: its groups count too.
    bool CanClick() const;

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnTap(const TouchEvent&) override;
    void Style(CanvasStyle& style) const override;
    void ShowState() const;

    bool _on = false, _interactable = true;
    Handle<ToggleGroup> _group;
};

}  // namespace engine
