/*
 * Forms the scene tree: parents own their children, and each object keeps two derived values, its
 * activity in the hierarchy and its world matrix. UpdateActive pushes activity down at once, while
 * MarkMoved only marks matrices stale and LocalToWorld works them out when asked. Destroy marks a
 * whole subtree but leaves it in the tree and hands its top to the SceneSystem, so searches and
 * sibling counts have to skip destroyed children.
 */
#include "engine/scene/SceneObject.h"

#include <algorithm>

#include "engine/core/Rotations.h"
#include "engine/scene/SceneSystem.h"

namespace engine {

SceneObject::SceneObject(std::string name, SceneObject* parent) : _name(std::move(name)), _parent(parent) {
    if (!parent) return;
    _activeInHierarchy = parent->_activeInHierarchy;
    // Nothing below a destroyed object may count as live; Attach keeps the same rule for
    // components, and SetParent for moved objects.
    if (parent->IsDestroyed()) MarkDestroyed();
}

SceneObject::~SceneObject() = default;

Handle<SceneObject> SceneObject::Create(std::string name, SceneObject* parent) {
    if (!parent) parent = &SceneSystem::Get().Root();
    auto& siblings = parent->_children;
    siblings.push_back(std::unique_ptr<SceneObject>(new SceneObject(std::move(name), parent)));
    return siblings.back().get();
}

void SceneObject::Attach(std::unique_ptr<Component> made) {
    Component& component = *made;
    component._owner = this;
    _components.push_back(std::move(made));
    if (IsDestroyed()) {
        component.MarkDestroyed();
    } else {
        SceneSystem::Get().Created(component);
    }
}

void SceneObject::Destroy() {
    // Keeps an object from entering the system's list twice, and keeps the root, which has no
    // parent, from being destroyed.
    if (IsDestroyed() || !_parent) return;
    MarkAllDestroyed();
    SceneSystem& system = SceneSystem::Get();
    system._destroyed.push_back(this);
    system.TellLiveBelow(*this);
}

void SceneObject::MarkAllDestroyed() {
    MarkDestroyed();
    _activeInHierarchy = false;
    for (auto& component : _components) component->MarkDestroyed();
    for (auto& child : _children) child->MarkAllDestroyed();
}

std::unique_ptr<SceneObject> SceneObject::TakeFromParent() {
    auto& siblings = _parent->_children;
    // From the end: what came last mostly goes first.
    const auto at =
        std::find_if(siblings.rbegin(), siblings.rend(), [this](auto& child) { return child.get() == this; });
    auto taken = std::move(*at);
    // A reverse iterator's base lies one element further on, so the base of the next one points at
    // the element just emptied.
    siblings.erase(std::next(at).base());
    return taken;
}

void SceneObject::SetActive(bool active) {
    if (_active == active) return;
    _active = active;
    const bool before = _activeInHierarchy;
    UpdateActive();
    if (before != _activeInHierarchy) SceneSystem::Get().TellLiveBelow(*this);
}

void SceneObject::UpdateActive() {
    const bool active = _active && !IsDestroyed() && (!_parent || _parent->_activeInHierarchy);
    // What lies below depends on this object only through this value, so an unchanged one ends the
    // walk: under an inactive child everything is already inactive.
    if (active == _activeInHierarchy) return;
    _activeInHierarchy = active;
    for (auto& child : _children) child->UpdateActive();
}

void SceneObject::SetLayerRecursively(int layer) {
    _layer = layer;
    for (auto& child : _children) child->SetLayerRecursively(layer);
}

void SceneObject::SetParent(SceneObject* parent, bool keepWorldPlacement) {
    if (!parent) parent = &SceneSystem::Get().Root();
    if (parent == _parent || IsDestroyed()) return;
    // Walking up from the new parent meets this object if the parent is the object itself or lies
    // below it; such a move would cut a ring off the tree.
    for (const SceneObject* at = parent; at; at = at->_parent) {
        if (at == this) throw GameError("Object \"" + _name + "\" can't be moved below itself");
    }
    if (keepWorldPlacement) {
        const glm::vec3 position = parent->WorldToLocal() * glm::vec4(Position(), 1);
        const glm::quat rotation = glm::inverse(parent->Rotation()) * Rotation();
        const glm::vec3 scale = LossyScale(), outer = parent->LossyScale();
        // A world scale of 6 under an outer scale of 2 becomes 3. An outer scale of 0 can't be
        // undone, so 0 is used instead of dividing.
        for (int i = 0; i < 3; ++i) _localScale[i] = outer[i] == 0 ? 0 : scale[i] / outer[i];
        _localPosition = position;
        _localRotation = rotation;
    }
    auto self = TakeFromParent();
    _parent = parent;
    parent->_children.push_back(std::move(self));
    MarkMoved();
    if (parent->IsDestroyed()) {
        Destroy();
        return;
    }
    const bool before = _activeInHierarchy;
    UpdateActive();
    if (before != _activeInHierarchy) SceneSystem::Get().TellLiveBelow(*this);
}

int SceneObject::SiblingIndex() const {
    int index = 0;
    if (!_parent) return index;
    for (auto& sibling : _parent->_children) {
        if (sibling.get() == this) break;
        if (!sibling->IsDestroyed()) ++index;
    }
    return index;
}

void SceneObject::SetSiblingIndex(int index) {
    if (!_parent || IsDestroyed()) return;
    auto self = TakeFromParent();
    auto& siblings = _parent->_children;
    auto at = siblings.begin();
    for (; at != siblings.end(); ++at) {
        // Counts live siblings only, as SiblingIndex does. With A, a destroyed B and C left in the
        // list, index 1 stops at C. A negative index goes before the first live sibling, one that
        // is too large to the end.
        if (!(*at)->IsDestroyed() && index-- <= 0) break;
    }
    siblings.insert(at, std::move(self));
}

SceneObject* SceneObject::Find(std::string_view path) const {
    const std::size_t slash = path.find('/');
    const std::string_view first = path.substr(0, slash);
    for (auto& child : _children) {
        if (child->IsDestroyed()) continue;
        if (child->_name == first) {
            if (slash == path.npos) return child.get();
            if (SceneObject* found = child->Find(path.substr(slash + 1))) return found;
        }
        // The whole path is tried below each live child too, so "a/b" also finds x/a/b, and a
        // child "a" without a "b" doesn't end the search.
        if (SceneObject* found = child->Find(path)) return found;
    }
    return nullptr;
}

void SceneObject::MarkMoved() {
    // The walk can stop here because LocalToWorld refreshes the parents before an object clears
    // its own flag, so clearing never leaves a stale parent above a fresh child.
    if (_moved) return;
    _moved = true;
    for (auto& child : _children) child->MarkMoved();
}

void SceneObject::SetLocalPosition(const glm::vec3& position) {
    _localPosition = position;
    MarkMoved();
}

void SceneObject::SetLocalRotation(const glm::quat& rotation) {
    _localRotation = rotation;
    MarkMoved();
}

void SceneObject::SetLocalScale(const glm::vec3& scale) {
    _localScale = scale;
    MarkMoved();
}

const glm::mat4& SceneObject::LocalToWorld() const {
    if (_moved) {
        glm::mat4 local = glm::mat4_cast(_localRotation);
        // Scaling the columns of the rotation matrix gives rotation * scale: a point is scaled
        // first, then turned, then moved by the fourth column.
        for (int i = 0; i < 3; ++i) local[i] *= _localScale[i];
        local[3] = glm::vec4(_localPosition, 1);
        _localToWorld = _parent ? _parent->LocalToWorld() * local : local;
        _moved = false;
    }
    return _localToWorld;
}

glm::mat4 SceneObject::WorldToLocal() const { return glm::inverse(LocalToWorld()); }

glm::vec3 SceneObject::Position() const { return LocalToWorld()[3]; }

glm::quat SceneObject::Rotation() const {
    return _parent ? _parent->Rotation() * _localRotation : _localRotation;
}

glm::vec3 SceneObject::LossyScale() const {
    // Multiplies axis by axis and ignores the rotations between, so below a turned parent with
    // uneven scale the result differs from what the world matrix does.
    return _parent ? _parent->LossyScale() * _localScale : _localScale;
}

void SceneObject::SetPosition(const glm::vec3& position) {
    SetLocalPosition(_parent ? glm::vec3(_parent->WorldToLocal() * glm::vec4(position, 1)) : position);
}

void SceneObject::SetRotation(const glm::quat& rotation) {
    SetLocalRotation(_parent ? glm::inverse(_parent->Rotation()) * rotation : rotation);
}

glm::vec3 SceneObject::Forward() const { return Rotation() * glm::vec3(0, 0, 1); }

void SceneObject::SetForward(const glm::vec3& direction) {
    // A zero vector points nowhere, so the rotation stays as it is.
    if (glm::dot(direction, direction) == 0) return;
    SetRotation(LookRotation(direction));
}

}  // namespace engine
