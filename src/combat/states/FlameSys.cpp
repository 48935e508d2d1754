/*
 * Keeps one entry for each burning target and damages them all on a common beat. A start either
 * raises the entry that is there or adds one with its visual effect; the update first ends those
 * whose time is up, then hits the rest if the beat falls into the frame.
 */
#include "combat/states/FlameSys.h"

#include "engine/core/Numbers.h"

namespace game {

Activity FlameSys::StartFlameActivity(engine::Handle<HitHandler> target, std::int32_t damage, float timeout) {
    damage = engine::Round(_damageFactor->Value * static_cast<float>(damage));
    const auto isSame = [&](const BurningTarget& other) { return other.target == target; };
    if (BurningTarget* burning = _activities.Find(isSame)) {
        // Each maximum is taken by itself: 5 damage for 3 seconds, joined by 8 for 1 second,
        // becomes 8 for 3 seconds.
        burning->damage = std::max(burning->damage, damage);
        burning->timeout = std::max(burning->timeout, timeout);
        return _activities.FindLink(isSame);
    }
    if (!target || IsDisposed()) return nullptr;
    return _activities.Start({target, damage, timeout, _effect.ShowOn(*target)});
}

void FlameSys::OnUpdate(float deltaTime) {
    _activities.Visit([&](BurningTarget& burning) {
        burning.timeout -= deltaTime;
        return burning.timeout >= 0;
    });
    if (!_tick.Passes(deltaTime)) return;
    _activities.Visit([](BurningTarget& burning) {
        burning.target->Hit(HitInfo(burning.damage, DamageType::Default, DamageElement::Fire));
    });
}

}  // namespace game
