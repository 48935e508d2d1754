#pragma once
#include <memory>
#include <optional>
#include <string>

#include "app/Patience.h"
#include "engine/core/GameError.h"
#include "engine/core/OrderedMap.h"
#include "engine/services/IStore.h"
#include "framework/lifetime/ADisposeProvider.h"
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

// The store, one purchase at a time. Products go by the store's own ids. The game context owns it.
class InAppService final : public framework::ADisposeProvider {
public:
    using Prices = engine::OrderedMap<std::string, std::string>;

    // Changes whenever prices became known.
    const framework::ReadOnlyProperty<int>& PricesUpdated() const { return _pricesUpdated; }
    // In the order they came. ConfirmPurchase takes them off.
    const framework::ReadOnlyCollection<PurchasedProduct>& PurchasedProducts() const {
        return _purchasedProducts;
    }

    // The products with prices to show until the store tells the real ones.
    void Initialize(Prices products);
    // Fails with an InAppException. Whoever hears that it was bought grants the goods and saves before
    // returning. The purchase stands in PurchasedProducts by then.
    framework::Promise<> PurchaseProduct(const std::string& productId);
    // See IShopService.
    void SetGrantedHandle(framework::Callback<bool(const std::string&)> wasGranted) {
        _wasGranted = std::move(wasGranted);
    }
    // The id of a product that was to come later and won't.
    framework::Event<const std::string&> RefusedLater;
    // Null when unknown.
    std::shared_ptr<const ProductCostInfo> GetCost(const std::string& productId) const;
    // The player has the goods for good: the store may forget the purchase.
    void ConfirmPurchase(const std::string& transactionId);
    // Every frame, with real seconds.
    void OnUpdate(float deltaTime);

private:
    // Why the store can't be used, or nothing when it can.
    using Obstacle = std::optional<engine::StoreUnavailable>;
    struct Purchase {
        std::string product;
        bool isAsked = false;  // the store was
        framework::Pending<> result;
    };

    // Opens the store unless that is done or under way.
    framework::Promise<Obstacle> OpenStore();
    void AddPlaceholders();
    // The store was asked for it, and the player waits for the answer.
    bool IsAwaited(const std::string& product) const {
        return _purchase && _purchase->isAsked && _purchase->product == product;
    }
    // Their number when it isn't among them.
    std::size_t FindPurchased(const std::string& transactionId) const;

    void OnInitialized(const std::vector<engine::StoreProduct>& products);
    void OnInitializeFailed(engine::StoreUnavailable reason);
    void ProcessPurchase(const engine::StorePurchase& bought);
    void OnPurchaseFailed(const std::string& product, engine::PurchaseFailure reason);
    void Fail(const InAppException& failure);

    Prices _products;
    engine::OrderedMap<std::string, std::shared_ptr<const ProductCostInfo>> _prices;
    framework::ReactiveProperty<int> _pricesUpdated;
    framework::ReactiveCollection<PurchasedProduct> _purchasedProducts;
    framework::Callback<bool(const std::string&)> _wasGranted;
    std::optional<framework::Pending<Obstacle>> _initialization;  // kept once the store is open
    std::optional<Purchase> _purchase;                            // under way
    Patience _patience;                                           // with that
    std::vector<std::string> _later;                              // products that may still come
};

}  // namespace game
