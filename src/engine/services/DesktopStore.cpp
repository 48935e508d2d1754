#include "engine/services/DesktopStore.h"

#include <algorithm>
#include <sstream>
#include <utility>

#include "engine/services/Desktop.h"
#include "engine/storage/KeyValueStore.h"

namespace engine {
namespace {

constexpr std::string_view UnconfirmedKey = "DESKTOP_STORE_UNCONFIRMED";

}  // namespace

DesktopStore::DesktopStore(Desktop& desktop, KeyValueStore& memory) : _desktop(desktop), _memory(memory) {
    std::istringstream lines(_memory.GetText(UnconfirmedKey));
    for (std::string id; std::getline(lines, id);) _unconfirmed.push_back(id);
    _undelivered = _unconfirmed;
}

void DesktopStore::Open(const std::vector<std::string>& productIds, StoreListener listener) {
    _desktop.Note("store open");
    _products = productIds;
    _listener = std::move(listener);
    _desktop.Later([this] {
        if (_listener.opened) _listener.opened({});
        for (const auto& id : std::exchange(_undelivered, {})) _listener.purchased(id);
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
        // The money arrives when the player has left: the next start delivers.
        _unconfirmed.push_back(productId);
        Remember();
        Fail(productId, PurchaseFailure::ExistingPurchasePending);
    } else if (answer == StoreAnswer::Ok) {
        Pay(productId);
    } else {
        _desktop.Ask({"Test purchase", productId + "\nNo money is taken.", {"Buy", "Cancel"}},
                     [this, productId](int button) {
                         if (button == 0) {
                             Pay(productId);
                         } else {
                             Fail(productId, PurchaseFailure::UserCancelled);
                         }
                     });
    }
}

void DesktopStore::Confirm(const std::string& productId) {
    _desktop.Note("store confirm " + productId);
    const auto found = std::ranges::find(_unconfirmed, productId);
    if (found == _unconfirmed.end()) return;
    _unconfirmed.erase(found);
    Remember();
}

void DesktopStore::Pay(const std::string& productId) {
    _unconfirmed.push_back(productId);
    Remember();
    _desktop.Later([this, productId] { _listener.purchased(productId); });
}

void DesktopStore::Fail(const std::string& productId, PurchaseFailure reason) {
    _desktop.Later([this, productId, reason] { _listener.failed(productId, reason); });
}

void DesktopStore::Remember() {
    std::string lines;
    for (const auto& id : _unconfirmed) lines += id + "\n";
    _memory.SetText(UnconfirmedKey, lines);
}

}  // namespace engine
