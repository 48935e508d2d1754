// The tavern, and achievements.
#include <gmock/gmock.h>

#include <set>

#include "configuration/rules/GoalKinds.h"
#include "framework/TestContext.h"
#include "meta/achievements/AchievementsCounterService.h"
#include "profile/TestProfile.h"
#include "profile/achievements/AchievementStorageState.h"
#include "profile/achievements/AchievementsState.h"
#include "profile/chapters/ChaptersProgressionState.h"
#include "profile/currency/CurrencyState.h"
#include "profile/items/EquipmentState.h"
#include "profile/items/InventoryState.h"
#include "profile/tavern/InnkeeperState.h"
#include "profile/tavern/WitchState.h"

namespace game {
namespace {

class InnkeeperTest : public testing::Test {
protected:
    InnkeeperState& Innkeeper() { return *_profile->Innkeeper; }
    // Dereferences the slot unchecked, so it needs a slot that holds an order; a collected one may
    // be empty.
    InnkeeperOrderState& Order(std::size_t slot) { return *Innkeeper().Orders()[slot].Get(); }
    // Ids in the order of the slots, with an empty text for an empty slot, so two boards can be
    // compared as a whole.
    std::vector<std::string> Board() {
        std::vector<std::string> ids;
        for (const auto& slot : Innkeeper().Orders()) ids.push_back(slot.Get() ? slot.Get()->Id() : "");
        return ids;
    }

