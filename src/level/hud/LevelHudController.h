#pragma once
#include "engine/tween/Tween.h"
#include "framework/lifetime/ADisposable.h"
#include "level/hud/HudView.h"
#include "run/level/ILevelHud.h"

namespace game {

class IGameCtx;
class ILevelCtx;

// Shows on the HUD what the level tells it, and makes the room stand still while a window is open.
class LevelHudController final : public framework::ADisposable, public ILevelHud {
public:
    LevelHudController(ILevelCtx& level, engine::Handle<HudView> view);

    const engine::Handle<HudView>& View() const { return _view; }

    engine::Handle<game::JoystickView> JoystickView() const override { return _view->Joystick; }
    engine::Handle<engine::Button> MenuButton() const override { return _view->MenuButton; }
    [[nodiscard]] std::shared_ptr<framework::IDisposable> HoldPause() override;
    framework::ReadOnlyProperty<bool> Pause() const override { return _pause; }
    void ShowCoins(std::int32_t coins) override;
    void OnAbilityIncreased(configuration::PlayerAbilityId ability, std::int32_t level) override;

    // part: of the way to the next level, from 0 to 1.
    void ShowExperience(std::int32_t level, float part, bool isHighestLevel);
    void PulseExperience();
    // For levels whose enemies' health is shown as that of one: a boss. Without any left, experience is
    // shown again.
    void StartBoss();
    void UpdateCompletionView(std::int64_t health, std::int64_t maximum);
    void ShowWave(std::int32_t wave, std::int32_t count, std::int32_t secondsToNext);
    void HideWave();
    // What to do next. It stays until there is another one; isAhead: up the road, where an arrow points.
    void ShowHint(const std::string& key, bool isAhead);
    // Something to know, for a few seconds.
    void Mention(const std::string& title, const std::string& text);
    // In front of all windows, by the text's key, until it goes by itself.
    void Refuse(const std::string& key);
    void StopSaying() { _view->Message->Hide(); }

    void Update(float deltaTime);

private:
    void ReleasePause();

    IGameCtx& _game;
    engine::Handle<HudView> _view;
    int _holds = 0;
    framework::ReactiveProperty<bool> _pause;
    engine::Tween _tooltip, _bossShake, _experiencePulse;
};

}  // namespace game
