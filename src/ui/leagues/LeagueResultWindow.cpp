#include "configuration/ConfigurationExtensions.h"
#include "profile/leagues/LeagueState.h"
#include "services/AudioSystem.h"
#include "ui/parts/PopIn.h"
#include "ui/screen/LeaguesWindows.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

struct LeagueResultView final : View {
    Text League, Description;
    Picture Icon;
    Widget Rays, Wings, AwardsBlock;
    List Awards;
    std::vector<Widget> Steps;  // appear one after the other
};
COMPONENT(LeagueResultView, League, Description, Icon, Rays, Wings, AwardsBlock, Awards, Steps)

// How a league ended. Its rewards are the player's already.
class LeagueResultContext final : public MainWindow<LeagueResultView> {
public:
    LeagueResultContext(IMainScreenCtx& main, LeagueOutcome outcome)
        : MainWindow(main, "views/leagues/league-result"), _outcome(std::move(outcome)) {}

private:
    void OnOpen(Handle<LeagueResultView> view, Scope& scope) override {
        framework::Localize(*view->League, _outcome.NextLeague->NameKey);
        framework::Localize(*view->Description, TextOf(_outcome));
        view->Icon->SetSprite(GetLeagueSprite(Game().GameConfig().View().UI, _outcome.NextLeague->Icon));
        const bool isWon = _outcome.Result == LeagueCompletionResult::Next;
        view->Wings->SetActive(isWon);
        view->Rays->SetActive(_outcome.Result != LeagueCompletionResult::Down);
        view->AwardsBlock->SetActive(!_outcome.Given.empty());
        Show::Awards(scope, Game(), _outcome.Given, view->Awards, &Main());
        Game().Audio().PlaySound(_outcome.Result == LeagueCompletionResult::Down ? "league_down"
                                                                                 : "league_up");
        PopIn(view->Steps, scope);
    }

    static const char* TextOf(const LeagueOutcome& outcome) {
        if (outcome.IsHighestWon()) return "league-outcome-highest";
        switch (outcome.Result) {
            case LeagueCompletionResult::Next: return "league-outcome-next";
            case LeagueCompletionResult::Stay: return "league-outcome-stay";
            case LeagueCompletionResult::Down: break;
        }
        return "league-outcome-failed";
    }

    LeagueOutcome _outcome;
};

}  // namespace

Window<> LeagueResultWindow(IMainScreenCtx& main, const LeagueOutcome& outcome) {
    return Make<LeagueResultContext>(main, outcome);
}

const NamedWindow LeagueResult("league-result", [](auto& main) {
    const auto& leagues = main.GameCtx().GameConfig().Logic().Leaderboards.Raids;
    LeagueOutcome outcome;
    outcome.Result = LeagueCompletionResult::Next;
    outcome.NextLeague = &leagues.at(1);
    outcome.Given = {SoftCurrencyAward{2000}, HardCurrencyAward{40}, GoldenKeyAward{1}};
    return LeagueResultWindow(main, outcome);
});

}  // namespace game
