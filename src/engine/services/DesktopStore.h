#pragma once
#include "engine/services/IStore.h"

namespace engine {

class Desktop;
class KeyValueStore;

// A store that asks for a confirmation and takes no money.
class DesktopStore final : public IStore {
public:
    DesktopStore(Desktop& desktop, KeyValueStore& memory);

    void Open(const std::vector<std::string>& productIds, StoreListener listener) override;
    void Purchase(const std::string& productId) override;
    void Confirm(const std::string& transactionId) override;

private:
    StorePurchase TakeMoney(const std::string& productId);
    void Deliver(const StorePurchase& bought, double seconds = 0);
    void Fail(const std::string& productId, PurchaseFailure reason);
    void Remember();

    Desktop& _desktop;
    KeyValueStore& _memory;
    StoreListener _listener;
    std::vector<std::string> _products;
    std::vector<StorePurchase> _unconfirmed;  // oldest first; outlives the program
    std::vector<StorePurchase> _undelivered;  // those of earlier runs, until the store opens
};

}  // namespace engine
