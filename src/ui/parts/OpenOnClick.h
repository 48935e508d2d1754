#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "services/IWindow.h"
#include "ui/screen/MenuWindows.h"

namespace game {

// A button that opens a window, which `owner` then owns.
//
//     OpenOnClick(view->Settings, scope, Visit(), [this] { return SettingsWindow(Main()); });
template <class F>
void OpenOnClick(engine::Handle<engine::Button> button, framework::IDisposeProvider& scope,
                 framework::IDisposeProvider& owner, F create) {
    Subscribe(button->Clicked, scope, [&owner, create = std::move(create)] { create()->Open(owner); });
}

}  // namespace game
