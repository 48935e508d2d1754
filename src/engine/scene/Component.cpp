#include "engine/scene/Component.h"

#include "engine/scene/SceneSystem.h"

namespace engine {

void Component::SetEnabled(bool enabled) {
    if (_enabled == enabled) return;
    _enabled = enabled;
    if (_owner) SceneSystem::Get().TellLive(*this);
}

bool Component::IsActiveAndEnabled() const {
    return _enabled && !IsDestroyed() && _owner && _owner->ActiveInHierarchy();
}

}  // namespace engine
