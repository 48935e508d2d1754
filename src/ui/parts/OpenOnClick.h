#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "ui/window/IWindow.h"
#include "ui/window/MenuWindows.h"

namespace game {

// A button that opens a window, which `owner` then owns. It is hidden as long as the game doesn't have that
// window.
//
//     OpenOnClick(view->Settings, scope, Visit(), [this] { return SettingsWindow(Main()); });
template <class F>
void OpenOnClick(engine::Handle<engine::Button> button, framework::IDisposeProvider& scope,
                 framework::IDisposeProvider& owner, F create) {
    button->Owner().SetActive(!create()->IsMissing());
    Subscribe(button->Clicked, scope, [&owner, create = std::move(create)] { create()->Open(owner); });
}

}  // namespace game
