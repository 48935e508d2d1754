#include "app/InAppService.h"

#include <algorithm>

#include "configuration/rules/RowKey.h"
#include "engine/core/Log.h"
#include "engine/services/Platform.h"
#include "framework/lifetime/Make.h"

namespace game {
namespace {

using configuration::RowKey;
using engine::Decimal;
using engine::Log;
using framework::Bound;
using framework::Promise;

engine::IStore& Store() { return *engine::Platform::Current().Store; }

Promise<bool> Refused(const std::string& reason) {
    return Promise<bool>::Rejected(std::make_exception_ptr(InAppException(reason)));
}

}  // namespace

void InAppService::Initialize(Prices products) {
    _products = std::move(products);
    OpenStore();
}

Promise<InAppService::Obstacle> InAppService::OpenStore() {
    if (_initialization) return *_initialization;
    const auto initialization = _initialization.emplace();
    AddPlaceholders();
    std::vector<std::string> ids;
    for (const auto& [id, price] : _products) ids.push_back(RowKey(id));
    Store().Open(
        ids, {.opened = Bound(this, [this](const auto& products) { OnInitialized(products); }),
              .unavailable = Bound(this, [this](auto reason) { OnInitializeFailed(reason); }),
              .purchased = Bound(this, [this](const auto& bought) { ProcessPurchase(bought); }),
              .failed = Bound(this, [this](const std::string&, auto reason) { OnPurchaseFailed(reason); })});
    return initialization;
}

void InAppService::AddPlaceholders() {
    for (const auto& [id, price] : _products) {
        const auto number = Decimal::Parse(price).value_or(*Decimal::Parse("0.01"));
        _prices.Add(RowKey(id), std::make_shared<ProductCostInfo>(number, "$", "$ " + price));
    }
    _pricesUpdated.Set(_pricesUpdated.Get() + 1);
}

void InAppService::OnInitialized(const std::vector<engine::StoreProduct>& products) {
    for (const auto& product : products) {
        auto* cost = _prices.Find(RowKey(product.id));
        if (!cost) continue;
        *cost = std::make_shared<ProductCostInfo>(Decimal::Parse(product.price).value_or(Decimal()),
                                                  product.currency, product.priceText);
    }
    _pricesUpdated.Set(_pricesUpdated.Get() + 1);
    if (const auto initialization = _initialization) initialization->Resolve(std::nullopt);
}

void InAppService::OnInitializeFailed(engine::StoreUnavailable reason) {
    // Away with it first: who hears of the failure may try again at once.
    const auto initialization = std::exchange(_initialization, std::nullopt);
    Log::Error("InAppPurchase initialization error - " + engine::ToText(reason));
    if (initialization) initialization->Resolve(reason);
}

Promise<bool> InAppService::PurchaseProduct(const std::string& productId) {
    return OpenStore().Then([self = framework::Self(this), productId](const Obstacle& obstacle) {
        if (obstacle) return Refused("Service" + engine::ToText(*obstacle));
        if (self->_purchase) return Refused("ServiceBlockedByPendingPurchase");
        const auto& purchase = self->_purchase.emplace(Purchase{productId, {}});
        const Promise<bool> result = purchase.result;
        Store().Purchase(productId);
        return result;
    });
}

void InAppService::ProcessPurchase(const engine::StorePurchase& bought) {
    const auto& [product, transaction] = bought;
    // The store repeats itself when it is opened again.
    if (FindPurchased(transaction) < _purchasedProducts.Count()) return;
    const auto purchase = std::exchange(_purchase, std::nullopt);
    const bool isAwaited = purchase && purchase->product == product;
    if (!isAwaited) {
        Log::Error(purchase ? "Product with id " + purchase->product + " was expected instead of " + product
                            : "Unhandled purchase detected!");
    }
    // Unconfirmed, it comes again at each start until somebody has granted and saved it.
    _purchasedProducts.Add({product, transaction, isAwaited});
    if (isAwaited) {
        purchase->result.Resolve(true);
    } else if (purchase) {
        purchase->result.Reject(InAppException("ProductSubstitution"));
    }
}

void InAppService::OnPurchaseFailed(engine::PurchaseFailure reason) {
    _initialization.reset();
    // Away with it first: who hears of the failure may buy again at once.
    if (const auto purchase = std::exchange(_purchase, std::nullopt)) {
        purchase->result.Reject(InAppException(engine::ToText(reason)));
    }
}

std::shared_ptr<const ProductCostInfo> InAppService::GetCost(const std::string& productId) const {
    const auto* cost = _prices.Find(RowKey(productId));
    return cost ? *cost : nullptr;
}

void InAppService::ConfirmPurchase(const std::string& transactionId) {
    OpenStore().Then([self = framework::Self(this), transactionId](const Obstacle& obstacle) {
        const std::size_t index = self->FindPurchased(transactionId);
        if (obstacle) {
            Log::Error("Could not restore pending purchases because of service failed to initialize");
        } else if (index == self->_purchasedProducts.Count()) {
            Log::Error("Could not confirm purchase.Product with id " + transactionId +
                       " does not exists within purchased products");
        } else {
            Store().Confirm(transactionId);
            self->_purchasedProducts.RemoveAt(index);
        }
    });
}

std::size_t InAppService::FindPurchased(const std::string& transactionId) const {
    const auto& all = _purchasedProducts.Items();
    return static_cast<std::size_t>(std::ranges::find(all, transactionId, &PurchasedProduct::TransactionId) -
                                    all.begin());
}

}  // namespace game
