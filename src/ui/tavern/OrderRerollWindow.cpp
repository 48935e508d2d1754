/*
 * Offers orders that can replace a given one, each with its price in gems. OnOpen asks the
 * controller for the offers and binds a row to each; a purchase runs through Sell into Swap, which
 * has the controller make the exchange and decides whether the window stays open.
 */
#include <algorithm>

#include "meta/tavern/InnkeeperController.h"
#include "profile/tavern/InnkeeperState.h"
#include "ui/screen/TavernWindows.h"
#include "ui/tavern/Order.h"

namespace game {
namespace {

struct OrderOfferView final : View {
    Handle<OrderView> Order;
    Handle<PriceButton> Swap;
};
COMPONENT(OrderOfferView, Order, Swap)

struct OrderRerollView final : View {
    Handle<ResourcesInfoView> Resources;
    List Offers;
};
COMPONENT(OrderRerollView, Resources, Offers)

// Other orders that could take the place of one, for gems.
class OrderRerollContext final : public MainWindow<OrderRerollView> {
public:
    using Order = InnkeeperState::OrderPtr;

    OrderRerollContext(IMainScreenCtx& main, Order order)
        : MainWindow(main, "views/tavern/order-reroll"), _order(std::move(order)) {}

private:
    void OnOpen(Handle<OrderRerollView> view, Scope& scope) override {
        auto offers = Meta().Innkeeper().PickOrdersForReroll();
        // Empty picks go first, because the rows below dereference their offer, and a list of
        // nothing but empty ones then counts as empty.
        std::erase(offers, nullptr);
        // With nothing to replace or nothing to offer the window closes at once. Swap relies on
        // this when it dereferences _order.
        if (!_order || offers.empty()) return Close();
        Show::Balances(scope, Profile(), view->Resources);
        Show::List<OrderOfferView>(
            scope, offers, view->Offers, [this](const Order& offer, auto row, auto& ofRow) {
                ShowOrder(ofRow, Main(), *offer, *row->Order);
                Sell(ofRow, Main(), row->Swap, Price::Gems(offer->Configuration().RerollCost),
                     [this, offer] { return Swap(*offer); });
            });
    }

    Result<> Swap(InnkeeperOrderState& offer) {
        const auto swapped = Meta().Innkeeper().RerollOrder(*_order, offer);
        // The board has changed meanwhile: these are the offers of yesterday.
        if (swapped || swapped.Why() == Refusal::Unavailable) Close();
        return swapped;
    }

    Order _order;
};

}  // namespace

Window<> OrderRerollWindow(IMainScreenCtx& main, std::shared_ptr<InnkeeperOrderState> order) {
    return Make<OrderRerollContext>(main, std::move(order));
}

// Opened by name, it takes the order in the first slot. A slot without an order gives null, and
// OnOpen then closes the window.
const NamedWindow OrderReroll("order-reroll", [](auto& main) {
    return OrderRerollWindow(main, main.GameCtx().MetaContext().State().Innkeeper().Orders().front().Get());
});

}  // namespace game
