#include "configuration/ConfigurationExtensions.h"
#include "meta/journey/MetaCoreController.h"
#include "profile/JourneyProgressState.h"
#include "profile/statistics/PlayerStatsState.h"
#include "ui/home/RunTexts.h"
#include "ui/parts/ChapterTexts.h"
#include "ui/screen/HomeWindows.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

struct UseTokenView final : View {
    Picture JourneyIcon;
    Text JourneyName, Price;
    List Awards;
    Button AcceptButton;
};
COMPONENT(UseTokenView, JourneyIcon, JourneyName, Price, Awards, AcceptButton)

// Asks whether a token shall play the chosen chapter, and shows about what that brings.
class UseTokenContext final : public MainWindow<UseTokenView> {
public:
    UseTokenContext(IMainScreenCtx& main, framework::Action closeRaidStart)
        : MainWindow(main, "views/home/use-token"), _closeRaidStart(std::move(closeRaidStart)) {}

private:
    void OnOpen(Handle<UseTokenView> view, Scope& scope) override {
        const auto chapter = SelectedChapter(Game());
        if (!chapter) return Close();
        _chapter = chapter->Configuration().Name;
        _loot = Meta().Core().DrawSkippedRun(_chapter);
        view->JourneyIcon->SetSprite(
            GetRaidImage(Game().GameConfig().View().UI, chapter->Configuration().Image));
        view->JourneyName->SetText(ChapterTitle(Game(), *chapter));
        ShowTokenPrice(scope, Main(), view->Price, view->AcceptButton);
        ShowAwards(*view, scope);
        Subscribe(view->AcceptButton->Clicked, scope, [this] { Accept(); });
        if (!Profile().PlayerStats().TokenSplashWasShown().Get()) TokenSplashWindow(Main())->Open(*this);
    }

    // Coins as a range; of hides nobody knows how many there will be.
    void ShowAwards(const UseTokenView& view, Scope& scope) {
        const Awards awards = Meta().Core().PreviewSkippedRun(_chapter, _loot);
        Show::Awards(scope, Game(), awards, view.Awards);
        std::vector<AwardEntryUIView*> cells;
        view.Awards->Owner().GetComponentsInChildren(cells);
        for (std::size_t at = 0; at < cells.size() && at < awards.size(); ++at) {
            const bool isHide = std::holds_alternative<HideAward>(awards[at]);
            if (!isHide && !std::holds_alternative<SoftCurrencyAward>(awards[at])) continue;
            cells[at]->Count->Owner().SetActive(true);
            cells[at]->Count->SetText(isHide ? "x?" : RangeAround(CountOf(awards[at])));
        }
    }

    void Accept() {
        const auto run = Meta().Core().SkipJourney(_chapter, _loot, "MAIN_MENU");
        if (!run) return Main().Explain(run.Why());
        TokenResultWindow(Main(), *run, _closeRaidStart)->Open(Main());
        Close();
    }

    framework::Action _closeRaidStart;
    std::string _chapter;
    JourneyRewardState _loot;
};

}  // namespace

Window<> UseTokenWindow(IMainScreenCtx& main, framework::Action closeRaidStart) {
    return Make<UseTokenContext>(main, std::move(closeRaidStart));
}

const NamedWindow UseToken("use-token", [](auto& main) { return UseTokenWindow(main, nullptr); });

}  // namespace game
