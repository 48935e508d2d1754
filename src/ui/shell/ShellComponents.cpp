#include "ui/shell/ShellComponents.h"

#include "engine/scene/ComponentTypes.h"
#include "ui/shell/AppearDialogAnimator.h"
#include "ui/shell/ClosesWindow.h"
#include "ui/shell/MainMenuSceneView.h"
#include "ui/shell/Spin.h"
#include "ui/shell/Windows.h"

namespace game {

void RegisterShellComponents() {
    using engine::ComponentTypes;
    ComponentTypes::Add<AppearDialogAnimator>("AppearDialogAnimator");
    ComponentTypes::Add<ClosesWindow>("ClosesWindow");
    ComponentTypes::Add<MainMenuSceneView>("MainMenuSceneView");
    ComponentTypes::Add<Spin>("Spin");
    ComponentTypes::Add<Windows>("Windows");
}

}  // namespace game
