#include "engine/ui/Button.h"

#include <cmath>

#include "engine/ui/BackButton.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/CanvasStyle.h"
#include "engine/ui/FirstClick.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/UiSystem.h"

namespace engine {
namespace {

constexpr float PressedScale = 0.94f, PressedBrightness = 0.88f;
constexpr float DownSpeed = 45, UpSpeed = 18;  // per second, towards the wanted depth

}  // namespace

bool Button::CanClick() const { return _interactable && engine::IsInteractable(Owner()); }

void Button::OnTouchDown(const TouchEvent&) {
    _pressed = true;
    Pressed.Raise();
}

void Button::OnTouchUp(const TouchEvent&) {
    _pressed = false;
    Released.Raise();
}

void Button::OnTap(const TouchEvent& event) {
    if (_careful && event.finger != BackButton::Finger && !UiSystem::Get().IsSettled()) return;
    if (CanClick() && FirstClick::Take()) Clicked.Raise();
}

void Button::OnDisabled() {
    _pressed = false;
    _depth = 0;
}

void Button::OnFrame(float seconds) {
    const float wanted = _pressed && CanClick() ? 1 : 0;
    _depth = glm::mix(wanted, _depth, std::exp(-seconds * (wanted > _depth ? DownSpeed : UpSpeed)));
}

void Button::Style(CanvasStyle& style) const {
    if (_depth > 0.002f) {
        style.ScaleAround(Transform().CanvasRect().Centre(), glm::mix(1.f, PressedScale, _depth));
        style.brightness *= glm::mix(1.f, PressedBrightness, _depth);
    }
    if (!_interactable && _showsDisabled) {
        style.greyscale = 1;
        style.brightness = std::min(style.brightness, 0.8f);
    }
}

}  // namespace engine
