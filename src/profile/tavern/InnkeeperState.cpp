/*
 * Runs the order board: a list of the day's orders, five slots that show some of them, and a
 * status that moves between Available, Active and Collected. Each change of the time runs Update,
 * which recomputes the remaining seconds, replaces the whole list when its day is over and then
 * swaps single orders that ran out. Orders reach a slot through Activate, except when Restore puts
 * saved ones back. Orders are told apart by address, so one from a replaced list no longer counts
 * as being on the board.
 */
#include "profile/tavern/InnkeeperState.h"

#include <algorithm>

#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "framework/random/WeightedCollection.h"
#include "profile/LastReached.h"
#include "profile/ProfileServices.h"

namespace game {

using Status = InnkeeperOrderStatus;

namespace {

// The weight is a member of the row, so that filling a slot and offering a reroll can use
// different odds for the same orders.
framework::WeightedCollection<InnkeeperState::OrderPtr> AvailableBy(
    const std::vector<InnkeeperState::OrderPtr>& orders, float InnkeeperOrderState::Row::*weight) {
    framework::WeightedCollection<InnkeeperState::OrderPtr> available;
    for (const auto& order : orders) {
        if (order->Status().Get() == Status::Available) available.Add(order, order->Configuration().*weight);
    }
    return available;
}

}  // namespace

InnkeeperState::InnkeeperState(const ProfileServices& services, const InventoryState& inventory,
                               const framework::ReadOnlyProperty<int32_t>& maximumAvailableRaidIndex)
    : _services(services),
      _inventory(inventory),
      _raid(maximumAvailableRaidIndex),
      _tavernAvailable(Derive([from = services.Rules.Constants.TavernHubUnlocksWithRaid](
                                  int32_t raid) { return raid + 1 >= from; },
                              _raid)),
      _shownSlots(_slots.begin(), _slots.end()),
      _watching(Add(framework::Make<framework::CompositeDisposable>())) {
    // The subscription is tied to this object's lifetime, as the callback uses it.
    services.Time.SubscribeChanges(*this, [this](auto&) { Update(); });
}

// ---- the day

void InnkeeperState::Update() {
    // Must come first, since both steps below decide by the seconds it sets.
    UpdateTimes();
    if (_refreshesIn.Get() < 1) RefreshOffers();
    UpdateActiveOffers();
}

// Orders are those of a day: on any other one, an earlier one, too, they are over.
void InnkeeperState::UpdateTimes() {
    const int64_t now = _services.Now();
    const LocalDay& today = _services.Today.Get();
    // If the day ends in 600 seconds, an order with 150 left shows 150 and one with 900 left shows
    // 600: none outlasts the day.
    _refreshesIn.Set(today.Contains(_refreshedAt) ? today.End - now : 0);
    for (const auto& slot : _slots) {
        const auto& order = slot.Get();
        if (!order) continue;
        const int64_t left = order->_activatedAt + order->Configuration().RefreshesIn - now;
        order->_refreshesIn.Set(std::min(_refreshesIn.Get(), std::max<int64_t>(0, left)));
    }
}

// The orders of the last raid on the list that the player has reached, or else of the first.
const std::vector<InnkeeperOrderState::Row>* InnkeeperState::RowsForRaid() const {
    const auto& lists = _services.Rules.Tavern.InnkeeperOrders;
    if (lists.empty()) return nullptr;
    const auto raidOf = [](auto& list) { return list.first; };
    // The property holds an index from 0, the rules count raids from 1. With lists for raids 1, 5
    // and 10, index 6 means raid 7 and picks the list of raid 5.
    const auto* list = LastReached(lists, _raid.Get() + 1, raidOf);
    return list ? &list->second : &std::ranges::min_element(lists, {}, raidOf)->second;
}

void InnkeeperState::RefreshOffers() {
    // Set before the slots are filled, because Fill leads to UpdateTimes, which would find 0
    // seconds left with the time of an earlier day.
    _refreshedAt = _services.Now();
    std::vector<OrderPtr> orders;
    if (const auto* rows = RowsForRaid()) {
        for (const auto& row : *rows) {
            orders.push_back(std::make_shared<InnkeeperOrderState>(row, _inventory));
            orders.back()->_activatedAt = _refreshedAt;
        }
    }
    SetOrders(std::move(orders));
    // All slots are emptied before the first is filled, so that old and new orders never share the
    // board.
    for (auto& slot : _slots) slot.Set(nullptr);
    for (auto& slot : _slots) Fill(slot);
}

void InnkeeperState::SetOrders(std::vector<OrderPtr> orders) {
    // Ends the subscriptions to the old orders before the list that holds them is replaced.
    _watching->Dispose();
    _orders = std::move(orders);
    const auto onStatus = [this](auto) {
        _statusChanges.Set(_statusChanges.Get() + 1);
        _rerollAvailable.Set(std::ranges::any_of(
            _orders, [](auto& order) { return order->Status().Get() == Status::Available; }));
    };
    const auto onCover = [this](bool) { _coverChanges.Set(_coverChanges.Get() + 1); };
    for (const auto& order : _orders) {
        order->Status().SubscribeChanges(*_watching, onStatus);
        order->CanBeCollected().SubscribeChanges(*_watching, onCover);
    }
    // A new list counts as a change as well. This call also works out _rerollAvailable for it; the
    // arguments are ignored.
    onStatus(Status::Available);
    onCover(true);
}

// ---- the board

void InnkeeperState::Activate(SlotValue& slot, OrderPtr order) {
    // Null is allowed and leaves the slot empty. Otherwise the order gets its start time and
    // status before the slot shows it.
    if (order) {
        order->_activatedAt = _services.Now();
        order->_status.Set(Status::Active);
    }
    slot.Set(std::move(order));
    // Only orders in slots get their seconds updated, so this has to follow the change of the
    // slot.
    UpdateTimes();
}

void InnkeeperState::Fill(SlotValue& slot) {
    Activate(slot,
             AvailableBy(_orders, &InnkeeperOrderState::Row::PickProbability).PeekRandom(_services.Random));
}

void InnkeeperState::UpdateActiveOffers() {
    for (auto& slot : _slots) {
        // An empty slot is passed over and stays empty until RefreshOffers, even if an order
        // becomes Available in the meantime.
        const OrderPtr order = slot.Get();
        if (!order) continue;
        if (order->Status().Get() == Status::Active && order->RefreshesIn().Get() >= 1) continue;
        // Released before the draw, so the same order may come back with a new start time.
        order->_status.Set(Status::Available);
        Fill(slot);
    }
}

bool InnkeeperState::IsOnBoard(const InnkeeperOrderState& order) const {
    return order.Status().Get() == Status::Active &&
           std::ranges::any_of(_slots, [&](auto& slot) { return slot.Get().get() == &order; });
}

InnkeeperState::SlotValue& InnkeeperState::SlotOf(const InnkeeperOrderState& order) {
    // Only for orders on the board: the result of the search is used unchecked, so callers ask
    // IsOnBoard first.
    return *std::ranges::find_if(_slots, [&](auto& slot) { return slot.Get().get() == &order; });
}

bool InnkeeperState::Collect(const InnkeeperOrderState& order) {
    if (!IsOnBoard(order)) return false;
    SlotValue& slot = SlotOf(order);
    // Set before Fill, which draws only Available orders and so can't pick this one again.
    slot.Get()->_status.Set(Status::Collected);
    Fill(slot);
    return true;
}

std::vector<InnkeeperState::OrderPtr> InnkeeperState::PickOrdersToReroll() const {
    auto available = AvailableBy(_orders, &InnkeeperOrderState::Row::RerollProbability);
    std::vector<OrderPtr> picked(3);
    // Removing each pick keeps the three different. It touches just the local collection; the
    // board and the statuses stay as they are.
    for (auto& order : picked) order = available.PeekRandomAndRemove(_services.Random);
    return picked;
}

bool InnkeeperState::CanReroll(const InnkeeperOrderState& order, const InnkeeperOrderState& next) const {
    // The player may choose after the day has changed, so the new order must still be in the
    // current list and Available.
    return IsOnBoard(order) && next.Status().Get() == Status::Available &&
           std::ranges::find(_orders, &next, &OrderPtr::get) != _orders.end();
}

bool InnkeeperState::RerollOrder(const InnkeeperOrderState& order, const InnkeeperOrderState& next) {
    if (!CanReroll(order, next)) return false;
    SlotValue& slot = SlotOf(order);
    // The replaced order can be drawn or offered again later, unlike a collected one.
    slot.Get()->_status.Set(Status::Available);
    Activate(slot, *std::ranges::find(_orders, &next, &OrderPtr::get));
    return true;
}

// ---- the file

InnkeeperSnapshot InnkeeperState::Store() const {
    InnkeeperSnapshot snapshot{_refreshedAt, {}, {}};
    auto& orders = snapshot.Orders.emplace();
    for (const auto& order : _orders) {
        orders.push_back({order->Id(), order->Status().Get(), order->_activatedAt});
    }
    auto& active = snapshot.ActiveOrders.emplace();
    // One entry for each slot, empty ones included, so that orders return to their places.
    for (const auto& slot : _slots) {
        active.push_back(slot.Get() ? std::optional(slot.Get()->Id()) : std::nullopt);
    }
    return snapshot;
}

InnkeeperState::OrderPtr InnkeeperState::FindOrder(const std::string& id) const {
    // Both sides pass through RowKey, so ids are compared in the same form.
    const auto order = std::ranges::find(_orders, configuration::RowKey(id), &InnkeeperOrderState::Id);
    return order == _orders.end() ? nullptr : *order;
}

void InnkeeperState::Restore(const InnkeeperSnapshot* snapshot) {
    // Gives a full board of the day first, which stays if one of the checks below ends the
    // restoring.
    RefreshOffers();
    if (!snapshot || !snapshot->Orders || !snapshot->ActiveOrders) return;
    if (snapshot->Orders->empty() || snapshot->ActiveOrders->empty()) return;

    engine::OrderedMap<std::string, const InnkeeperOrderState::Row*> rows;
    // Looks through the lists of all raids, as the player may have reached another one than the
    // saved orders belong to.
    for (const auto& [raid, list] : _services.Rules.Tavern.InnkeeperOrders) {
        for (const auto& row : list) rows.Add(configuration::RowKey(row.Id), &row);
    }
    std::vector<OrderPtr> orders;
    for (const auto& saved : *snapshot->Orders) {
        const auto* row = rows.Find(configuration::RowKey(saved.Id));
        if (!row) continue;
        auto order = std::make_shared<InnkeeperOrderState>(**row, _inventory);
        order->_activatedAt = saved.ActivatedAt;
        order->_status.Set(saved.Status);
        orders.push_back(std::move(order));
    }
    if (orders.empty()) return;  // the rules have others now: these hang there already
    // If this lies on another day, UpdateTimes sets the remaining seconds to 0 and the next Update
    // brings new orders.
    _refreshedAt = snapshot->ActivatedAt;
    SetOrders(std::move(orders));
    for (std::size_t i = 0; i < std::min(_slots.size(), snapshot->ActiveOrders->size()); ++i) {
        _slots[i].Set(FindOrder((*snapshot->ActiveOrders)[i].value_or("")));
    }
    UpdateTimes();
    // Swaps the orders that ran out since the save, by the times just computed.
    UpdateActiveOffers();
}

}  // namespace game
