#include "meta/shop/IMetaShopController.h"
#include "profile/currency/ICurrencyState.h"
#include "ui/parts/Purchase.h"
#include "ui/window/MainWindow.h"
#include "ui/window/ShopWindows.h"

namespace game {
namespace {

struct MoreCoinsView final : View {
    Text Amount, Cost;
    Button ButtonBuy;
    Handle<ResourcesInfoView> ResourceView;
};
COMPONENT(MoreCoinsView, Amount, Cost, ButtonBuy, ResourceView)

// Changes gems into just the coins that are missing. True when the player did.
class MoreCoinsContext final : public MainWindow<MoreCoinsView, bool> {
public:
    // `required`: all coins that are needed, with those that the player has.
    MoreCoinsContext(IMainScreenCtx& main, std::int32_t required)
        : MainWindow(main, "views/shop/more-coins"), _required(required) {}

private:
    void OnOpen(Handle<MoreCoinsView> view, Scope& scope) override;
    framework::Promise<> Buy(std::int32_t coins, std::int32_t gems);

    std::int32_t _required;
};

void MoreCoinsContext::OnOpen(Handle<MoreCoinsView> view, Scope& scope) {
    const IMetaContext& meta = Meta();
    const std::int32_t missing = _required - meta.State().Currency().Soft().Get();
    if (missing <= 0) return Close(true);  // they have come meanwhile
    const auto gems = meta.Shop().GetHardToSoftConversionCost(missing);
    if (!gems) return Close();  // the shop sells none
    view->Amount->SetText(std::to_string(missing));
    view->Cost->SetText(std::to_string(*gems));
    ResourcesInfoPresenter::Bind(view->ResourceView, meta.State(), scope);
    OnPurchase(view->ButtonBuy, scope, [this, missing, price = *gems] { return Buy(missing, price); });
}

framework::Promise<> MoreCoinsContext::Buy(std::int32_t coins, std::int32_t gems) {
    return Main().EnsureHaveEnoughGems(gems).Then([self = framework::Self(this), coins](bool) {
        if (self->IsDisposed() || self->IsClosing()) return;
        if (self->Meta().Shop().ConvertHardToSoft(coins)) self->Close(true);
    });
}

}  // namespace

Window<bool> MoreCoinsWindow(IMainScreenCtx& main, std::int32_t required) {
    return Make<MoreCoinsContext>(main, required);
}

const NamedWindow MoreCoins("more-coins", [](auto& main) { return MoreCoinsWindow(main, 1'000'000); });

}  // namespace game
