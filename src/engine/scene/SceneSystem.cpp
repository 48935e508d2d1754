/*
 * Tells components when they are created, enabled, started, updated, disabled and destroyed, and
 * keeps the lists of those that are due. A new component hears of its creation at once or, inside
 * an Assembly, when the outermost one ends; TellLive then compares its state with what it was last
 * told. Update serves the starts and updates, FinishDestroyed the objects marked as destroyed.
 * Hooks may create, disable or destroy things meanwhile, so the loops that run them over shared
 * lists go by index.
 */
#include "engine/scene/SceneSystem.h"

#include <algorithm>

#include "engine/core/DeferredRelease.h"
#include "engine/core/Guard.h"

namespace engine {

SceneSystem& SceneSystem::Get() {
    // Never destroyed: it may be asked as long as the program runs.
    static auto* system = new SceneSystem;
    return *system;
}

// SceneObject::Create can't be used here: without a parent it puts the object under the very root
// that is being made.
SceneSystem::SceneSystem()
    : _root(new SceneObject("", nullptr)), _prototypes(new SceneObject("[Templates]", nullptr)) {
    _prototypes->_activeInHierarchy = false;
}

SceneSystem::Assembly::Assembly() : _outer(Get()._assembly) { Get()._assembly = this; }

SceneSystem::Assembly::~Assembly() {
    SceneSystem& system = Get();
    // Reset before any hook runs, so that components made inside a hook are told at once instead
    // of being added to a list that is going away.
    system._assembly = _outer;
    if (_outer) {
        _outer->_made.insert(_outer->_made.end(), _made.begin(), _made.end());
        return;
    }
    // Two passes: when the first OnEnabled runs, OnCreated has been through the whole tree.
    for (Component* component : _made) system.TellCreated(*component);
    for (Component* component : _made) system.TellLive(*component);
}

void SceneSystem::Created(Component& component) {
    if (_assembly) {
        _assembly->_made.push_back(&component);
        return;
    }
    TellCreated(component);
    TellLive(component);
}

void SceneSystem::TellCreated(Component& component) {
    if (component.IsDestroyed()) return;
    component._created = true;
    Guard("created", [&] { component.OnCreated(); });
}

void SceneSystem::TellLive(Component& component) {
    const bool live = component._created && component.IsActiveAndEnabled();
    if (component._live == live) return;
    // Set before the hook, so that an OnEnabled that disables its own component comes back here
    // and gets its OnDisabled.
    component._live = live;
    if (live && !component._started && !component._starting) {
        component._starting = true;
        _starting.push_back(&component);
    }
    if (live) {
        Guard("enabled", [&] { component.OnEnabled(); });
    } else {
        Guard("disabled", [&] { component.OnDisabled(); });
    }
}

void SceneSystem::TellLiveBelow(SceneObject& object) {
    // Listed first, because the hooks may change the tree. The memory outlives them.
    const std::size_t first = _telling.size();
    CollectComponents(object);
    const std::size_t end = _telling.size();
    // By index up to a fixed end: a nested call pushes onto the same vector, which may move it,
    // and cuts it back to where it began.
    for (std::size_t i = first; i < end; ++i) TellLive(*_telling[i]);
    _telling.resize(first);
}

void SceneSystem::CollectComponents(const SceneObject& object) {
    for (auto& component : object._components) _telling.push_back(component.get());
    for (auto& child : object._children) CollectComponents(*child);
}

void SceneSystem::Update(float deltaTime) {
    // Components enabled by an OnStart are appended behind this count; they stay listed and start
    // in the next Update.
    const std::size_t starting = _starting.size();
    for (std::size_t i = 0; i < starting; ++i) {
        Component& component = *_starting[i];
        component._starting = false;
        if (!component._live) continue;  // listed again when it is enabled
        component._started = true;
        _updating.push_back(&component);
        Guard("start", [&] { component.OnStart(); });
    }
    _starting.erase(_starting.begin(), _starting.begin() + static_cast<std::ptrdiff_t>(starting));

    const std::size_t updating = _updating.size();
    bool spare = false;
    for (std::size_t i = 0; i < updating; ++i) {
        Component& component = *_updating[i];
        if (!component._live) continue;
        Guard("update", [&] { component.OnUpdate(deltaTime); });
        // Read after the call, so a component leaves the list only once its OnUpdate has run.
        spare |= !component._updates;
    }
    if (spare) std::erase_if(_updating, [](Component* component) { return !component->_updates; });
}

void SceneSystem::FinishDestroyed() {
    if (_destroyed.empty()) return;
    // The size is asked anew each time, because a destroyed callback may destroy further objects.
    for (std::size_t i = 0; i < _destroyed.size(); ++i) TellDestroyed(*_destroyed[i]);
    auto gone = [](Component* component) { return component->IsDestroyed(); };
    // The lists hold bare pointers, so they must be purged before the objects are handed over for
    // deletion.
    std::erase_if(_starting, gone);
    std::erase_if(_updating, gone);
    for (SceneObject* object : _destroyed) {
        DeferredRelease::Get().Bury(object->TakeFromParent().release(),
                                    [](void* dead) { delete static_cast<SceneObject*>(dead); });
    }
    _destroyed.clear();
}

// Children come before their parent. Only components that had OnCreated get OnDestroyed, and
// clearing the flag first makes it happen once; discarded samples get neither.
void SceneSystem::TellDestroyed(SceneObject& object) {
    for (std::size_t i = 0; i < object._children.size(); ++i) TellDestroyed(*object._children[i]);
    for (std::size_t i = 0; i < object._components.size(); ++i) {
        Component& component = *object._components[i];
        if (!component._created) continue;
        component._created = false;
        Guard("destroyed", [&] { component.OnDestroyed(); });
    }
}

void SceneSystem::Clear() {
    // Repeated, because destroyed callbacks may create new objects.
    while (!_root->_children.empty() || !_prototypes->_children.empty()) {
        for (SceneObject* top : {_root.get(), _prototypes.get()}) {
            for (std::size_t i = 0; i < top->_children.size(); ++i) top->_children[i]->Destroy();
        }
        FinishDestroyed();
    }
    DeferredRelease::Get().Drain();
}

}  // namespace engine
