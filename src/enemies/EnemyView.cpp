#include "enemies/EnemyView.h"

#include <algorithm>

namespace game {
namespace {

constexpr float LargestBody = 0.45f;              // a wider one gets stuck between cells of cover
constexpr float LowestShot = 0, HighestShot = 2;  // all that flies between them meets him

float ScaleOf(const engine::Component& part) {
    const glm::vec3 scale = part.Owner().LossyScale();
    return 0.5f * (scale.x + scale.z);
}

}  // namespace

void EnemyView::OnCreated() {
    if (HitBox) {
        const float scale = ScaleOf(*HitBox);
        _hitRadius = scale * HitBox->Radius;
        // Upright all the way between the two, with the round ends outside.
        HitBox->Centre = {0, (LowestShot + HighestShot) / 2 / scale, 0};
        HitBox->Height = (HighestShot - LowestShot) / scale + 2 * HitBox->Radius;
    }
    if (!CharacterController) return;
    const float scale = ScaleOf(*CharacterController);
    _roomRadius = scale * CharacterController->Radius;
    CharacterController->Radius = std::min(CharacterController->Radius, LargestBody / scale);
    if (!HitBox) _hitRadius = scale * CharacterController->Radius;
}

}  // namespace game
