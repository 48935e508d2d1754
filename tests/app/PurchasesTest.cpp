/*
 * Checks that what was paid for reaches the player exactly once, whatever the store, the disk or
 * the network does. The first tests run the whole game: they pay, reopen the game and compare the
 * balance or the potions with the payments. Then a store driven by chance puts a hundred purchases
 * through lost, repeated and late answers. The last tests take the purchase service alone, with a
 * store that says only what the test tells it to. One order matters throughout: goods are granted,
 * then saved, and only then confirmed to the store, because it forgets a confirmed purchase.
 */
#include "app/InAppService.h"
#include "app/QuietLog.h"
#include "app/RunningGame.h"
#include "app/Surroundings.h"
#include "engine/storage/FailingDisk.h"
#include "meta/IMetaContext.h"
#include "meta/shop/MetaShopController.h"
#include "profile/IMetaState.h"
#include "profile/currency/CurrencyState.h"
#include "profile/items/InventoryState.h"
#include "profile/shop/ShopLots.h"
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
    // The first opening delivers and confirms the purchase, so the second must find nothing more
    // to grant.
    Reopen();
    EXPECT_EQ(Balance(), before + GemsInPouch);
    EXPECT_THAT(Game().ShopService().PendingPurchases().Items(), IsEmpty());
    Reopen();
    EXPECT_EQ(Balance(), before + GemsInPouch);
}

TEST_F(DeliveredPurchases, AreReportedOnceHoweverLateTheyCome) {
    const auto reports = [this] {
        // The calls are fetched from the platform each time and hold only what happened since the
        // last opening, which is why the second round below expects 0 and not 1. Failed purchases
        // are reported too, so the success flag has to be checked.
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
        // This opening grants the gems but can't save them, so the grant is lost with it. The next
        // one starts from the old balance, gets the purchase again and ends at 80 more, not 160.
        Reopen();
    }
    Reopen();
    EXPECT_EQ(Balance(), before + GemsInPouch);
}

TEST_F(DeliveredPurchases, AreGrantedOnceEvenIfTheProgramDiedBeforeTheStoreKnew) {
    const std::int32_t before = Balance();
    PayLate();
    // What the store remembers is kept aside and put back after each delivery, as if the
    // confirmation had never arrived.
    const std::string paid = Platform().Memory.GetText(Unconfirmed);
    ASSERT_FALSE(paid.empty());
    for (int deliveries = 0; deliveries < 2; ++deliveries) {
        Reopen();
        EXPECT_EQ(Balance(), before + GemsInPouch);
        // The second delivery grants nothing but is still confirmed; otherwise the store would
        // bring it at every start.
        EXPECT_EQ(Platform().Memory.GetText(Unconfirmed), "");
        Platform().Memory.SetText(Unconfirmed, paid);
    }
    // The old record has been put back once more, so only the new payment may count: 2 * 80 = 160
    // in all.
    PayLate();
    Reopen();
    EXPECT_EQ(Balance(), before + 2 * GemsInPouch) << "a second payment is another matter";
}

// Whoever answers first is asked once more when there is still no network, and then leaves.
TEST_F(DeliveredPurchases, AreTriedAgainOnceWhenTheNetworkWasAway) {
    for (const bool returns : {true, false}) {
        Platform().Desktop.Network = false;
        std::optional<PurchaseAnswer> answer;
        Game().ShopService().PurchaseProduct(Gems).Then([&](PurchaseAnswer now) { answer = now; });
        // The first attempt has failed by now, but the buyer hears nothing until the second has
        // been made.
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
    // The unknown product is put first, so a delivery that stopped at the first failure would
    // never get to the gems.
    memory.SetText(Unconfirmed, "0-1 dropped.product\n" + memory.GetText(Unconfirmed));
    Reopen();
    EXPECT_EQ(Balance(), before + GemsInPouch);
    // Only the line of the gems is gone. The other stays with the store until some rules know the
    // product again.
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
        // The buyer here never grants the gems, so the purchase is still open with the store. It
        // is delivered at this opening, but nothing can be saved, and only the next one makes it
        // last.
        Reopen();
    }
    Reopen();
    EXPECT_EQ(Balance(), before + GemsInPouch);
}

