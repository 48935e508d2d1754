/*
 * Turns a wish to buy into a purchase at the store, a report for the analytics and one answer for
 * the caller. The constructor builds the tables of products and store ids that later lookups go
 * through. PurchaseProduct notes the attempt, PurchaseOnline sees to the connection, and Purchase
 * runs the store's part behind a spinner. What the store refuses is logged, tracked and turned
 * into a PurchaseAnswer.
 */
#include "app/ShopService.h"

#include <algorithm>

#include "configuration/constants/Localization.h"
#include "configuration/rules/RowKey.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/services/Platform.h"
#include "framework/lifetime/Make.h"
#include "framework/reactive/ReactiveExtensions.h"
#include "framework/services/ILocalizationService.h"
#include "services/IGameCtx.h"
#include "services/IRootCtx.h"
#include "services/analytics/WrapperAnalyticsService.h"

namespace game {
namespace {

using configuration::RowKey;
using framework::Promise;
using framework::Unit;

// The first time there is only one answer; who is still offline after it may leave.
void AskToTryAgain(const framework::ILocalizationService& texts, bool mayLeave,
                   engine::Callback<void(bool)> answered) {
    using namespace configuration::Constants::Localization;
    // The accept button has to stay first: index 0 is read as "try again", and any other index
    // answers false.
    std::vector<std::string> buttons{texts.Localize(POPUP_NO_INTERNET_ACCEPT)};
    if (mayLeave) buttons.push_back(texts.Localize(POPUP_NO_INTERNET_LEAVE));
    engine::Platform::Current().Desktop.Ask(
        {texts.Localize(POPUP_NO_INTERNET_TITLE), texts.Localize(POPUP_NO_INTERNET_DESCRIPTION), buttons},
        [answered = std::move(answered)](int button) { answered(button == 0); });
}

}  // namespace

// Filled in before the purchase starts and copied into its callbacks, so that success and failure
// report the same numbers. Price and currency keep these defaults when no cost is known.
struct ShopService::Attempt {
    std::string productId;
    double price = 0;
    std::string currency = "NULL";
    double revenue = 0;  // dollars, estimated
};

// The order matters: both maps are filled first, because MakePending and the RefusedLater handler
// look ids up in _byStoreId, and Initialize comes last, when the listeners are in place.
ShopService::ShopService(Store store, InAppService& inAppService,
                         const configuration::ShopConfiguration& configuration, const IGameCtx& gameCtx)
    : _store(store), _inAppService(inAppService), _configuration(configuration), _gameCtx(gameCtx) {
    InAppService::Prices prices;
    for (const auto& entry : configuration.Products) {
        const ProductInfo info = MakeInfo(entry);
        // A second row with the same ProductId is skipped whole, so its store id doesn't reach the
        // price list either.
        if (!_products.Add(info.ProductId, info)) continue;
        const std::string& storeId = GetStoreProductId(info);
        if (_byStoreId.Add(storeId, info.ProductId)) prices.Add(storeId, info.DebugPrice);
    }
    _pendingPurchases = framework::TransformReadOnly(
        inAppService.PurchasedProducts(), [this](const auto& purchased) { return MakePending(purchased); },
        *this);
    inAppService.RefusedLater.Subscribe(*this, [this](const std::string& storeId) {
        if (const std::string* product = _byStoreId.Find(storeId)) RefusedLater.Raise(*product);
    });
    inAppService.Initialize(std::move(prices));
}

// The ids are stored as RowKey, so a lookup in _products has to wrap its id in RowKey too.
ShopService::ProductInfo ShopService::MakeInfo(const configuration::ShopTable::InAppEntry& entry) {
    const auto orNone = [](const std::string& id) { return id.empty() ? "404" : id; };
    return {RowKey(orNone(entry.ProductId)), RowKey(orNone(entry.GooglePlayId)),
            RowKey(orNone(entry.AppStoreId)), orNone(entry.DebugPrice)};
}

// Returns a reference into info, which therefore has to live as long as the result is used. The
// throw is reached only by a value outside the enum.
const std::string& ShopService::GetStoreProductId(const ProductInfo& info) const {
    switch (_store) {
        case Store::GooglePlay: return info.GooglePlayId;
        case Store::AppStore: return info.AppStoreId;
        case Store::Editor: return info.ProductId;
    }
    throw engine::GameError("There is no such store");
}

PendingPurchase ShopService::MakePending(const PurchasedProduct& purchased) const {
    const auto& [storeId, transaction, isAwaited] = purchased;
    // The rules may have dropped a product that was paid for before.
    const std::string* product = _byStoreId.Find(storeId);
    // For a product that the rules no longer know, the store's id stands in for the game's, so the
    // purchase still shows up and can be confirmed. The transaction is copied into the callback,
    // which may run when purchased is gone.
    return {product ? *product : storeId, storeId, transaction, isAwaited,
            [&store = _inAppService, transaction = transaction] { store.ConfirmPurchase(transaction); }};
}

std::string ShopService::GetStoreId(const std::string& productId) const {
    const auto* product = _products.Find(RowKey(productId));
    return product ? GetStoreProductId(*product) : std::string();
}

void ShopService::SetCohortHandle(const framework::ReadOnlyProperty<std::int32_t>& cohort) {
    cohort.Subscribe(*this, [this](std::int32_t now) { _cohort.Set(now); });
}

std::string ShopService::GetCurrentCohortInApp(const std::string& productId) const {
    return GetCurrentCohortInApp(RowKey(productId), _cohort.Get());
}

// A key without a list is its own answer, and an empty list gives an empty string. The entries
// needn't be sorted: with cohorts 10, 20, 10 and a player in 15, the first 10 is chosen, 20 is too
// high, and the second 10 replaces the first because of >=. A player in 5 is below them all and
// gets the first entry.
std::string ShopService::GetCurrentCohortInApp(const std::string& key, std::int32_t cohort) const {
    const auto* entries = _configuration.InAppsByCohort.Find(key);
    if (!entries) return key;
    if (entries->empty()) return {};
    // The nearest cohort that isn't above the player's; of equal ones the last.
    const configuration::CohortInApp* chosen = nullptr;
    for (const auto& entry : *entries) {
        if (entry.Cohort <= cohort && (!chosen || entry.Cohort >= chosen->Cohort)) chosen = &entry;
    }
    return chosen ? chosen->InApp : entries->front().InApp;
}

// One derived property is kept per key and handed out again on later calls. It looks the product
// up anew at each evaluation and uses PricesUpdated only as the signal to do so. An unknown id
// gets a property as well, with null inside.
IShopService::Cost ShopService::GetCost(const std::string& productId) {
    const std::string key = RowKey(productId);
    auto& cost = _costs[key];
    if (!cost) {
        const auto find = [this, key](int) -> std::shared_ptr<const ProductCostInfo> {
            const auto* product = _products.Find(key);
            return product ? _inAppService.GetCost(GetStoreProductId(*product)) : nullptr;
        };
        cost = framework::Derive(find, _inAppService.PricesUpdated());
    }
    return *cost;
}

ShopService::Attempt ShopService::MakeAttempt(const std::string& productId) {
    Attempt attempt{productId};
    if (const auto cost = GetCost(productId).Get()) {
        attempt.price = cost->Price.ToDouble();
        attempt.currency = cost->CurrencyCode;
    }
    // The estimate comes from the rules and not from the store's price. "4.99" gives 5, "0.3"
    // rounds to 0 and is raised to 1, and a text that is no number counts as 1. For an unknown
    // product it stays 0.
    if (const auto* product = _products.Find(RowKey(productId))) {
        const float price = engine::ParseNumber<float>(product->DebugPrice).value_or(1);
        attempt.revenue = std::max(1, engine::Round(price));
    }
    return attempt;
}

// Sends the same report as a successful Purchase, but asks the store for nothing.
void ShopService::ReportDelivered(const std::string& productId) { Track(MakeAttempt(productId), true, "ok"); }

Promise<PurchaseAnswer> ShopService::PurchaseProduct(const std::string& productId) {
    // Made before the product is looked up, so that an unknown id is reported too.
    const Attempt attempt = MakeAttempt(productId);
    const auto* product = _products.Find(RowKey(productId));
    if (!product) {
        engine::Log::Error("Product with id " + productId + " was not found");
        Track(attempt, false, "ProductNotFound");
        return Promise<PurchaseAnswer>::Resolved(PurchaseAnswer::Refused);
    }
    const framework::Pending<PurchaseAnswer> answer;
    PurchaseOnline(*product, attempt, answer, false);
    return answer;
}

// Calls itself again after each "try again", with hasTriedAgain set, and resolves the answer once
// a purchase ends or the player gives up. The product may be captured by reference because
// _products is filled only in the constructor.
void ShopService::PurchaseOnline(const ProductInfo& product, const Attempt& attempt,
                                 const framework::Pending<PurchaseAnswer>& answer, bool hasTriedAgain) {
    if (engine::Platform::Current().IsNetworkReachable()) {
        Purchase(product, attempt).Then([answer](PurchaseAnswer now) { answer.Resolve(now); });
        return;
    }
    if (hasTriedAgain && !engine::Platform::Current().Desktop.HasPlayer()) {
        answer.Resolve(PurchaseAnswer::Refused);  // nobody is there to leave it
        return;
    }
    AskToTryAgain(_gameCtx.LocalizationService(), hasTriedAgain,
                  framework::Bound(this, [this, &product, attempt, answer](bool again) {
                      if (again) return PurchaseOnline(product, attempt, answer, true);
                      answer.Resolve(PurchaseAnswer::Refused);
                  }));
}

Promise<PurchaseAnswer> ShopService::Purchase(const ProductInfo& product, const Attempt& attempt) {
    const auto self = framework::Self(this);
    _gameCtx.RootCtx().ShowSpinner();
    return _inAppService.PurchaseProduct(GetStoreProductId(product))
        .Then([self, attempt](Unit) {
            self->Track(attempt, true, "ok");
            return PurchaseAnswer::Bought;
        })
        .Catch([self, attempt](const std::exception_ptr& failure) {
            // Rethrown to sort it by type: an InAppException brings its own reason and answer,
            // while any other std::exception counts as Refused and passes its text on to the
            // analytics.
            try {
                std::rethrow_exception(failure);
            } catch (const InAppException& error) {
                engine::Log::Error(error.what());
                self->Track(attempt, false, error.Reason());
                return error.Answer();
            } catch (const std::exception& error) {
                engine::Log::Error(error.what());
                self->Track(attempt, false, "UnknownException", error.what());
            }
            return PurchaseAnswer::Refused;
        })
        .Finally([self] { self->_gameCtx.RootCtx().HideSpinner(); });
}

void ShopService::Track(const Attempt& attempt, bool succeeded, const std::string& reason,
                        const std::string& message) const {
    _gameCtx.Analytics().TrackPurchase(attempt.productId, succeeded, reason, message, attempt.price,
                                       attempt.currency, attempt.revenue);
}

}  // namespace game
