#include "engine/ui/CanvasGroup.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/CanvasStyle.h"

namespace engine {

void CanvasGroup::Style(CanvasStyle& style) const {
    style.alpha *= _alpha;
    style.touchable &= _touchable;
}

bool IsInteractable(const SceneObject& object) {
    for (const SceneObject* at = &object; at; at = at->Parent()) {
        const auto* group = at->GetComponent<CanvasGroup>();
        if (group && group->IsActiveAndEnabled() && !group->IsInteractable()) return false;
    }
    return true;
}

}  // namespace engine
