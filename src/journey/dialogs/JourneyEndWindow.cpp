#include "journey/dialogs/JourneyEndWindow.h"

#include "journey/dialogs/RunAbilities.h"
#include "meta/IMetaContext.h"
#include "meta/journey/MetaCoreController.h"
#include "profile/IMetaState.h"
#include "profile/battlepass/BattlePassState.h"
#include "run/IJourneyCtx.h"
#include "run/level/ILevelHud.h"
#include "services/IGameCtx.h"
#include "services/IRootCtx.h"

namespace game {

void JourneyEndWindow::OnOpen(engine::Handle<JourneyEndView> view, framework::IDisposeProvider& scope) {
    constexpr RunResultView::Pace Pace{0.3f, 0.21f, {0.35f, 0.25f, 0.25f, 0.7f}};
    _view = view;
    scope.AddDisposable(Context().Hud().HoldPause());
    auto& journey = Context().JourneyCtx();
    const auto results = journey.CompleteJourney(_completed);
    journey.GameCtx().MetaContext().StoreLevelUpAfterCore(results.MetaLevelIncreased());
    ShowButtons(scope);
    ShowAbilities(scope, journey, view->Result->Abilities);
    view->Result->Abilities->Owner().SetActive(!AbilitiesOf(journey).empty());
    view->Figure->Initialize(journey.GameCtx());
    view->Result->Open(scope, journey.GameCtx(), *view->Figure, _completed);
    view->Result->Show(scope, results, Pace);
}

// The season's pass brings the bonus without a film: then nobody wants the plain button.
void JourneyEndWindow::ShowButtons(framework::IDisposeProvider& scope) {
    const auto& pass = Context().JourneyCtx().GameCtx().MetaContext().State().BattlePass();
    pass.AdsDisabled().Subscribe(scope, [view = _view](bool noAds) {
        view->Take->Owner().SetActive(!noAds);
        view->TakeBonusAd->SetActive(!noAds);
        view->TakeBonusBattlepass->SetActive(noAds);
    });
    Subscribe(_view->Take->Clicked, scope, [this] { TakeRewards(false); });
    Subscribe(_view->TakeBonus->Clicked, scope, [this] { TakeRewards(true); });
}

void JourneyEndWindow::TakeRewards(bool withAd) {
    if (std::exchange(_taking, true)) return;
    _view->Result->Finish();
    auto& journey = Context().JourneyCtx();
    journey.GameCtx().MetaContext().Core().ProcessJourneyRewards(withAd).Then(
        *this, [this, &journey, withAd](const Result<Awards>& taken) {
            // A film that wasn't watched gives nothing; the player may choose again.
            if (!taken && taken.Why() == Refusal::AdNotWatched) {
                _taking = false;
                return;
            }
            // The menu tells only what hasn't been seen here: what the film added.
            if (!withAd) journey.GameCtx().MetaContext().CheckAwardsAfterCore();
            journey.GameCtx().RootCtx().ShowLoader().Then(
                *this, [&journey](framework::Unit) { journey.OpenMainMenu(); });
        });
}

// Its buttons lead to the menu, so it has closed only when it couldn't be shown.
void JourneyEndWindow::OnClosed() {
    auto& meta = Context().JourneyCtx().GameCtx().MetaContext();
    meta.Core().ProcessJourneyRewards(false);
    meta.CheckAwardsAfterCore();
    Context().ExitFromJourney();
}

}  // namespace game
