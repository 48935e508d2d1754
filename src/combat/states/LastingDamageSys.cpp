/*
 * Damages whoever suffers from one element, on a beat common to all of them. A repeated start
 * raises the entry that is there instead of adding a second; the update removes those whose time
 * is up before it deals the tick's damage.
 */
#include "combat/states/LastingDamageSys.h"

#include "engine/core/Numbers.h"

namespace game {

Activity LastingDamageSys::StartActivity(engine::Handle<HitHandler> target, std::int32_t damage,
                                         float seconds) {
    damage = engine::Round(_damageFactor->Value * static_cast<float>(damage));
    const auto isSame = [&](const SufferingTarget& other) { return other.target == target; };
    if (SufferingTarget* suffering = _activities.Find(isSame)) {
        suffering->damage = std::max(suffering->damage, damage);
        suffering->seconds = std::max(suffering->seconds, seconds);
        return _activities.FindLink(isSame);
    }
    if (!target || IsDisposed()) return nullptr;
    return _activities.Start({target, damage, seconds, _effect.ShowOn(*target)});
}

void LastingDamageSys::OnUpdate(float deltaTime) {
    _activities.Visit([&](SufferingTarget& suffering) {
        // The default time is infinity, which stays infinity here, so such an entry never runs out
        // by itself.
        suffering.seconds -= deltaTime;
        return suffering.seconds >= 0;
    });
    // Runs on even when nobody suffers, so the first hit may come at once or up to a period after
    // the start.
    _time += deltaTime;
    if (_time < _period) return;
    // With a period of 0.5 and 1.2 gathered, 0.7 stays, and the next frame ticks again.
    _time -= _period;  // a long frame has one tick, what is left of it counts for the next
    _activities.Visit([this](SufferingTarget& suffering) {
        suffering.target->Hit(HitInfo(suffering.damage, DamageType::Default, _element));
    });
}

}  // namespace game
