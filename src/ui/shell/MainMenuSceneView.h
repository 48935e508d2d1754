#pragma once
#include "framework/ui/AUIView.h"

namespace game {

// The top of the scene "MainMenu".
class MainMenuSceneView final : public framework::AUIView {};

}  // namespace game
