#include "app/AppComponents.h"

#include "app/AlertWindow.h"
#include "app/DialogNoInternet.h"
#include "app/DialogUpdate.h"
#include "app/RootView.h"
#include "combat/CombatComponents.h"
#include "enemies/EnemyComponents.h"
#include "engine/scene/ComponentTypes.h"
#include "hero/HeroComponents.h"
#include "level/LevelComponents.h"
#include "services/ReferralCallbacks.h"

namespace game {

void RegisterAppComponents() {
    using engine::ComponentTypes;
    ComponentTypes::Add<AlertView>("AlertView");
    ComponentTypes::Add<AudioController>("AudioController");
    ComponentTypes::Add<DialogNoInternetView>("DialogNoInternetView");
    ComponentTypes::Add<DialogUpdateView>("DialogUpdateView");
    ComponentTypes::Add<ReferralCallbacks>("ReferralCallbacks");
    ComponentTypes::Add<RootView>("RootView");
    RegisterCombatComponents();
    RegisterEnemyComponents();
    RegisterHeroComponents();
    RegisterLevelComponents();
}

}  // namespace game
