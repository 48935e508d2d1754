#pragma once
#include <map>
#include <string>

#include "engine/scene/SceneLoader.h"
#include "framework/lifetime/ADisposable.h"

namespace framework {

// Opens scenes beside those that are open. Disposed, it forgets what is still loading.
class SceneLoaderSrv final : public ADisposable {
public:
    SceneLoaderSrv();

    // Calls back with the view on one of the scene's outermost objects, null when none has it, and with the
    // handle that unloads the scene. When nobody keeps the handle, the scene is unloaded at once.
    // Null, and no call, when there is no such scene. A scene that is still loading can't be asked for again:
    // throws.
    template <class T>
    std::shared_ptr<engine::SceneLoading> LoadScene(
        const std::string& name, Callback<void(engine::Handle<T>, std::shared_ptr<IDisposable>)> onComplete) {
        return Load(name, [onComplete](const engine::Scene& scene, std::shared_ptr<IDisposable> unload) {
            onComplete(ViewOf<T>(scene), std::move(unload));
        });
    }

private:
    using Completion = Callback<void(const engine::Scene&, std::shared_ptr<IDisposable>)>;

    template <class T>
    static T* ViewOf(const engine::Scene& scene) {
        for (auto* root : scene.Roots()) {
            if (T* view = root->GetComponent<T>()) return view;
        }
        return nullptr;
    }

    void OnDispose() override { _loading.clear(); }
    std::shared_ptr<engine::SceneLoading> Load(const std::string& name, Completion onComplete);
    void OnSceneLoaded(const engine::Scene& scene);

    std::map<std::string, Completion> _loading;
};

}  // namespace framework
