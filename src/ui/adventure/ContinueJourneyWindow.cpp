/*
 * Shows how far a saved run got and what it earned, then resumes it or gives it up. OnOpen fills
 * the view from the saved state and connects the two buttons. Resume passes that state to the
 * loader, while Discard clears the save, reports the exit and closes the window. Both check
 * _decided first, so whichever comes first wins.
 */
#include "ui/adventure/ContinueJourneyWindow.h"

#include "configuration/ConfigurationExtensions.h"
#include "configuration/GameConfiguration.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "meta/IMetaContext.h"
#include "meta/analytics/IAnalyticsController.h"
#include "run/RunAwards.h"
#include "services/GameProgressSaveService.h"
#include "ui/shell/parts/LoadJourney.h"

namespace game {

void ContinueJourneyWindow::OnOpen(engine::Handle<DialogContinueJourneyUIView> view,
                                   framework::IDisposeProvider& scope) {
    const auto& game = Context().GameCtx();
    const auto& chapter = *configuration::FindRaid(game.GameConfig().Logic(), _run.Raid);
    const std::span stages = configuration::StagesOf(chapter, _run.GameDifficulty);
    // LevelIndex counts from zero, so the one added takes in the current stage: index 2 counts the
    // rooms of the first three stages.
    const auto at = configuration::CountRooms(stages.first(std::size_t(_run.LevelIndex) + 1));
    const auto total = configuration::CountRooms(stages);
    view->LevelProgressText->SetText(std::to_string(at) + "/" + std::to_string(total));
    view->Progress->SetFillAmount(static_cast<float>(at) / static_cast<float>(total));
    Awards found = AwardsOf(_run.RewardState);
    std::erase_if(found, [](const Award& award) {  // what leads to other runs isn't loot of this one
        return std::holds_alternative<TicketAward>(award) || std::holds_alternative<TokenAward>(award);
    });
    scope.AddDisposable(
        AwardEntryPresenter::BindAwardsCollection(game, nullptr, view->AwardCollection, std::move(found)));
    Subscribe(view->ButtonStart->Clicked, scope, [this] { Resume(); });
    Subscribe(view->ButtonDiscard->Clicked, scope, [this] { Discard(); });
}

void ContinueJourneyWindow::Resume() {
    // The exchange returns the old value: false lets the first call go on, and later taps on
    // either button end here.
    if (std::exchange(_decided, true)) return;
    JourneyStart start;
    start.Raid = _run.Raid;
    start.Event = _run.Event.value_or("");
    start.LevelIdx = _run.LevelIndex;
    start.GameDifficulty = _run.GameDifficulty;
    start.SavedState = _run;
    LoadJourney(Context().MainMenuCtx(), std::move(start));
}

void ContinueJourneyWindow::Discard() {
    if (std::exchange(_decided, true)) return;
    auto& game = Context().GameCtx();
    game.GameProgressSaveService().Reset();
    std::vector<configuration::PlayerAbilityId> abilities;
    for (const auto& name : _run.AbilityState.AbilitiesList) {
        // A name that doesn't parse as an ability is left out of the report.
        if (const auto ability = engine::ParseEnum<configuration::PlayerAbilityId>(name))
            abilities.push_back(*ability);
    }
    auto& analytics = game.MetaContext().Analytics();
    const auto& chapter = *configuration::FindRaid(game.GameConfig().Logic(), _run.Raid);
    const auto* event = configuration::FindEvent(game.GameConfig().Logic(), _run.Event.value_or(""));
    // A chapter with an index from zero up is reported as a raid. With a negative one the event is
    // reported, if it is found and has such an index itself; otherwise nothing is sent.
    if (chapter.Index >= 0) {
        analytics.OnRaidExited(chapter.Index, _run.GameDifficulty, _run.LevelIndex, abilities);
    } else if (event && event->AnalyticsIndex >= 0) {
        analytics.OnEventExited(event->AnalyticsIndex, _run.LevelIndex, abilities);
    }
    Close();
}

}  // namespace game
