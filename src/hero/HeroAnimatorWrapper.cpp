/*
 * Finds the animator if none was assigned, and writes each flag to field and animator together.
 */
#include "hero/HeroAnimatorWrapper.h"

namespace game {

void HeroAnimatorWrapper::OnCreated() {
    if (!Animator) Animator = Owner().GetComponent<engine::Animator>();
}

void HeroAnimatorWrapper::Set(engine::AnimatorId parameter, bool& flag, bool on) {
    flag = on;
    Animator->SetBool(parameter, on);
}

}  // namespace game
