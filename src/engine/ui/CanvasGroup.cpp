#include "engine/ui/CanvasGroup.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/CanvasStyle.h"
#include "engine/ui/RectTransform.h"

namespace engine {

void CanvasGroup::Style(CanvasStyle& style) const {
    style.alpha *= _alpha;
    style.touchable &= _touchable;
    if (_clipping) style.clip = style.clip.Intersection(Transform().CanvasRect());
}

bool IsInteractable(const SceneObject& object) {
    for (const SceneObject* at = &object; at; at = at->Parent()) {
        const auto* group = at->GetComponent<CanvasGroup>();
        if (group && group->IsActiveAndEnabled() && !group->IsInteractable()) return false;
    }
    return true;
}

}  // namespace engine
