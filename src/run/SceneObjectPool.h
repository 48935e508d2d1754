#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/core/RecycledMemory.h"
#include "engine/scene/Routine.h"
#include "engine/scene/SceneObject.h"
#include "framework/lifetime/IDisposable.h"

namespace game {

struct Pose {
    glm::vec3 position{0};  // below a parent: from there; else in the world
    glm::quat rotation{1, 0, 0, 0};
    glm::vec3 scale{1};
};

// Copies of templates that come and go many times a second: effects, numbers, trails. Free ones wait below an
// object of its own. Use SceneObjectPool below.
class SceneObjectStore : public virtual framework::IDisposable {
public:
    explicit SceneObjectStore(const std::string& name) : _root(engine::SceneObject::Create(name)) {}

    // With the objects that weren't taken to other parents.
    void Dispose() override;

protected:
    using Object = engine::Handle<engine::SceneObject>;

    // Told of each copy when it has been placed, and before it goes back or is placed for the first time.
    virtual void OnTake(engine::SceneObject& copy, const Pose& pose, engine::SceneObject* parent) = 0;
    virtual void OnReturn(engine::SceneObject& copy) = 0;

    Object TakeObject(const engine::SceneObject& original, const Pose& pose, engine::SceneObject* parent);
    // A stranger is destroyed; one that is free already is left alone.
    void ReturnObject(engine::SceneObject& copy);
    void SaveObject(engine::SceneObject& copy) { copy.SetParent(_root.Get()); }
    void PopulateWith(engine::SceneObject& original, std::int32_t frames);

private:
    Object Make(const engine::SceneObject& original);
    engine::Routine TakeAndReturn(Object original, std::int32_t frames);

    Object _root;
    std::map<std::int32_t, std::vector<Object>> _free;  // by the template's id
    // The copy's id to that of its template.
    std::map<std::int32_t, std::int32_t, std::less<>,
             engine::RecycledMemory<std::pair<const std::int32_t, std::int32_t>>>
        _taken;
};

// T is the component by which the copies are known.
template <class T>
class SceneObjectPool final : public SceneObjectStore {
public:
    using AfterTake = engine::Callback<void(T& copy, const Pose& pose, engine::SceneObject* parent)>;
    using BeforeReturn = engine::Callback<void(T& copy)>;

    explicit SceneObjectPool(const std::string& name, AfterTake afterTake = nullptr,
                             BeforeReturn beforeReturn = nullptr)
        : SceneObjectStore(name), _afterTake(std::move(afterTake)), _beforeReturn(std::move(beforeReturn)) {}

    engine::Handle<T> Take(const T& original, const Pose& pose, engine::SceneObject* parent = nullptr) {
        return TakeObject(original.Owner(), pose, parent)->template GetComponent<T>();
    }
    void Return(engine::Handle<T> copy) {
        if (copy) ReturnObject(copy->Owner());
    }
    // It stays in its place when the parent that it was given goes away.
    void SaveFromParent(T& copy) { SaveObject(copy.Owner()); }
    // From now on takes a copy and returns it at once, at the end of every `count`th frame.
    void Populate(const T& original, std::int32_t count) { PopulateWith(original.Owner(), count); }

private:
    void OnTake(engine::SceneObject& copy, const Pose& pose, engine::SceneObject* parent) override {
        if (_afterTake) _afterTake(*copy.GetComponent<T>(), pose, parent);
    }
    void OnReturn(engine::SceneObject& copy) override {
        if (_beforeReturn) _beforeReturn(*copy.GetComponent<T>());
    }

    AfterTake _afterTake;
    BeforeReturn _beforeReturn;
};

}  // namespace game
