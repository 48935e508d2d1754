/*
 * Combines the healing bonuses for one kind of healing: the Any sum, plus a sum of their own for
 * hearts and level-ups.
 */
#include "run/stats/HealingBonusComp.h"

#include "engine/core/GameError.h"

namespace game {

float HealingBonusComp::GetCombined(HealingType type, const Sums& sums) const {
    using enum configuration::HealingModifierType;
    const float any = Get(Any, sums);
    switch (type) {
        case HealingType::Default:
        case HealingType::Angel:
        case HealingType::Bloodthrist: return any;
        case HealingType::Hearts:
        // Small and big hearts share one sum, so a bonus for hearts raises both.
        case HealingType::BigHearts: return any + Get(Hearts, sums);
        case HealingType::LevelUp: return any + Get(configuration::HealingModifierType::LevelUp, sums);
    }
    throw engine::GameError("type");
}

}  // namespace game
