#include "framework/services/ILocalizationService.h"
#include "meta/shop/MetaShopController.h"
#include "services/IGameCtx.h"
#include "ui/parts/Purchase.h"
#include "ui/parts/ShortMessage.h"
#include "ui/shop/CurrencyLots.h"
#include "ui/window/MainWindow.h"
#include "ui/window/ShopWindows.h"

namespace game {
namespace {

struct MoreGemsView final : View {
    List Gems;
    Handle<ShortMessage> Message;
};
COMPONENT(MoreGemsView, Gems, Message)

// Sells gems to a player who hasn't enough of them, in the menu or in a run. True when they bought some.
class MoreGemsContext final : public AWindow<MoreGemsView, bool> {
public:
    MoreGemsContext(IWindowContext& context, IGameCtx& game)
        : AWindow(context, "views/shop/more-gems"), _game(game) {}

private:
    void OnOpen(Handle<MoreGemsView> view, Scope& scope) override {
        const auto& lots = _game.MetaContext().State().Shop().HardCurrencyLots();
        Show::List<CurrencyLotView>(
            scope, lots, view->Gems, [this, view](const auto& lot, auto row, Scope& ofRow) {
                ShowGemLot(ofRow, *row, *lot);
                ShowPrice(ofRow, _game, row->Buy, Price::Money(lot->Configuration().ProductId));
                OnPurchase(row->Buy->Button, ofRow, [this, view, lot, row] {
                    return _game.MetaContext().Shop().PurchaseHardCurrency(*lot).Then(
                        [self = framework::Self(this), view,
                         busy = HoldBusy(row->Buy)](const Result<Awards>& bought) {
                            if (bought) return self->Close(true);
                            view->Message->Show(
                                self->_game.LocalizationService().Localize(TextOf(bought.Why())));
                        });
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
