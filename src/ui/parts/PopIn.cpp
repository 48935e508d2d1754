/*
 * Grows objects from nothing to full size, one after the other, in a sequence handed to the scope.
 */
#include "ui/parts/PopIn.h"

#include <algorithm>

#include "engine/tween/SceneTweens.h"
#include "framework/scene/TweenExtensions.h"

namespace game {

void PopIn(const std::vector<engine::Handle<engine::SceneObject>>& objects,
           framework::IDisposeProvider& scope) {
    const engine::Sequence all;
    // 5 objects start 0.12 s apart, 20 only 0.05 s. The max keeps an empty list from dividing by
    // 0.
    const float step = std::min(0.12f, 1 / static_cast<float>(std::max<std::size_t>(objects.size(), 1)));
    float at = 0.1f;
    for (const auto& object : objects) {
        // Shrunk now, not when its turn comes, or it would be seen at full size while it waits.
        object->SetLocalScale(glm::vec3(0));
        all.Insert(at, engine::ScaleTo(*object, glm::vec3(1), 0.3f).SetEase(engine::Easing::OutBack));
        at += step;
    }
    scope.AddDisposable(framework::AsDisposable(all.SetRealTime()));
}

}  // namespace game