// Cash is paid days later. Meanwhile the rules may give the product another id in the store, or another name.
TEST_F(DeliveredPurchases, ReachThePlayerAlsoWhenTheRulesKnowTheirProductDifferently) {
    // A copy, because the rules it is read from are changed below.
    const std::string potion = Game().GameConfig().Logic().Items.Potions.begin()->first;
    const configuration::ShopTable::PotionEntry lot{.CostInApp = "pack.small", .Potion = potion, .Count = 1};
    int paid = 0;
    // The first text is the id in the store, the second the name in the rules. Neither has its
    // closing quote, so adding "er" turns "pack.small" into "pack.smaller".
    for (const std::string old : {"lanternway.pack.small", "\"ProductId\":\"pack.small"}) {
        Platform().Desktop.Store = StoreAnswer::Pending;
        // The purchase is made under the old name and delivered under the new one. Each round must
        // add one potion, so the counts are 1 and then 2.
        Game().MetaContext().Shop().PurchasePotion({lot, potion});
        Run(5);
        ChangeRules(old, old + "er");
        Reopen();
        EXPECT_EQ(Game().MetaContext().State().Inventory().Potions().at(potion)->Count().Get(), ++paid)
            << old;
    }
}

// ---- a store that does whatever stores have been seen to do

struct Till {
    // A fixed seed makes each run draw the same numbers, so a failure can be repeated.
    engine::Random random{1};
    bool isReliable = false;
    // The state lies outside the store because the game gets a new store each time it is opened,
    // while payments have to outlast that.
    std::vector<engine::StorePurchase> open, confirmed;
    std::map<std::string, std::int32_t> paid;  // how often, by product

    // Once the till is reliable no number is drawn and nothing goes wrong any more.
    bool Happens(double chance) { return !isReliable && random.Fraction() < chance; }
};

class UnreliableStore final : public engine::IStore {
public:
    UnreliableStore(Till& till, engine::Desktop& desktop) : _till(till), _desktop(desktop) {}

    void Open(const std::vector<std::string>&, engine::StoreListener told) override {
        _told = std::move(told);
        // Sometimes there is no answer at all, neither opened nor unavailable.
        if (_till.Happens(0.1)) return;
        // Whether it fails is decided now and told later, as a real store answers only after the
        // call has returned.
        _desktop.Later([this, fails = _till.Happens(0.1)] {
            if (fails) return _told.unavailable(engine::StoreUnavailable::PurchasingUnavailable);
            _told.opened({});
            Repeat();
            // Whatever is paid but not confirmed comes again at each successful opening. The loop
            // walks a copy, because the game may confirm a purchase while it is being told, and
            // that removes it from the list.
            for (const auto& bought : std::vector(_till.open)) _told.purchased(bought);
        });
    }
    void Purchase(const std::string& product) override {
        // An old purchase may turn up just before the answer to the new one.
        Repeat();
        if (_till.Happens(0.1)) return;
        // Up to here nobody has paid. With 0.9 * 0.8 the money is taken in about 72 of 100
        // purchases, and only those are counted.
        if (_till.Happens(0.2)) return Fail(product, PurchaseFailure::UserCancelled);
        // The running count makes the transaction unique for its product: the third payment for
        // "p" is "3p".
        const engine::StorePurchase bought{product, std::to_string(++_till.paid[product]) + product};
        _till.open.push_back(bought);
        if (_till.Happens(0.1)) return;  // until it is opened again
        // There is no return here: the store reports a failure and delivers all the same.
        if (_till.Happens(0.2)) Fail(product, PurchaseFailure::ExistingPurchasePending);
        const auto deliver = [this, bought] { _told.purchased(bought); };
        // The delivery may be late, and it may come twice with the same transaction.
        _desktop.Later(deliver, _till.Happens(0.3) ? 50 : 0);
        if (_till.Happens(0.3)) _desktop.Later(deliver, 1);
    }
    void Confirm(const std::string& transaction) override {
        const auto found = std::ranges::find(_till.open, transaction, &engine::StorePurchase::transactionId);
        // A lost confirmation leaves the purchase open, so it is delivered again at a later
        // opening.
        if (found == _till.open.end() || _till.Happens(0.2)) return;
        // Only recent purchases are kept for repeating: at 21 the oldest goes before the new one
        // is added, so there are never more than 21.
        if (_till.confirmed.size() > 20) _till.confirmed.erase(_till.confirmed.begin());
        _till.confirmed.push_back(*found);
        _till.open.erase(found);
    }

private:
    void Repeat() {
        // The empty list has to be ruled out first, since nothing could be picked from it.
        if (_till.confirmed.empty() || !_till.Happens(0.3)) return;
        // The purchase is picked and copied now, so it doesn't matter if the list has changed when
        // it is told.
        _desktop.Later([this, again = _till.random.Pick(_till.confirmed)] { _told.purchased(again); });
    }
    void Fail(const std::string& product, PurchaseFailure why) {
        _desktop.Later([this, product, why] { _told.failed(product, why); });
    }

    Till& _till;
    engine::Desktop& _desktop;
    engine::StoreListener _told;
};

