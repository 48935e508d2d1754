#pragma once
#include "engine/tween/Tween.h"
#include "journey/dialogs/JourneyEndView.h"
#include "meta/journey/JourneyCompletionResults.h"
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
    void OnCloseButton() override {}
    void ShowResult();
    void ShowButtons(framework::IDisposeProvider& scope);
    void ShowHero(framework::IDisposeProvider& scope);

    void Animate();
    // From the level before the run to the one after it.
    void AnimateLevel(const engine::Sequence& show, float at);
    void ShowLevel(std::int32_t level, float progress);

    void TakeRewards(bool withAd);

    bool _completed;
    bool _taking = false;
    engine::Handle<JourneyEndView> _view;
    JourneyCompletionResults _results;
    engine::Sequence _show;
};

}  // namespace game
