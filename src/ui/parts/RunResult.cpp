/*
 * Plays the result of a run as one sequence: the steps pop up, then the level bar fills while the
 * loot lands. Open has to come first, as it stores the game and the outcome that Show reads. Show
 * sets texts and visibility before it builds the sequence, because what is switched off gets no
 * place in it. A tap calls Finish, which completes the sequence instead of dropping it, so that
 * the final state is reached.
 */
#include "ui/parts/RunResult.h"

#include <algorithm>

#include "configuration/GameConfiguration.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "framework/lifetime/DeferredDisposable.h"
#include "framework/services/ILocalizationService.h"
#include "services/AudioSystem.h"
#include "services/IGameCtx.h"
#include "ui/parts/ChapterTexts.h"
#include "ui/parts/CharacterRenderer.h"

namespace game {

using engine::Tween;

void RunResultView::Open(framework::IDisposeProvider& scope, const IGameCtx& game, CharacterRenderer& figure,
                         bool completed) {
    _game = &game;
    _completed = completed;
    figure.ShowIn(Hero);
    figure.ShowSelected(completed);
    Subscribe(TapButton->Clicked, scope, [this] {
        // It may be playing already; Finish merely keeps it from starting.
        _game->Audio().StopSound("level_up_meta");
        Finish();
    });
    scope.AddDisposable(framework::Make<framework::DeferredDisposable>([this] { _show.Kill(); }));
}

void RunResultView::Show(framework::IDisposeProvider& scope, const JourneyCompletionResults& results,
                         const Pace& pace) {
    // An earlier show must end before its state is replaced, or its last callback could clear
    // _moving in the middle of the new one.
    Finish();
    _results = results;
    ShowTexts();
    Loot->Show(scope, results.Awards, *_game);
    Loot->Owner().SetActive(!results.Awards.empty());
    _game->Audio().PlaySound(_completed ? "victory" : "defeat");

    _show = engine::Sequence();
    float at = pace.StepEvery;  // the window comes first
    for (const auto step : Steps) {
        // A hidden step takes no time, so it leaves no gap between its neighbours.
        if (!step->ActiveSelf()) continue;
        _show.Insert(at, Appear(*step, glm::vec3(0), pace.Step));
        at += pace.StepEvery;
    }
    // `at` isn't moved on, so the bar fills while the loot appears.
    AnimateLevel(at);
    if (Loot->Owner().ActiveSelf()) {
        // Unfolds from zero height at full width; the rewards start once that is done.
        _show.Insert(at, Appear(Loot->Owner(), {1, 0, 1}, pace.Step));
        at = Loot->Reveal(_show, at + pace.Step, pace.Rewards);
    }
    _moving = true;
    _show.InsertCallback(at, [this] { _moving = false; });
    _show.SetRealTime().LinkTo(engine::Handle(this));
}

void RunResultView::Finish() {
    // Set just while Complete runs the callbacks that are left, so that the one for the level-up
    // sound stays silent.
    _isSkipped = true;
    _show.Complete();
    _isSkipped = false;
}

void RunResultView::ShowTexts() {
    const auto& texts = _game->LocalizationService();
    Won->SetActive(_completed);
    Lost->SetActive(!_completed);
    Title->SetText(texts.Localize(_completed ? "journey-end-won" : "journey-end-lost"));
    ChapterNumber->Owner().SetActive(_results.ChapterIndex >= 0);
    ChapterNumber->SetText(
        texts.Localize("journey-end-chapter", game::ChapterNumber(*_game, _results.ChapterIndex)));
    // A win adds the last room: 9 completed stages show 10 when won, 9 when lost. A negative
    // number counts as 0.
    const auto rooms = std::max(0, _results.CompletedStages) + (_completed ? 1 : 0);
    LevelNumber->SetText(std::to_string(rooms));
    Rooms->SetText(texts.Localize(rooms == 1 ? "journey-end-stage" : "journey-end-stages"));
    BestBlock->SetActive(_completed || _results.NewBest);
    NewBest->SetText(texts.Localize(_completed ? "adventure-raid-completed" : "adventure-raid-new-best"));

    LeaderboardPointsSection->SetActive(_results.LeaderboardPoints >= 1);
    LeaderboardPoints->SetText("+" + std::to_string(_results.LeaderboardPoints));
    Experience->SetText("+" + std::to_string(_results.Experience));
    Experience->Owner().SetActive(_results.Experience > 0);
}

void RunResultView::ShowLevel(std::int32_t level, float progress) {
    PlayerLevel->SetText(std::to_string(level));
    ExProgressBar->SetFillAmount(progress);
}

// From level 4 at 0.6 to level 5 at 0.3 the bar goes from 0.6 to 1 in the first second, and from 0
// to 0.3 as level 5 in the next. Levels in between aren't shown: from 4 to 7 the number jumps.
void RunResultView::AnimateLevel(float at) {
    constexpr float Seconds = 1;
    const auto fill = [this](float from, std::int32_t level, float before, float after) {
        _show.Insert(from, Tween::Between(before, after, Seconds, [this, level](float progress) {
                               ShowLevel(level, progress);
                           }).SetEase(engine::Easing::InOutCubic));
    };
    const auto& run = _results;
    // Shown now, since the first tween starts only at `at`.
    ShowLevel(run.LevelBeforeJourney, run.LevelProgressBeforeJourney);
    if (!run.MetaLevelIncreased()) {
        return fill(at, run.LevelAfterJourney, run.LevelProgressBeforeJourney, run.LevelProgressAfterJourney);
    }
    fill(at, run.LevelBeforeJourney, run.LevelProgressBeforeJourney, 1);
    fill(at + Seconds, run.LevelAfterJourney, 0, run.LevelProgressAfterJourney);
    // Sounds at the moment when the bar is full and the new level appears.
    _show.InsertCallback(at + Seconds, [this] {
        if (!_isSkipped) _game->Audio().PlaySound("level_up_meta");
    });
}

}  // namespace game
