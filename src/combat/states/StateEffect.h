#pragma once
#include <algorithm>

#include "run/IEnemyMarks.h"
#include "run/hits/HitHandler.h"
#include "run/level/ILevelEffects.h"

namespace game {

// What one sees on whoever is in some state.
struct StateEffect {
    StartEffect Start;
    std::string Name;  // may be empty

    framework::Lent<IVisualEffectActivity> ShowOn(HitHandler& target) const {
        if (Name.empty()) return {};
        const float radius = target.TargetRadius() / target.Owner().LossyScale().y;  // as he measures
        const auto* marks = target.Owner().GetComponent<IEnemyMarks>();
        const float height = radius + (marks ? marks->Lift() : 0);
        const float scale = std::max(1.0f, 2 * radius);  // around slender ones, too, not inside them
        return Start(Name, {.Parent = &target.Owner(), .Position = {0, height, 0}, .Scale = scale}, {});
    }
};

}  // namespace game
