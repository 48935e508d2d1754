/*
 * Keeps the objects below a figure in step with its look and draws the look's ground patches
 * besides its mesh. The parts are made as soon as there is both a look and a created object,
 * whichever comes first, and again with each later look. In _parts, 0 is the owner and n the
 * look's part n, the same numbers that the mesh uses.
 */
#include "engine/render/Figure.h"

#include <algorithm>

#include "engine/render/Mesh.h"
#include "engine/render/SceneBatch.h"
#include "engine/scene/Resources.h"
#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

// Of several with the same name the first that isn't taken.
Handle<SceneObject> FreeChild(const SceneObject& parent, std::string_view name,
                              const std::vector<Handle<SceneObject>>& taken) {
    // Skipping taken objects gives two parts of one name under one parent an object each.
    for (auto& child : parent.Children()) {
        const Handle<SceneObject> found = child.get();
        if (found && found->Name() == name && std::ranges::find(taken, found) == taken.end()) return found;
    }
    return {};
}

}  // namespace

void Figure::SetLook(const std::string& path) {
    auto look = Resources::Current().Load<Look>(path);
    SetLook(look ? std::move(look) : Look::Missing());
}

void Figure::SetLook(std::shared_ptr<const Look> look) {
    _look = std::move(look);
    if (_created) MakeParts();
}

void Figure::OnCreated() {
    _created = true;
    if (_look) MakeParts();
}

void Figure::Draw(SceneBatch& batch) const {
    MeshRenderer::Draw(batch);
    if (!_look || !_look->Patches()) return;
    Material ground;
    ground.Blend = Blending::Ground;
    // Patches and mesh number their parts alike, so the same matrices place both.
    batch.Add(*_look->Patches(), ground, {_places.data(), std::size_t(_look->Patches()->Parts())},
              SceneBatch::Ground, false);
}

void Figure::MakeParts() {
    // Begins at 1, because 0 is the owner itself.
    for (std::size_t i = 1; i < _parts.size(); ++i) {
        if (_parts[i]) _parts[i]->Destroy();
    }
    _parts.assign(1, &Owner());
    for (const Look::Part& part : _look->Parts()) {
        // A parent of -1 means the owner, at index 0. Parents precede their children in the list,
        // so the entry is already there.
        SceneObject& parent = *_parts[std::size_t(part.parent + 1)];
        Handle<SceneObject> made = FreeChild(parent, part.name, _parts);  // by the template
        if (!made) {
            made = SceneObject::Create(part.name, &parent);
            // Only new objects are placed; those found keep the pose they have.
            made->SetLocalPosition(part.position);
            made->SetLocalRotation(part.rotation);
        }
        made->SetLayer(Owner().Layer());
        _parts.push_back(made);
    }
    if (_look->IsFlat() && Surface.Blend == Blending::Opaque) Surface.Blend = Blending::Ground;
    if (_look->IsFlat()) ThrowsShadow = false;
    Mesh = _look->Shape();
    _reach = _look->Reach() * 1.5f;  // moved parts may stretch out
}

}  // namespace engine
