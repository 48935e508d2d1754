#include "combat/CombatComponents.h"

#include "combat/animation/AnimationEventReceiver.h"
#include "engine/scene/ComponentTypes.h"
#include "run/hits/HitHandlerProxy.h"

namespace game {

void RegisterCombatComponents() {
    using engine::ComponentTypes;
    ComponentTypes::Add<AnimationEventReceiver>("AnimationEventReceiver");
    ComponentTypes::Add<HitHandler>("HitHandler");
    ComponentTypes::Add<HitHandlerProxy>("HitHandlerProxy");
    ComponentTypes::Add<PushableHandlerBehaviour>("PushableHandlerBehaviour");
}

}  // namespace game
