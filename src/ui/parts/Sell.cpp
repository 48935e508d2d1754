/*
 * Draws a price on a button and carries a tap through to the awards. detail::Sell redraws with
 * ShowPrice whenever the price changes, and a tap then passes through a chain: the price must have
 * held since the press, EnsureEnough must agree, and only then is `buy` called. HoldBusy keeps the
 * button grey until that chain settles. What belongs to the price on view hangs on `shown`, while
 * showing the awards hangs on the shop, which may outlast the window.
 */
#include "ui/parts/Sell.h"

#include "configuration/GameConfiguration.h"
#include "framework/lifetime/CompositeDisposable.h"
#include "framework/ui/LocalizedText.h"
#include "meta/IMetaContext.h"
#include "profile/IMetaState.h"
#include "profile/battlepass/BattlePassState.h"
#include "profile/currency/CurrencyState.h"
#include "services/AudioSystem.h"
#include "services/IShopContext.h"
#include "services/IShopService.h"
#include "services/ProductCostInfo.h"
#include "ui/parts/Purchase.h"
#include "ui/parts/Show.h"
#include "ui/screen/MenuWindows.h"

namespace game {
namespace {

// Only gems and coins are checked against a balance here. A key, a film, money or a free offer
// passes at once, so `buy` itself has to answer for those.
framework::Promise<bool> EnsureEnough(IShopContext& shop, framework::IDisposeProvider& opener,
                                      const Price& price) {
    if (price.In == Price::Kind::Gems) return shop.EnsureHaveEnoughGems(opener, price.Amount);
    if (price.In == Price::Kind::Coins) return shop.EnsureHaveEnoughSoft(opener, price.Amount);
    return framework::Promise<bool>::Resolved(true);
}

}  // namespace

void ShowPrice(framework::IDisposeProvider& scope, const IGameCtx& game, engine::Handle<PriceButton> button,
               const Price& price) {
    const auto& ui = game.GameConfig().View().UI;
    const IMetaState& profile = game.MetaContext().State();
    const auto icon = button->Icon;
    const auto cost = button->Cost;
    icon->Owner().SetActive(price.In != Price::Kind::Money && price.In != Price::Kind::Free);
    // The label is reused from price to price, so a red left by an earlier one has to go; gems and
    // coins tint it again below.
    cost->SetTint(ui.Colors.Neutral);
    switch (price.In) {
        case Price::Kind::Free: framework::Localize(*cost, "price-free"); break;
        case Price::Kind::Key:
            icon->SetSprite(price.Name);
            // One key is paid out of those owned: with three of them it reads "1/3".
            cost->SetText("1/" + std::to_string(price.Amount));
            break;
        case Price::Kind::Film:
            framework::Localize(*cost, "price-free");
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
            // The cost may become known later; until then the label shows the dots, and the
            // subscription replaces them.
            game.ShopService().GetCost(price.Name).Subscribe(scope, [cost](const auto& known) {
                cost->SetText(known ? known->LocalizedPrice : "…");
            });
    }
}

std::shared_ptr<void> HoldBusy(engine::Handle<PriceButton> button) {
    const auto show = [button](bool busy) {
        if (!button) return;
        button->Button->SetInteractable(!busy);
        button->Price->SetActive(!busy);
        button->Busy->SetActive(busy);
    };
    show(true);
    // The pointer is null, but a shared_ptr still runs its deleter when the last copy goes, and
    // that makes the button usable again. The button may have been destroyed by then, hence the
    // check in `show`.
    return {nullptr, [show](void*) { show(false); }};
}

void detail::Sell(framework::IDisposeProvider& scope, IShopContext& shop, engine::Handle<PriceButton> button,
                  PriceProperty price, framework::Callback<Later<Awards>()> buy) {
    const auto shown = DisposeWith(framework::Make<framework::CompositeDisposable>(), scope);
    price.Subscribe(scope, [shown, &shop, button](const Price& now) {
        // The former price's subscriptions must end first, or they would go on writing to the same
        // icon and label.
        shown->Dispose();
        ShowPrice(*shown, shop.GameCtx(), button, now);
    });
    // Whether it still costs what it did when the finger came down.
    const auto holds = std::make_shared<bool>(!button->Button->IsPressed());
    // A press arms the purchase and a price change disarms it until the next press. If the button
    // is already down when this is set up, that tap buys nothing.
    Subscribe(button->Button->Pressed, scope, [holds] { *holds = true; });
    price.SubscribeChanges(scope, [holds](const Price&) { *holds = false; });
    OnPurchase(button->Button, scope, [&shop, shown, button, price, holds, buy = std::move(buy)] {
        if (!*holds) return Later<Awards>::Resolved(Awards());
        const auto busy = HoldBusy(button);
        // The top-up offer is opened on `shown`, so it ends with this price. `costs` relies on the
        // order of Price::Kind: whatever comes after Film, from Key to Money, makes the sound of
        // paying.
        const auto answer = EnsureEnough(shop, *shown, price.Get())
                                .Then([buy, shop = framework::Self(&shop),
                                       costs = price.Get().In > Price::Kind::Film](bool enough) {
                                    // Who didn't top up has answered already.
                                    if (!enough) return Later<Awards>::Resolved(Awards());
                                    return buy().Then([shop, costs](const Result<Awards>& bought) {
                                        if (bought && costs) shop->GameCtx().Audio().PlaySound("paid");
                                        return bought;
                                    });
                                });
        // The screen owns this: the answer may come after the window has gone, and means nothing any
        // more to who is in a run by then.
        answer.Then(shop, [&shop](const Result<Awards>& bought) { ShowReceived(shop, bought); });
        // This closure's copy of `busy` keeps the button grey after the function has returned.
        return answer.Finally([busy] {});  // lets go of it, too, when no answer comes
    });
}

}  // namespace game
