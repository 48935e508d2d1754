#pragma once
#include <optional>

#include "app/IInAppService.h"
#include "app/Patience.h"
#include "engine/services/IStore.h"
#include "framework/lifetime/ADisposeProvider.h"

namespace game {

// The game context owns it.
class InAppService final : public framework::ADisposeProvider, public IInAppService {
public:
    const framework::ReadOnlyProperty<int>& PricesUpdated() const override { return _pricesUpdated; }
    const framework::ReadOnlyCollection<PurchasedProduct>& PurchasedProducts() const override {
        return _purchasedProducts;
    }

    void Initialize(Prices products) override;
    framework::Promise<> PurchaseProduct(const std::string& productId) override;
    std::shared_ptr<const ProductCostInfo> GetCost(const std::string& productId) const override;
    void ConfirmPurchase(const std::string& transactionId) override;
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
    std::optional<framework::Pending<Obstacle>> _initialization;  // kept once the store is open
    std::optional<Purchase> _purchase;                            // under way
    Patience _patience;                                           // with that
    std::vector<std::string> _later;                              // products that may still come
};

}  // namespace game
