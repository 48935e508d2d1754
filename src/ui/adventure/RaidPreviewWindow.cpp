/*
 * Turns the expected rewards of a run into award cells, then replaces their exact counts with
 * rough ranges.
 */
#include "ui/adventure/RaidPreviewWindow.h"

#include "engine/core/Numbers.h"

namespace game {

namespace {

// A fifth more or less.
std::string RangeAround(std::int32_t count) {
    const auto middle = static_cast<float>(count);
    // A count of 10 gives x8-12. For 2 both ends round to 2, which gives x2, and for 1 both give
    // 1, which is shown as no text at all.
    const auto low = engine::Round(middle + middle * -0.2f), high = engine::Round(middle * 0.2f + middle);
    if (low != high) return "x" + std::to_string(low) + "-" + std::to_string(high);
    return low == 1 ? "" : "x" + std::to_string(low);
}

}  // namespace

void RaidPreviewWindow::OnOpen(engine::Handle<DialogRaidStartPreviewUIView> view,
                               framework::IDisposeProvider& scope) {
    Awards awards;
    // Amounts of zero get no cell here or below.
    if (_preview.Soft > 0) awards.push_back(SoftCurrencyAward{_preview.Soft});
    if (_preview.Items > 0) awards.push_back(RandomItemAward{.Count = _preview.Items});
    if (_preview.Materials > 0) awards.push_back(RandomMaterialAward{_preview.Materials});
    if (_preview.Tablets > 0) awards.push_back(TabletAward{_preview.Tablets});
    scope.AddDisposable(
        AwardEntryPresenter::BindAwardsCollection(Context().GameCtx(), &Context(), view->Collection, awards));
    std::vector<AwardEntryUIView*> cells;
    view->Collection->Owner().GetComponentsInChildren(cells);
    // Needs the binding above to have run, since it looks for the cells under the collection.
    // Cells and awards match by position, and the loop ends with the shorter of the two.
    for (std::size_t at = 0; at < cells.size() && at < awards.size(); ++at) {
        cells[at]->Count->Owner().SetActive(true);
        cells[at]->Count->SetText(RangeAround(CountOf(awards[at])));
    }
}

}  // namespace game
