// Whatever is sold, and however the store or a film answers: the player has it once or not at all.
#include <map>

#include "app/QuietLog.h"
#include "app/RunningGame.h"
#include "configuration/resolver/StoredDocument.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "engine/core/Json.h"
#include "engine/core/SecondsPerDay.h"
#include "meta/MetaContext.h"
#include "meta/debug/CheatsController.h"
#include "meta/heroes/MetaHeroesController.h"
#include "meta/operations/MetaOperations.h"
#include "meta/shop/PromotionsController.h"
#include "meta/shop/WanderingVendorController.h"
#include "profile/MetaState.h"
#include "profile/battlepass/BattlePassState.h"
#include "profile/chests/ChestsState.h"
#include "profile/currency/CurrencyState.h"
#include "profile/heroes/HeroesState.h"
#include "profile/idle/IdleState.h"
#include "profile/items/InventoryState.h"
#include "profile/promotions/PromotionsState.h"
#include "profile/shop/ShopState.h"
#include "profile/vendor/WanderingVendorStateNew.h"
#include "services/IShopService.h"
#include "ui/menu/MainMenuCtx.h"
#include "ui/menu/MainScreenCtx.h"
#include "ui/window/NamedWindow.h"

namespace game {
namespace {

using engine::AdAnswer;
using engine::StoreAnswer;
using Goods = std::map<std::string, std::int64_t>;

// The order is that of Answers::brings, which is indexed with these values.
enum class Paid { Money, Film, Gems };

// One customer buys them from top to bottom, so each sale meets the profile that those above it
// left. Moving a row can change what it brings or whether it can be bought.
constexpr std::pair<const char*, Paid> Sales[] = {
    {"buy-energy ad", Paid::Film},
    {"buy-energy", Paid::Gems},
    {"coins-for-ad", Paid::Film},
    {"buy-coins 1", Paid::Gems},
    {"convert 100", Paid::Gems},
    {"buy-tokens", Paid::Gems},
    {"buy-potion 3", Paid::Gems},
    {"tickets ad", Paid::Film},
    {"tickets", Paid::Gems},
    {"buy-chest silver free", Paid::Film},
    {"buy-chest golden hardcurrency", Paid::Gems},
    {"buy-chest obsidianpack", Paid::Gems},
    {"buy-gems 0", Paid::Money},
    {"buy-gems 1", Paid::Money},
    {"buy-offer offer-traveller", Paid::Money},
    {"buy-daily-pack daily_free_1", Paid::Film},
    {"buy-daily-pack daily_small_1", Paid::Money},
    {"buy-daily-pack weekly_large_1", Paid::Money},
    {"buy-ladder-pack deep_2", Paid::Gems},
    {"buy-promotion starterpack", Paid::Money},
    {"buy-vendor-slot 0 0", Paid::Film},
    {"buy-vendor-slot 0 1", Paid::Gems},
    {"buy-vendor-rack 2", Paid::Money},
    {"buy-pass-level", Paid::Gems},
    {"buy-pass normal", Paid::Money},
    {"buy-pass upgrade", Paid::Money},
    {"buy-pass seasons", Paid::Money},
};

// How the store and the films behave for one customer, and which purchases must still bring their
// goods. brings follows the order of Paid.
struct Answers {
    const char* name;
    StoreAnswer store;
    AdAnswer film;
    bool isKilled;   // before it hears of the answer
    bool brings[3];  // for money, a film, gems
};

// The first must be the one where everything arrives, as its goods are the measure for the others.
// Gems ask no store, so a silent one doesn't stop them. When the game is killed, what was paid
// with money still comes after the restart, but a film is lost.
constexpr Answers Cases[] = {
    {"at once", StoreAnswer::Ok, AdAnswer::Watched, false, {true, true, true}},
    {"refused", StoreAnswer::Refused, AdAnswer::Skipped, false, {false, false, false}},
    {"late", StoreAnswer::Late, AdAnswer::Late, false, {true, true, true}},
    {"twice", StoreAnswer::Twice, AdAnswer::Twice, false, {true, true, true}},
    {"never", StoreAnswer::Never, AdAnswer::Never, false, {false, false, true}},
    {"killed", StoreAnswer::Ok, AdAnswer::Watched, true, {true, false, true}},
};

// A running game that a test can create by itself, even several times in one test, instead of
// being its fixture.
class Customer final : public RunningGame {
public:
    using RunningGame::Reopen;

