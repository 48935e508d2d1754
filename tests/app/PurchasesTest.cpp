#include "app/InAppService.h"
#include "app/QuietLog.h"
#include "app/RunningGame.h"
#include "app/Surroundings.h"
#include "engine/storage/FailingDisk.h"
#include "meta/IMetaContext.h"
#include "profile/IMetaState.h"
#include "profile/currency/CurrencyState.h"
#include "services/IShopService.h"

namespace game {
namespace {

using engine::PurchaseFailure;
using engine::StoreAnswer;
using testing::ElementsAre;
using testing::IsEmpty;

constexpr const char* Gems = "gems.pouch";
constexpr std::int32_t GemsInPouch = 80;
constexpr const char* Unconfirmed = "DESKTOP_STORE_UNCONFIRMED";  // where the store remembers them

class DeliveredPurchases : public RunningGame {
protected:
    // The money arrives when the player has left.
    void PayLate() {
        Platform().Desktop.Store = StoreAnswer::Pending;
        std::optional<PurchaseAnswer> bought;
        Game().ShopService().PurchaseProduct(Gems).Then([&](PurchaseAnswer answer) { bought = answer; });
        Run(5);
        EXPECT_EQ(bought, PurchaseAnswer::Later);
    }
    std::int32_t Balance() { return Game().MetaContext().State().Currency().Hard().Get(); }
};

TEST_F(DeliveredPurchases, AreGrantedOnceAndThenForgottenByTheStore) {
    const std::int32_t before = Balance();
    PayLate();
    Reopen();
    EXPECT_EQ(Balance(), before + GemsInPouch);
    EXPECT_THAT(Game().ShopService().PendingPurchases().Items(), IsEmpty());
    Reopen();
    EXPECT_EQ(Balance(), before + GemsInPouch);
}

TEST_F(DeliveredPurchases, AreReportedOnceHoweverLateTheyCome) {
    const auto reports = [this] {
        return std::ranges::count_if(Platform().Desktop.Calls(), [](const std::string& call) {
            return call.starts_with("analytics purchase ") &&
                   call.find(R"("succeeded":1)") != std::string::npos;
        });
    };
    PayLate();
    EXPECT_EQ(reports(), 0);
    for (const int expected : {1, 0}) {
        Reopen();
        EXPECT_EQ(reports(), expected);
    }
}

TEST_F(DeliveredPurchases, ComeAgainUntilTheyAreSaved) {
    const std::int32_t before = Balance();
    PayLate();
    {
        // The goods are granted but never reach the disk: the store must not forget them.
        const engine::FailingDisk full(engine::FailingDisk::Failure::Full, 0);
        Reopen();
    }
    Reopen();
    EXPECT_EQ(Balance(), before + GemsInPouch);
}

TEST_F(DeliveredPurchases, AreGrantedOnceEvenIfTheProgramDiedBeforeTheStoreKnew) {
    const std::int32_t before = Balance();
    PayLate();
    const std::string paid = Platform().Memory.GetText(Unconfirmed);
    ASSERT_FALSE(paid.empty());
    for (int deliveries = 0; deliveries < 2; ++deliveries) {
        Reopen();
        EXPECT_EQ(Balance(), before + GemsInPouch);
        EXPECT_EQ(Platform().Memory.GetText(Unconfirmed), "");
        Platform().Memory.SetText(Unconfirmed, paid);
    }
    PayLate();
    Reopen();
    EXPECT_EQ(Balance(), before + 2 * GemsInPouch) << "a second payment is another matter";
}

// The only button of the notice that there is no network.
TEST_F(DeliveredPurchases, AreTriedAgainOnceWhenTheNetworkWasAway) {
    for (const bool returns : {true, false}) {
        Platform().Desktop.Network = false;
        std::optional<PurchaseAnswer> answer;
        Game().ShopService().PurchaseProduct(Gems).Then([&](PurchaseAnswer now) { answer = now; });
        EXPECT_EQ(answer, std::nullopt);
        Platform().Desktop.Network = returns;
        Run(10);
        EXPECT_EQ(answer, returns ? PurchaseAnswer::Bought : PurchaseAnswer::Refused);
    }
}

TEST_F(DeliveredPurchases, DontHoldUpEachOther) {
    // The rules have dropped the first product since it was paid for.
    const std::int32_t before = Balance();
    PayLate();
    auto& memory = Platform().Memory;
    memory.SetText(Unconfirmed, "0-1 dropped.product\n" + memory.GetText(Unconfirmed));
    Reopen();
    EXPECT_EQ(Balance(), before + GemsInPouch);
    EXPECT_EQ(Platform().Memory.GetText(Unconfirmed), "0-1 dropped.product\n") << "nobody has granted it";
}

TEST_F(DeliveredPurchases, ReachThePlayerIfTheProgramDiesBeforeTheBuyerHasSaved) {
    const std::int32_t before = Balance();
    Platform().Desktop.Store = StoreAnswer::Ok;
    std::optional<PurchaseAnswer> bought;
    Game().ShopService().PurchaseProduct(Gems).Then([&](PurchaseAnswer answer) { bought = answer; });
    Run(5);
    EXPECT_EQ(bought, PurchaseAnswer::Bought);
    EXPECT_EQ(Balance(), before) << "who buys grants the goods, nobody else";
    {
        const engine::FailingDisk full(engine::FailingDisk::Failure::Full, 0);
        Reopen();
    }
    Reopen();
    EXPECT_EQ(Balance(), before + GemsInPouch);
}

// Says what it is told to.
class ScriptedStore final : public engine::IStore {
public:
    void Open(const std::vector<std::string>&, engine::StoreListener told) override {
        listener = std::move(told);
        ++opened;
        listener.opened({});
    }
    void Purchase(const std::string& id) override { calls.push_back("purchase " + id); }
    void Deliver(const std::string& id, const std::string& transaction) {
        listener.purchased({id, transaction});
    }
    void Confirm(const std::string& id) override { calls.push_back("confirm " + id); }

