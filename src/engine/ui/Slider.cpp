#include "engine/ui/Slider.h"

#include <cmath>

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Picture.h"
#include "engine/ui/RectTransform.h"

namespace engine {

void Slider::SetValue(float value) {
    value = std::clamp(_whole ? std::round(value) : value, _least, std::max(_least, _most));
    if (value == _value) return;
    _value = value;
    Changed.Raise(value);
}

void Slider::SetRange(float least, float most) {
    _least = least;
    _most = most;
    SetValue(_value);
}

void Slider::Follow(const TouchEvent& event) {
    if (!_interactable || !engine::IsInteractable(Owner())) return;
    const Rect rect = Transform().LocalRect();
    if (rect.IsEmpty()) return;
    const float part = (Transform().ToLocal(event.position).x - rect.min.x) / rect.Size().x;
    SetValue(glm::mix(_least, _most, std::clamp(part, 0.f, 1.f)));
}

void Slider::Arrange() {
    for (const auto& child : Owner().Children()) {
        if (child->IsDestroyed()) continue;
        if (child->Name() == "Fill") {
            if (auto* picture = child->GetComponent<Picture>()) picture->SetFillAmount(Part());
        } else if (child->Name() == "Handle") {
            if (auto* rect = child->GetComponent<RectTransform>()) {
                rect->SetAnchors({{Part(), 0.5f}, {Part(), 0.5f}});
            }
        }
    }
}

}  // namespace engine