    Customer() {
        for (int i = 0; i < 5; ++i) Meta().Cheats().CompleteNextRaid();
        // Taken now, so that it doesn't turn up later among the goods of some sale.
        RunMetaOperation(Meta(), "take-level-up");    // what they bring besides
        Meta().AddTimeOffset(engine::SecondsPerDay);  // to the next free chest
        Run(5, 1);
        // The step before deep_2, which is one of the sales.
        RunMetaOperation(Meta(), "buy-ladder-pack deep_1");
    }

    // Returns what has changed in the player's possessions, the price included: gems spent stand
    // there as a negative number. An empty result therefore means that he neither got nor lost
    // anything.
    Goods Buy(const char* what, Paid paid, const Answers& answers) {
        // No store can refuse a purchase with gems, so here he is refused for having just one.
        const bool isPoor = paid == Paid::Gems && answers.store == StoreAnswer::Refused;
        // First down to nothing, so that each purchase starts with the same 1 or 5000 gems
        // whatever the last one left.
        Meta().Cheats().RemoveHardCurrency(INT32_MAX);
        Meta().Cheats().Give(isPoor ? "hard_1" : "hard_5000");
        // Waits for a film to be ready, but not for ever: after 20 tries the purchase goes ahead
        // without.
        for (int i = 0; i < 20 && !Game().AdsAvailable().Get(); ++i) Run(1, 10);
        Platform().Desktop.Store = answers.store;
        Platform().Desktop.Ad = answers.film;
        // Counted after the gems were given, so that they don't pass for goods.
        const Goods before = Owned();
        RunMetaOperation(Meta(), what);
        // Closed after the request but before its answer is dealt with. With gems there is no
        // answer to wait for.
        if (answers.isKilled && paid != Paid::Gems) Reopen();
        Run(2, 1);
        if (paid != Paid::Gems &&
            (answers.store == StoreAnswer::Late || answers.store == StoreAnswer::Never)) {
            Run(1, 30);
            Run(12, 1);  // now nobody waits any more
            Run(2, 30);
        }
        Goods bought;
        for (const auto& [name, count] : Owned()) {
            // Owned() lists the same names each time, even those with 0, so at() finds them all.
            if (count != before.at(name)) bought[name] = count - before.at(name);
        }
        return bought;
    }

    // From now on he plays by the game's own rules with this change.
    void ChangeRules(const std::function<void(configuration::LogicalConfiguration&)>& change) {
        // Starts from the embedded rules each time and not from those of the last call, so changes
        // don't add up: what one call erased is back with the next.
        const configuration::StoredDocument document("Configuration/fbase", "rules");
        configuration::LogicalConfiguration rules;
        engine::ReadJson(*document.LoadEmbedded(), rules);
        change(rules);
        // Must be written before Reopen(), which starts the game that reads it.
        document.SavePersistent(engine::WriteJson(rules));
        Reopen();
    }

    // The money comes when the game has been closed.
    void PayLater(const char* what) {
        // Stays so until Buy or another call sets a different answer.
        Platform().Desktop.Store = StoreAnswer::Pending;
        RunMetaOperation(Meta(), what);
        Run(5);
    }

    std::int64_t Films() {
        // Counts all films since the platform began recording, so tests compare two readings.
        return std::ranges::count_if(Platform().Desktop.Calls(),
                                     [](const std::string& call) { return call.starts_with("ads show"); });
    }

    bool Open(const char* window) {
        MainScreenCtx& screen = *Game().Menu()->Screen();
        // The name has to be a known one, as the result of find is used unchecked.
        return NamedWindow::All().find(window)->second(screen, screen);
    }
    std::string Unconfirmed() { return Platform().Memory.GetText("DESKTOP_STORE_UNCONFIRMED"); }

