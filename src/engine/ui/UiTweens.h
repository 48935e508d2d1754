#pragma once
#include "engine/core/Colour.h"
#include "engine/tween/Tween.h"

namespace engine {

class CanvasGroup;
class Graphic;
class Picture;
class RectTransform;
class ScrollView;

// Tweens of widgets. They end silently with the widget.
Tween FadeTo(Graphic& graphic, float alpha, float seconds);
Tween FadeTo(CanvasGroup& group, float alpha, float seconds);
Tween ColourTo(Graphic& graphic, const Colour& colour, float seconds);
Tween FillTo(Picture& picture, float amount, float seconds);
Tween SizeTo(RectTransform& rect, glm::vec2 size, float seconds);
Tween MoveAnchoredTo(RectTransform& rect, glm::vec2 position, float seconds);
Tween ScrollTo(ScrollView& view, glm::vec2 normalisedPosition, float seconds);

}  // namespace engine
