/*
 * Keeps one entry for each poisoned target and hits them all when the shared beat passes. Entries
 * have no time of their own, so nothing here counts them down.
 */
#include "combat/states/PoisonSys.h"

#include "engine/core/Numbers.h"

namespace game {

Activity PoisonSys::StartPoisonActivity(engine::Handle<HitHandler> target, std::int32_t damage) {
    damage = engine::Round(_damageFactor->Value * static_cast<float>(damage));
    const auto isSame = [&](const PoisonedTarget& other) { return other.target == target; };
    if (PoisonedTarget* poisoned = _activities.Find(isSame)) {
        // Damage doesn't add up: 4 joined by 6 gives 6, not 10. Both have had the factor applied
        // by then, and the effect isn't started again.
        poisoned->damage = std::max(poisoned->damage, damage);
        return _activities.FindLink(isSame);
    }
    if (!target || IsDisposed()) return nullptr;
    return _activities.Start({target, damage, _effect.ShowOn(*target)});
}

void PoisonSys::OnUpdate(float deltaTime) {
    if (!_tick.Passes(deltaTime)) return;
    _activities.Visit([](PoisonedTarget& poisoned) {
        poisoned.target->Hit(HitInfo(poisoned.damage, DamageType::Default, DamageElement::Poison));
    });
}

}  // namespace game
