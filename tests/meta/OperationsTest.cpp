// What operations promise whatever happens around them, in the real game with the real rules.
#include <map>
#include <set>

#include "abilities/AbilityModifiers.h"
#include "app/QuietLog.h"
#include "app/RunningGame.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "engine/core/Numbers.h"
#include "engine/core/SecondsPerDay.h"
#include "engine/storage/FailingDisk.h"
#include "framework/TestContext.h"
#include "meta/MetaContext.h"
#include "meta/ProfileKeeper.h"
#include "meta/ReactiveTransforms.h"
#include "meta/analytics/AnalyticsController.h"
#include "meta/battlepass/BattlePassController.h"
#include "meta/common/MetaCommonController.h"
#include "meta/debug/CheatsController.h"
#include "meta/items/MetaEquipmentController.h"
#include "meta/journey/CompletedJourney.h"
#include "meta/journey/JourneyCompletionResults.h"
#include "meta/journey/MetaCoreController.h"
#include "meta/leagues/LeaderboardsController.h"
#include "meta/operations/MetaOperations.h"
#include "meta/player/PlayerComputeState.h"
#include "meta/shop/MetaShopController.h"
#include "meta/shop/PreviousPrice.h"
#include "meta/shop/PromotionsController.h"
#include "meta/statistics/MetaStatisticsProvider.h"
#include "profile/MetaState.h"
#include "profile/battlepass/BattlePassState.h"
#include "profile/chapters/ChaptersProgressionState.h"
#include "profile/chests/ChestsState.h"
#include "profile/currency/CurrencyState.h"
#include "profile/currency/ExperienceState.h"
#include "profile/heroes/HeroesState.h"
#include "profile/idle/IdleState.h"
#include "profile/items/EquipmentState.h"
#include "profile/items/InventoryState.h"
#include "profile/leagues/LeaderboardsState.h"
#include "profile/packs/DailyPacksState.h"
#include "profile/progress/AdsState.h"
#include "profile/progress/JourneysState.h"
#include "profile/promotions/PromotionsState.h"
#include "profile/quests/DailyQuestsState.h"
#include "profile/shop/ShopState.h"
#include "profile/statistics/AnalyticsState.h"
#include "services/IShopService.h"
#include "ui/menu/MainMenuCtx.h"
#include "ui/menu/MainScreenCtx.h"
#include "ui/window/Windows.h"

