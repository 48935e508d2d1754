#pragma once
#include "journey/dialogs/PauseView.h"
#include "run/level/ILevelCtx.h"
#include "ui/window/AWindow.h"

namespace game {

class IGameCtx;

// The run at a rest: how far the player is, what the hero has learned and found, the sounds, and the way out.
class PauseWindow final : public AWindow<PauseView, framework::Unit, ILevelCtx> {
public:
    explicit PauseWindow(ILevelCtx& level) : AWindow(level, "views/run/pause") {}

private:
    void OnOpen(engine::Handle<PauseView> view, framework::IDisposeProvider& scope) override;
    void ShowProgress(const PauseView& view) const;
    void ShowAbilities(const PauseView& view, framework::IDisposeProvider& scope) const;
    void ShowRewards(const PauseView& view, framework::IDisposeProvider& scope) const;
    void BindSounds(const PauseView& view, framework::IDisposeProvider& scope) const;
    void LeaveRun();

    IGameCtx& Game() const;
};

// Opens the pause menu by the HUD's button, and when the player looks elsewhere during a fight. Lives as long
// as the level.
class PauseMenu final : public framework::ADisposable {
public:
    explicit PauseMenu(ILevelCtx& level);

private:
    void Open();

    ILevelCtx& _level;
};

}  // namespace game