TEST_F(DeliveredPurchases, ComeOnceEachHoweverUnreliableTheStoreIs) {
    const QuietLog quiet;
    Till till;
    // Set before the game is reopened, so that the new platform gets this store. All such stores
    // share the one till.
    Surround = [&](engine::Platform& platform) {
        platform.Store = std::make_unique<UnreliableStore>(till, platform.Desktop);
    };
    Reopen();
    // What a product is wanted for stands only in the profile: each brings a potion of its own.
    const auto& rules = Game().GameConfig().Logic();
    std::vector<configuration::ShopTable::PotionEntry> lots;
    for (const auto& [potion, row] : rules.Items.Potions) {
        // Products and potions are paired one to one, so the count of a potion tells how often its
        // product was delivered. The pairs are copied, since the rules may not outlive the next
        // opening.
        if (lots.size() == rules.Shop.Products.size()) break;
        const auto& product = rules.Shop.Products[lots.size()].ProductId;
        lots.push_back({.CostInApp = product, .Potion = potion, .Count = 1});
    }
    for (int purchase = 0; purchase < 100; ++purchase) {
        const auto& lot = till.random.Pick(lots);
        const auto answer = Game().MetaContext().Shop().PurchasePotion({lot, lot.Potion});
        Run(till.random.Range(1, 5));
        if (till.Happens(0.1)) {
            {
                // The program dies at a random point of its writing. It is closed while the disk
                // still fails, so that closing can't save what was lost, and opened again only
                // with a working disk.
                const engine::FailingDisk disk(engine::FailingDisk::Failure::Killed,
                                               till.random.Range(0, 20000));
                Run(till.random.Range(0, 5));
                Close();
            }
            Open();
        } else if (answer.IsPending()) {
            // A purchase without an answer gets time to run out before the next one begins.
            Run(45, 1);
        }
    }
    // Reliable from here on: the last opening delivers what is still open, and each confirmation
    // arrives. Then every payment must have become exactly one potion.
    till.isReliable = true;
    Reopen();
    for (const auto& lot : lots) {
        EXPECT_EQ(Game().MetaContext().State().Inventory().Potions().at(lot.Potion)->Count().Get(),
                  till.paid["lanternway." + lot.CostInApp])
            << lot.CostInApp;
    }
    EXPECT_THAT(till.open, IsEmpty());
}

// Says what it is told to.
class ScriptedStore final : public engine::IStore {
public:
    void Open(const std::vector<std::string>&, engine::StoreListener told) override {
        listener = std::move(told);
        ++opened;
        // With opens off the store stays silent until the test calls listener.opened itself.
        if (opens) listener.opened({});
    }
    void Purchase(const std::string& id) override { calls.push_back("purchase " + id); }
    void Deliver(const std::string& id, const std::string& transaction) {
        listener.purchased({id, transaction});
    }
    void Confirm(const std::string& id) override { calls.push_back("confirm " + id); }

    engine::StoreListener listener;
    std::vector<std::string> calls;
    int opened = 0;
    bool opens = true;
};

class InAppServiceTest : public testing::Test {
protected:
    InAppServiceTest() {
        auto made = std::make_unique<ScriptedStore>();
        store = made.get();
        _around.Platform->Store = std::move(made);
        // The store has to be in place before this call, which opens it for the first time. The
        // odd entries are deliberate: "Gems " has a capital and a space, and "cheap" is no number.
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
                    // The flag is cleared before the retry, so a second failure doesn't start a
                    // third purchase. The retry runs inside the handler of the failure, when the
                    // service must already be free again.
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
    // Two requests and no confirmation: delivering isn't enough, the buyer has to save first.
    EXPECT_THAT(store->calls, ElementsAre("purchase gems", "purchase gems"))
        << "confirmed before it is saved";
    EXPECT_EQ(store->opened, 2) << "a failure has the store opened again";
}

TEST_F(InAppServiceTest, OnePurchaseRunsAtATime) {
    Buy("gems");
    // Refused at once, and the gems that are under way aren't disturbed.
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
        // Forty seconds without a word are enough for the service to give up and be free for the
        // next purchase.
        for (int second = 0; second < 40; ++second) service->OnUpdate(1);
        Buy("pass");
        if (delivers) {
            store->Deliver("gems", "T1");
        } else {
            store->listener.failed("gems", PurchaseFailure::PaymentDeclined);
        }
        EXPECT_THAT(results, ElementsAre("NoAnswer"));
        // Each round has a transaction of its own, so that it isn't taken for a repetition.
        store->Deliver("pass", delivers ? "T2" : "T3");
        EXPECT_THAT(results, ElementsAre("NoAnswer", "bought"));
    }
    // Only the second round counts as refused, since in the first the gems did come, if late.
    EXPECT_THAT(refused, ElementsAre("gems"));
}