namespace game {
namespace {

using engine::AdAnswer;
using engine::StoreAnswer;

// Lets tests call operations as text and read the profile itself. Meta() and Profile() are asked
// anew at each use, because Reopen replaces the program and with it the objects that they refer
// to.
class OperationsTest : public RunningGame {
protected:
    // The cast to a reference throws if the running game has another kind of context, so a wrong
    // setup fails here at once.
    MetaContext& Meta() { return dynamic_cast<MetaContext&>(Game().MetaContext()); }
    MetaState& Profile() { return Meta().Profile(); }
    int32_t Coins() { return Profile().Currency->Soft().Get(); }
    int32_t Gems() { return Profile().Currency->Hard().Get(); }
    // Steps the game until the answer is there, at most 300 times. Tests that must act while an
    // operation is still open start it with RunMetaOperation themselves.
    std::string Call(const std::string& operation) {
        const auto answer = RunMetaOperation(Meta(), operation);
        for (int i = 0; i < 300 && answer.IsPending(); ++i) Run(1);
        return answer.Result() ? *answer.Result() : "never answered";
    }
    // The menu tells the player of what has arrived.
    bool IsTold() {
        Run(3);
        return Game().Menu()->Screen()->Windows().IsOpen("views/menu/awards");
    }
    // A run that ended at index 3 of the selected chapter, with 100 coins and one item; the tests
    // count on these amounts. Two runs with the same id are the same run to the game.
    CompletedJourney Journey(const char* id) {
        CompletedJourney run;
        run.RunId = id;
        run.Chapter = Profile().ChaptersProgression->SelectedChapter().Get();
        run.LevelIndex = 3;
        run.Rewards.SoftCurrency = 100;
        run.Rewards.Items = {{"twig_sling"}};
        return run;
    }
    const QuietLog _quiet;
};

TEST_F(OperationsTest, AreSavedOnceOrNotAtAll) {
    int saves = 0;
    const auto counting = Meta().Keeper().Saved.Subscribe([&] { ++saves; });
    Meta().Cheats().Give("hard_5000");
    // Reading the counter also sets it back to zero, so each operation answers for its own saves
    // only.
    EXPECT_EQ(std::exchange(saves, 0), 1);
    for (const char* operation :
         {"buy-chest golden hardcurrency", "buy-coins 0", "upgrade weapon", "buy-talent"}) {
        EXPECT_TRUE(Call(operation).starts_with("ok")) << operation;
        EXPECT_EQ(std::exchange(saves, 0), 1) << operation;
    }
    // With all gems gone the purchases below are refused, and there is neither loot nor a wish to
    // take. A refusal mustn't write anything.
    Meta().Cheats().RemoveHardCurrency(INT32_MAX);
    for (const char* operation : {"buy-chest golden hardcurrency", "buy-tokens", "take-loot", "take-wish"}) {
        EXPECT_TRUE(Call(operation).starts_with("refused")) << operation;
        EXPECT_EQ(saves, 0) << operation;
    }
}

TEST_F(OperationsTest, OfAStartAreSavedTogether) {
    // Stands in for the file device as long as it lives, passes the work on and counts files
    // renamed to snapshot.json, the step that puts a new save in place.
    struct Disk final : engine::FileDevice {
        Disk() { Use(this); }
        ~Disk() override { Use(nullptr); }
        bool Rename(const Path& from, const Path& to) override {
            saves += to.filename() == "snapshot.json";
            return FileDevice::Rename(from, to);
        }
        int saves = 0;
    };
    ASSERT_TRUE(Meta().Common().CommitCompletedJourney(Journey("one")));
    // Closed before the counting disk is put in, so the save made on closing isn't counted, only
    // those of the start.
    Close();
    const Disk disk;
    Open();
    // The loot left by the run and whatever else a start changes go into one save, so a crash
    // can't keep one half without the other.
    EXPECT_EQ(disk.saves, 1);
}

TEST_F(OperationsTest, GiveTheLootOfARunOnceWhereverTheProgramDies) {
    const int32_t coins = Coins();
    const auto items = [this] { return Profile().Inventory->Items().Count(); };
    const auto before = items();
    ASSERT_TRUE(Meta().Common().CommitCompletedJourney(Journey("one")));
    // The same id a second time is known and refused, although the loot hasn't been taken yet.
    EXPECT_EQ(Meta().Common().CommitCompletedJourney(Journey("one")).Why(), Refusal::AlreadyDone);
    EXPECT_EQ(Coins(), coins) << "before he has taken it";
    {
        // From here nothing reaches the disk, as if the program had been killed. The loot is added
        // in memory, but the saved profile still has it waiting.
        const engine::FailingDisk dead(engine::FailingDisk::Failure::Killed, 0);
        Call("take-loot");
        EXPECT_EQ(Coins(), coins + 100);
        Reopen();
    }
    Reopen();
    // Taking it before the crash left no trace, so the start gives it: one item more, neither none
    // nor two.
    EXPECT_EQ(items(), before + 1) << "given at the start";
    EXPECT_TRUE(Meta().Common().IsCommitted("one"));
    // The start has handed out the loot, so there is nothing left to take.
    EXPECT_EQ(Call("take-loot"), "refused AlreadyDone");
}

TEST_F(OperationsTest, ATokenPlaysARunForItsWholeLoot) {
    Meta().Cheats().CompleteNextRaid();
    Meta().Cheats().Give("token_1");
    const auto& chapter = *Profile().ChaptersProgression->Chapters().at("buttercup");
    int32_t coins = Coins();
    // A skipped run counts as completed, so the expected coins are the scores of all its rooms
    // added up.
    for (const auto& room : chapter.Configuration().StagesNormal) coins += room.Score;
    // Drawn once and then handed to SkipJourney, so that the player gets just the loot that he was
    // shown.
    const auto loot = Meta().Core().DrawSkippedRun("buttercup");
    EXPECT_FALSE(loot.Materials.empty());
    EXPECT_FALSE(loot.Items.empty());
    const int32_t experience = Profile().Experience->Experience().Get();
    const auto run = Meta().Core().SkipJourney("buttercup", loot, "MAIN_MENU");
    ASSERT_TRUE(run);
    EXPECT_EQ(Profile().Experience->Experience().Get(), experience + run->Experience);
    // Level and progress are added into one number, as progress alone may fall on a new level:
    // from level 3 at 0.9 to level 4 at 0.1 is a rise from 3.9 to 4.1.
    EXPECT_GT(run->LevelProgressAfterJourney + static_cast<float>(run->LevelAfterJourney),
              run->LevelProgressBeforeJourney + static_cast<float>(run->LevelBeforeJourney));
    EXPECT_EQ(Coins(), coins);
    // The only token went into the first run.
    EXPECT_EQ(Meta().Core().SkipJourney("buttercup", loot, "MAIN_MENU").Why(), Refusal::NotEnoughTokens);
}

TEST_F(OperationsTest, ARunIsAnnouncedWithWhatItBrings) {
    // Enough runs for the averages to settle within the ten percent allowed below: if 20 materials
    // are announced, the mean must lie between 18 and 22.
    constexpr int Runs = 200;
    for (int i = 0; i < 6; ++i) Meta().Cheats().CompleteNextRaid();
    Meta().Cheats().SkipStartingDrop();
    for (const auto difficulty :
         {configuration::GameDifficulty::Normal, configuration::GameDifficulty::Hard}) {
        Meta().Common().SelectDifficulty(difficulty);
        double materials = 0, tablets = 0;
        std::set<std::string> found, listed;
        for (int i = 0; i < Runs; ++i) {
            const auto loot = Meta().Core().DrawSkippedRun("snuffery");
            for (const auto& material : loot.Materials) materials += material.Count;
            for (const auto& hide : loot.Hides) found.insert(hide.Hide);
            tablets += loot.Tablets;
        }
        const auto announced = Meta().Core().BuildRewardsPreview("snuffery", difficulty);
        EXPECT_NEAR(announced.Materials, materials / Runs, 0.1 * announced.Materials);
        EXPECT_NEAR(announced.Tablets, tablets / Runs, 0.1 * announced.Tablets);
        for (const Award& award : Meta().Core().PreviewSkippedRun("snuffery", {})) {
            if (const auto* hide = std::get_if<HideAward>(&award)) listed.insert(hide->Hide);
        }
        // Holds both ways: a hide that falls must be listed, and a listed one must fall at least
        // once in the 200 runs.
        EXPECT_EQ(listed, found);
    }
}

TEST_F(OperationsTest, AFilmMultipliesTheLootAndAFailedOneCostsNothing) {
    const int32_t coins = Coins();
    Meta().Common().CommitCompletedJourney(Journey("one"));
    // A film isn't on offer at once; without this wait the operation would be refused for another
    // reason than the one tested.
    for (int i = 0; i < 200 && !Game().AdsAvailable().Get(); ++i) Run(1, 1);
    Platform().Desktop.Ad = AdAnswer::Skipped;
    // A skipped film leaves the loot where it was, so the second attempt below can still take it.
    EXPECT_EQ(Call("take-loot ad"), "refused AdNotWatched");
    EXPECT_EQ(Coins(), coins);
    Platform().Desktop.Ad = AdAnswer::Watched;
    for (int i = 0; i < 200 && !Game().AdsAvailable().Get(); ++i) Run(1, 1);
    EXPECT_TRUE(Call("take-loot ad").starts_with("ok"));
    const float factor = Meta().Rules().Constants.JourneyEndAdBonus;
    // Only the 100 coins of the loot are multiplied, not those that he already had. With a factor
    // of 1.5 he would get 150.
    EXPECT_EQ(Coins(), coins + static_cast<int32_t>(100 * factor));
}

TEST_F(OperationsTest, GiveWhatWasPaidForHoweverLateTheStoreDelivers) {
    for (int i = 0; i < 4; ++i) Meta().Cheats().CompleteNextRaid();
    // The store takes the order but doesn't deliver yet. The operation answers PaidLater and gives
    // nothing; the delivery comes with the next start.
    Platform().Desktop.Store = StoreAnswer::Pending;
    EXPECT_EQ(Call("buy-pass advanced"), "refused PaidLater");
    const int32_t gems = Gems();
    EXPECT_EQ(Call("buy-gems 1"), "refused PaidLater");
    Reopen();
    EXPECT_EQ(Profile().BattlePass->Status().Get(), BattlePassStatus::Advanced);
    // Read after reopening, as the lots of the closed program are gone.
    const int32_t bought = Profile().Shop->HardCurrencyLots()[1]->Configuration().Value;
    EXPECT_EQ(Gems(), gems + 2 * bought) << "by the badge of the day";
    // A purchase that has been handed over mustn't be delivered again by a further start.
    Reopen();
    EXPECT_EQ(Gems(), gems + 2 * bought);
}

TEST_F(OperationsTest, APurchaseThatNoOperationGivesIsLoggedAndWaits) {
    Platform().Desktop.Store = StoreAnswer::Pending;
    EXPECT_EQ(Call("buy-gems 1"), "refused PaidLater");
    const std::string product = Profile().Shop->HardCurrencyLots()[1]->Configuration().ProductId;
    // Overwrites the name of the operation in the note of the purchase, so that at the next start
    // no operation answers to it. Save is needed, because the start reads the note from disk.
    Profile().Shop->FindNote(product, false)->Operation = "raffle";  // as a newer version may have noted it
    Meta().Keeper().Save();
    const int32_t gems = Gems();
    // Put in place before Reopen, since the line is logged while the game starts.
    const framework::CapturedLog log;
    Reopen();
    EXPECT_THAT(log.lines, testing::Contains("Pending purchase could not handled - raffle"));
    EXPECT_EQ(Gems(), gems);
}

TEST_F(OperationsTest, APromotionSaysWhyItsRewardsDontSuit) {
    using enum configuration::PromotionGroup;
    // Each row pairs a promotion's group with rewards that don't suit it and the message expected
    // for that.
    const std::tuple<configuration::PromotionGroup, std::vector<std::string>, const char*> cases[] = {
        {Gold, {"hard_5"}, "Incorrect award for gold promotion"},
        {Hard, {"soft_5"}, "Incorrect award for hard promotion"},
        {Materials, {"soft_5"}, "Incorrect award for material promotion"},
        {StarterPack, {"hard_5"}, "Incorrect count of Starter Pack rewards"},
        {StarterPack, {"hard_5", "soft_5"}, "Invalid starter pack second materials award"},
        {Weapon, {"star_bow_rare"}, "Invalid count of awards for weapon promotion"},
        {Hero, {"hard_5"}, "Award hard_5 is not a hero award"},
        {Hero, {}, "Invalid count of awards for hero promotion"},
    };
    for (int i = 0; i < 6; ++i) Meta().Cheats().CompleteNextRaid();
    Run(2, 1);
    const auto promotion = Profile().Promotions->Active(Weapon).Get();
    ASSERT_TRUE(promotion);
    // Changes the row in the rules themselves, so one running promotion can play the part of each
    // group in turn. The row is put back at the end.
    auto& row = const_cast<configuration::PromotionsTable::Entry&>(promotion->Configuration());
    const auto before = row;
    for (const auto& [group, rewards, fault] : cases) {
        const framework::CapturedLog log;
        row.Group = group;
        row.Rewards = rewards;
        // Rewards that don't suit give an empty list, not the part that would have been right.
        EXPECT_THAT(Meta().Promotions().GetRewards(*promotion), testing::IsEmpty());
        // Two lines in this order: the reason, then one with the id of the row, by which it can be
        // found in the rules.
        EXPECT_THAT(log.lines, testing::ElementsAre(fault, testing::HasSubstr(row.Id)));
    }
    row = before;
}

TEST_F(OperationsTest, APromotionCostsWhatItsButtonSays) {
    for (int i = 0; i < 6; ++i) Meta().Cheats().CompleteNextRaid();
    // It comes to those who spent their coins.
    const auto spendAll = [this] {
        // Spending only counts from the reset on, so that taking all his coins right afterwards
        // makes him one who has spent them.
        Meta().MetaStatisticsProvider().Reset();
        Meta().Cheats().RemoveSoftCurrency(Coins());
        Run(2, 1);
    };
    const auto active = [this] {
        return Profile().Promotions->Active(configuration::PromotionGroup::Hard).Get();
    };
    spendAll();
    const auto promotion = active();
    ASSERT_TRUE(promotion);
    const auto price = [&] { return Game().ShopService().GetCost(promotion->CostInApp()).Get()->Price; };
    const auto before = price();
    // Having paid moves him to another cohort, for which the same product stands for a different
    // one. The assertion after it makes sure of that, or else an unchanged price would prove
    // nothing.
    Meta().Analytics().TrackSpends(200);
    ASSERT_NE(Game().ShopService().GetCurrentCohortInApp(promotion->CostInApp()), promotion->CostInApp());
    // The running promotion keeps the product with which it began.
    EXPECT_EQ(price(), before) << "others are sold a cheaper one now";

    EXPECT_TRUE(Call("buy-promotion hard").starts_with("ok"));
    ASSERT_FALSE(active()) << "it is over";
    // Takes effect when the next program is built: its clock starts seven days later, so that the
    // promotion may come round again.
    Surround = [](engine::Platform& platform) {
        const auto later = platform.Clock->UnixTime() + 7 * engine::SecondsPerDay;
        platform.Clock = std::make_unique<engine::ManualClock>(later);
    };
    Reopen();
    Meta().Cheats().Give("soft_1000");
    spendAll();
    ASSERT_TRUE(active());
    // This one begins after he has paid, so it takes the product of his new cohort and not the one
    // named in the rules.
    EXPECT_NE(active()->CostInApp(), active()->Configuration().CostInApp)
        << "so is one that begins meanwhile";
}

TEST_F(OperationsTest, EachLevelOfGearThatIsSoldMakesItStronger) {
    const auto& items = Game().GameConfig().Logic().Items;
    for (const auto& [name, item] : items.Items) {
        for (const auto& [level, step] : items.Upgrades) {
            // Each step names its rarity, and the values are looked up in the list for that
            // rarity.
            const auto& values = item.CharacteristicValue.at(step.Rarity);
            // Levels count from 1 and values from 0: for level 2 the value at index 1 must exceed
            // that at index 0. The steps have to begin at level 2 at the earliest.
            const auto at = static_cast<std::size_t>(level);
            // Stops the test before it would read past the end of the list.
            ASSERT_LE(at, values.size()) << name;
            EXPECT_GT(values[at - 1], values[at - 2]) << name << " " << level;
        }
    }
}

TEST_F(OperationsTest, NobodyPaysForAHeroWhomTheyHave) {
    for (int i = 0; i < 6; ++i) Meta().Cheats().CompleteNextRaid();
    Run(2, 1);
    const auto offer = [this] {
        return Profile().Promotions->Active(configuration::PromotionGroup::Hero).Get();
    };
    ASSERT_TRUE(offer());
    // Also when the rules don't end such an offer.
    auto& goods = const_cast<std::vector<std::string>&>(offer()->Configuration().Rewards);
    // Puts a hero whom everyone has into the offer and keeps the real goods, which are put back
    // once the purchase has been refused.
    const auto marlow = std::exchange(goods, {"hero_default"});
    EXPECT_EQ(Call("buy-promotion hero"), "refused AlreadyDone");
    goods = marlow;

    // He pays for the offer, but before the store delivers he buys the same hero with gems.
    Platform().Desktop.Store = StoreAnswer::Pending;
    EXPECT_EQ(Call("buy-promotion hero"), "refused PaidLater");
    const int32_t cost = Profile().Heroes->Find("marlow")->Configuration().CostHard;
    // Gives just the price, and gems are counted only after the purchase, so what is added later
    // can come from the late delivery alone.
    Meta().Cheats().Give("hard_" + std::to_string(cost));
    EXPECT_EQ(Call("buy-hero marlow"), "ok");
    EXPECT_FALSE(offer());
    const int32_t gems = Gems();
    Reopen();
    // The delivery finds the hero already there and gives what he costs in gems instead, so the
    // payment isn't lost.
    EXPECT_EQ(Gems(), gems + cost) << "in his place";
    EXPECT_EQ(Meta().Arrived().Get(), Awards{HardCurrencyAward{cost}});
    Run(2, 1);
    EXPECT_FALSE(offer());
}

TEST_F(OperationsTest, ASeasonHandsOverWhatItLeavesBehind) {
    for (int i = 0; i < 4; ++i) Meta().Cheats().CompleteNextRaid();
    EXPECT_TRUE(Call("buy-pass normal").starts_with("ok"));
    // The pass raises the maximum of his energy for as long as the season lasts.
    const auto room = [this] { return Profile().Idle->Energy().Get().Maximum; };
    const int32_t before = room();
    // Kept only to compare addresses; once the season has changed it isn't read through.
    const auto* season = Profile().BattlePass->CurrentBattlePass().Get();
    // One second past the end, so the season changes while the game is running.
    Meta().AddTimeOffset(Profile().BattlePass->EndsIn().Get() + 1);
    EXPECT_NE(Profile().BattlePass->CurrentBattlePass().Get(), season);
    EXPECT_TRUE(Profile().BattlePass->Available().Get());
    // The bonus ends with the season, because the new one begins without a bought pass.
    EXPECT_EQ(room(), before - Meta().Rules().Constants.BattlePassBonusEnergy);
    EXPECT_TRUE(IsTold()) << "of the first level's rewards, for everybody and for the pass";
    Reopen();
    EXPECT_TRUE(Meta().Arrived().Get().empty()) << "once";
}

TEST_F(OperationsTest, ADayHandsOverTheRewardsOfItsQuests) {
    for (int i = 0; i < 3; ++i) Meta().Cheats().CompleteNextRaid();
    Meta().AddTimeOffset(1);
    Meta().Cheats().AddDailyQuestsScores(100);
    Meta().AddTimeOffset(1);
    // As long as the day lasts the player claims the rewards himself, so nothing is handed over
    // yet.
    EXPECT_FALSE(IsTold());
    int windows = 0;
    // Counts how often the list of arrivals becomes empty, which happens when the menu takes it to
    // show it. One means that everything came in a single window.
    const auto counting =
        Meta().Arrived().SubscribeChanges([&](const Awards& waiting) { windows += waiting.empty(); });
    Meta().AddTimeOffset(engine::SecondsPerDay);
    EXPECT_TRUE(IsTold());
    EXPECT_EQ(windows, 1);
}

TEST_F(OperationsTest, NewRulesHandOverTheRewardsOfQuestsThatTheyLack) {
    for (int i = 0; i < 3; ++i) Meta().Cheats().CompleteNextRaid();
    Meta().AddTimeOffset(1);
    Meta().Cheats().AddDailyQuestsScores(100);
    Meta().AddTimeOffset(1);
    // Renames the quests in the rules, so that those in the saved profile can no longer be found
    // there.
    ChangeRules("\"day_", "\"date_");
    Reopen();
    // The points had been earned before the rules changed, so their rewards still arrive.
    EXPECT_GT(Meta().Arrived().Get().size(), 0);
    EXPECT_GT(Profile().DailyQuests->CurrentSteps().Count(), 0) << "the new ones begin at once";
    Reopen();
    EXPECT_EQ(Meta().Arrived().Get().size(), 0);
}

TEST_F(OperationsTest, ALateFilmBringsWhatIsStillDue) {
    for (int i = 0; i < 5; ++i) Meta().Cheats().CompleteNextRaid();
    // Twelve hours let a time reward build up that is large enough to compare.
    Meta().AddTimeOffset(12 * 3600);
    for (int i = 0; i < 200 && !Game().AdsAvailable().Get(); ++i) Run(1, 1);
    const int32_t coins = Coins();
    // Starts an operation whose film is late and goes on until the operation has given up. The
    // film itself comes only in the 30 steps after that.
    const auto answerLate = [this](const char* operation) {
        Platform().Desktop.Ad = AdAnswer::Late;
        const auto answer = RunMetaOperation(Meta(), operation);
        Run(45, 1);
        EXPECT_FALSE(answer.IsPending()) << "nobody waits for ever";
    };
    answerLate("take-time-reward ad");
    // The operation gave the plain reward without waiting for the film.
    const int32_t taken = Coins() - coins;
    ASSERT_GT(taken, 0);
    EXPECT_FALSE(IsTold());
    Run(30, 1);
    const float factor = Meta().Rules().Constants.TimeRewardAdMultiplier;
    // The film tops the reward up to factor times the plain amount in all. With 100 taken and a
    // factor of 3, another 200 arrive, not 300.
    EXPECT_EQ(Coins(), coins + engine::Round(factor * static_cast<float>(taken)));
    EXPECT_TRUE(IsTold());

    for (int i = 0; i < 200 && !Game().AdsAvailable().Get(); ++i) Run(1, 1);
    const int32_t before = Coins(), items = Profile().Inventory->Items().Count();
    ASSERT_TRUE(Meta().Common().CommitCompletedJourney(Journey("one")));
    // The film is still running when the loot is taken without it. When it ends, it adds only what
    // is missing to the multiplied coins.
    answerLate("take-loot ad");
    EXPECT_TRUE(Call("take-loot").starts_with("ok"));
    EXPECT_EQ(Coins(), before + 100);
    Run(30, 1);
    EXPECT_EQ(Coins(), before + engine::Round(100 * Meta().Rules().Constants.JourneyEndAdBonus));
    // The item came with the plain loot and isn't given again by the film.
    EXPECT_EQ(Profile().Inventory->Items().Count(), items + 1);

    for (const char* operation : {"buy-energy ad", "tickets ad"}) {
        for (int i = 0; i < 200 && !Game().AdsAvailable().Get(); ++i) Run(1, 1);
        // Arrivals from earlier rounds are still waiting behind an open window, so only the
        // increase by one tells.
        const auto waiting = Meta().Arrived().Get().size();  // for the player to close the first window
        answerLate(operation);
        Run(30, 1);
        EXPECT_EQ(Meta().Arrived().Get().size(), waiting + 1) << operation;
    }

    for (int i = 0; i < 200 && !Game().AdsAvailable().Get(); ++i) Run(1, 1);
    const int32_t revivals = Profile().Ads->AvailableAdsForRevive();
    Platform().Desktop.Ad = AdAnswer::Late;
    // The callback says that nobody is left to be revived when the film ends, so it mustn't use up
    // one of the revivals.
    Meta().Core().ReviveForAd([] { return false; });
    Run(75, 1);
    EXPECT_EQ(Profile().Ads->AvailableAdsForRevive(), revivals) << "it came for nobody";
}

TEST_F(OperationsTest, AnyNumberOfKeysCallsToTheShop) {
    // Each count is the largest that 32 bits hold. Their sum, 4294967294, doesn't fit, so the
    // total must stop at INT32_MAX instead of turning negative.
    for (const char* key : {"silver_key_2147483647", "golden_key_2147483647"}) Meta().Cheats().Give(key);
    EXPECT_EQ(Meta().Transforms().ChestsNotification().Get(), INT32_MAX);
}

TEST_F(OperationsTest, NothingIsPaidForARunThatCantBegin) {
    const int32_t energy = Profile().Idle->Energy().Get().Current;
    // This chapter can't be played on that difficulty yet, and the next call names one that
    // doesn't exist. Both are refused before any energy is taken.
    const auto start = Meta().Common().StartJourney("buttercup", configuration::GameDifficulty::Nightmare);
    EXPECT_EQ(start.Why(), Refusal::Unavailable);
    EXPECT_EQ(Call("start-journey nosuchchapter"), "refused Unknown");
    EXPECT_EQ(Profile().Idle->Energy().Get().Current, energy);
}

TEST_F(OperationsTest, APackPaidForInTheLastRoundIsStillOnSaleInThisOne) {
    constexpr int64_t Round = 3;  // days, until the same packs come again
    for (int i = 0; i < 5; ++i) Meta().Cheats().CompleteNextRaid();
    Run(2, 1);
    const auto find = [](const std::string& name, auto& packs) {
        const auto pack = std::ranges::find(packs, name, [](auto& it) { return it->Configuration().Name; });
        return pack == packs.end() ? "absent" : (*pack)->Purchased().Get() ? "bought" : "on sale";
    };
    // In the first case the payment arrives in the round in which it was made, in the second after
    // the same pack has come round again.
    for (const auto& [days, status] : {std::pair(0, "bought"), {Round, "on sale"}}) {
        Platform().Desktop.Store = StoreAnswer::Pending;
        // Taken before the clock moves, as the current packs change with the day.
        const std::string daily = Profile().DailyPacks->Daily().Current()[1]->Configuration().Name;
        const int32_t gems = Gems();
        EXPECT_EQ(Call("buy-daily-pack " + daily), "refused PaidLater");
        Meta().AddTimeOffset(days * engine::SecondsPerDay);
        Reopen();
        EXPECT_GT(Gems(), gems);
        // He gets his gems in both cases, but only a delivery in the same round marks the pack as
        // bought. In a new round it stays on sale.
        EXPECT_EQ(find(daily, Profile().DailyPacks->Daily().Current()), std::string(status)) << days;
        // The next case needs a day whose packs haven't been touched.
        Meta().AddTimeOffset(engine::SecondsPerDay);
        Run(2, 1);
    }
}

TEST_F(OperationsTest, ThreeItemsBecomeOneAndTheirUpgradesComeBack) {
    for (int i = 0; i < 3; ++i) Meta().Cheats().Give("weapon_rnd_rare");
    // Three random weapons may differ, so only the name of the first is kept. The bag is emptied
    // and then filled with three of that kind.
    const auto name = Profile().Inventory->Items()[0]->Configuration().Name;
    while (Profile().Inventory->Items().Count() > 0)
        Profile().Inventory->TakeItem(*Profile().Inventory->Items()[0]);
    for (int i = 0; i < 3; ++i)
        Meta().Common().ProcessAwards({ItemAward{name, configuration::ItemRarity::Rare}}, "", "", false);
    Meta().Cheats().Give("soft_100000");
    for (const auto& [material, row] : Meta().Rules().Items.Materials)
        Meta().Cheats().Give(material + "_1000");
    EXPECT_TRUE(Profile().Equipment->CanAnyItemBeFused().Get());

    // A copy of the list, so the three items can still be reached by number after they have left
    // the bag.
    const auto bag = Profile().Inventory->Items().Items();
    Call("upgrade 0");  // the first is free
    // Read after the free upgrade: the two for the second item cost coins, and just these must
    // come back.
    const int32_t coins = Coins();
    Call("upgrade 1");
    Call("upgrade 1");
    // The third item is worn, so that the result has a place to move into.
    Call("equip 2 weapon");
    const auto fused = Meta().Equipment().Fuse(*bag[0], *bag[1], *bag[2]);
    ASSERT_TRUE(fused);
    EXPECT_EQ(Coins(), coins) << "what its upgrades had cost";
    EXPECT_EQ(Profile().Equipment->In(EquipmentSlot::Weapon).Get(), bag[0]) << "in the place of the worn one";
    EXPECT_EQ(bag[0]->Rarity().Get(), configuration::ItemRarity::Epic);
    // The first item keeps the level of its one upgrade, while those of the second are paid back.
    EXPECT_EQ(bag[0]->Level().Get(), 2);
    // The three are no longer alike, so fusing them again must be refused.
    EXPECT_FALSE(Meta().Equipment().Fuse(*bag[0], *bag[1], *bag[2]));
}

TEST_F(OperationsTest, AnItemGoesOnlyWhereItCanBeWorn) {
    Meta().Cheats().Give("ring_rnd_rare");
    // The refusal leaves the ring in the bag, where the second attempt finds it.
    EXPECT_EQ(Call("equip 0 weapon"), "refused Unavailable");
    EXPECT_EQ(Profile().Inventory->Items().Count(), 1u);
    EXPECT_EQ(Call("equip 0 ring2"), "ok");
}

TEST_F(OperationsTest, TheNextSeasonsBringTheirChestsAlsoWhenTheStoreIsLate) {
    for (int i = 0; i < 4; ++i) Meta().Cheats().CompleteNextRaid();
    const auto items = [this] { return Profile().Inventory->Items().Count(); };
    const auto chests = static_cast<std::size_t>(Meta().Rules().Constants.ObsidianPackCount);
    EXPECT_TRUE(Call("buy-pass normal").starts_with("ok"));
    // Counted after the first purchase, so that whatever it brought isn't taken for the chests of
    // the second.
    const auto before = items();
    Platform().Desktop.Store = StoreAnswer::Pending;
    EXPECT_EQ(Call("buy-pass seasons"), "refused PaidLater");
    EXPECT_EQ(items(), before);
    Reopen();
    // The start hands over the items of all the chests that the payment was for.
    EXPECT_EQ(items(), before + chests);
}

TEST_F(OperationsTest, AChestKeepsToTheOddsThatItShows) {
    Meta().Cheats().Give("hard_1000000");
    std::map<configuration::ItemRarity, float> expected, drawn;
    float all = 0;
    for (const auto& [rarity, chance] : Meta().Shop().GetChestOdds(configuration::Chest::ObsidianPack)) {
        // Notes each chance and adds it up in one go; odds that are shown must come to 1.
        all += expected[rarity] = chance;
    }
    EXPECT_NEAR(all, 1, 1e-5);
    for (int i = 0; i < 60; ++i) {
        const auto opened = Meta().Shop().OpenChest(configuration::Chest::ObsidianPack);
        // Two things are asked: that the answer has come, and that it isn't a refusal.
        ASSERT_TRUE(opened.Result() && *opened.Result());
        // 60 openings of ten items each make 600, so each item adds 1/600 and the shares come to
        // 1.
        for (const Award& item : **opened.Result()) drawn[std::get<ItemAward>(item).Rarity] += 1.0f / 600;
    }
    // A rarity that the odds don't list has an expected share of 0, so it may be drawn only within
    // the tolerance of 0.08.
    for (const auto& [rarity, share] : drawn) EXPECT_NEAR(share, expected[rarity], 0.08f);
}

// Several packs share the product.
TEST_F(OperationsTest, ALatePaymentBringsWhatItWasFor) {
    for (int i = 0; i < 5; ++i) Meta().Cheats().CompleteNextRaid();
    Run(2, 1);
    // Finds today's pack among those sold under this product; on the next day it is another one.
    const auto smallPack = [this] {
        const auto& packs = Profile().DailyPacks->Daily().Current();
        return (*std::ranges::find(packs, "pack.small",
                                   [](auto& pack) { return pack->Configuration().InAppName; }))
            ->Configuration()
            .Name;
    };
    // The second time it never says that the first one won't be paid.
    for (const auto answers : {std::array{StoreAnswer::Pending, StoreAnswer::Refused},
                               {StoreAnswer::Never, StoreAnswer::Pending}}) {
        Awards paid;
        for (const StoreAnswer answer : answers) {
            // In the first pair he pays on day one and is refused on day two; in the second the
            // store stays silent on day one and he pays on day two.
            Platform().Desktop.Store = answer;
            Call("buy-daily-pack " + smallPack());
            // Long enough for the operation to give up on a store that never answers, so that the
            // next purchase can begin.
            Run(41, 1);
            // Noted on the day of the payment, before the clock moves on and the product stands
            // for another pack.
            if (answer == StoreAnswer::Pending) paid = Profile().DailyPacks->GetReward(smallPack());
            Meta().AddTimeOffset(engine::SecondsPerDay);
            Run(2, 1);
        }
        Reopen();
        // The delivery must bring the pack of the day on which he paid, not that of the last
        // attempt.
        EXPECT_EQ(Meta().Arrived().Get(), paid);
    }
}

TEST_F(OperationsTest, AFilmThatLastsIntoTheNextDayBringsItsPack) {
    for (int i = 0; i < 5; ++i) Meta().Cheats().CompleteNextRaid();
    for (int i = 0; i < 200 && !Game().AdsAvailable().Get(); ++i) Run(1, 1);
    Run(2, 1);
    const auto freePack = [this] {
        return *std::ranges::find_if(Profile().DailyPacks->Daily().Current(), &DailyPack::IsFree);
    };
    const std::string pack = freePack()->Configuration().Name;
    const auto goods = Profile().DailyPacks->GetReward(pack);
    // Relies on coins being the first thing in the free pack; std::get throws if they aren't.
    const int32_t coins = Coins() + std::get<SoftCurrencyAward>(goods[0]).Count;
    Platform().Desktop.Ad = AdAnswer::Late;
    RunMetaOperation(Meta(), "buy-daily-pack " + pack);
    // The day changes while the film is still running.
    Meta().AddTimeOffset(engine::SecondsPerDay);
    Run(75, 1);
    EXPECT_NE(freePack()->Configuration().Name, pack);
    EXPECT_EQ(Coins(), coins);
    // The film paid for yesterday's pack, so today's must still be free to take.
    EXPECT_FALSE(freePack()->Purchased().Get());
}

TEST_F(OperationsTest, AStoreOrFilmThatGivesNoAnswerHoldsUpNobody) {
    const auto answer = [](const framework::Promise<std::string>& operation) {
        return operation.Result() ? *operation.Result() : "none";
    };
    Platform().Desktop.Store = StoreAnswer::Late;
    const auto bought = RunMetaOperation(Meta(), "buy-gems 1");
    // While the first purchase is open the store takes no second one.
    EXPECT_EQ(Call("buy-gems 0"), "refused StoreBusy");
    // After this the operation stops waiting and frees the store, although the first payment can
    // still arrive.
    Run(40, 1);
    EXPECT_EQ(answer(bought), "refused PaidLater");
    Platform().Desktop.Store = StoreAnswer::Ok;
    EXPECT_TRUE(Call("buy-gems 0").starts_with("ok"));
    const int32_t gems = Gems();
    Run(30, 1);
    // The delivery comes later and brings the gems of the first purchase, in addition to the
    // second one already counted.
    EXPECT_EQ(Gems(), gems + 2 * Profile().Shop->HardCurrencyLots()[1]->Configuration().Value);

    Meta().Common().CommitCompletedJourney(Journey("one"));
    const int32_t coins = Coins();
    Platform().Desktop.Ad = AdAnswer::Late;
    const auto watched = RunMetaOperation(Meta(), "take-loot ad");
    // The operation gives up before the film ends; until then the loot stays untouched.
    Run(41, 1);
    EXPECT_EQ(answer(watched), "refused AdNotWatched");
    EXPECT_EQ(Coins(), coins);
    Run(30, 1);
    EXPECT_GT(Coins(), coins + 100) << "it was watched all the same";
    // The late film took the loot along with its bonus, so there is nothing left.
    EXPECT_EQ(Call("take-loot"), "refused AlreadyDone");
}

TEST_F(OperationsTest, LeaguePointsAreListedWhileTheyCount) {
    for (int i = 0; i < 6; ++i) Meta().Cheats().CompleteNextRaid();
    // Enough of each hide to pay for the order and the brew below.
    for (const auto& [name, hide] : Meta().Rules().Items.Hides) Meta().Cheats().Give(name + "_100");
    for (const bool isOver : {false, true}) {
        // Eight days on, the league has ended, so the same actions mustn't bring points any more.
        if (isOver) Meta().AddTimeOffset(8 * engine::SecondsPerDay);
        const auto run = Meta().Common().CommitCompletedJourney(Journey(isOver ? "two" : "one"));
        EXPECT_EQ(run->LeaderboardPoints > 0, !isOver);
        for (const char* operation : {"take-loot", "deliver-order 0", "brew attack_1"}) {
            const std::string given = Call(operation);
            EXPECT_TRUE(given.starts_with("ok")) << given;
            // Among the awards in the answer, this key appears only with league points, so it must
            // be missing once the league is over.
            EXPECT_EQ(given.find("\"Type\"") != given.npos, !isOver) << given;
        }
    }
}

TEST_F(OperationsTest, LeaguePointsCountOnceAndAlsoWhenTheLeagueEndsBeforeTheLootIsTaken) {
    for (int i = 0; i < 6; ++i) Meta().Cheats().CompleteNextRaid();
    const auto run = Meta().Common().CommitCompletedJourney(Journey("one"));
    ASSERT_GT(run->LeaderboardPoints, 0);
    // The league ends between the run and the taking of its loot. The points belong to the league
    // in which the run was played.
    Meta().AddTimeOffset(8 * engine::SecondsPerDay);
    Call("take-loot");
    const auto league = Meta().Leaderboards().CompleteRaidsLeague();
    ASSERT_TRUE(league);
    // Equal and not higher: taking the loot later didn't add the points a second time.
    EXPECT_EQ(league->Score, run->LeaderboardPoints);

    const auto score = [this] { return Profile().Leaderboards->Raids().PlayerScore(); };
    const auto next = Meta().Common().CommitCompletedJourney(Journey("two"));
    // The start hands over the loot of the second run, which mustn't raise the score again either.
    Reopen();
    EXPECT_EQ(score(), next->LeaderboardPoints);
    // An entry with 5 points that weren't counted when its run ended, so taking the loot has to
    // add them.
    Profile().Journeys->Leave({{}, "", 5, false});  // in an older profile
    Call("take-loot");
    EXPECT_EQ(score(), next->LeaderboardPoints + 5);
}

TEST_F(OperationsTest, NobodyForgesWhatHeWears) {
    Meta().Cheats().Give("ring_rnd_rare");
    Call("equip 0 ring1");
    EXPECT_EQ(Meta().Equipment().ForgeItem(*Profile().Equipment->In(EquipmentSlot::Ring1).Get()).Why(),
              Refusal::Unavailable);
    // The refusal also leaves the ring where it was, on his hand.
    EXPECT_TRUE(Profile().Equipment->In(EquipmentSlot::Ring1).Get());
}

TEST_F(OperationsTest, WhatIsBetterThanTheWornThingSaysSo) {
    const auto name = Profile().Equipment->In(EquipmentSlot::Weapon).Get()->Configuration().Name;
    Meta().Common().ProcessAwards({ItemAward{name, configuration::ItemRarity::Epic}}, "");
    const auto item = Profile().Inventory->Items()[0];
    EXPECT_TRUE(Meta().Equipment().IsBetter(*item));
    Call("equip 0");
    // Once worn, the item is compared with itself, and it isn't better than that.
    EXPECT_FALSE(Meta().Equipment().IsBetter(*item));
}

TEST(PreviousPrice, IsThatBeforeTheDiscount) {
    const auto money = [](const char* text) { return *engine::Decimal::Parse(text); };
    // 700 is what remains of 1000 after 30 percent off.
    EXPECT_EQ(PreviousPrice(700, 30), 1000);
    // 100 / 0.67 is 149.25, which comes out as 150.
    EXPECT_EQ(PreviousPrice(100, 33), 150);
    EXPECT_EQ(PreviousPrice(80, 0), 80);
    // 4.99 / 0.5 is 9.98, shown as a round 10.
    EXPECT_EQ(PreviousPrice(money("4.99"), 50), money("10"));
    EXPECT_EQ(PreviousPrice(money("0.99"), 50), money("2"));
    EXPECT_EQ(PreviousPrice(money("300"), 25), money("400"));
    EXPECT_EQ(PreviousOfferPrice(money("4.99")), money("20"));
}

TEST_F(OperationsTest, AnOfferKnowsWhatAnUpgradeLacks) {
    Call("upgrade weapon");  // the first is free
    const auto condition = [&](const char* type, std::vector<std::string> arguments) {
        return Meta().MetaStatisticsProvider().GetCondition({type, std::move(arguments)});
    };
    // Both conditions are fetched once, before anything changes, so they have to follow the
    // profile on their own.
    const auto materials = condition("NeedMaterialsToUpgrade", {"weapon"});
    const auto coins = condition("InsufficientSoftForUpgrade", {});
    Meta().Cheats().Give("soft_100000");
    Meta().Cheats().ResetMaterial("material_weapon");
    // He has the coins but no material, so only the first condition holds; below it is the other
    // way round.
    EXPECT_TRUE(materials.Get());
    EXPECT_FALSE(coins.Get());
    Meta().Cheats().Give("material_weapon_1000");
    Meta().Cheats().RemoveSoftCurrency(INT32_MAX);
    EXPECT_FALSE(materials.Get());
    EXPECT_TRUE(coins.Get());
    Call("unequip weapon");
    EXPECT_TRUE(coins.Get()) << "nothing is worn to judge by";
}

TEST_F(OperationsTest, AnOfferFollowsWhatThePlayerHasAndDoes) {
    auto& statistics = Meta().MetaStatisticsProvider();
    const auto give = [&] { Meta().Cheats().Give("twig_sling_common_1"); };
    const auto die = [&] {
        Profile().Analytics->AddRaidEnd(1, false, 10, configuration::GameDifficulty::Normal);
    };
    // Spending half of what he has twice leaves a quarter: the condition doesn't hold after the
    // first time, only after the second.
    const auto spend = [&] { Meta().Cheats().RemoveSoftCurrency(Coins() / 2); };
    const auto pay = [&] { Profile().Analytics->AddSpends(10); };
    const auto watch = [&] {
        while (Profile().Ads->AvailableAdsForSoft().Get() > 0) Profile().Ads->CommitWatchAdsForSoft();
    };
    const struct {
        const char* type;
        std::vector<std::string> arguments;
        framework::Action act;
        std::array<bool, 3> holds;  // before, after it, after it again
    } cases[] = {{"HaveItems", {"twig_sling", "common", "1"}, give, {false, true, false}},
                 {"RaidDead", {"2", "2"}, die, {false, false, true}},
                 {"RaidDead", {"2", "3", "1"}, die, {false, false, false}},
                 {"DidNotUpgraded", {"60"}, spend, {false, false, true}},
                 {"FreeSoftEnded", {}, watch, {false, true, true}},
                 {"CohortOrHigher", {"1"}, pay, {false, true, true}},
                 {"CohortOrLower", {"1"}, pay, {true, false, false}}};
    Meta().Cheats().Give("soft_1000");
    // What happened before doesn't count, so the rows start from a clean slate.
    statistics.Reset();
    for (const auto& [type, arguments, act, holds] : cases) {
        const auto condition = statistics.GetCondition({type, arguments});
        // Sets the first of the three values, before the action; the loop fills in the other two.
        std::array<bool, 3> seen{condition.Get()};
        for (int i = 1; i < 3; ++i) {
            act();
            seen[i] = condition.Get();
        }
        EXPECT_EQ(seen, holds) << type;
    }
    Call("upgrade weapon");
    // After an upgrade he is no longer one who spends without upgrading.
    EXPECT_FALSE(statistics.GetCondition({"DidNotUpgraded", {"60"}}).Get());
}

TEST_F(OperationsTest, TestersSkipWhatTakesPlayersWeeks) {
    using enum configuration::GameDifficulty;
    const auto count = [&](configuration::GameDifficulty difficulty) {
        return std::ranges::count_if(Profile().ChaptersProgression->Chapters(), [&](const auto& entry) {
            return entry.second->Completed(difficulty).Get();
        });
    };
    for (int i = 0; i < 2; ++i) Meta().Cheats().CompleteNextRaid();
    const auto completed = count(Normal);
    ASSERT_LT(count(Hard), completed);
    // Each call completes just one more chapter on hard, until there are as many as on normal.
    for (auto hard = count(Hard) + 1; hard <= completed; ++hard) {
        Meta().Cheats().OpenNextHardModeInCurrentRaid();
        EXPECT_EQ(count(Hard), hard);
    }
    Meta().Cheats().OpenNextHardModeInCurrentRaid();
    EXPECT_EQ(count(Hard), completed) << "only what is completed has a harder road";
    const int points = Profile().DailyQuests->CurrentScores().Get();
    Meta().Cheats().AddDailyQuestsScores(20);
    EXPECT_EQ(Profile().DailyQuests->CurrentScores().Get(), points + 20);
    Meta().Cheats().SkipStartingDrop();
    EXPECT_GE(Profile().ChaptersProgression->TotalMobsKilled().Get(), 1000);
}

TEST_F(OperationsTest, AResetLeavesNothingOfTheOldPlayer) {
    const MetaSnapshot fresh = Profile().Store();
    for (int i = 0; i < 3; ++i) Meta().Cheats().CompleteNextRaid();
    // The reference is taken before the reset and read after it, so the same value must follow the
    // new profile.
    const auto& progress = Meta().Transforms().DifficultyProgressNormal();
    // Three chapters and the tutorial make four completed, and the next one is open.
    EXPECT_EQ(progress.Get(), (DifficultyProgress{.Available = 5, .Completed = 4})) << "with the tutorial";
    for (const char* award : {"soft_9000", "hard_9000", "material_rnd_50", "tablet_9", "token_9",
                              "item_rnd_epic_5", "golden_key_3", "experience_900"}) {
        Meta().Cheats().Give(award);
    }
    for (const char* operation : {"buy-talent", "buy-gems 0", "buy-offer 0", "equip 0", "upgrade weapon"}) {
        // Some of these may fail for want of an item or an offer. That doesn't matter here, as
        // they only have to leave traces in the profile.
        try {
            Call(operation);
        } catch (const engine::GameError&) {
        }
    }
    Meta().Cheats().Reset();
    const MetaSnapshot now = Profile().Store();
    // The reset makes a new player with an id of his own, while the parts compared below must
    // equal those of a fresh start.
    EXPECT_NE(now.UserId, fresh.UserId);
    EXPECT_EQ(now.Currency, fresh.Currency);
    EXPECT_EQ(now.Inventory, fresh.Inventory);
    EXPECT_EQ(now.Equipment, fresh.Equipment);
    EXPECT_EQ(now.ChaptersProgression, fresh.ChaptersProgression);
    EXPECT_EQ(now.Talents, fresh.Talents);
    EXPECT_EQ(now.Experience, fresh.Experience);
    EXPECT_EQ(now.Shop, fresh.Shop);
    EXPECT_EQ(now.Heroes, fresh.Heroes);
    EXPECT_EQ(now.Journeys, fresh.Journeys);
    // Back to the beginning: the tutorial completed, and the first chapter open besides it.
    EXPECT_EQ(progress.Get(), (DifficultyProgress{.Available = 2, .Completed = 1}));
}

TEST_F(OperationsTest, TheHeroFollowsWhatHeWears) {
    const int32_t damage = Meta().Player().DamageEquipment().Get(), hp = Meta().Player().HPTotal().Get();
    EXPECT_GT(damage, 0);
    EXPECT_GE(Meta().Player().DamageCombined().Get(), damage);
    Meta().Cheats().Give("armor_rnd_epic");
    EXPECT_TRUE(Profile().Equipment->CanAnyItemBeEquipped().Get());
    Call("equip 0");
    EXPECT_GT(Meta().Player().HPTotal().Get(), hp);
    Call("unequip armor");
    // Exactly the old value, so taking the armor off leaves no remainder of its bonus.
    EXPECT_EQ(Meta().Player().HPTotal().Get(), hp);
    Call("unequip weapon");
    EXPECT_GT(Meta().Player().DamageWeaponModifier().Get(), 0) << "that of the weapon every hero has";

    // Both calls return the level reached: 1 after adding, 0 after removing, and the health
    // follows each time.
    EXPECT_EQ(Meta().Common().AddTalentLevel(configuration::Talent::GreatHealth_1), 1);
    EXPECT_GT(Meta().Player().HPTotal().Get(), hp);
    EXPECT_EQ(Meta().Common().RemoveTalentLevel(configuration::Talent::GreatHealth_1), 0);
    EXPECT_EQ(Meta().Player().HPTotal().Get(), hp);
    for (int i = 0; i < 20; ++i) Meta().Common().IncreaseTalentForce();
    EXPECT_GT(Meta().Player().HPTotal().Get(), hp);
}

}  // namespace
}  // namespace game
