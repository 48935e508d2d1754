#pragma once
#include <vector>

#include "engine/scene/Handle.h"
#include "framework/lifetime/IDisposable.h"

namespace engine {
class SceneObject;
}

namespace game {

// Lets things pop up one after the other: however many there are, the last one starts within a second.
void PopIn(const std::vector<engine::Handle<engine::SceneObject>>& objects,
           framework::IDisposeProvider& scope);

}  // namespace game
