#pragma once
#include "engine/core/Log.h"
#include "engine/scene/Template.h"
#include "framework/lifetime/ADisposable.h"
#include "framework/services/DestroyObjectItem.h"

namespace framework {

// Puts copies of templates into the scene. Once disposed it makes nothing more; what it made stays.
class TemplateSpawnerSrv final : public ADisposable {
public:
    // The copy belongs to its parent. Null when it lacks the component, which is logged.
    template <class T>
    engine::Handle<T> SpawnObjectSync(const engine::SceneObject& sample, engine::SceneObject* parent,
                                      const engine::Placement& placement) {
        if (IsDisposed()) return nullptr;
        auto made = engine::Template::Copy(sample, parent, placement);
        if (T* component = made->GetComponent<T>()) return component;
        engine::Log::Error(sample.Name());
        made->Destroy();
        return nullptr;
    }
    // Calls back at once with the component and the handle that destroys the copy.
    template <class T, class F>
    void SpawnObject(const engine::SceneObject& sample, engine::SceneObject* parent,
                     const engine::Placement& placement, F onComplete) {
        const auto component = SpawnObjectSync<T>(sample, parent, placement);
        if (component) onComplete(component, Make<DestroyObjectItem>(&component->Owner()));
    }
};

}  // namespace framework
