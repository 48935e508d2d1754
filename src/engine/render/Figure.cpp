#include "engine/render/Figure.h"

#include "engine/render/Mesh.h"
#include "engine/render/SceneBatch.h"
#include "engine/scene/Resources.h"
#include "engine/scene/SceneObject.h"

namespace engine {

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
    batch.Add(*_look->Patches(), ground, {_places.data(), std::size_t(_look->Patches()->Parts())},
              SceneBatch::Ground, false);
}

void Figure::MakeParts() {
    for (std::size_t i = 1; i < _parts.size(); ++i) {
        if (_parts[i]) _parts[i]->Destroy();
    }
    _parts.assign(1, &Owner());
    for (const Look::Part& part : _look->Parts()) {
        const Handle<SceneObject> made =
            SceneObject::Create(part.name, &*_parts[std::size_t(part.parent + 1)]);
        made->SetLocalPosition(part.position);
        made->SetLocalRotation(part.rotation);
        made->SetLayer(Owner().Layer());
        _parts.push_back(made);
    }
    if (_look->IsFlat() && Surface.Blend == Blending::Opaque) Surface.Blend = Blending::Ground;
    if (_look->IsFlat()) ThrowsShadow = false;
    Mesh = _look->Shape();
    _reach = _look->Reach() * 1.5f;  // moved parts may stretch out
}

}  // namespace engine
