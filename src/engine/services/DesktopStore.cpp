#include "engine/services/DesktopStore.h"

#include <algorithm>
#include <sstream>
#include <utility>

#include "engine/core/IRandom.h"
#include "engine/services/Desktop.h"
#include "engine/storage/KeyValueStore.h"

namespace engine {
namespace {

// Lines of "transaction product".
constexpr std::string_view UnconfirmedKey = "DESKTOP_STORE_UNCONFIRMED";

}  // namespace

DesktopStore::DesktopStore(Desktop& desktop, KeyValueStore& memory) : _desktop(desktop), _memory(memory) {
    std::istringstream lines(_memory.GetText(UnconfirmedKey));
    for (StorePurchase bought;
         lines >> bought.transactionId && std::getline(lines >> std::ws, bought.productId);) {
        _unconfirmed.push_back(bought);
    }
    _undelivered = _unconfirmed;
}

void DesktopStore::Open(const std::vector<std::string>& productIds, StoreListener listener) {
    _desktop.Note("store open");
    _products = productIds;
    _listener = std::move(listener);
    _desktop.Later([this] {
        if (_listener.opened) _listener.opened({});
        for (const auto& bought : std::exchange(_undelivered, {})) _listener.purchased(bought);
    });
}

void DesktopStore::Purchase(const std::string& productId) {
    _desktop.Note("store purchase " + productId);
    const auto answer = _desktop.Store;
    if (std::ranges::find(_products, productId) == _products.end()) {
        Fail(productId, PurchaseFailure::ProductUnavailable);
    } else if (answer == StoreAnswer::Refused) {
        Fail(productId, PurchaseFailure::UserCancelled);
    } else if (answer == StoreAnswer::Pending) {
        TakeMoney(productId);
        Fail(productId, PurchaseFailure::ExistingPurchasePending);
    } else if (answer == StoreAnswer::Ok) {
        Deliver(TakeMoney(productId));
    } else if (answer == StoreAnswer::Late) {
        _desktop.Later([this, productId] { Deliver(TakeMoney(productId)); }, Desktop::LateSeconds);
    } else if (answer == StoreAnswer::Twice) {
        const auto bought = TakeMoney(productId);
        Deliver(bought);
        Deliver(bought, 1);
    } else if (answer == StoreAnswer::Never) {
        return;
    } else {
        _desktop.Ask({"Test purchase", productId + "\nNo money is taken.", {"Buy", "Cancel"}},
                     [this, productId](int button) {
                         if (button == 0) {
                             Deliver(TakeMoney(productId));
                         } else {
                             Fail(productId, PurchaseFailure::UserCancelled);
                         }
                     });
    }
}

void DesktopStore::Confirm(const std::string& transactionId) {
    const auto found = std::ranges::find(_unconfirmed, transactionId, &StorePurchase::transactionId);
    if (found == _unconfirmed.end()) return;
    _desktop.Note("store confirm " + found->productId);
    _unconfirmed.erase(found);
    Remember();
}

StorePurchase DesktopStore::TakeMoney(const std::string& productId) {
    Random random(Random::NewSeed());
    _unconfirmed.push_back({productId, NewUuid(random)});
    Remember();
    return _unconfirmed.back();
}

void DesktopStore::Deliver(const StorePurchase& bought, double seconds) {
    _desktop.Later([this, bought] { _listener.purchased(bought); }, seconds);
}

void DesktopStore::Fail(const std::string& productId, PurchaseFailure reason) {
    _desktop.Later([this, productId, reason] { _listener.failed(productId, reason); });
}

void DesktopStore::Remember() {
    std::string lines;
    for (const auto& [product, transaction] : _unconfirmed) lines += transaction + " " + product + "\n";
    _memory.SetText(UnconfirmedKey, lines);
}

}  // namespace engine
