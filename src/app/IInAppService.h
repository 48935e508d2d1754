#pragma once
#include <memory>
#include <string>

#include "engine/core/GameError.h"
#include "engine/core/OrderedMap.h"
#include "framework/lifetime/Event.h"
#include "framework/promises/Promise.h"
#include "framework/reactive/ReactiveCollection.h"
#include "framework/reactive/ReactiveProperty.h"
#include "services/IShopService.h"
#include "services/ProductCostInfo.h"

namespace game {

// Why a purchase failed, in one word for the analytics.
class InAppException : public engine::GameError {
public:
    explicit InAppException(const std::string& reason, PurchaseAnswer answer = PurchaseAnswer::Refused)
        : GameError(reason), _answer(answer) {}
    std::string Reason() const { return what(); }
    PurchaseAnswer Answer() const { return _answer; }

private:
    PurchaseAnswer _answer;
};

// What was paid for and the store still remembers.
struct PurchasedProduct {
    std::string ProductId;      // the store's
    std::string TransactionId;  // the same however often the store delivers it
    bool IsAwaited = false;     // whoever asked for it grants the goods
};

// The store, one purchase at a time. Products go by the store's own ids.
class IInAppService {
public:
    using Prices = engine::OrderedMap<std::string, std::string>;

    virtual ~IInAppService() = default;

    // Changes whenever prices became known.
    virtual const framework::ReadOnlyProperty<int>& PricesUpdated() const = 0;
    // In the order they came. ConfirmPurchase takes them off.
    virtual const framework::ReadOnlyCollection<PurchasedProduct>& PurchasedProducts() const = 0;

    // The products with prices to show until the store tells the real ones.
    virtual void Initialize(Prices products) = 0;
    // Fails with an InAppException. Whoever hears that it was bought grants the goods and saves before
    // returning. The purchase stands in PurchasedProducts by then.
    virtual framework::Promise<> PurchaseProduct(const std::string& productId) = 0;
    // The id of a product that was to come later and won't.
    framework::Event<const std::string&> RefusedLater;
    // Null when unknown.
    virtual std::shared_ptr<const ProductCostInfo> GetCost(const std::string& productId) const = 0;
    // The player has the goods for good: the store may forget the purchase.
    virtual void ConfirmPurchase(const std::string& transactionId) = 0;
};

}  // namespace game
