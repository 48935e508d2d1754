#include "journey/dialogs/JourneyEndWindow.h"

#include <algorithm>

#include "configuration/GameConfiguration.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/view/ViewConfiguration.h"
#include "framework/services/ILocalizationService.h"
#include "journey/dialogs/RunAbilities.h"
#include "meta/IMetaContext.h"
#include "meta/journey/IMetaCoreController.h"
#include "profile/IMetaState.h"
#include "profile/battlepass/IBattlePassState.h"
#include "profile/leagues/ILeaderboardsState.h"
#include "profile/leagues/LeagueState.h"
#include "run/IJourneyCtx.h"
#include "run/level/ILevelHud.h"
#include "services/AudioSystem.h"
#include "services/IGameCtx.h"
#include "services/IRootCtx.h"

namespace game {

using engine::Tween;

void JourneyEndWindow::OnOpen(engine::Handle<JourneyEndView> view, framework::IDisposeProvider& scope) {
    _view = view;
    scope.AddDisposable(Context().Hud().HoldPause());
    auto& journey = Context().JourneyCtx();
    _results = journey.CompleteJourney(_completed);
    journey.GameCtx().MetaContext().StoreLevelUpAfterCore(_results.MetaLevelIncreased());
    ShowResult();
    ShowButtons(scope);
    ShowHero(scope);
    view->Loot->Show(scope, _results.Awards, journey.GameCtx());
    view->Loot->Owner().SetActive(!_results.Awards.empty());
    Subscribe(view->TapButton->Clicked, scope, [this] { _show.Complete(); });
    journey.GameCtx().Audio().PlaySound(_completed ? "victory" : "defeat");
    Animate();
}

void JourneyEndWindow::ShowResult() {
    auto& journey = Context().JourneyCtx();
    const auto& texts = journey.GameCtx().LocalizationService();
    const auto skipped = journey.GameCtx().GameConfig().Logic().Constants.ABWorkaroundSkipRaids;
    _view->Won->SetActive(_completed);
    _view->Lost->SetActive(!_completed);
    _view->Title->SetText(texts.Localize(_completed ? "journey-end-won" : "journey-end-lost"));
    _view->ChapterNumber->Owner().SetActive(journey.Event().empty());
    _view->ChapterNumber->SetText(texts.Localize("journey-end-chapter", _results.ChapterIndex - skipped + 1));
    const auto rooms = std::max(0, _results.CompletedStages) + (_completed ? 1 : 0);
    _view->LevelNumber->SetText(std::to_string(rooms));
    _view->Rooms->SetText(texts.Localize(rooms == 1 ? "journey-end-stage" : "journey-end-stages"));
    _view->BestBlock->SetActive(_completed || _results.NewBest);
    _view->NewBest->SetText(
        texts.Localize(_completed ? "adventure-raid-completed" : "adventure-raid-new-best"));

    const auto& league = journey.GameCtx().MetaContext().State().Leaderboards().Raids();
    const bool counts = _results.LeaderboardPoints >= 1 && league.Status().Get() != LeagueStatus::Inactive;
    _view->LeaderboardPointsSection->SetActive(counts);
    _view->LeaderboardPoints->SetText("+" + std::to_string(_results.LeaderboardPoints));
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

void JourneyEndWindow::ShowHero(framework::IDisposeProvider& scope) {
    auto& journey = Context().JourneyCtx();
    _view->Figure->Initialize(journey.GameCtx());
    _view->Figure->ShowIn(_view->Hero);
    _view->Figure->ShowSelected(_completed);
    ShowAbilities(scope, journey, _view->Abilities);
    _view->Abilities->Owner().SetActive(!AbilitiesOf(journey).empty());
}

// ---- the show ----

void JourneyEndWindow::Animate() {
    constexpr float Step = 0.3f;
    _show = engine::Sequence();
    float at = 0.2f;
    for (const auto step : _view->Steps) {
        if (!step->ActiveSelf()) continue;
        _show.Insert(at, Appear(*step, glm::vec3(0), Step));
        at += Step * 0.7f;
    }
    AnimateLevel(_show, at);
    if (_view->Loot->Owner().ActiveSelf()) {
        _show.Insert(at, Appear(_view->Loot->Owner(), {1, 0, 1}, Step));
        _view->Loot->Reveal(_show, at + Step);
    }
    _show.SetRealTime().LinkTo(_view);
}

void JourneyEndWindow::ShowLevel(std::int32_t level, float progress) {
    _view->PlayerLevel->SetText(std::to_string(level));
    _view->ExProgressBar->SetFillAmount(progress);
}

void JourneyEndWindow::AnimateLevel(const engine::Sequence& show, float at) {
    constexpr float Seconds = 1;
    const auto fill = [this, &show](float from, std::int32_t level, float before, float after) {
        show.Insert(from, Tween::Between(before, after, Seconds, [this, level](float progress) {
                              ShowLevel(level, progress);
                          }).SetEase(engine::Easing::InOutCubic));
    };
    ShowLevel(_results.LevelBeforeJourney, _results.LevelProgressBeforeJourney);
    _view->Experience->SetText("+" + std::to_string(_results.Experience));
    _view->Experience->Owner().SetActive(_results.Experience > 0);
    if (!_results.MetaLevelIncreased()) {
        return fill(at, _results.LevelAfterJourney, _results.LevelProgressBeforeJourney,
                    _results.LevelProgressAfterJourney);
    }
    fill(at, _results.LevelBeforeJourney, _results.LevelProgressBeforeJourney, 1);
    fill(at + Seconds, _results.LevelAfterJourney, 0, _results.LevelProgressAfterJourney);
    show.InsertCallback(at + Seconds,
                        [this] { Context().JourneyCtx().GameCtx().Audio().PlaySound("level_up_meta"); });
}

// ---- the end ----

void JourneyEndWindow::TakeRewards(bool withAd) {
    if (std::exchange(_taking, true)) return;
    _show.Complete();
    auto& journey = Context().JourneyCtx();
    journey.GameCtx().MetaContext().Core().ProcessJourneyRewards(withAd).Then(
        *this, [this, &journey](const Result<Awards>& taken) {
            // A film that wasn't watched gives nothing; the player may choose again.
            if (!taken && taken.Why() == Refusal::AdNotWatched) {
                _taking = false;
                return;
            }
            journey.GameCtx().RootCtx().ShowLoader().Then(
                *this, [&journey](framework::Unit) { journey.OpenMainMenu(); });
        });
}

}  // namespace game
