#pragma once
#include <memory>
#include <string>

#include "framework/lifetime/Event.h"
#include "framework/promises/Promise.h"
#include "framework/reactive/ReactiveCollection.h"
#include "framework/reactive/ReactiveProperty.h"
#include "services/ProductCostInfo.h"

namespace game {

// A purchase that the store still remembers, and delivers again at the next start unless it is confirmed. The
// profile remembers the transactions it has granted, because the program may end between saving and Confirm.
struct PendingPurchase {
    std::string ProductId;  // the store's, when the rules don't have it any more
    std::string StoreId;
    std::string TransactionId;
    bool IsAwaited = false;     // whoever called PurchaseProduct grants the goods: just remember it
    framework::Action Confirm;  // once the goods are granted and saved; the store then forgets it
};

enum class PurchaseAnswer {
    Bought,
    Refused,  // or cancelled: nothing was paid
    Later,    // paid, or the store doesn't say: what was paid for comes by itself
    Busy,     // another purchase is still open
};

// What is bought for money. Products go by the game's own ids, in any letter case.
class IShopService {
public:
    using Cost = framework::ReadOnlyProperty<std::shared_ptr<const ProductCostInfo>>;

    virtual ~IShopService() = default;

    // Whoever grants goods handles the present entries as well as those to come: grant, save, then Confirm.
    virtual const framework::ReadOnlyCollection<PendingPurchase>& PendingPurchases() const = 0;
    // When it was bought, the caller grants the goods and saves before returning.
    virtual framework::Promise<PurchaseAnswer> PurchaseProduct(const std::string& productId) = 0;
    // The store's own id of a product; empty for one that the rules don't have.
    virtual std::string GetStoreId(const std::string& productId) const = 0;
    // Whether a transaction's goods were granted: one that the store repeats answers no new purchase.
    virtual void SetGrantedHandle(framework::Callback<bool(const std::string& transactionId)> wasGranted) = 0;
    // For the revenue reports: goods were granted that nobody waited for any more.
    virtual void ReportDelivered(const std::string& productId) = 0;
    // The id of a product that was to come later and won't.
    framework::Event<const std::string&> RefusedLater;
    // Of exactly this product, for every cohort. Null while unknown.
    virtual Cost GetCost(const std::string& productId) = 0;
    virtual void SetCohortHandle(const framework::ReadOnlyProperty<std::int32_t>& cohort) = 0;
    // The product that players of the present cohort get in place of this one.
    virtual std::string GetCurrentCohortInApp(const std::string& productId) const = 0;
};

}  // namespace game
