#pragma once
#include "combat/Activities.h"
#include "engine/animation/Animator.h"

namespace game {

struct AnimatorBoolProp {
    engine::Handle<engine::Animator> animator;
    engine::AnimatorId property;
    bool IsLost() const { return !animator; }
    void OnEnd() const {
        if (animator) animator->SetBool(property, false);
    }
};

// Poses that last as long as somebody does something: running, shooting, lying dead.
class AnimatorSys final : public AActivitySystem<AnimatorBoolProp> {
public:
    // True until the link is disposed. Links to the same parameter aren't counted: the first that ends
    // ends it.
    Activity StartBoolPropActivity(engine::Handle<engine::Animator> animator, engine::AnimatorId property);

    void OnUpdate(float) override {}
};

}  // namespace game
