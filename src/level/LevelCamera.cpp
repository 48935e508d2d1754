#include "level/LevelCamera.h"

#include <algorithm>

#include "combat/feedback/CameraFollowSys.h"
#include "configuration/GameConfiguration.h"
#include "engine/core/Text.h"
#include "engine/ui/UiSystem.h"
#include "level/LevelRoom.h"
#include "level/LevelSceneView.h"
#include "level/LevelStart.h"
#include "run/level/ILevelCtx.h"
#include "services/IGameCtx.h"

namespace game {
namespace {

constexpr float PhoneAspect = 0.5625f;  // for which the scene's camera is set up
constexpr float WidestAspect = 0.75f;

}  // namespace

LevelCamera::LevelCamera(const ILevelCtx& level, const LevelRoom& room, const LevelStart& start,
                         CameraFollowSys& follow)
    : _room(room),
      _start(start),
      _follow(follow),
      _phoneSize(start.Scene->MainCamera->OrthographicSize),
      _withHints(level.IsTutorial()) {
    engine::Camera& camera = *start.Scene->MainCamera;
    const auto& configuration = level.GameCtx().GameConfig();
    const std::string& wanted = configuration.Logic().Constants.Luster;
    for (const auto& profile : configuration.View().PostProcessingProfiles) {
        if (wanted.empty() || !engine::SameIgnoringCase(profile.Name, wanted)) continue;
        camera.Post = profile.Effects;
        break;
    }
    camera.Post.water = start.Level.WaterEffect;
    FitWindow();
}

bool LevelCamera::FitWindow() {
    const auto& ui = engine::UiSystem::Get();
    if (ui.CanvasSize() == _canvas && ui.SafeInsets() == _insets) return false;
    _canvas = ui.CanvasSize();
    _insets = ui.SafeInsets();
    engine::Camera& camera = *_start.Scene->MainCamera;
    const float width = std::min(1.0f, WidestAspect * _canvas.y / _canvas.x);
    camera.Viewport = {(1 - width) / 2, 0, width, 1};
    camera.OrthographicSize = _phoneSize * (PhoneAspect / camera.Aspect());
    if (_room.Gates()) KeepInPicture();
    if (_showsRoad) ShowRoadAhead();
    _follow.CatchUp();
    return true;
}

// The picture ends a step behind the far wall, below what the HUD shows there, and at the near one, above the
// stick.
void LevelCamera::KeepInPicture() {
    constexpr float TopPanel = 130, Hints = 290;  // canvas units
    constexpr float Stick = 440;                  // likewise: so high it lies, with a thumb on it
    constexpr float BehindGates = 3.2f;           // metres, with the height of the wall that they are in
    const auto& ui = engine::UiSystem::Get();
    const auto ahead = [&](float height) {
        return _start.Scene->MainCamera->ScreenToGround(ui.ToWindow({0, height})).z -
               _start.Scene->CameraRoot->Position().z;
    };
    const float edge = ui.CanvasSize().y / 2;
    const float top = edge - ui.SafeInsets().y - (_withHints ? Hints : TopPanel);
    _nearest = _room.NearEnd() - ahead(ui.SafeInsets().w + Stick - edge);
    const float farthest = _room.Gates()->Owner().Position().z + BehindGates - ahead(top);
    // Of what a tall phone has to spare, half lies ahead.
    _follow.StopAt(_nearest, farthest + std::max(0.0f, *_nearest - farthest) / 2);
}

void LevelCamera::ShowRoadAhead() {
    _showsRoad = true;
    _follow.StopAt(_nearest, {});
}

}  // namespace game
