/*
 * Shows how far a saved run had come and what it had found, then either loads it again or gives it
 * up. OnOpen fills the view from _run, the window's own copy of the saved state, and connects the
 * two buttons. Resume and Discard share _decided, so the first of them to run settles the matter.
 * The close button reaches Discard only through a question.
 */
#include "configuration/ConfigurationExtensions.h"
#include "meta/analytics/AnalyticsController.h"
#include "profile/JourneyProgressState.h"
#include "run/RunAwards.h"
#include "services/GameProgressSaveService.h"
#include "ui/parts/LoadJourney.h"
#include "ui/screen/HomeWindows.h"
#include "ui/screen/MenuWindows.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

struct ContinueJourneyView final : View {
    Button ButtonStart, ButtonDiscard;
    Widget Found;
    List AwardCollection;  // in it
    Picture Progress;
    Text LevelProgressText;
};
COMPONENT(ContinueJourneyView, ButtonStart, ButtonDiscard, Found, AwardCollection, Progress,
          LevelProgressText)

// Offers to go on with a run that was left by closing the game. Whoever closes the window gives the run up,
// when he says so.
class ContinueJourneyContext final : public MainWindow<ContinueJourneyView> {
public:
    ContinueJourneyContext(IMainScreenCtx& main, JourneyProgressState run)
        : MainWindow(main, "views/home/continue-journey"), _run(std::move(run)) {}

private:
    void OnOpen(Handle<ContinueJourneyView> view, Scope& scope) override {
        const auto& game = Game();
        // The saved raid has to be in the configuration, since the result is dereferenced at once,
        // here and in Discard.
        const auto& chapter = *configuration::FindRaid(game.GameConfig().Logic(), _run.Raid);
        const std::span stages = configuration::StagesOf(chapter, _run.GameDifficulty);
        // LevelIndex counts from zero, so one is added to include the stage the run stopped in:
        // index 7 counts the rooms of the first eight stages. The lower bound of 1 keeps the text
        // from starting at 0.
        const auto at =
            std::max(1, configuration::CountRooms(stages.first(std::size_t(_run.LevelIndex) + 1)));
        const auto total = configuration::CountRooms(stages);
        view->LevelProgressText->SetText(std::to_string(at) + "/" + std::to_string(total));
        // Both sides are cast first, as whole numbers would divide to 0 until the last room.
        view->Progress->SetFillAmount(static_cast<float>(at) / static_cast<float>(total));
        Awards found = AwardsOf(_run.RewardState);
        std::erase_if(found, [](const Award& award) {  // what leads to other runs isn't loot of this one
            return std::holds_alternative<TicketAward>(award) || std::holds_alternative<TokenAward>(award);
        });
        // Has to be asked before the next line moves the awards away.
        view->Found->SetActive(!found.empty());
        Show::Awards(scope, game, std::move(found), view->AwardCollection);
        Subscribe(view->ButtonStart->Clicked, scope, [this] { Resume(); });
        Subscribe(view->ButtonDiscard->Clicked, scope, [this] { Discard(); });
    }

    void OnCloseButton() override {
        QuestionWindow(Main(), "pause-leave-title", "pause-leave-text", "pause-leave", "pause-stay", true)
            ->Open(*this)
            .Then(*this, [this](bool leaves) {
                // A no changes nothing, so the run can still be resumed.
                if (leaves) Discard();
            });
    }
    void Resume() {
        // The exchange returns the old value: false for the first decision, true for a second
        // click or a late answer to the question.
        if (std::exchange(_decided, true)) return;
        JourneyStart start;
        start.Raid = _run.Raid;
        start.Event = _run.Event.value_or("");
        start.LevelIdx = _run.LevelIndex;
        start.GameDifficulty = _run.GameDifficulty;
        start.SavedState = _run;
        LoadJourney(Main(), std::move(start), [] { return Result<>(); });
    }

    void Discard() {
        if (std::exchange(_decided, true)) return;
        auto& game = Game();
        // Clears the saved progress only; _run still has what the report below needs.
        game.GameProgressSaveService().Reset();
        std::vector<configuration::PlayerAbilityId> abilities;
        for (const auto& name : _run.AbilityState.AbilitiesList) {
            // Names that don't parse to an ability are left out of the report.
            if (const auto ability = engine::ParseEnum<configuration::PlayerAbilityId>(name))
                abilities.push_back(*ability);
        }
        const auto& chapter = *configuration::FindRaid(game.GameConfig().Logic(), _run.Raid);
        const auto* event = configuration::FindEvent(game.GameConfig().Logic(), _run.Event.value_or(""));
        Meta().Analytics().OnRunExited(
            {chapter.Index, _run.GameDifficulty, event ? event->AnalyticsIndex : -1}, _run.LevelIndex,
            abilities);
        Close();
    }

    JourneyProgressState _run;
    bool _decided = false;
};

}  // namespace

Window<> ContinueJourneyWindow(IMainScreenCtx& main, JourneyProgressState run) {
    return Make<ContinueJourneyContext>(main, std::move(run));
}

// A sample run for opening the window by name; it needs at least two raids in the configuration.
const NamedWindow ContinueJourney("continue-journey", [](auto& main) {
    JourneyProgressState run;
    run.Raid = main.GameCtx().GameConfig().Logic().Raids.Raids[1].Name;
    run.LevelIndex = 7;
    run.RewardState.SoftCurrency = 340;
    return ContinueJourneyWindow(main, run);
});

}  // namespace game
