/*
 * Offers the shop's gem lots in the cells that the view already has. OnOpen pairs cells with lots
 * by index and BindLot fills one cell; a successful purchase of any lot closes the window with
 * true.
 */
#include "ui/shell/dialogs/DialogInsufficientGems.h"

#include "meta/IMetaContext.h"
#include "meta/shop/IMetaShopController.h"
#include "profile/IMetaState.h"
#include "profile/shop/IShopState.h"
#include "services/IShopService.h"
#include "services/ProductCostInfo.h"
#include "ui/shell/parts/Purchase.h"
#include "ui/shell/parts/Show.h"

namespace game {

void DialogInsufficientGems::OnOpen(engine::Handle<DialogInsufficientGemsUIView> view,
                                    framework::IDisposeProvider& scope) {
    const auto& lots = _game.MetaContext().State().Shop().HardCurrencyLots();
    // The view sets the number of cells: with 6 cells and 4 lots, cells 0 to 3 are bound and 4 and
    // 5 hidden.
    for (std::size_t i = 0; i < view->Gems.size(); ++i) {
        view->Gems[i]->SetActive(i < lots.size());
        if (i < lots.size()) BindLot(*lots[i], view->Gems[i], scope);
    }
}

void DialogInsufficientGems::BindLot(HardCurrencyLot& lot, engine::Handle<ShopGemsEntryUIView> cell,
                                     framework::IDisposeProvider& scope) {
    const auto& row = lot.Configuration();
    cell->Value->SetText(std::to_string(row.Value));
    Show::Visible(scope, lot.ShowX2(), cell->X2);
    _game.ShopService().GetCost(row.ProductId).Subscribe(scope, [cell](const auto& cost) {
        // Without a cost the label keeps the text it had.
        if (cost) cell->Cost->SetText(cost->LocalizedPrice);
    });
    // The lot is held by reference, so it must outlive this subscription.
    OnPurchase(cell->Button, scope, [this, &lot] {
        return _game.MetaContext().Shop().PurchaseHardCurrency(lot).Then(
            [self = framework::Self(this)](const Result<Awards>& bought) {
                if (bought) self->Close(true);
            });
    });
}

}  // namespace game
