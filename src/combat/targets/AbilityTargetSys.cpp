/*
 * Registers enemies and, at each update, takes a snapshot of where the living ones have their
 * eyes. Iteration and the search by id use the register itself, while the list of closest targets
 * uses the snapshot, so somebody added since the last update is missing from that list. Each list
 * is built when first asked for and kept until the next update marks it as outdated.
 */
#include "combat/targets/AbilityTargetSys.h"

#include <algorithm>

#include "combat/movement/Steps.h"
#include "combat/targets/LineOfSight.h"
#include "run/hits/HitHandler.h"

namespace game {

Activity AbilityTargetSys::StartTargetActivity(framework::Ref<IAbilityTarget> target) {
    return _targets.Start({target, target->HitHandler()->GetId()});
}

void AbilityTargetSys::IterateOverTargets(const framework::Callback<void(IAbilityTarget&)>& action) {
    _targets.Visit([&](Target& target) { action(*target.target); });
}

IAbilityTarget* AbilityTargetSys::GetAbilityTargetByHitHandlerId(std::int32_t id) {
    const Target* found = _targets.Find([&](const Target& target) { return target.hitHandlerId == id; });
    return found ? found->target.Get() : nullptr;
}

void AbilityTargetSys::OnUpdate(float) {
    _count = 0;
    _targets.Visit([&](Target& target) {
        // Checked before a slot is taken, so the dead leave no gap among the first _count.
        if (!target.target->IsAlive()) return false;
        // Slots are reused, and one is added only when all are taken. After a drop from 5 enemies
        // to 3, the last two slots hold old data that _count keeps out of reach.
        if (_count == _standing.size()) _standing.emplace_back();
        Standing& standing = _standing[_count++];
        standing.target = target.target;
        standing.hitHandlerId = target.hitHandlerId;
        standing.eyes = target.target->Pivot()->Position() + EyeHeight;
        standing.listed = false;
        return true;
    });
}

std::span<const ClosestTarget> AbilityTargetSys::PickClosestTargets(std::int32_t hitHandlerId) {
    for (std::size_t i = 0; i < _count; ++i) {
        Standing& standing = _standing[i];
        // The target may have gone since the snapshot; he then gets an empty list like an unknown
        // id.
        if (standing.hitHandlerId != hitHandlerId || !standing.target) continue;
        if (!standing.listed) List(standing);
        return standing.closest;
    }
    return {};
}

void AbilityTargetSys::List(Standing& standing) {
    standing.listed = true;
    standing.closest.clear();
    for (std::size_t i = 0; i < _count; ++i) {
        const Standing& other = _standing[i];
        if (&other == &standing || !other.target) continue;
        // Those behind a wall are listed too, with the result of the check beside the distance.
        // With 10 enemies one list costs up to 9 such checks.
        standing.closest.push_back({other.target.Get(), glm::distance(standing.eyes, other.eyes),
                                    IsInSight(standing.eyes, other.eyes)});
    }
    std::ranges::sort(standing.closest, {}, &ClosestTarget::Distance);
}

void AbilityTargetSys::Dispose() {
    // Empties the snapshot as well, so that later questions about closest targets get an empty
    // list.
    _count = 0;
    _targets.Dispose();
}

}  // namespace game
