#include "configuration/view/ViewConfiguration.h"
#include "journey/dialogs/RunAbilities.h"
#include "meta/journey/MetaCoreController.h"
#include "profile/battlepass/BattlePassState.h"
#include "run/RunWindows.h"
#include "services/IRootCtx.h"
#include "ui/parts/CharacterRenderer.h"
#include "ui/parts/RunResult.h"
#include "ui/window/RunWindow.h"

namespace game {
namespace {

struct JourneyEndView final : View {
    Handle<RunResultView> Result;
    Handle<CharacterRenderer> Figure;
    Button Take, TakeBonus;
    Text TakeText;
    Widget TakeBonusAd, TakeBonusBattlepass;
};
COMPONENT(JourneyEndView, Result, Figure, Take, TakeBonus, TakeText, TakeBonusAd, TakeBonusBattlepass)

// The run is in the profile when it opens; what it brought is given once, however often one taps.
class JourneyEndContext final : public RunWindow<JourneyEndView> {
public:
    JourneyEndContext(ILevelCtx& level, bool completed)
        : RunWindow(level, level.JourneyCtx().GameCtx().GameConfig().View().JourneyEndView.Path()),
          _completed(completed) {}

private:
    void OnOpen(Handle<JourneyEndView> view, Scope& scope) override;
    void OnClosed() override;
    void OnCloseButton() override {}
    void ShowButtons(Scope& scope);
    void TakeRewards(bool withAd);

    bool _completed;
    bool _taking = false;
    Handle<JourneyEndView> _view;
};

void JourneyEndContext::OnOpen(Handle<JourneyEndView> view, Scope& scope) {
    constexpr RunResultView::Pace Pace{0.3f, 0.21f, {0.35f, 0.25f, 0.25f, 0.7f}};
    _view = view;
    const auto results = Journey().CompleteJourney(_completed);
    Meta().StoreLevelUpAfterCore(results.MetaLevelIncreased());
    ShowButtons(scope);
    ShowAbilities(scope, Journey(), view->Result->Abilities);
    view->Result->Abilities->Owner().SetActive(!AbilitiesOf(Journey()).empty());
    view->Figure->Initialize(Game());
    view->Result->Open(scope, Game(), *view->Figure, _completed);
    view->Result->Show(scope, results, Pace);
}

// The season's pass brings the bonus without a film: then nobody wants the plain button. It is the only one
// when there is nothing to multiply.
void JourneyEndContext::ShowButtons(Scope& scope) {
    const bool hasBonus = Meta().Core().CanMultiplyRewards();
    framework::Localize(*_view->TakeText, hasBonus ? "journey-end-take" : "journey-end-go-on");
    _view->TakeBonus->Owner().SetActive(hasBonus);
    Profile().BattlePass().AdsDisabled().Subscribe(scope, [view = _view, hasBonus](bool noAds) {
        view->Take->Owner().SetActive(!noAds || !hasBonus);
        view->TakeBonusAd->SetActive(!noAds);
        view->TakeBonusBattlepass->SetActive(noAds);
    });
    Subscribe(_view->Take->Clicked, scope, [this] { TakeRewards(false); });
    Subscribe(_view->TakeBonus->Clicked, scope, [this] { TakeRewards(true); });
}

void JourneyEndContext::TakeRewards(bool withAd) {
    if (std::exchange(_taking, true)) return;
    _view->Result->Finish();
    Meta().Core().ProcessJourneyRewards(withAd).Then(*this, [this, withAd](const Result<Awards>& taken) {
        // A film that wasn't watched gives nothing; the player may choose again.
        if (!taken && taken.Why() == Refusal::AdNotWatched) {
            _taking = false;
            return;
        }
        // The menu tells only what hasn't been seen here: what the film added. A late film's tells itself.
        if (!withAd || !taken) Meta().CheckAwardsAfterCore();
        Game().RootCtx().ShowLoader().Then(*this, [this](Unit) { Journey().OpenMainMenu(); });
    });
}

// Its buttons lead to the menu, so it has closed only when it couldn't be shown.
void JourneyEndContext::OnClosed() {
    Meta().Core().ProcessJourneyRewards(false);
    Meta().CheckAwardsAfterCore();
    Level().ExitFromJourney();
}

}  // namespace

Window<> JourneyEndWindow(ILevelCtx& level, bool completed) {
    return Make<JourneyEndContext>(level, completed);
}

const NamedRunWindow Won("won", [](auto& level) { return JourneyEndWindow(level, true); });
const NamedRunWindow Lost("lost", [](auto& level) { return JourneyEndWindow(level, false); });

}  // namespace game
