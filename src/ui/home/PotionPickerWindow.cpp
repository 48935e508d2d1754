#include "meta/player/PlayerComputeState.h"
#include "ui/parts/PotionSelection.h"
#include "ui/screen/HomeWindows.h"
#include "ui/screen/ShopWindows.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

struct PotionPickerView final : View {
    std::vector<Handle<PotionCategoryUIView>> Groups;  // as the selection's slots
    Button ButtonBuy, ButtonSelect;
};
COMPONENT(PotionPickerView, Groups, ButtonBuy, ButtonSelect)

class PotionPickerContext final : public MainWindow<PotionPickerView> {
public:
    PotionPickerContext(IMainScreenCtx& main, std::shared_ptr<PotionSelection> selection)
        : MainWindow(main, "views/home/potion-picker"), _selection(std::move(selection)) {}

private:
    void OnOpen(Handle<PotionPickerView> view, Scope& scope) override {
        auto& slots = _selection->Slots();
        for (std::size_t i = 0; i < slots.size(); ++i) {
            _selection->ShowGroup(slots[i], scope, view->Groups.at(i));
        }
        Subscribe(view->ButtonSelect->Clicked, scope, [this] { Close(); });
        OpenOnClick(view->ButtonBuy, scope, *this, [this] { return PotionShopWindow(Main()); });
    }

    std::shared_ptr<PotionSelection> _selection;
};

}  // namespace

Window<> PotionPickerWindow(IMainScreenCtx& main, std::shared_ptr<PotionSelection> selection) {
    return Make<PotionPickerContext>(main, std::move(selection));
}

const NamedWindow PotionPicker("potion-picker", [](auto& main) {
    const auto& game = main.GameCtx();
    return PotionPickerWindow(main, Make<PotionSelection>(game, game.MetaContext().Player().Abilities()));
});

}  // namespace game