    engine::StoreListener listener;
    std::vector<std::string> calls;
    int opened = 0;
};

class InAppServiceTest : public testing::Test {
protected:
    InAppServiceTest() {
        auto made = std::make_unique<ScriptedStore>();
        store = made.get();
        _around.Platform->Store = std::move(made);
        service->Initialize({{"Gems ", "4.99"}, {"pass", "5.00"}, {"odd", "cheap"}});
    }
    // What came of a purchase is written down.
    void Buy(const std::string& id) {
        service->PurchaseProduct(id)
            .Then([this](framework::Unit) { results.push_back("bought"); })
            .Catch([this](const std::exception_ptr& failure) {
                try {
                    std::rethrow_exception(failure);
                } catch (const InAppException& error) {
                    results.push_back(error.Reason());
                    if (std::exchange(retries, false)) Buy("gems");
                }
            });
    }

    const QuietLog _quiet;
    Surroundings _around;
    ScriptedStore* store;
    std::shared_ptr<InAppService> service = framework::Make<InAppService>();
    std::vector<std::string> results;
    bool retries = false;
};

TEST_F(InAppServiceTest, AFailedPurchaseMayBeRepeatedFromItsOwnFailure) {
    retries = true;
    Buy("gems");
    store->listener.failed("gems", PurchaseFailure::UserCancelled);
    EXPECT_THAT(results, ElementsAre("UserCancelled"));
    store->Deliver("gems", "T1");
    EXPECT_THAT(results, ElementsAre("UserCancelled", "bought"));
    EXPECT_THAT(store->calls, ElementsAre("purchase gems", "purchase gems"))
        << "confirmed before it is saved";
    EXPECT_EQ(store->opened, 2) << "a failure has the store opened again";
}

TEST_F(InAppServiceTest, OnePurchaseRunsAtATime) {
    Buy("gems");
    Buy("pass");
    EXPECT_THAT(results, ElementsAre("ServiceBlockedByPendingPurchase"));
    store->Deliver("gems", "T1");
    EXPECT_THAT(results, ElementsAre("ServiceBlockedByPendingPurchase", "bought"));
}

TEST_F(InAppServiceTest, ALateAnswerLeavesTheNextPurchaseAlone) {
    std::vector<std::string> refused;
    const auto hearing =
        service->RefusedLater.Subscribe([&](const std::string& product) { refused.push_back(product); });
    for (const bool delivers : {true, false}) {
        results.clear();
        Buy("gems");
        for (int second = 0; second < 40; ++second) service->OnUpdate(1);
        Buy("pass");
        if (delivers) {
            store->Deliver("gems", "T1");
        } else {
            store->listener.failed("gems", PurchaseFailure::PaymentDeclined);
        }
        EXPECT_THAT(results, ElementsAre("NoAnswer"));
        store->Deliver("pass", delivers ? "T2" : "T3");
        EXPECT_THAT(results, ElementsAre("NoAnswer", "bought"));
    }
    EXPECT_THAT(refused, ElementsAre("gems"));
}

TEST_F(InAppServiceTest, WhatNobodyWaitsForIsKeptUntilItIsConfirmed) {
    const auto kept = [this] {
        std::vector<std::string> transactions;
        for (const auto& product : service->PurchasedProducts())
            transactions.push_back(product.TransactionId);
        return transactions;
    };
    store->Deliver("pass", "T1");
    store->Deliver("pass", "T2");  // paid twice
    Buy("gems");
    store->Deliver("pass", "T1");  // the store repeats itself when it is opened again
    EXPECT_THAT(results, IsEmpty());
    store->Deliver("odd", "T3");
    EXPECT_THAT(results, ElementsAre("ProductSubstitution"));
    EXPECT_THAT(kept(), ElementsAre("T1", "T2", "T3"));
    service->ConfirmPurchase("T1");
    EXPECT_THAT(kept(), ElementsAre("T2", "T3"));
    EXPECT_THAT(store->calls, ElementsAre("purchase gems", "confirm T1"));
}

TEST_F(InAppServiceTest, PricesAreGuessedUntilTheStoreTellsThem) {
    const auto price = [this](const char* id) { return service->GetCost(id)->LocalizedPrice; };
    EXPECT_EQ(price("GEMS"), "$ 4.99");
    EXPECT_EQ(price("pass"), "$ 5");
    EXPECT_EQ(service->GetCost("odd")->Price, *engine::Decimal::Parse("0.01"));
    EXPECT_EQ(service->GetCost("unknown"), nullptr);
    store->listener.opened({{"gems", "3.90", "EUR", "3.90 €"}});
    EXPECT_EQ(price("gems"), "3.90 €");
    EXPECT_EQ(price("pass"), "$ 5");

    const auto before = [](const char* amount, const char* price) {
        return ProductCostInfo(*engine::Decimal::Parse(amount), "EUR", price).Write(20);
    };
    EXPECT_EQ(before("4.99", "4,99 €"), "20,00 €");
    EXPECT_EQ(before("4.99", "$ 4.99"), "$ 20.00");
    EXPECT_EQ(before("5", "$ 5.00"), "$ 20");
}

}  // namespace
}  // namespace game
