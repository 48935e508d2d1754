#pragma once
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
        return Start(Name, {.Parent = &target.Owner(), .Position = {0, radius, 0}, .Scale = 2 * radius}, {});
    }
};

}  // namespace game
