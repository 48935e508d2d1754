/*
 * Holds the hero's immunity by a count rather than a flag: a shield adds one when it starts and
 * takes one back in OnEnd, so other holders of the same count keep theirs.
 */
#include "hero/PlayerShieldSys.h"

namespace game {

void PlayerShield::OnEnd() const {
    effect.Dispose();
    --ignoreDamage->IgnoreDamage;
}

Activity PlayerShieldSys::StartPlayerShieldActivity(engine::Handle<engine::SceneObject> pivot,
                                                    std::shared_ptr<IgnoreDamageComp> ignoreDamage,
                                                    float duration) {
    if (IsDisposed() || _activities.Count() > 0) return nullptr;
    // Must come before the start below, which moves the pointer away.
    ++ignoreDamage->IgnoreDamage;
    return _activities.Start(
        {std::move(ignoreDamage), _effects.StartVisualEffectActivity(_effect, {.Parent = pivot}), duration});
}

void PlayerShieldSys::OnUpdate(float deltaTime) {
    _activities.Visit([&](PlayerShield& shield) {
        shield.elapsed += deltaTime;
        // True while time is left; a shield of 2 seconds still stands at exactly 2.
        return shield.elapsed <= shield.duration;
    });
}

}  // namespace game
