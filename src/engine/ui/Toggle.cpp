#include "engine/ui/Toggle.h"

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/CanvasStyle.h"
#include "engine/ui/FirstClick.h"

namespace engine {

Toggle* ToggleGroup::On() const {
    for (const auto& toggle : _toggles) {
        if (toggle && toggle->IsOn()) return toggle.Get();
    }
    return nullptr;
}

void Toggle::OnEnabled() {
    _group = Owner().GetComponentInParent<ToggleGroup>();
    if (_group) _group->_toggles.push_back(this);
    ShowState();
}

void Toggle::OnDisabled() {
    if (auto* group = _group.Readable()) {
        std::erase_if(group->_toggles, [this](auto& other) { return other.Readable() == this; });
    }
    _group = {};
}

void Toggle::SetIsOn(bool on) {
    if (on == _on) return;
    SetIsOnWithoutNotify(on);
    const Handle<ToggleGroup> group = _group;
    if (on && group) {
        const auto others = group->_toggles;
        for (const auto& other : others) {
            if (other && other.Get() != this) other->SetIsOn(false);
        }
    }
    // One of the others may have been told, and have changed this one again.
    if (_on == on) Changed.Raise(on);
}

void Toggle::SetIsOnWithoutNotify(bool on) {
    _on = on;
    ShowState();
}

void Toggle::ShowState() const {
    for (const auto& child : Owner().Children()) {
        if (child->IsDestroyed()) continue;
        if (child->Name() == "On") child->SetActive(_on);
        if (child->Name() == "Off") child->SetActive(!_on);
    }
}

bool Toggle::CanClick() const { return _interactable && engine::IsInteractable(Owner()); }

void Toggle::OnTap(const TouchEvent&) {
    if (!CanClick()) return;
    if (_on && _group && !_group->AllowsNone()) return;
    if (!FirstClick::Take()) return;
    Clicked.Raise();
    SetIsOn(!_on);
}

void Toggle::Style(CanvasStyle& style) const {
    if (_interactable) return;
    style.greyscale = 1;
    style.brightness = std::min(style.brightness, 0.8f);
}

}  // namespace engine
