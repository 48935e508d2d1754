#pragma once
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace engine {

class Template;

// A node of the scene tree: a name, a place, components and children. Owned by its parent, roots by
// their scene. y points up, the ground is the x/z plane, distances are metres.
class SceneObject final : public Object {
public:
    // Under `parent`, or under the scene system's own root. Under a destroyed parent it is destroyed too.
    static Handle<SceneObject> Create(std::string name, SceneObject* parent = nullptr);
    ~SceneObject() override;

    const std::string& Name() const { return _name; }
    void SetName(std::string name) { _name = std::move(name); }
    const std::string& Tag() const { return _tag; }

    bool ActiveSelf() const { return _active; }
    bool ActiveInHierarchy() const { return _activeInHierarchy; }
    void SetActive(bool active);

    // 0 to 31; what the numbers mean is the game's business.
    int Layer() const { return _layer; }
    void SetLayer(int layer) { _layer = layer; }
    void SetLayerRecursively(int layer);

    SceneObject* Parent() const { return _parent; }
    // Null stands for the scene system's own root.
    void SetParent(SceneObject* parent, bool keepWorldPlacement = true);
    // In sibling order. Destroyed children stay in the list to the end of the frame: skip them.
    const std::vector<std::unique_ptr<SceneObject>>& Children() const { return _children; }
    // Among the children that aren't destroyed.
    int SiblingIndex() const;
    void SetSiblingIndex(int index);
    // Below this object by name or by path "Panel/Title", depth first; null when there is none.
    SceneObject* Find(std::string_view path) const;

    const glm::vec3& LocalPosition() const { return _localPosition; }
    const glm::quat& LocalRotation() const { return _localRotation; }
    const glm::vec3& LocalScale() const { return _localScale; }
    void SetLocalPosition(const glm::vec3& position);
    void SetLocalRotation(const glm::quat& rotation);
    void SetLocalScale(const glm::vec3& scale);
    glm::vec3 Position() const;
    glm::quat Rotation() const;
    glm::vec3 LossyScale() const;
    void SetPosition(const glm::vec3& position);
    void SetRotation(const glm::quat& rotation);
    glm::vec3 Forward() const;
    void SetForward(const glm::vec3& direction);
    const glm::mat4& LocalToWorld() const;
    glm::mat4 WorldToLocal() const;

    template <class T, class... Args>
    T& AddComponent(Args&&... args) {
        auto made = std::make_unique<T>(std::forward<Args>(args)...);
        T& component = *made;
        Attach(std::move(made));
        return component;
    }
    // T may be a base class or an interface. Null when there is none.
    template <class T>
    T* GetComponent() const {
        for (auto& component : _components) {
            if (component->IsDestroyed()) continue;
            if (auto* found = dynamic_cast<T*>(component.get())) return found;
        }
        return nullptr;
    }
    template <class T>
    T& GetOrAddComponent() {
        if (T* found = GetComponent<T>()) return *found;
        return AddComponent<T>();
    }
    // This object included, depth first.
    template <class T>
    T* GetComponentInChildren(bool withInactive = false) const {
        if (!withInactive && !ActiveInHierarchy()) return nullptr;
        if (T* found = GetComponent<T>()) return found;
        for (auto& child : _children) {
            if (child->IsDestroyed()) continue;
            if (T* found = child->template GetComponentInChildren<T>(withInactive)) return found;
        }
        return nullptr;
    }
    template <class T, class Memory>
    void GetComponentsInChildren(std::vector<T*, Memory>& found, bool withInactive = false) const {
        if (!withInactive && !ActiveInHierarchy()) return;
        for (auto& component : _components) {
            if (component->IsDestroyed()) continue;
            if (auto* match = dynamic_cast<T*>(component.get())) found.push_back(match);
        }
        for (auto& child : _children) {
            if (!child->IsDestroyed()) child->GetComponentsInChildren(found, withInactive);
        }
    }
    template <class T>
    T* GetComponentInParent() const {
        for (const SceneObject* at = this; at; at = at->_parent) {
            if (T* found = at->template GetComponent<T>()) return found;
        }
        return nullptr;
    }
    const std::vector<std::unique_ptr<Component>>& Components() const { return _components; }

    // Out of drawing, input and physics at once, with all below it; the destroyed callbacks run later in
    // the frame and the memory goes with the deferred release.
    void Destroy();

private:
    friend class SceneSystem;
    friend class Template;
    SceneObject(std::string name, SceneObject* parent);
    void Attach(std::unique_ptr<Component> component);
    void MarkMoved();
    void UpdateActive();
    void MarkAllDestroyed();
    std::unique_ptr<SceneObject> TakeFromParent();

    std::string _name, _tag;
    bool _active = true;
    bool _activeInHierarchy = true;
    int _layer = 0;
    SceneObject* _parent = nullptr;
    std::vector<std::unique_ptr<SceneObject>> _children;
    std::vector<std::unique_ptr<Component>> _components;
    glm::vec3 _localPosition{0}, _localScale{1};
    glm::quat _localRotation{1, 0, 0, 0};
    mutable glm::mat4 _localToWorld{1};
    mutable bool _moved = true;                 // then everything below has moved as well
    std::shared_ptr<const Template> _template;  // where it came from, if from one
    int _templateNode = 0;
};

}  // namespace engine
