#include "engine/ui/UiTweens.h"

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Picture.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/ScrollView.h"

namespace engine {
namespace {

// The tween is linked to the widget, so neither function runs once it has gone.
template <auto get, auto set, class Owner, class Value>
Tween Change(Owner& widget, const Value& end, float seconds) {
    return Tween::To<Value>([&widget] { return (widget.*get)(); },
                            [&widget](Value value) { (widget.*set)(value); }, end, seconds)
        .LinkTo(&widget);
}

}  // namespace

Tween FadeTo(Graphic& graphic, float alpha, float seconds) {
    return Change<&Graphic::Alpha, &Graphic::SetAlpha>(graphic, alpha, seconds);
}

Tween FadeTo(CanvasGroup& group, float alpha, float seconds) {
    return Change<&CanvasGroup::Alpha, &CanvasGroup::SetAlpha>(group, alpha, seconds);
}

Tween ColourTo(Graphic& graphic, const Colour& colour, float seconds) {
    return Change<&Graphic::Tint, &Graphic::SetTint>(graphic, colour, seconds);
}

Tween FillTo(Picture& picture, float amount, float seconds) {
    return Change<&Picture::FillAmount, &Picture::SetFillAmount>(picture, amount, seconds);
}

Tween SizeTo(RectTransform& rect, glm::vec2 size, float seconds) {
    return Change<&RectTransform::Size, &RectTransform::SetSize>(rect, size, seconds);
}

Tween MoveAnchoredTo(RectTransform& rect, glm::vec2 position, float seconds) {
    return Change<&RectTransform::AnchoredPosition, &RectTransform::SetAnchoredPosition>(rect, position,
                                                                                         seconds);
}

Tween ScrollTo(ScrollView& view, glm::vec2 normalisedPosition, float seconds) {
    return Change<&ScrollView::NormalisedPosition, &ScrollView::SetNormalisedPosition>(
        view, normalisedPosition, seconds);
}

}  // namespace engine
