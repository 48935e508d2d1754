/*
 * Shows the orders on the innkeeper's board as cards that can be delivered or swapped. A change of
 * the board leads to ShowOrders, which drops the bindings of the old cards, sorts the orders and
 * binds new cards. Within a card, progress, time and readiness follow the order by subscription.
 * Delivering goes through the controller, and swapping opens the reroll window; neither touches
 * the cards directly, they are redrawn when the board reports its change.
 */
#include <algorithm>

#include "framework/lifetime/DeferredDisposable.h"
#include "meta/ReactiveTransforms.h"
#include "meta/tavern/InnkeeperController.h"
#include "profile/tavern/InnkeeperState.h"
#include "services/AudioSystem.h"
#include "ui/screen/MenuWindows.h"
#include "ui/screen/TavernWindows.h"
#include "ui/tavern/Order.h"
#include "ui/tavern/TrophyCost.h"

namespace game {
namespace {

constexpr Show::TimeTexts OrderTime{"innkeeper-single-order-refresh-days",
                                    "innkeeper-single-order-refresh-hours"};

struct OrderCardView final : View {
    Handle<OrderView> Order;
    Text Timer, ProgressText;
    Picture Progress;
    Widget Ready;
    Button Deliver, Swap;
};
COMPONENT(OrderCardView, Order, Timer, ProgressText, Progress, Ready, Deliver, Swap)

struct OrdersView final : View {
    Handle<ResourcesInfoView> Resources;
    List Orders;
    Widget Completed;
};
COMPONENT(OrdersView, Resources, Orders, Completed)

// The innkeeper's board: trophies for rewards. What can be delivered stands first.
class OrdersContext final : public MainWindow<OrdersView> {
public:
    explicit OrdersContext(IMainScreenCtx& main) : MainWindow(main, "views/tavern/orders") {}

private:
    using Order = InnkeeperState::OrderPtr;

    void OnOpen(Handle<OrdersView> view, Scope& scope) override {
        Show::Balances(scope, Profile(), view->Resources);
        // Nothing else calls ShowOrders, so the first filling comes through this subscription too.
        Meta().Transforms().InnkeeperOrdersChanged().Subscribe(scope,
                                                               [this, view](auto) { ShowOrders(*view); });
    }

    void ShowOrders(const OrdersView& view) {
        // Must come before the new list: otherwise the subscriptions of the former cards would
        // live on and pile up with each change.
        _ofOrders->Dispose();
        std::vector<Order> orders;
        for (const auto& slot : Profile().Innkeeper().Orders()) {
            // A slot can be empty while it has no order; it gets no card.
            if (slot.Get()) orders.push_back(slot.Get());
        }
        // False sorts before true, hence the negation. Order 3 not ready, 7 and 5 ready: the pairs
        // (true, 3), (false, 7), (false, 5) give 5, 7, 3. Readiness is read at this moment, so a
        // card that becomes ready later lights up but keeps its place until the board is shown
        // again.
        std::ranges::stable_sort(orders, {}, [](const Order& order) {
            return std::pair(!order->CanBeCollected().Get(), order->Configuration().Id);
        });
        view.Completed->SetActive(orders.empty());
        Show::List<OrderCardView>(
            *_ofOrders, orders, view.Orders,
            [this](const Order& order, auto card, auto& ofCard) { BindOrder(order, card, ofCard); });
    }

    void BindOrder(const Order& order, Handle<OrderCardView> card, Scope& scope) {
        ShowOrder(scope, Main(), *order, *card->Order);
        Show::TimeLeft(scope, order->RefreshesIn(), OrderTime, card->Timer);
        ShowTrophyProgress(scope, order->CostState(), card->ProgressText, card->Progress);
        order->CanBeCollected().Subscribe(scope, [card](bool ready) {
            card->Ready->SetActive(ready);
            card->Deliver->SetInteractable(ready);
        });
        Show::Visible(scope, Profile().Innkeeper().RerollAvailable(), &card->Swap->Owner());
        Subscribe(card->Deliver->Clicked, scope, [this, order] { Deliver(order); });
        Subscribe(card->Swap->Clicked, scope,
                  [this, order] { OrderRerollWindow(Main(), order)->Open(*this); });
        // Its time may run out under the finger.
        scope.AddDisposable(Make<framework::DeferredDisposable>([this, order, card] {
            // The handle is tested first, as the card may already be gone. The question to the
            // board tells an order that has left from a mere redrawing, which needs no
            // explanation.
            const bool isTapped = card && card->Deliver->IsPressed();
            if (isTapped && !Profile().Innkeeper().IsOnBoard(*order)) Main().Explain(Refusal::Unknown);
        }));
    }

    // By value: the tapped card goes with its order.
    void Deliver(Order order) {
        // A refusal plays no sound but is still passed on to ShowReceived.
        const auto awards = Meta().Innkeeper().Collect(*order);
        if (awards) Game().Audio().PlaySound("order_delivered");
        ShowReceived(Main(), awards);
    }

    // Holds what belongs to the present cards, apart from the window's scope, so that they can be
    // replaced while the window stays open.
    framework::Ref<framework::CompositeDisposable> _ofOrders = Add(Make<framework::CompositeDisposable>());
};

}  // namespace

Window<> OrdersWindow(IMainScreenCtx& main) { return Make<OrdersContext>(main); }

const NamedWindow Orders("orders", OrdersWindow);

}  // namespace game