    // What he has, as plain numbers that can be compared as a whole. Only counts are kept, so two
    // chests with different items in them come out equal.
    Goods Owned() {
        const IMetaState& profile = Meta().State();
        const InventoryState& bag = profile.Inventory();
        const BattlePassState& pass = profile.BattlePass();
        Goods all{{"coins", profile.Currency().Soft().Get()},
                  {"gems", profile.Currency().Hard().Get()},
                  {"energy", profile.Idle().Energy().Get().Current},
                  {"items", bag.Items().Count()},
                  {"revives", bag.Revives().Get()},
                  {"tickets", bag.Tickets().Get()},
                  {"tokens", bag.Tokens().Get()},
                  {"pass", static_cast<int>(pass.Status().Get().value_or(BattlePassStatus::Default))},
                  {"levels of the pass", pass.LevelInformation().Get().Level},
                  {"next seasons", pass.HasNextSeasons()},
                  {"materials", 0},
                  {"potions", 0},
                  {"keys", 0}};
        // All kinds together: one material swapped for another wouldn't show.
        for (const auto& [name, pocket] : bag.Materials()) all["materials"] += pocket->Count().Get();
        for (const auto& [name, pocket] : bag.Potions()) all["potions"] += pocket->Count().Get();
        const ChestsState& chests = profile.Chests();
        for (const auto* chest :
             {&chests.Silver(), &chests.Golden(), &chests.Obsidian(), &chests.Materials()})
            all["keys"] += chest->Keys().Get();
        return all;
    }

    IMetaContext& Meta() { return Game().MetaContext(); }

private:
    // A gtest class stays abstract without it; nothing runs it here, as the tests use the customer
    // directly.
    void TestBody() override {}

    const QuietLog _quiet;
};

TEST(Sales, BringTheirGoodsOnceOrNotAtAll) {
    std::map<std::string, Goods> usual;
    for (const Answers& answers : Cases) {
        // A new customer for each kind of answer, so all of them go through the list from the same
        // beginning.
        Customer customer;
        for (const auto& [what, paid] : Sales) {
            const Goods bought = customer.Buy(what, paid, answers);
            // Compares addresses, which works only because the loop takes the cases by reference.
            // The first case fills in the usual goods and also shows that each sale brings
            // something at all.
            if (&answers == Cases) {
                usual[what] = bought;
                EXPECT_FALSE(bought.empty()) << what;
            }
            const bool brings = answers.brings[static_cast<int>(paid)];
            // Equal to the usual means exactly once: if a sale brings 10 tokens and the store
            // answers twice, 20 would fail here just as 0 would.
            EXPECT_EQ(bought, brings ? usual[what] : Goods()) << what << ", answered " << answers.name;
        }
        const Goods owned = customer.Owned();
        // The restart must neither deliver anything again nor lose anything.
        customer.Reopen();
        EXPECT_EQ(customer.Owned(), owned) << "after a restart, answered " << answers.name;
    }
}

class BargainsTest : public RunningGame {
protected:
    MetaContext& Meta() { return dynamic_cast<MetaContext&>(Game().MetaContext()); }
    const configuration::LogicalConfiguration& Rules() { return Meta().Rules(); }

