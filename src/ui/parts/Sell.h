#pragma once
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "framework/reactive/ReactiveProperty.h"
#include "framework/ui/AUIView.h"
#include "meta/Result.h"

namespace game {

class IGameCtx;
class IShopContext;

// `<use part="price-button"><PriceButton button="."/></use>`, or `<use part="buy-button"/>`.
class PriceButton final : public framework::AUIView {
public:
    engine::Handle<engine::Button> Button;
    engine::Handle<engine::Label> Cost;
    engine::Handle<engine::Picture> Icon;
    engine::Handle<engine::SceneObject> Price, Busy;  // one of them is seen
};
COMPONENT(PriceButton, Button, Cost, Icon, Price, Busy)

struct Price {
    enum class Kind { Free, Film, Key, Gems, Coins, Money };
    Kind In = Kind::Free;
    std::int32_t Amount = 0;  // of keys: those that the player has; one is paid
    std::string Name = {};    // the store's product, or the key's sprite

    static Price Film() { return {Kind::Film}; }
    static Price Key(std::string sprite, std::int32_t owned) { return {Kind::Key, owned, std::move(sprite)}; }
    static Price Gems(std::int32_t amount) { return {Kind::Gems, amount}; }
    static Price Coins(std::int32_t amount) { return {Kind::Coins, amount}; }
    static Price Money(std::string product) { return {Kind::Money, 0, std::move(product)}; }

    bool operator==(const Price&) const = default;
};

// A price that changes while one looks.
using PriceProperty = framework::ReadOnlyProperty<Price>;

// Keeps a price in step with the balance: red while there is too little.
void ShowPrice(framework::IDisposeProvider& scope, const IGameCtx& game, engine::Handle<PriceButton> button,
               const Price& price);

// Grey, with an hourglass, for as long as somebody holds the result.
[[nodiscard]] std::shared_ptr<void> HoldBusy(engine::Handle<PriceButton> button);

namespace detail {

// What an operation answers, in one form: no awards where it gives none to show.
template <class T>
Later<Awards> AwardsOf(const Later<T>& answer) {
    return answer.Then([](const Result<T>& result) -> Result<Awards> {
        if (!result) return result.Why();
        if constexpr (std::is_same_v<T, Awards>) return *result;
        return Awards();
    });
}
template <class T>
Later<Awards> AwardsOf(const Result<T>& answer) {
    return AwardsOf(Later<T>::Resolved(answer));
}

void Sell(framework::IDisposeProvider& scope, IShopContext& shop, engine::Handle<PriceButton> button,
          PriceProperty price, framework::Callback<Later<Awards>()> buy);

}  // namespace detail

// Sells something: shows the price, red while there is too little; offers more when it is tapped then, for
// as long as that price is shown; buys nothing when the price changes under the finger; buys once at a time,
// grey meanwhile; shows what was received, even when the window has gone, or says why not. `buy` calls the
// operation and returns its answer, a Result or a Later; what it gives in Awards is shown.
//
//     Sell(scope, Main(), view->Buy, Price::Gems(80), [this] { return Meta().Shop().BuyIt(); });
template <class F>
void Sell(framework::IDisposeProvider& scope, IShopContext& shop, engine::Handle<PriceButton> button,
          PriceProperty price, F buy) {
    detail::Sell(scope, shop, button, std::move(price),
                 [buy = std::move(buy)] { return detail::AwardsOf(buy()); });
}
template <class F>
void Sell(framework::IDisposeProvider& scope, IShopContext& shop, engine::Handle<PriceButton> button,
          Price price, F buy) {
    Sell(scope, shop, button, framework::ReactiveProperty(std::move(price)), std::move(buy));
}

}  // namespace game
