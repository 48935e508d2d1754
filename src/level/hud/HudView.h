#pragma once
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/RectTransform.h"
#include "framework/ui/AUIView.h"
#include "hero/input/JoystickView.h"
#include "ui/parts/ShortMessage.h"
#include "ui/window/Windows.h"

namespace game {

// What stands around a room on the screen: views/run/hud.
class HudView final : public framework::AUIView {
public:
    engine::Handle<engine::RectTransform> HPBars, ScrollingCombatText;  // things that follow figures
    engine::Handle<game::JoystickView> Joystick;
    engine::Handle<engine::Button> MenuButton;
    engine::Handle<game::Windows> Windows;  // in front of everything

    engine::Handle<engine::Label> Coins;  // of this run

    engine::Handle<engine::SceneObject> ExperienceBar;
    engine::Handle<engine::Picture> ExperienceFill;
    engine::Handle<engine::Label> LevelText;
    engine::Handle<engine::SceneObject> BossBar;  // in place of the experience
    engine::Handle<engine::Picture> BossFill, BossTrail;

    engine::Handle<engine::SceneObject> Wave;
    engine::Handle<engine::Label> WaveCounter, WaveCooldown;

    engine::Handle<engine::CanvasGroup> AbilityTooltip;
    engine::Handle<engine::Label> AbilityName, AbilityDescription;

    engine::Handle<engine::SceneObject> Hint, HintArrow;  // of the tutorial
    engine::Handle<engine::Label> HintText;

    engine::Handle<ShortMessage> Message;
    engine::Handle<engine::Picture> Splash;  // covers the room's first moment
};
COMPONENT(HudView, HPBars, ScrollingCombatText, Joystick, MenuButton, Windows, Coins, ExperienceBar,
          ExperienceFill, LevelText, BossBar, BossFill, BossTrail, Wave, WaveCounter, WaveCooldown,
          AbilityTooltip, AbilityName, AbilityDescription, Hint, HintArrow, HintText, Message, Splash)

}  // namespace game
