#include "enemies/EnemyView.h"

namespace game {
namespace {

float RadiusOf(const engine::CapsuleCollider& body) {
    const glm::vec3 scale = body.Owner().LossyScale();
    return 0.5f * (scale.x + scale.z) * body.Radius;
}

}  // namespace

void EnemyView::OnCreated() {
    if (CharacterController) _bodyRadius = _hitRadius = RadiusOf(*CharacterController);
    if (HitBox) _hitRadius = RadiusOf(*HitBox);
}

}  // namespace game
