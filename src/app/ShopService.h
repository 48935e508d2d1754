/*
 * Sells the game's products through the one store it was made for. Callers name products by the
 * game's own ids; the service translates them to the store's, leaves the buying to InAppService
 * and translates what comes back. Costs and pending purchases are reactive values, so callers can
 * follow them instead of asking again.
 */
#pragma once
#include "app/InAppService.h"
#include "configuration/rules/Shop.h"
#include "framework/lifetime/ADisposeProvider.h"
#include "services/IShopService.h"

namespace game {

class IGameCtx;

// The game context owns it.
class ShopService final : public framework::ADisposeProvider, public IShopService {
public:
    // Decides which id of a ProductInfo is sent to InAppService. Editor uses the game's own id.
    enum class Store { GooglePlay, AppStore, Editor };

    // A product by all its names; "404" where a store doesn't have it.
    struct ProductInfo {
        std::string ProductId, GooglePlayId, AppStoreId;
        std::string DebugPrice;
    };

    // All of them must outlive it.
    ShopService(Store store, InAppService& inAppService,
                const configuration::ShopConfiguration& configuration, const IGameCtx& gameCtx);

    const framework::ReadOnlyCollection<PendingPurchase>& PendingPurchases() const override {
        return _pendingPurchases;
    }
    framework::Promise<PurchaseAnswer> PurchaseProduct(const std::string& productId) override;
    std::string GetStoreId(const std::string& productId) const override;
    void SetGrantedHandle(framework::Callback<bool(const std::string&)> wasGranted) override {
        _inAppService.SetGrantedHandle(std::move(wasGranted));
    }
    void ReportDelivered(const std::string& productId) override;
    // The value inside can be null, as it is for an unknown id, so check it before use.
    Cost GetCost(const std::string& productId) override;
    void SetCohortHandle(const framework::ReadOnlyProperty<std::int32_t>& cohort) override;
    std::string GetCurrentCohortInApp(const std::string& productId) const override;
    // Expects a key that is already a RowKey; the overload above makes one and adds the player's
    // current cohort.
    std::string GetCurrentCohortInApp(const std::string& key, std::int32_t cohort) const;

private:
    struct Attempt;  // a purchase, for the analytics

    static ProductInfo MakeInfo(const configuration::ShopTable::InAppEntry& entry);
    const std::string& GetStoreProductId(const ProductInfo& info) const;
    Attempt MakeAttempt(const std::string& productId);
    PendingPurchase MakePending(const PurchasedProduct& purchased) const;
    framework::Promise<PurchaseAnswer> Purchase(const ProductInfo& product, const Attempt& attempt);
    // Asks until there is a connection or the player leaves.
    void PurchaseOnline(const ProductInfo& product, const Attempt& attempt,
                        const framework::Pending<PurchaseAnswer>& answer, bool hasTriedAgain);
    void Track(const Attempt& attempt, bool succeeded, const std::string& reason,
               const std::string& message = {}) const;

    Store _store;
    InAppService& _inAppService;
    const configuration::ShopConfiguration& _configuration;
    const IGameCtx& _gameCtx;
    engine::OrderedMap<std::string, ProductInfo> _products;   // by the game's id
    // Where several products share a store id, such as "404", only the first is found here.
    engine::OrderedMap<std::string, std::string> _byStoreId;  // to the game's id
    framework::ReactiveProperty<std::int32_t> _cohort;
    // GetCost fills the optional as soon as it has created the entry; entries aren't removed.
    engine::OrderedMap<std::string, std::optional<Cost>> _costs;  // those asked for
    // Its mapping reads _byStoreId, so it is declared after that map and destroyed before it.
    framework::ReadOnlyCollection<PendingPurchase> _pendingPurchases;
};

}  // namespace game
