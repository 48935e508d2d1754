#pragma once
#include "app/AudioController.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Picture.h"
#include "ui/window/Windows.h"

namespace game {

// What covers the whole screen while the game starts, changes scenes or is busy. The first scene holds it.
class RootView final : public engine::Component {
public:
    engine::Handle<AudioController> Audio;
    engine::Handle<engine::CanvasGroup> Loader, Splash;
    engine::Handle<engine::SceneObject> Spinner;
    engine::Handle<engine::Picture> LoaderProgress;  // on the splash
    engine::Handle<game::Windows> Windows;
    engine::Handle<engine::Canvas> Canvas;
    float SplashFadeDuration = 0.5f;  // seconds
};

COMPONENT(RootView, Audio, Loader, Splash, Spinner, LoaderProgress, Windows, Canvas, SplashFadeDuration)

}  // namespace game
