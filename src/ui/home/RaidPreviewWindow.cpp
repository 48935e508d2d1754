#include "meta/journey/MetaCoreController.h"
#include "meta/journey/RaidRewardsPreview.h"
#include "ui/home/RunTexts.h"
#include "ui/screen/HomeWindows.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

struct RaidPreviewView final : View {
    List Collection;
};
COMPONENT(RaidPreviewView, Collection)

// About how much a run through a chapter brings.
class RaidPreviewContext final : public MainWindow<RaidPreviewView> {
public:
    RaidPreviewContext(IMainScreenCtx& main, RaidRewardsPreview preview)
        : MainWindow(main, "views/home/raid-preview"), _preview(std::move(preview)) {}

private:
    void OnOpen(Handle<RaidPreviewView> view, Scope& scope) override {
        Awards awards;
        if (_preview.Soft > 0) awards.push_back(SoftCurrencyAward{_preview.Soft});
        if (_preview.Items > 0) awards.push_back(RandomItemAward{.Count = _preview.Items});
        if (_preview.Materials > 0) awards.push_back(RandomMaterialAward{_preview.Materials});
        if (_preview.Tablets > 0) awards.push_back(TabletAward{_preview.Tablets});
        Show::Awards(scope, Game(), awards, view->Collection, &Main());
        std::vector<AwardEntryUIView*> cells;
        view->Collection->Owner().GetComponentsInChildren(cells);
        for (std::size_t at = 0; at < cells.size() && at < awards.size(); ++at) {
            cells[at]->Count->Owner().SetActive(true);
            cells[at]->Count->SetText(RangeAround(CountOf(awards[at])));
        }
    }

    RaidRewardsPreview _preview;
};

}  // namespace

Window<> RaidPreviewWindow(IMainScreenCtx& main, RaidRewardsPreview preview) {
    return Make<RaidPreviewContext>(main, std::move(preview));
}

const NamedWindow RaidPreview("raid-preview", [](auto& main) {
    return RaidPreviewWindow(main, main.GameCtx().MetaContext().Core().BuildRewardsPreview(
                                       main.GameCtx().GameConfig().Logic().Raids.Raids[1].Name,
                                       configuration::GameDifficulty::Normal));
});

}  // namespace game
