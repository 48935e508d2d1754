#include "meta/shop/IMetaShopController.h"
#include "profile/shop/IShopState.h"
#include "services/IGameCtx.h"
#include "services/IShopService.h"
#include "services/ProductCostInfo.h"
#include "ui/parts/Purchase.h"
#include "ui/window/MainWindow.h"
#include "ui/window/ShopWindows.h"

namespace game {
namespace {

// A bundle of gems that is sold: `<use part="gems-cell"/>`.
struct ShopGemsEntryUIView final : View {
    Text Value, Cost;
    Widget X2;
    engine::Handle<engine::Button> Button;
};
COMPONENT(ShopGemsEntryUIView, Value, Cost, X2, Button)

struct MoreGemsView final : View {
    std::vector<Handle<ShopGemsEntryUIView>> Gems;
};
COMPONENT(MoreGemsView, Gems)

// Sells gems to a player who hasn't enough of them, in the menu or in a run. True when they bought some.
class MoreGemsContext final : public AWindow<MoreGemsView, bool> {
public:
    MoreGemsContext(IWindowContext& context, IGameCtx& game)
        : AWindow(context, "views/shop/more-gems"), _game(game) {}

private:
    void OnOpen(Handle<MoreGemsView> view, Scope& scope) override {
        const auto& lots = _game.MetaContext().State().Shop().HardCurrencyLots();
        for (std::size_t i = 0; i < view->Gems.size(); ++i) {
            view->Gems[i]->SetActive(i < lots.size());
            if (i < lots.size()) BindLot(*lots[i], view->Gems[i], scope);
        }
    }

    void BindLot(HardCurrencyLot& lot, Handle<ShopGemsEntryUIView> cell, Scope& scope) {
        const auto& row = lot.Configuration();
        cell->Value->SetText(std::to_string(row.Value));
        Show::Visible(scope, lot.ShowX2(), cell->X2);
        _game.ShopService().GetCost(row.ProductId).Subscribe(scope, [cell](const auto& cost) {
            if (cost) cell->Cost->SetText(cost->LocalizedPrice);
        });
        OnPurchase(cell->Button, scope, [this, &lot] {
            return _game.MetaContext().Shop().PurchaseHardCurrency(lot).Then(
                [self = framework::Self(this)](const Result<Awards>& bought) {
                    if (bought) self->Close(true);
                });
        });
    }

    IGameCtx& _game;
};

}  // namespace

Window<bool> MoreGemsWindow(IWindowContext& context, IGameCtx& game) {
    return Make<MoreGemsContext>(context, game);
}

const NamedWindow MoreGems("more-gems", [](auto& main) { return MoreGemsWindow(main, main.GameCtx()); });

}  // namespace game
