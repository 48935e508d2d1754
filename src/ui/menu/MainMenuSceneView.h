#pragma once
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Button.h"
#include "framework/ui/AUIView.h"
#include "ui/menu/MainScreenView.h"
#include "ui/parts/CharacterRenderer.h"
#include "ui/parts/ShortMessage.h"
#include "ui/parts/UICoinsAnimator.h"
#include "ui/window/Windows.h"

namespace game {

// The top of the scene "MainMenu".
class MainMenuSceneView final : public framework::AUIView {
public:
    engine::Handle<game::MainScreenView> MainScreenView;
    engine::Handle<game::Windows> Windows;
    engine::Handle<game::CharacterRenderer> CharacterRenderer;
    engine::Handle<UICoinsAnimator> CoinsAnimator;
    engine::Handle<ShortMessage> Message;
    engine::Handle<engine::SceneObject> UIBlock;  // takes all fingers while it is active
};
COMPONENT(MainMenuSceneView, MainScreenView, Windows, CharacterRenderer, CoinsAnimator, Message, UIBlock)

}  // namespace game
