#pragma once
#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/Describe.h"

namespace engine {

struct StoreProduct {
    std::string id;
    std::string price;      // decimal number, "4.99"
    std::string currency;   // ISO code
    std::string priceText;  // as the player reads it
};

enum class StoreUnavailable { PurchasingUnavailable, NoProductsAvailable, AppNotKnown };
DESCRIBE_ENUM(StoreUnavailable, PurchasingUnavailable, NoProductsAvailable, AppNotKnown)

enum class PurchaseFailure {
    PurchasingUnavailable,
    ExistingPurchasePending,
    ProductUnavailable,
    SignatureInvalid,
    UserCancelled,
    PaymentDeclined,
    DuplicateTransaction,
    Unknown,
};
DESCRIBE_ENUM(PurchaseFailure, PurchasingUnavailable, ExistingPurchasePending, ProductUnavailable,
              SignatureInvalid, UserCancelled, PaymentDeclined, DuplicateTransaction, Unknown)

struct StorePurchase {
    std::string productId;
    std::string transactionId;  // of this payment, the same however often it is delivered
    bool operator==(const StorePurchase&) const = default;
};

struct StoreListener {
    Callback<void(const std::vector<StoreProduct>&)> opened;  // the products whose real prices are known
    Callback<void(StoreUnavailable)> unavailable;
    // Paid for: grant it, then Confirm. Also told after a start for what an earlier run didn't confirm.
    Callback<void(const StorePurchase&)> purchased;
    Callback<void(const std::string& productId, PurchaseFailure)> failed;
};

// Where products are bought for money. A purchase that isn't confirmed is delivered again at the next start,
// so none is lost; one that is confirmed is never seen again, so confirm only what the player really has.
class IStore {
public:
    virtual ~IStore() = default;
    // May be repeated, to try again or to change the listener.
    virtual void Open(const std::vector<std::string>& productIds, StoreListener listener) = 0;
    virtual void Purchase(const std::string& productId) = 0;
    virtual void Confirm(const std::string& transactionId) = 0;
};

}  // namespace engine
