#pragma once
#include "engine/ui/RectTransform.h"

namespace framework {

// Makes a rectangle a bar that grows from its parent's left edge: `min` wide at 0, `max` at 1. It keeps its
// height.
inline void SetProgress(engine::RectTransform& rect, float progress, float min, float max) {
    const float height = rect.Size().y;
    rect.SetPivot({0, 0.5f});
    rect.SetAnchors({{0, 0.5f}, {0, 0.5f}});
    rect.SetAnchoredPosition({0, 0});
    rect.SetSizeDelta({min + (max - min) * progress, height});
}

}  // namespace framework
