#include "framework/services/ILocalizationService.h"
#include "meta/shop/MetaShopController.h"
#include "services/AudioSystem.h"
#include "services/IGameCtx.h"
#include "ui/parts/Purchase.h"
#include "ui/parts/ShortMessage.h"
#include "ui/screen/ShopWindows.h"
#include "ui/shop/CurrencyLots.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

struct MoreGemsView final : View {
    List Gems;
    Button Earn;
    Handle<ShortMessage> Message;
};
COMPONENT(MoreGemsView, Gems, Earn, Message)

// Sells gems to a player who hasn't enough of them, in the menu or in a run. True when they bought some.
// `earn` leads to where they cost nothing.
class MoreGemsContext final : public AWindow<MoreGemsView, bool> {
public:
    MoreGemsContext(IWindowContext& context, IGameCtx& game, framework::Action earn)
        : AWindow(context, "views/shop/more-gems"), _game(game), _earn(std::move(earn)) {}

private:
    void OnOpen(Handle<MoreGemsView> view, Scope& scope) override {
        view->Earn->Owner().SetActive(!!_earn);
        Subscribe(view->Earn->Clicked, scope, [this] {
            Close();
            _earn();
        });
        const auto& lots = _game.MetaContext().State().Shop().HardCurrencyLots();
        Show::List<CurrencyLotView>(
            scope, lots, view->Gems, [this, view](const auto& lot, auto row, Scope& ofRow) {
                ShowGemLot(ofRow, *row, *lot);
                ShowPrice(ofRow, _game, row->Buy, Price::Money(lot->Configuration().ProductId));
                OnPurchase(row->Buy->Button, ofRow, [this, view, lot, row] {
                    return _game.MetaContext().Shop().PurchaseHardCurrency(*lot).Then(framework::Bound(
                        this, [this, view, busy = HoldBusy(row->Buy)](const Result<Awards>& bought) {
                            if (bought) {
                                _game.Audio().PlaySound("paid");
                                return Close(true);
                            }
                            view->Message->Refuse(_game.LocalizationService().Localize(TextOf(bought.Why())));
                        }));
                });
            });
    }

    IGameCtx& _game;
    framework::Action _earn;
};

}  // namespace

Window<bool> MoreGemsWindow(IWindowContext& context, IGameCtx& game, framework::Action earn) {
    return Make<MoreGemsContext>(context, game, std::move(earn));
}

const NamedWindow MoreGems("more-gems", [](auto& main) { return MoreGemsWindow(main, main.GameCtx()); });

}  // namespace game
