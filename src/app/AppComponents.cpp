#include "app/AppComponents.h"

#include "app/AlertWindow.h"
#include "app/RenderObjectsUtil.h"
#include "app/RootView.h"
#include "combat/CombatComponents.h"
#include "enemies/EnemyComponents.h"
#include "engine/scene/ComponentTypes.h"
#include "level/LevelComponents.h"
#include "services/ReferralCallbacks.h"
#include "ui/shell/AppearDialogAnimator.h"
#include "ui/shell/MainMenuSceneView.h"
#include "ui/shell/Spin.h"

namespace game {

void RegisterAppComponents() {
    using engine::ComponentTypes;
    ComponentTypes::Add<AlertWindow>("AlertWindow");
    ComponentTypes::Add<AppearDialogAnimator>("AppearDialogAnimator");
    ComponentTypes::Add<AudioController>("AudioController");
    ComponentTypes::Add<DialogNoInternet>("DialogNoInternet");
    ComponentTypes::Add<DialogUpdate>("DialogUpdate");
    ComponentTypes::Add<MainMenuSceneView>("MainMenuSceneView");
    ComponentTypes::Add<ReferralCallbacks>("ReferralCallbacks");
    ComponentTypes::Add<RenderObjectsUtil>("RenderObjectsUtil");
    ComponentTypes::Add<RootView>("RootView");
    ComponentTypes::Add<Spin>("Spin");
    RegisterCombatComponents();
    RegisterEnemyComponents();
    RegisterLevelComponents();
}

}  // namespace game