TEST_F(InAppServiceTest, AnEarlierPaymentIsNoAnswerToTheNext) {
    service->SetGrantedHandle([](const std::string& transaction) { return transaction == "T1"; });
    for (const char* product : {"pass", "gems"}) {
        Buy("gems");
        // T1 is already granted, so it is confirmed again and the buyer goes on waiting. That
        // holds for another product and also for the very one being bought, where only the
        // transaction tells them apart.
        store->Deliver(product, "T1");
        EXPECT_THAT(results, IsEmpty());
        EXPECT_THAT(store->calls, ElementsAre("purchase gems", "confirm T1"));
        store->Deliver("gems", std::string("T2 after ") + product);
        EXPECT_THAT(results, ElementsAre("bought"));
        results.clear();
        store->calls.clear();
    }
    // One that nobody has granted yet comes before the store was even asked.
    store->opens = false;
    // The failure has the store opened again, and this time it doesn't answer. The purchase below
    // therefore has to wait before it is sent.
    store->listener.failed("odd", PurchaseFailure::Unknown);
    Buy("gems");
    store->Deliver("gems", "T3");
    EXPECT_THAT(results, IsEmpty());
    // Only now is the request sent, and just once; T3 came too early to be its answer.
    store->listener.opened({});
    EXPECT_THAT(store->calls, ElementsAre("purchase gems"));
}

TEST_F(InAppServiceTest, AStoreThatDoesntOpenIsOpenedAnewForTheNextPurchase) {
    store->opens = false;
    store->listener.failed("gems", PurchaseFailure::Unknown);
    Buy("gems");
    for (int second = 0; second < 40; ++second) service->OnUpdate(1);
    EXPECT_THAT(results, ElementsAre("NoAnswer"));
    store->opens = true;
    Buy("gems");
    // One request in all: the purchase that ran out was never sent and isn't made up for now.
    EXPECT_THAT(store->calls, ElementsAre("purchase gems"));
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
    // A transaction that is already known is neither kept twice nor taken as an answer to the
    // gems.
    store->Deliver("pass", "T1");  // the store repeats itself when it is opened again
    EXPECT_THAT(results, IsEmpty());
    // A new transaction for another product does end the purchase, as a substitution.
    store->Deliver("odd", "T3");
    EXPECT_THAT(results, ElementsAre("ProductSubstitution"));
    bool isRefused = false;
    const auto hearing = service->RefusedLater.Subscribe([&](const std::string&) { isRefused = true; });
    store->listener.failed("gems", PurchaseFailure::UserCancelled);
    EXPECT_TRUE(isRefused) << "until then the gems may come";
    EXPECT_THAT(kept(), ElementsAre("T1", "T2", "T3"));
    // Confirming tells the store and drops the purchase from the list; the others keep their
    // order.
    service->ConfirmPurchase("T1");
    EXPECT_THAT(kept(), ElementsAre("T2", "T3"));
    EXPECT_THAT(store->calls, ElementsAre("purchase gems", "confirm T1"));
}

TEST_F(InAppServiceTest, PricesAreGuessedUntilTheStoreTellsThem) {
    const auto price = [this](const char* id) { return service->GetCost(id)->LocalizedPrice; };
    EXPECT_EQ(price("GEMS"), "$ 4.99");
    // Zeros after the point are dropped from a guessed price when the amount is whole.
    EXPECT_EQ(price("pass"), "$ 5");
    // A price that can't be read becomes 0.01.
    EXPECT_EQ(service->GetCost("odd")->Price, *engine::Decimal::Parse("0.01"));
    EXPECT_EQ(service->GetCost("unknown"), nullptr);
    store->listener.opened({{"gems", "3.90", "EUR", "3.90 €"}});
    EXPECT_EQ(price("gems"), "3.90 €");
    // The store has told only the price of the gems, so the pass keeps its guess.
    EXPECT_EQ(price("pass"), "$ 5");

    const auto before = [](const char* amount, const char* price) {
        return ProductCostInfo(*engine::Decimal::Parse(amount), "EUR", price).Write(20);
    };
    // The sign, its place and the decimal comma are taken from the price text, not from the
    // currency code: "$ 4.99" gives "$ 20.00" although the code is EUR.
    EXPECT_EQ(before("4.99", "4,99 €"), "20,00 €");
    EXPECT_EQ(before("4.99", "$ 4.99"), "$ 20.00");
    // The amount is a whole 5, so the result has no decimals, even though the text has them.
    EXPECT_EQ(before("5", "$ 5.00"), "$ 20");
}

}  // namespace
}  // namespace game
