#include "journey/dialogs/JourneyEndWindow.h"

#include <algorithm>

#include "configuration/GameConfiguration.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/view/ViewConfiguration.h"
#include "framework/services/ILocalizationService.h"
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
#include "ui/parts/JourneyAwardEntry.h"
#include "ui/parts/Show.h"

namespace game {

using engine::Tween;

namespace {

// What a film can't multiply stands apart.
bool IsDoublable(const Award& award) {
    return std::holds_alternative<SoftCurrencyAward>(award) ||
           std::holds_alternative<HardCurrencyAward>(award) || std::holds_alternative<TabletAward>(award) ||
           std::holds_alternative<MaterialAward>(award) || std::holds_alternative<EnergyAward>(award) ||
           std::holds_alternative<TicketAward>(award);
}

// Grows to its full size.
Tween Appear(engine::SceneObject& object, const glm::vec3& from, float seconds) {
    object.SetLocalScale(from);
    return Tween::Between(from, glm::vec3(1), seconds,
                          [object = engine::Handle(&object)](const glm::vec3& now) {
                              if (object) object->SetLocalScale(now);
                          })
        .SetEase(engine::Easing::OutBack);
}

}  // namespace

void JourneyEndWindow::OnOpen(engine::Handle<JourneyEndView> view, framework::IDisposeProvider& scope) {
    _view = view;
    scope.AddDisposable(Context().Hud().HoldPause());
    auto& journey = Context().JourneyCtx();
    _results = journey.CompleteJourney(_completed);
    journey.GameCtx().MetaContext().StoreLevelUpAfterCore(_results.MetaLevelIncreased());
    ShowResult();
    ShowButtons(scope);
    BindAwards(scope);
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
    _view->LevelNumber->SetText(std::to_string(std::max(0, _results.CompletedStages) + (_completed ? 1 : 0)));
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

void JourneyEndWindow::BindAwards(framework::IDisposeProvider& scope) {
    Awards items{ExperienceAward{_results.Experience}}, others;
    for (const auto& award : _results.Awards) (IsDoublable(award) ? others : items).push_back(award);
    const auto& game = Context().JourneyCtx().GameCtx();
    const auto bind = [&game](const Award& award, auto cell, auto& ofCell) {
        ofCell.AddDisposable(framework::Make<JourneyAwardEntryPresenter>(award, game)->Bind(cell));
    };
    Show::List<JourneyAwardEntryUIView>(scope, items, _view->ItemAwards, bind);
    Show::List<JourneyAwardEntryUIView>(scope, others, _view->OtherAwards, bind);
}

// ---- the show ----

void JourneyEndWindow::Animate() {
    constexpr float Step = 0.3f, Cell = 0.25f;
    _show = engine::Sequence();
    float at = 0.2f;
    for (const auto step : _view->Steps) {
        if (!step->ActiveSelf()) continue;
        _show.Insert(at, Appear(*step, glm::vec3(0), Step));
        at += Step * 0.7f;
    }
    AnimateLevel(_show, at);
    _show.Insert(at, Appear(*_view->Loot, {1, 0, 1}, Step));
    at += Step;
    std::vector<JourneyAwardEntryUIView*> cells;
    _view->ItemAwards->Owner().GetComponentsInChildren(cells);
    _view->OtherAwards->Owner().GetComponentsInChildren(cells);
    // A long list moves along with them.
    _show.Insert(at, Tween::Between(1.0f, 0.0f, Cell * static_cast<float>(cells.size()),
                                    [list = _view->LootList](float left) {
                                        if (list) list->SetNormalisedPosition({0, left});
                                    }));
    for (auto* cell : cells) {
        Reveal(_show, at, *cell);
        at += Cell;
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
    if (!_results.MetaLevelIncreased()) {
        return fill(at, _results.LevelAfterJourney, _results.LevelProgressBeforeJourney,
                    _results.LevelProgressAfterJourney);
    }
    fill(at, _results.LevelBeforeJourney, _results.LevelProgressBeforeJourney, 1);
    fill(at + Seconds, _results.LevelAfterJourney, 0, _results.LevelProgressAfterJourney);
    show.InsertCallback(at + Seconds,
                        [this] { Context().JourneyCtx().GameCtx().Audio().PlaySound("level_up_meta"); });
}

// The reward lands, and then its number counts up.
void JourneyEndWindow::Reveal(const engine::Sequence& show, float at, JourneyAwardEntryUIView& cell) {
    show.Insert(at, Appear(cell.Owner(), glm::vec3(0), 0.35f));
    const bool isItem = cell.Type == AwardViewType::Item;
    if (isItem) {
        const auto& ui = Context().JourneyCtx().GameCtx().GameConfig().View().UI;
        show.Insert(at + 0.25f, cell.ItemAward->Unveil(ui.RarityColors.at(cell.Rarity)));
    }
    const auto count = isItem ? cell.ItemAward->Count : cell.ResouceAward->Count;
    if (!count || cell.Count < 1) return;
    show.InsertCallback(at + 0.25f, [count] { count->Owner().SetActive(true); });
    if (cell.Count == 1) return;
    show.Insert(at + 0.25f, Tween::Between(1, cell.Count, 0.7f, [count](std::int32_t now) {
                                count->SetText("x" + std::to_string(now));
                            }).SetEase(engine::Easing::OutCubic));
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
