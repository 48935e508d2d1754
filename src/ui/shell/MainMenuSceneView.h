/*
 * Gathers handles to the parts of the menu scene in one view, and lists the same fields again in
 * DESCRIBE, so the two lists have to be changed together.
 */
#pragma once
#include "engine/core/Describe.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Button.h"
#include "framework/ui/AUIView.h"
#include "ui/shell/Windows.h"
#include "ui/shell/menu/CharacterRenderer.h"
#include "ui/shell/menu/MainScreenView.h"
#include "ui/shell/parts/UICoinsAnimator.h"

namespace game {

// The top of the scene "MainMenu".
class MainMenuSceneView final : public framework::AUIView {
public:
    // The type is written with game:: because the field has the same name, which would otherwise
    // hide the type inside the class. CoinsAnimator differs from its type and needs no prefix.
    engine::Handle<game::MainScreenView> MainScreenView;
    engine::Handle<game::Windows> Windows;
    engine::Handle<game::CharacterRenderer> CharacterRenderer;
    engine::Handle<UICoinsAnimator> CoinsAnimator;
    engine::Handle<engine::SceneObject> UIBlock;  // takes all fingers while it is active
    engine::Handle<engine::Button> UIBlockButton;
};
DESCRIBE(MainMenuSceneView, MainScreenView, Windows, CharacterRenderer, CoinsAnimator, UIBlock, UIBlockButton)

}  // namespace game
