#pragma once
#include <span>

#include "combat/Activities.h"
#include "framework/lifetime/Ref.h"
#include "run/IAbilityTarget.h"

namespace game {

// All enemies of a level, for abilities.
class AbilityTargetSys final : public framework::IUpdatableSystem {
public:
    // Until he dies.
    Activity StartTargetActivity(framework::Ref<IAbilityTarget> target);

    void IterateOverTargets(const framework::Callback<void(IAbilityTarget&)>& action);
    IAbilityTarget* GetAbilityTargetByHitHandlerId(std::int32_t id);
    // All others, nearest first, as they stood at the last update. Valid until the next. Worked out for
    // whoever is asked about: most frames ask about nobody, and looking along each line is dear.
    std::span<const ClosestTarget> PickClosestTargets(std::int32_t hitHandlerId);

    void OnUpdate(float deltaTime) override;
    bool IsDisposed() const override { return _targets.IsDisposed(); }
    void Dispose() override;

private:
    struct Target {
        framework::Ref<IAbilityTarget> target;
        std::int32_t hitHandlerId = 0;
        bool IsLost() const { return !target; }
    };
    // As it stood at the last update.
    struct Standing {
        framework::Ref<IAbilityTarget> target;
        std::int32_t hitHandlerId;
        glm::vec3 eyes;
        bool listed = false;
        std::vector<ClosestTarget> closest;
    };

    void List(Standing& standing);

    Activities<Target> _targets;
    std::vector<Standing> _standing;  // the first _count; the others keep their memory
    std::size_t _count = 0;
};

}  // namespace game
