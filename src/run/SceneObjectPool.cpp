#include "run/SceneObjectPool.h"

#include <algorithm>

#include "engine/scene/Template.h"

namespace game {

using engine::SceneObject;

void SceneObjectStore::Dispose() {
    if (_root) _root->Destroy();
}

SceneObjectStore::Object SceneObjectStore::Make(const SceneObject& original) {
    const Object copy = engine::Template::Copy(original, _root.Get());
    OnReturn(*copy);
    copy->SetActive(false);
    return copy;
}

SceneObjectStore::Object SceneObjectStore::TakeObject(const SceneObject& original, const Pose& pose,
                                                      SceneObject* parent) {
    auto& free = _free[original.Id()];
    Object copy;
    while (!copy && !free.empty()) {  // some may have been destroyed meanwhile
        copy = free.back();
        free.pop_back();
    }
    if (!copy) copy = Make(original);
    _taken[copy->Id()] = original.Id();

    copy->SetParent(parent ? parent : _root.Get(), false);
    copy->SetLocalPosition(pose.position);
    const bool isTurned = pose.rotation != glm::quat(0, 0, 0, 0);
    copy->SetRotation(isTurned ? pose.rotation : glm::quat(1, 0, 0, 0));
    copy->SetLocalScale(pose.scale);
    copy->SetActive(true);
    OnTake(*copy, pose, parent);
    return copy;
}

void SceneObjectStore::ReturnObject(SceneObject& copy) {
    const auto taken = _taken.find(copy.Id());
    if (taken == _taken.end()) {
        if (copy.Parent() != _root.Get()) copy.Destroy();
        return;
    }
    const std::int32_t original = taken->second;
    _taken.erase(taken);
    OnReturn(copy);
    copy.SetActive(false);
    copy.SetParent(_root.Get(), false);
    _free[original].push_back(&copy);
}

void SceneObjectStore::PopulateWith(SceneObject& original, std::int32_t frames) {
    // The routine ends with its host, which goes with the pool.
    engine::StartRoutine(_root->AddComponent<engine::Component>(),
                         TakeAndReturn(&original, std::max(1, frames)));
}

engine::Routine SceneObjectStore::TakeAndReturn(Object original, std::int32_t frames) {
    for (;;) {
        for (std::int32_t i = 0; i < frames; ++i) co_await engine::WaitEndOfFrame();
        if (!original) co_return;
        ReturnObject(*TakeObject(*original, {.scale = glm::vec3(0)}, nullptr));
    }
}

}  // namespace game
