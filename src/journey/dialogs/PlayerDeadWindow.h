#pragma once
#include "engine/tween/Tween.h"
#include "framework/lifetime/Lent.h"
#include "framework/operations/IOperation.h"
#include "journey/dialogs/PlayerDeadView.h"
#include "run/level/ILevelCtx.h"
#include "ui/window/AWindow.h"

namespace game {

class IMetaContext;

// The hero is dead, and the player may bring him back, once in a run: for a film, a match or gems. Whoever
// lets the time run out or goes away has lost the run.
class PlayerDeadWindow final : public AWindow<PlayerDeadView, framework::Unit, ILevelCtx> {
public:
    explicit PlayerDeadWindow(ILevelCtx& level) : AWindow(level, "views/run/player-dead") {}

private:
    // One outcome only, whatever the player taps and the film answers while it is on its way.
    enum class State { Counting, Waiting, Done };

    void OnOpen(engine::Handle<PlayerDeadView> view, framework::IDisposeProvider& scope) override;
    void OnCloseButton() override { Refuse(); }
    void OnClosed() override { Refuse(); }  // when it couldn't be shown
    void OfferWaysBack(framework::IDisposeProvider& scope);
    void Count();
    void Tick();
    // Stops the clock while the answer is on its way; a refusal starts it anew.
    void Ask(const framework::Callback<framework::Promise<bool>()>& pay);
    void TakeFree();
    void Revive();
    void Refuse();

    IMetaContext& Meta() const;

    engine::Handle<PlayerDeadView> _view;
    State _state = State::Counting;
    std::int32_t _secondsLeft = 0;
    framework::Lent<framework::IOperation<>> _clock;
    engine::Tween _shrinking;
};

}  // namespace game
