#pragma once
#include "engine/ui/Greyscale.h"
#include "ui/parts/Sell.h"

namespace game {

class IMainScreenCtx;

enum class LotState { ForSale, Locked, Sold };

// A thing that is sold, with its price and what became of it: `<use part="lot">`, its picture in the slot.
class LotView final : public framework::AUIView {
public:
    engine::Handle<PriceButton> Buy;
    engine::Handle<engine::Greyscale> Goods;  // grey while they can't be had
    engine::Handle<engine::Button> Locked;    // lies on the price, which stays to be read
    engine::Handle<engine::SceneObject> Sold;

    void Show(LotState state);
};
COMPONENT(LotView, Buy, Goods, Locked, Sold)

namespace detail {
void ShowState(framework::IDisposeProvider& scope, IMainScreenCtx& main, engine::Handle<LotView> lot,
               const framework::ReadOnlyProperty<LotState>& state);
}

// Sell, for things that are sold only once, or not yet:
//
//     const auto state = Derive([](bool sold) { return sold ? LotState::Sold : LotState::ForSale; },
//                               pack->Purchased());
//     SellLot(scope, Main(), view->Lot, Price::Money(pack->Product()), state, [this] { … });
//
// Things that are always there need only `Sell(scope, Main(), view->Lot->Buy, …)`.
template <class TPrice, class F>
void SellLot(framework::IDisposeProvider& scope, IMainScreenCtx& main, engine::Handle<LotView> lot,
             TPrice price, const framework::ReadOnlyProperty<LotState>& state, F buy) {
    detail::ShowState(scope, main, lot, state);
    Sell(scope, main, lot->Buy, std::move(price), std::move(buy));
}

}  // namespace game
