#pragma once
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Signal.h"
#include "engine/scene/SceneObject.h"

namespace engine {

// A loaded part of the scene tree: one object under the system's root, with the scene's own roots below it.
// An object that is to stay when the scene goes is moved out with SetParent(nullptr).
class Scene {
public:
    Scene(std::string name, Handle<SceneObject> top) : _name(std::move(name)), _top(top) {}

    const std::string& Name() const { return _name; }
    // False once it has been unloaded.
    bool IsLoaded() const { return static_cast<bool>(_top); }
    // In their order; empty once it has been unloaded.
    std::vector<SceneObject*> Roots() const;
    void Unload();

private:
    std::string _name;
    Handle<SceneObject> _top;
};

// A scene on its way.
class SceneLoading {
public:
    const std::string& Name() const { return _name; }
    bool IsDone() const { return _progress == 1; }
    // 0 to 1; everything is read at 0.9, and the scene opens in a later frame.
    float Progress() const { return _progress; }
    // While false, it waits at 0.9.
    void AllowActivation(bool allowed) { _allowed = allowed; }

private:
    friend class SceneLoader;
    std::string _name;
    float _progress = 0;
    bool _allowed = true;
};

// Opens scenes by name beside those that are open. A scene is built by code, or by the template of its name
// in the folder `scenes`. The frame drives it.
class SceneLoader {
public:
    using Builder = Callback<void(SceneObject& top)>;

    static SceneLoader& Get();

    // Told after the hooks of its objects have run.
    Signal<const Scene&> Loaded;

    void Add(std::string name, Builder build) { _builders[std::move(name)] = std::move(build); }
    // Null when there is no such scene.
    std::shared_ptr<SceneLoading> Load(const std::string& name);

    void Update();
    void Clear() { _loading.clear(); }

private:
    bool Advance(SceneLoading& loading);
    void Open(const std::string& name);

    std::map<std::string, Builder, std::less<>> _builders;
    std::vector<std::shared_ptr<SceneLoading>> _loading;
};

}  // namespace engine
