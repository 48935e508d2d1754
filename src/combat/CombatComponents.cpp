/*
 * Enters each component type under a string that equals its class name. The strings are
 * independent of the classes: renaming a class leaves its string as it was, and whatever refers to
 * a component by the old string depends on that.
 */
#include "combat/CombatComponents.h"

#include "combat/animation/AnimationEventReceiver.h"
#include "combat/feedback/HpBarViewV2.h"
#include "combat/feedback/ScrollingCombatTextViewV2.h"
#include "combat/feedback/VisualEffectView.h"
#include "engine/scene/ComponentTypes.h"
#include "run/hits/HitHandlerProxy.h"

namespace game {

void RegisterCombatComponents() {
    using engine::ComponentTypes;
    ComponentTypes::Add<AnimationEventReceiver>("AnimationEventReceiver");
    ComponentTypes::Add<HitHandler>("HitHandler");
    ComponentTypes::Add<HitHandlerProxy>("HitHandlerProxy");
    ComponentTypes::Add<HpBarViewV2>("HpBarViewV2");
    ComponentTypes::Add<PushableHandlerBehaviour>("PushableHandlerBehaviour");
    ComponentTypes::Add<ScrollingCombatTextViewV2>("ScrollingCombatTextViewV2");
    ComponentTypes::Add<VisualEffectView>("VisualEffectView");
}

}  // namespace game
