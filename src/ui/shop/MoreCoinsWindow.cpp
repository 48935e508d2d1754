#include "meta/shop/MetaShopController.h"
#include "profile/currency/CurrencyState.h"
#include "ui/screen/ShopWindows.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

struct MoreCoinsView final : View {
    Handle<ResourcesInfoView> Resources;
    Text Amount;
    Handle<PriceButton> Buy;
};
COMPONENT(MoreCoinsView, Resources, Amount, Buy)

// Changes gems into just the coins that are missing. True when the player did.
class MoreCoinsContext final : public MainWindow<MoreCoinsView, bool> {
public:
    // `required`: all coins that are needed, with those that the player has.
    MoreCoinsContext(IMainScreenCtx& main, std::int32_t required)
        : MainWindow(main, "views/shop/more-coins"), _required(required) {}

private:
    void OnOpen(Handle<MoreCoinsView> view, Scope& scope) override {
        const auto missing = Derive([required = _required](std::int32_t coins) { return required - coins; },
                                    Profile().Currency().Soft());
        const auto price = Derive(
            [&shop = Meta().Shop()](std::int32_t coins) {
                return Price::Gems(shop.GetHardToSoftConversionCost(coins).value_or(0));
            },
            missing);
        if (!Meta().Shop().GetHardToSoftConversionCost(1)) return Close();  // the shop sells none
        Show::Balances(scope, Profile(), view->Resources);
        missing.Subscribe(scope, [this, view](std::int32_t coins) {
            if (coins <= 0) return Close(true);  // they have come meanwhile
            view->Amount->SetText(std::to_string(coins));
        });
        Sell(scope, Main(), view->Buy, price,
             [this, missing] { return CloseAfter(Meta().Shop().ConvertHardToSoft(missing.Get()), true); });
    }

    std::int32_t _required;
};

}  // namespace

Window<bool> MoreCoinsWindow(IMainScreenCtx& main, std::int32_t required) {
    return Make<MoreCoinsContext>(main, required);
}

const NamedWindow MoreCoins("more-coins", [](auto& main) { return MoreCoinsWindow(main, 1'000'000); });

}  // namespace game
