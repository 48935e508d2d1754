#include <cmath>

#include "combat/animation/AnimationEventReceiver.h"
#include "engine/animation/Animator.h"

namespace game {
namespace {

constexpr double JumpMoment = 0.8;  // of taking off and of landing, as a share of the clip

// Null on figures that nobody listens to, such as those of a gallery.
AnimationEventReceiver* ReceiverOf(engine::Animator& animator) {
    return animator.Owner().GetComponent<AnimationEventReceiver>();
}

// One strike in each run of the clip, however long a frame is.
class AttackTrigger final : public engine::AnimatorBehaviour {
    void OnEnter(engine::Animator&) override { _nextLoop = 0; }
    void OnUpdate(engine::Animator& animator, double time) override {
        auto* receiver = ReceiverOf(animator);
        const double loop = std::floor(time);
        if (!receiver || loop < _nextLoop) return;
        if (loop == _nextLoop && time - loop < receiver->TriggerAttackNormalizedTime()) return;
        _nextLoop = loop + 1;
        receiver->TriggerAttack();
    }

    double _nextLoop = 0;
};

class AttackFinished final : public engine::AnimatorBehaviour {
    void OnExit(engine::Animator& animator) override {
        if (auto* receiver = ReceiverOf(animator)) receiver->TriggerAttackFinished();
    }
};

class BlockHit final : public engine::AnimatorBehaviour {
    void OnEnter(engine::Animator& animator) override { animator.SetBool("HitEnabled", false); }
    void OnExit(engine::Animator& animator) override {
        const auto* receiver = ReceiverOf(animator);
        if (!receiver || receiver->HitAllowed()) animator.SetBool("HitEnabled", true);
    }
};

class DeathFinished final : public engine::AnimatorBehaviour {
    void OnUpdate(engine::Animator& animator, double time) override {
        auto* receiver = ReceiverOf(animator);
        if (receiver && time >= 1) receiver->TriggerDead();
    }
};

template <void (AnimationEventReceiver::*Tell)()>
class JumpBehaviour final : public engine::AnimatorBehaviour {
    void OnEnter(engine::Animator&) override { _triggered = false; }
    void OnUpdate(engine::Animator& animator, double time) override {
        auto* receiver = ReceiverOf(animator);
        if (!receiver || _triggered || time < JumpMoment) return;
        _triggered = true;
        (receiver->*Tell)();
    }

    bool _triggered = false;
};

// Known to controllers before the program starts.
const bool BehavioursAreKnown = [] {
    using engine::AnimatorBehaviour;
    AnimatorBehaviour::Register<AttackTrigger>("AttackTrigger");
    AnimatorBehaviour::Register<AttackFinished>("AttackFinished");
    AnimatorBehaviour::Register<BlockHit>("BlockHit");
    AnimatorBehaviour::Register<DeathFinished>("DeathFinished");
    AnimatorBehaviour::Register<JumpBehaviour<&AnimationEventReceiver::TriggerJumpStarted>>("JumpStart");
    AnimatorBehaviour::Register<JumpBehaviour<&AnimationEventReceiver::TriggerJumpCompleted>>("JumpStop");
    return true;
}();

}  // namespace
}  // namespace game