    TestProfile _profile;
};

TEST_F(InnkeeperTest, OrdersAreCollectedWithEnoughHides) {
    const auto board = Board();
    EXPECT_EQ(std::set(board.begin(), board.end()).size(), 5u);
    EXPECT_EQ(Order(0).CostState().Get(), (HidesCostState{0, 5})) << "an unknown hide costs nothing";
    // A number that changes, not a flag: the test may ask whether it differs, but not what it is.
    const uint32_t covered = Innkeeper().AnyOderCompleted().Get();
    _profile->Inventory->AddHide("fur", 9);
    _profile->Inventory->AddHide("claw", 1);
    // Nine furs count for no more than the 3 that are asked: 3 + 1 claw = 4 of 5. The second claw
    // makes it 5.
    EXPECT_EQ(Order(0).CostState().Get(), (HidesCostState{4, 5}));
    EXPECT_FALSE(Order(0).CanBeCollected().Get());
    _profile->Inventory->AddHide("claw", 1);
    EXPECT_TRUE(Order(0).CanBeCollected().Get());
    EXPECT_NE(Innkeeper().AnyOderCompleted().Get(), covered);

    int collected = 0;
    for (const auto& slot : Innkeeper().Orders()) {
        // The copy keeps the order alive after Collect has put another one into the slot, so the
        // second Collect gets a valid order and must refuse it as already collected.
        while (const auto order = slot.Get()) {
            EXPECT_TRUE(Innkeeper().Collect(*order));
            EXPECT_FALSE(Innkeeper().Collect(*order));
            ++collected;
        }
    }
    // The five on the board and the three that moved up: the whole pool of eight for this chapter.
    // With nothing left the slots stay empty.
    EXPECT_EQ(collected, 8);
    EXPECT_THAT(Board(), testing::Each(""));
    _profile.Restart();
    _profile.Advance(1);
    EXPECT_THAT(Board(), testing::Each("")) << "until tomorrow";
    // The profile starts at 11:00, so 13 hours and the second before lead just past midnight, when
    // the orders are dealt anew.
    _profile.Advance(13 * Hour);
    EXPECT_THAT(Board(), testing::Each(testing::StartsWith("order_1")));
}

TEST_F(InnkeeperTest, TheBoardSurvivesARestartButNotTheDay) {
    _profile.Advance(1);
    const auto board = Board();
    // 1 + 10798 seconds have passed of the 10800 that an order stays, which leaves 1.
    _profile.Advance(3 * Hour - 2);
    EXPECT_EQ(Order(0).RefreshesIn().Get(), 1);
    _profile.Restart();
    EXPECT_EQ(Board(), board);
    _profile.Advance(1);
    EXPECT_EQ(Order(0).RefreshesIn().Get(), 3 * Hour) << "another one, or the same again";

    // Ten minutes before midnight. One second later 599 are left of the day, and an order may not
    // outlast it, though its own time is three hours.
    _profile.AdvanceTo(1767567600 + Day - 600);
    _profile.Advance(1);
    EXPECT_LE(Order(0).RefreshesIn().Get(), 599);
    // The chapter changes before midnight and the board is looked at just when the day ends: 1 +
    // 599 seconds make up the ten minutes.
    _profile->ChaptersProgression->UpdateProgression("forest", 3, true,
                                                     configuration::GameDifficulty::Normal);
    _profile.Advance(599);
    EXPECT_THAT(Board(), testing::Each(testing::StartsWith("order_3"))) << "those of the new chapter";
    // A clock set far back must not leave a countdown of years: it stays above zero and within one
    // day.
    _profile.Advance(-2000 * Day);
    EXPECT_GT(Innkeeper().RefreshesIn().Get(), 0);
    EXPECT_LE(Innkeeper().RefreshesIn().Get(), Day);
}

TEST_F(InnkeeperTest, OrdersCanBeSwapped) {
    const auto offered = Innkeeper().PickOrdersToReroll();
    // Eight orders in the pool less the five on the board.
    ASSERT_EQ(offered.size(), 3u);
    const auto old = Innkeeper().Orders()[2].Get();
    EXPECT_FALSE(Innkeeper().RerollOrder(*offered[0], *offered[1])) << "not on the board";
    // The new order takes the very slot of the old one, and the old one becomes available again.
    // From then on it is the old one that isn't on the board, so it can't be swapped once more.
    EXPECT_TRUE(Innkeeper().RerollOrder(*old, *offered[1]));
    EXPECT_EQ(Innkeeper().Orders()[2].Get(), offered[1]);
    EXPECT_EQ(old->Status().Get(), InnkeeperOrderStatus::Available);
    EXPECT_FALSE(Innkeeper().CanReroll(*old, *offered[0]));
    _profile.Advance(Day);
    EXPECT_FALSE(Innkeeper().CanReroll(*offered[1], *old)) << "yesterday's";
}

TEST(WitchTest, RecipesNeedHidesAndAtFirstCoins) {
    TestProfile profile;
    const auto craftable = [&] { return profile->Witch->NewRecipes().Get(); };
    // Empties the purse, which stops at zero; otherwise the 100 coins added later wouldn't cover
    // the price of 100.
    profile->Currency->RemoveSoft(INT32_MAX);
    profile->Inventory->AddHide("fur", 3);
    // Brew asks for a single fur and no coins, but its row begins at 4 and it isn't counted yet.
    EXPECT_EQ(craftable(), 0);
    profile->Inventory->AddHide("claw", 2);
    // Hides are enough to select a recipe; to be counted as new it must be paid for as well.
    EXPECT_TRUE(profile->Witch->Recipes()[0]->CanBeSelected().Get());
    EXPECT_EQ(craftable(), 0);
    profile->Currency->AddSoft(100);
    EXPECT_EQ(craftable(), 1);
    profile->Currency->AddSoft(-1);
    profile->ChaptersProgression->UpdateProgression("forest", 3, true, configuration::GameDifficulty::Normal);
    EXPECT_EQ(craftable(), 1) << "no coins from the third chapter on";

    profile->Witch->LookAtRecipes();
    profile.Restart();
    EXPECT_EQ(craftable(), 0) << "he has seen it";
    // The restart while a fur is short makes the recipe count as unseen again. Without it the one
    // he has looked at would stay at 0.
    profile->Inventory->WithdrawHide("fur", 3);
    profile.Restart();
    profile->Inventory->AddHide("fur", 3);
    EXPECT_EQ(craftable(), 1) << "once more";
}

TEST(AchievementsTest, StepsAreClaimedOneAfterTheOther) {
    TestProfile profile;
    // Looks the achievement up at each call, because Restart replaces the state. The progress
    // below belongs to the profile itself and outlives the restart.
    const auto achievement = [&]() -> AchievementState& { return *profile->Achievements->Achievements()[0]; };
    auto& progress = profile.AchievementProgress["collector"];
    progress.Set(9);
    EXPECT_FALSE(profile->Achievements->TakeStep(achievement()));
    // Enough for the step at 10 and one short of the step at 50, so a single reward can be taken.
    progress.Set(49);
    EXPECT_EQ(profile->Achievements->TakeStep(achievement()), "hard_10");
    EXPECT_EQ(achievement().Required().Get(), 50);
    profile.Restart();
    EXPECT_EQ(achievement().Have().Get(), 49);
    EXPECT_EQ(achievement().DescriptionKey(), "step-text");
    progress.Set(70);
    EXPECT_EQ(profile->Achievements->TakeStep(achievement()), "hard_50");
    EXPECT_TRUE(achievement().Completed().Get());
    EXPECT_EQ(achievement().Have().Get(), 50) << "a full bar";
    EXPECT_FALSE(profile->Achievements->TakeStep(achievement()));
}

TEST(AchievementsTest, AFaultyOneIsLoggedAndHoldsUpNoOther) {
    auto rules = TestRules();
    auto& rows = rules.Achievements.Entries;
    rows.resize(3, rows.front());
    rows[0].Id = "empty";
    rows[0].Steps.clear();
    rows[1].Id = "broken";
    TestProfile profile(std::move(rules));
    // Captured from here on: the profile above has already loaded the same faulty rules, and its
    // messages must not mix with those of the state made below.
    const framework::CapturedLog log;
    framework::Pending<> loaded;
    ProfileServices services = profile.Services();
    services.Loaded = loaded;
    services.GetRequired = [](auto& row, auto&) {
        if (row.Id == "broken") throw engine::GameError("no target");
        return 10;
    };
    const auto state = framework::Make<AchievementsState>(services);
    // Loading is finished by hand, after the state was made, in the same order as in TestProfile.
    loaded.Resolve();
    EXPECT_THAT(log.lines,
                testing::ElementsAre("Achievement Exception - empty has no steps",
                                     "Achievement Exception - no target", "Achievement broken: no target"));
    ASSERT_EQ(state->Achievements().size(), 2u) << "one without steps is left out";
    // The broken one keeps its place in the list at 0, and the sound one after it gets its target.
    EXPECT_EQ(state->Achievements()[1]->Required().Get(), 10);
    state->Dispose();
}

TEST(AchievementsTest, TheLogNamesTheOneWhoseCounterIsMissing) {
    using configuration::AchievementType;
    TestProfile profile;
    const AchievementsCounterService counters(*profile.operator->());
    for (const auto type :
         {AchievementType::Events, AchievementType::HeroUpgrade, AchievementType::CompleteRaid}) {
        // A log for each type, so that one line is expected for each and not three at the end.
        const framework::CapturedLog log;
        AchievementState::Row row;
        row.Id = "wanderer";
        row.Type = type;
        // Adds the step and gives the same parameter to it and to the row, so the lookup fails
        // wherever the counter reads it from.
        row.Parameter = row.Steps.emplace_back().Parameter = {"99"};
        EXPECT_EQ(counters.Have(row, row.Steps.front()).Get(), 0);
        EXPECT_THAT(log.lines, testing::ElementsAre(testing::HasSubstr("wanderer")));
    }
}

TEST(AchievementsTest, CountersKnowTheRules) {
    TestProfile profile;
    auto& storage = *profile->AchievementStorage;
    for (const int32_t seconds : {90, 70, 80}) storage.AddRaidTime(1, seconds);
    // Raid -1 has no time of its own; its 60 seconds lower the overall minimum, while raid 1 keeps
    // 70.
    storage.AddRaidTime(-1, 60);
    // Case and the blank at the end are ignored: it is counted as "hunt".
    storage.AddEventCompletion("Hunt ");
    storage.AddEventCompletion("gone");
    storage.AddCoreCounter(CoreAchievementCounter::Boss, 2);
    const uint32_t changes = storage.ItemChanges().Get();
    profile->Inventory->PlaceItem(profile->Equipment->UnequipSlot(EquipmentSlot::Weapon));
    EXPECT_NE(storage.ItemChanges().Get(), changes);
    EXPECT_EQ(storage.Items().size(), 1u);

    profile.Restart();
    // Taken from the new state; the storage above went with the old one.
    const auto& saved = *profile->AchievementStorage;
    EXPECT_EQ(saved.MinimumRaidTime().at(1).Get(), 70);
    EXPECT_EQ(saved.MinimumRaidTime().at(2).Get(), AchievementStorageState::NeverCompleted);
    EXPECT_EQ(saved.MinimumRaidTimeOverall().Get(), 60);
    EXPECT_EQ(saved.EventCompletions().at("hunt").Get(), 1);
    EXPECT_EQ(saved.CoreCounters().at(CoreAchievementCounter::Boss).Get(), 2);
}

}  // namespace
}  // namespace game
