#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/ComponentTypes.h"
#include "framework/lifetime/Event.h"

namespace game {

// Beside an animator: tells the figure's owner of the moments that matter to the fight. The states of the
// animator, and the events of its clips, call the triggers.
class AnimationEventReceiver final : public engine::Component {
public:
    framework::Event<> Attack, AttackFinished, Dead, JumpStarted, JumpCompleted;

    // The time is a share of the clip. hitAllowed: whether he may flinch again after a state in which he
    // doesn't.
    void Setup(double attackNormalizedTime, bool hitAllowed) {
        _triggerAttackNormalizedTime = attackNormalizedTime;
        _hitAllowed = hitAllowed;
    }
    double TriggerAttackNormalizedTime() const { return _triggerAttackNormalizedTime; }
    bool HitAllowed() const { return _hitAllowed; }

    void TriggerAttack() { Attack.Raise(); }
    void TriggerAttackFinished() { AttackFinished.Raise(); }
    void TriggerDead() { Dead.Raise(); }
    void TriggerJumpStarted() { JumpStarted.Raise(); }
    void TriggerJumpCompleted() { JumpCompleted.Raise(); }

private:
    double _triggerAttackNormalizedTime = 0;
    bool _hitAllowed = false;
};
COMPONENT(AnimationEventReceiver)

}  // namespace game
