#include "ui/parts/Sell.h"

#include "configuration/GameConfiguration.h"
#include "framework/lifetime/DeferredDisposable.h"
#include "meta/IMetaContext.h"
#include "profile/IMetaState.h"
#include "profile/battlepass/IBattlePassState.h"
#include "profile/currency/ICurrencyState.h"
#include "services/IShopService.h"
#include "services/ProductCostInfo.h"
#include "ui/parts/Purchase.h"
#include "ui/parts/Show.h"
#include "ui/window/IMainScreenCtx.h"
#include "ui/window/MenuWindows.h"

namespace game {
namespace {

framework::Promise<bool> EnsureEnough(IMainScreenCtx& main, const Price& price) {
    if (price.In == Price::Kind::Gems) return main.EnsureHaveEnoughGems(price.Amount);
    if (price.In == Price::Kind::Coins) return main.EnsureHaveEnoughSoft(price.Amount);
    return framework::Promise<bool>::Resolved(true);
}

}  // namespace

void ShowPrice(framework::IDisposeProvider& scope, const IMainScreenCtx& main,
               engine::Handle<PriceButton> button, const Price& price) {
    const IGameCtx& game = main.GameCtx();
    const auto& ui = game.GameConfig().View().UI;
    const IMetaState& profile = game.MetaContext().State();
    const auto icon = button->Icon;
    const auto cost = button->Cost;
    icon->Owner().SetActive(price.In != Price::Kind::Money && price.In != Price::Kind::Free);
    switch (price.In) {
        case Price::Kind::Free: cost->SetText(""); break;
        case Price::Kind::Film:
            cost->SetText("");
            profile.BattlePass().AdsDisabled().Subscribe(
                scope, [icon](bool disabled) { icon->SetSprite(disabled ? "crown" : "film"); });
            break;
        case Price::Kind::Gems:
            icon->SetSprite(ui.Gem.Get());
            Show::Price(scope, price.Amount, profile.Currency().Hard(), ui, cost);
            break;
        case Price::Kind::Coins:
            icon->SetSprite(ui.Coin.Get());
            Show::Price(scope, price.Amount, profile.Currency().Soft(), ui, cost);
            break;
        case Price::Kind::Money:
            game.ShopService().GetCost(price.Product).Subscribe(scope, [cost](const auto& known) {
                cost->SetText(known ? known->LocalizedPrice : "…");
            });
    }
}

void detail::Sell(framework::IDisposeProvider& scope, IMainScreenCtx& main,
                  engine::Handle<PriceButton> button, Price price, framework::Callback<Later<Awards>()> buy) {
    ShowPrice(scope, main, button, price);
    const auto isSeen = std::make_shared<bool>(true);
    scope.AddDisposable(framework::Make<framework::DeferredDisposable>([isSeen] { *isSeen = false; }));
    OnPurchase(button->Button, scope, [&main, isSeen, button = button->Button, price, buy = std::move(buy)] {
        button->SetInteractable(false);
        const std::shared_ptr<void> busy(nullptr, [button](void*) {
            if (button) button->SetInteractable(true);
        });
        return EnsureEnough(main, price)
            .Then([isSeen, buy](bool enough) {
                // Nobody pays for what they no longer see. Who didn't top up has answered already.
                return enough && *isSeen ? buy() : Later<Awards>::Resolved(Awards());
            })
            .Then([main = framework::Self(&main), busy](const Result<Awards>& bought) {
                if (!bought) return main->Explain(bought.Why());
                // The main screen owns it: the answer may come after the window has gone.
                if (!bought->empty()) AwardsWindow(*main, *bought)->Open(*main);
            });
    });
}

}  // namespace game
