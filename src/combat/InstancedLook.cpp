/*
 * Passes the matrices gathered in Places to an instance queue of its own, once for each call of
 * Draw.
 */
#include "combat/InstancedLook.h"

#include "engine/render/Look.h"
#include "engine/render/Stage.h"

namespace game {

InstancedLook::InstancedLook(const configuration::LookAsset& look, const engine::Material& material,
                             int layer)
    : _queue(engine::Stage::Get().AddInstances()), _material(material), _layer(layer) {
    if (const auto loaded = look.Get()) _mesh = loaded->Shape();
}

void InstancedLook::Draw() {
    // Without this, the instances of the previous call would be drawn along with the new ones.
    _queue->Clear();
    _queue->Draw(_mesh, _material, Places, _layer, false);
    Places.clear();
}

}  // namespace game