    // What the shop asks for as much, in gems or else in money; nothing for what it sells in no such way.
    std::optional<double> Usual(const Award& goods) {
        const auto& rules = Rules().Constants;
        const int32_t count = CountOf(goods);
        if (std::holds_alternative<SoftCurrencyAward>(goods)) return GemsForCoins(count);
        // The first chest has its own price and each further one the price of a repeat: with 300
        // and 270, three keys come to 300 + 2 * 270 = 840. The obsidian ones below work the same
        // way.
        if (std::holds_alternative<GoldenKeyAward>(goods))
            return rules.GoldenChestCost + (count - 1) * rules.GoldenChestRepeatCost;
        if (std::holds_alternative<ObsidianKeyAward>(goods))
            return rules.ObsidianChestCost + (count - 1) * rules.ObsidianChestRepeatCost;
        if (const auto* hero = std::get_if<HeroAward>(&goods))
            return Money(Rules().Heroes.Heroes.at(hero->Hero).LotInAppName);
        if (std::holds_alternative<HardCurrencyAward>(goods)) {
            // Takes the first lot that holds enough, which is the cheapest only if the table goes
            // from small to large. Without such a lot there is no price to compare with.
            for (const auto& lot : Rules().Shop.Hard) {
                if (lot.Value >= count) return Money(lot.ProductId);
            }
        }
        return {};
    }
    double Money(const std::string& product) {
        // The product must have a cost in the store, as it is read unasked.
        return Game().ShopService().GetCost(product).Get()->Price.ToDouble();
    }
    // A larger lot gives more for each gem.
    int32_t GemsForCoins(int32_t coins) {
        const auto& lots = Meta().Profile().Shop->SoftCurrencyLots();
        // Tries ever more gems, in steps of the first lot's cost, until they buy enough. Say 10
        // gems buy 100 coins and 50 buy 600: for 700 coins, 50 gems give only 600, but 60 give 600
        // + 100, so the answer is 60. The lots have to go from small to large, as the largest are
        // spent first.
        for (int32_t gems = 0;; gems += lots.front().Configuration.Cost) {
            int32_t left = gems, bought = 0;
            for (auto lot = lots.rbegin(); lot != lots.rend(); ++lot) {
                // The division comes first and drops the rest, so only whole lots are bought.
                bought += left / lot->Configuration.Cost * lot->Value.Get();
                left %= lot->Configuration.Cost;
            }
            if (bought >= coins) return gems;
        }
    }
};

// What is struck out as the price before the sale is one that the shop asks, whatever the player's level.
TEST_F(BargainsTest, AreCheaperThanTheShop) {
    for (int i = 0; i < 6; ++i) Meta().Cheats().CompleteNextRaid();
    Run(2, 1);
    const auto promotion = Meta().Profile().Promotions->Active(configuration::PromotionGroup::Weapon).Get();
    // The sales are written one after another into the row of the running promotion, so that
    // GetRewards works out the goods of each without its having to be active.
    auto& row = const_cast<configuration::PromotionsTable::Entry&>(promotion->Configuration());
    const auto own = row;
    auto& vendor = *Meta().Profile().WanderingVendorNew;
    for (std::size_t level = 1; level <= Rules().Constants.PlayerLevels.size(); ++level) {
        SCOPED_TRACE(level);
        Meta().Cheats().ResetToLevel(static_cast<int32_t>(level));
        for (const auto& sale : Rules().Promotions.Promotions) {
            // The borrowed row is where the others are copied to, so it isn't compared with
            // itself.
            if (&sale == &row) continue;
            row = sale;
            const Awards goods = Meta().Promotions().GetRewards(*promotion);
            // Only a single kind of goods has a price in the shop. Bundles get none, and the check
            // below then compares with infinity and passes.
            const auto usual = goods.size() == 1 ? Usual(goods.front()) : std::nullopt;
            const double price = sale.CostInApp.empty() ? sale.CostHard : Money(sale.CostInApp);
            // Works back from the sale to the price struck out: 60 at 40 percent off is 60 * 100 /
            // 60 = 100. The last cent is left to rounding.
            EXPECT_LE(price * 100 / (100 - sale.Discount), usual.value_or(INFINITY) + 0.01) << sale.Id;
        }
        // Put back before the next level, so that the game goes on with its own promotion.
        row = own;
        // Each reset fills the racks anew, and several visits show more of what can lie there.
        for (int visit = 0; visit < 20; ++visit) {
            vendor.Reset();
            for (const auto& rack : vendor.Racks()) {
                for (const auto& slot : rack->Slots()) {
                    // Other slots have no price in gems that could be held against the shop's.
                    if (slot->LotType() != WanderingVendorLotType::FOR_GEMS) continue;
                    EXPECT_LE(Meta().WanderingVendor().CalcCostWithoutSale(*slot),
                              Usual(slot->Award()).value_or(INFINITY));
                }
            }
        }
    }
}

// What is offered stands for nothing that anybody knows.
void ForgetGoods(configuration::LogicalConfiguration& rules) {
    constexpr const char* Unknown = "gone_1";
    for (auto& offer : rules.Shop.Offers) offer.Rewards = Unknown;
    // Packs stand in two tables, and both are changed so that neither still offers real goods.
    for (auto& [name, pack] : rules.DailyPacks.DailyPacks) pack.Reward = Unknown;
    for (auto& [name, pack] : rules.DailyPacksNew.DailyPacksNew) pack.Reward = Unknown;
    rules.Shop.ChestsProbabilities = {};
    rules.Items.Potions = {};
}

TEST(Sales, CostNothingWhenTheRulesDontKnowTheGoods) {
    Customer customer;
    customer.ChangeRules(ForgetGoods);
    const auto films = customer.Films();
    // Given before the purchases, each of which counts only from its own beginning, so they don't
    // look like goods.
    for (const char* trophies : {"glowslime_9", "thistledown_9"}) customer.Meta().Cheats().Give(trophies);
    for (const auto& [what, paid] : {std::pair("buy-potion 3", Paid::Gems),
                                     {"brew attack_1", Paid::Gems},
                                     {"buy-chest silver free", Paid::Film},
                                     {"buy-chest golden hardcurrency", Paid::Gems},
                                     {"buy-offer offer-traveller", Paid::Money},
                                     {"buy-daily-pack daily_free_1", Paid::Film},
                                     {"buy-daily-pack daily_small_1", Paid::Money},
                                     {"buy-ladder-pack deep_2", Paid::Gems}}) {
        // Cases[0] lets store and film agree at once, so only the unknown goods can stop a sale.
        // Empty also means that no gems were taken.
        EXPECT_EQ(customer.Buy(what, paid, Cases[0]), Goods()) << what;
    }
    // He isn't made to watch a film for something that can't be given.
    EXPECT_EQ(customer.Films(), films);
    EXPECT_FALSE(customer.Open("potion")) << "there is none to look at";
}

TEST(Sales, BringAnyItemOfTheKindWhereNoneFalls) {
    Customer customer;
    // Both tables of what can fall are empty, so the chest and the gift have to find their items
    // elsewhere.
    customer.ChangeRules([](auto& rules) {
        rules.Raids.RaidsDrop = {};
        rules.Shop.ChestsDrop = {};
    });
    // If no item came, at() throws and the test fails too.
    EXPECT_EQ(customer.Buy("buy-chest golden hardcurrency", Paid::Gems, Cases[0]).at("items"), 1);
    const auto items = customer.Owned().at("items");
    customer.Meta().Cheats().Give("pet_rnd_rare_2");
    // The 2 at the end of the name is the number of pets, and both must arrive.
    EXPECT_EQ(customer.Owned().at("items"), items + 2);
}

TEST(Sales, WhatWasPaidForIsOwedUntilTheRulesKnowIt) {
    // Without a price in gems the hero is sold for money, so that buying him goes through the
    // store.
    const auto sellForMoney = [](auto& rules) { rules.Heroes.Heroes.at("marlow").CostHard = 0; };
    Customer customer;
    customer.ChangeRules(sellForMoney);
    customer.PayLater("buy-hero marlow");
    EXPECT_NE(customer.Unconfirmed(), "");
    // The game starts with rules that don't know the hero, and the payment comes in just then. The
    // store is done with it, so from here on the profile must remember what is owed.
    customer.ChangeRules([](auto& rules) { rules.Heroes.Heroes.erase("marlow"); });
    EXPECT_EQ(customer.Unconfirmed(), "");
    const Goods owned = customer.Owned();
    // The first start brings the hero, the second shows that he stays and that nothing is
    // delivered again. Each ChangeRules begins with the embedded rules, so he is known again.
    for (int starts = 0; starts < 2; ++starts) {
        customer.ChangeRules(sellForMoney);
        EXPECT_TRUE(customer.Meta().Heroes().Owns({"marlow"}));
        // Heroes aren't among the counted goods, so any difference would be something he got
        // besides.
        EXPECT_EQ(customer.Owned(), owned) << "no gems in his place";
    }
}

TEST(Sales, AreDeliveredAlsoByRulesThatSpoilOtherThings) {
    Customer customer;
    const auto gems = customer.Owned().at("gems");
    customer.PayLater("buy-gems 0");
    // Reopens the game with rules that lack the upgrades, and the pending payment arrives in that
    // start. It must come through although other parts of the profile can't be worked out.
    customer.ChangeRules([](auto& rules) { rules.Items.Upgrades = {}; });  // what he wears has no price
    EXPECT_GT(customer.Owned().at("gems"), gems);
}

}  // namespace
}  // namespace game
