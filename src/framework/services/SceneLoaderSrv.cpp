/*
 * Keeps one callback per scene name from the request until the loader reports that scene, then
 * hands it the scene and the handle that unloads it.
 */
#include "framework/services/SceneLoaderSrv.h"

#include "framework/lifetime/DeferredDisposable.h"

namespace framework {

SceneLoaderSrv::SceneLoaderSrv() {
    Subscribe(engine::SceneLoader::Get().Loaded, *this, [this](auto& scene) { OnSceneLoaded(scene); });
}

std::shared_ptr<engine::SceneLoading> SceneLoaderSrv::Load(const std::string& name, Completion onComplete) {
    if (_loading.contains(name)) throw engine::GameError("Scene \"" + name + "\" is loading already");
    auto loading = engine::SceneLoader::Get().Load(name);
    // A refused request leaves no entry, so the name can be asked for again.
    if (loading) _loading[name] = std::move(onComplete);
    return loading;
}

void SceneLoaderSrv::OnSceneLoaded(const engine::Scene& scene) {
    // Taken out before the callback runs, so that the callback may load the same name again.
    // Scenes that weren't asked for here have no entry.
    const auto waiting = _loading.extract(scene.Name());
    if (waiting.empty() || !scene.IsLoaded()) return;
    const auto unload =
        Make<DeferredDisposable>([scene = engine::Scene(scene)]() mutable { scene.Unload(); });
    engine::Guard("scene loaded", [&] { waiting.mapped()(scene, unload); });
    // A count of 1 means that the callback kept no copy of the handle.
    if (unload.use_count() == 1) unload->Dispose();
}

}  // namespace framework
