#pragma once
#include "engine/core/Describe.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Button.h"
#include "engine/ui/RectTransform.h"
#include "framework/ui/AUIView.h"

namespace game {

// What stands around a room on the screen: views/hud.
class HudView final : public framework::AUIView {
public:
    engine::Handle<engine::RectTransform> HPBars, ScrollingCombatText;  // things that follow figures
    engine::Handle<engine::Button> MenuButton;
    engine::Handle<engine::SceneObject> Windows;  // in front of everything
};
DESCRIBE(HudView, HPBars, ScrollingCombatText, MenuButton, Windows)

}  // namespace game
