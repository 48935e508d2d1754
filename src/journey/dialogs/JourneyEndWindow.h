#pragma once
#include "journey/dialogs/JourneyEndView.h"
#include "run/level/ILevelCtx.h"
#include "ui/window/AWindow.h"

namespace game {

// The moment that the player has worked for: how far he came, what it brought, and the button to take it. The
// run is in the profile by then; what it brought is given once, however often one taps.
class JourneyEndWindow final : public AWindow<JourneyEndView, framework::Unit, ILevelCtx> {
public:
    JourneyEndWindow(ILevelCtx& level, bool completed)
        : AWindow(level, "views/run/journey-end"), _completed(completed) {}

private:
    void OnOpen(engine::Handle<JourneyEndView> view, framework::IDisposeProvider& scope) override;
    void OnClosed() override;
    void OnCloseButton() override {}
    void ShowButtons(framework::IDisposeProvider& scope);
    void TakeRewards(bool withAd);

    bool _completed;
    bool _taking = false;
    engine::Handle<JourneyEndView> _view;
};

}  // namespace game
