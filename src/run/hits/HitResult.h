#pragma once
#include "run/hits/HitInfo.h"

namespace game {

// What became of a hit, told to whoever was hit.
struct HitResult {
    enum class HitType { Hit, Evasion, HeadShot };

    HitType Type = HitType::Hit;
    std::int32_t Damage = 0;        // after reduction
    std::int32_t Reduction = 0;     // what was taken off
    std::int32_t ActualDamage = 0;  // health that was lost
    game::DamageType DamageType = game::DamageType::Default;
    game::DamageElement DamageElement = game::DamageElement::Physical;
    bool Critical = false;
    glm::vec3 Direction{0};
};

}  // namespace game
