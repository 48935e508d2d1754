/*
 * Checks how heroes and talents grow, what they cost and what is left of them after saving. Heroes
 * are tested by setting levels directly and reading the values that follow. Talents are bought one
 * step at a time in an order fixed by the rules, so a saved number of steps is enough to build
 * their levels again. Both take their state from a TestProfile.
 */
#include <gmock/gmock.h>

#include "profile/TestProfile.h"
#include "profile/currency/ExperienceState.h"
#include "profile/heroes/HeroesState.h"
#include "profile/talents/TalentsState.h"

namespace game {
namespace {

using configuration::PlayerAbilityId;
using configuration::Talent;

TEST(Heroes, GrowWithTheirLevel) {
    TestProfile profile;
    // Found in spite of the capital letter; the hero's own name is "ranger".
    HeroState& hero = *profile->Heroes->Find("Ranger");
    EXPECT_EQ(hero.MaximumLevel(), 5);
    // The last pair goes beyond the maximum level of 5: the price holds its last value, while
    // attack still rises, to 100 + 15 * 7 = 205.
    for (auto [level, coins] : {std::pair(1, 2000), {2, 3000}, {3, 3000}, {4, 5000}, {8, 5000}}) {
        hero.SetLevel(level);
        EXPECT_EQ(hero.UpgradeCost().Get().Coins, coins) << level;
        EXPECT_EQ(hero.Attack().Get(), 100 + 15 * (level - 1));
    }

    // Of five names one is no ability, one is the ability that everybody has and one isn't in the rules.
    hero.SetLevel(4);
    ASSERT_EQ(hero.Abilities().size(), 2u);
    EXPECT_EQ(hero.Abilities()[1].Ability, PlayerAbilityId::Freeze);
    EXPECT_TRUE(hero.Abilities()[0].Unlocked.Get());
    EXPECT_FALSE(hero.Abilities()[1].Unlocked.Get());
    hero.SetLevel(5);
    EXPECT_TRUE(hero.Abilities()[1].Unlocked.Get());
}

// Without saved data the starting hero is owned and selected, and a null snapshot returns to that
// state and takes the witch away again.
TEST(Heroes, ThereIsAlwaysOneToPlay) {
    TestProfile profile;
    HeroesState& heroes = *profile->Heroes;
    EXPECT_EQ(heroes.SelectedHero().Get()->Name(), "ranger");
    EXPECT_TRUE(heroes.SelectedHero().Get()->Owned().Get());

    HeroState& witch = *heroes.Find("witch");
    witch.SetOwned(true);
    heroes.IncreaseHeroLevel(witch);
    heroes.SelectHero(witch);
    const auto saved = heroes.Store();
    EXPECT_EQ(saved.Heroes->size(), 2u) << "only the player's own are saved";
    heroes.Restore(nullptr);
    EXPECT_EQ(heroes.SelectedHero().Get()->Name(), "ranger");
    EXPECT_FALSE(witch.Owned().Get());
    heroes.Restore(&saved);
    EXPECT_EQ(heroes.SelectedHero().Get()->Name(), "witch");
    EXPECT_EQ(heroes.Store(), saved);
}

class TalentsTest : public testing::Test {
protected:
    TalentsState& Talents() { return *_profile->Talents; }
    int32_t Level(Talent talent) { return Talents().Get(talent).Level().Get(); }

    TestProfile _profile;
};

// The rules list four steps: Glory, Power_1, Glory, Agile. After the last one IncreaseTalent
// returns nothing, the cost stays at its last value, and the forced way adds no fifth step.
TEST_F(TalentsTest, AreBoughtInTheOrderOfTheRules) {
    EXPECT_EQ(Talents().Cost().Get(), 100);
    EXPECT_EQ(Talents().PreviewNextTalent(), Talent::Glory);
    EXPECT_EQ(Talents().IncreaseTalent(), Talent::Glory);
    EXPECT_EQ(Talents().IncreaseTalent(), Talent::Power_1);
    EXPECT_EQ(Talents().LevelRequired().Get(), 3);
    EXPECT_EQ(Talents().IncreaseTalent(), Talent::Glory);
    EXPECT_EQ(Talents().IncreaseTalent(), Talent::Agile);
    EXPECT_FALSE(Talents().IncreaseAvailable().Get());
    EXPECT_EQ(Talents().IncreaseTalent(), std::nullopt);
    EXPECT_EQ(Talents().Cost().Get(), 500);
    EXPECT_EQ(Level(Talent::Glory), 2);

    Talents().IncreaseTalentForce();
    EXPECT_EQ(Talents().Obtained().Get(), 4);
    // Single levels stop at both ends: removing from 2 ends at 0, and adding ends at 2 again.
    for (const int32_t level : {1, 0, 0}) EXPECT_EQ(Talents().RemoveTalentLevel(Talent::Glory), level);
    for (const int32_t level : {1, 2, 2}) EXPECT_EQ(Talents().AddTalentLevel(Talent::Glory), level);
}

// Both conditions are needed: level 5 alone doesn't open the tier, nor do the bought steps once
// the level is lost. 400 experience is exactly where level 5 begins, so one point less closes it.
TEST_F(TalentsTest, ATierOpensAfterTheOneBeforeItAtItsLevel) {
    const auto& second = *Talents().Tiers().at(1);
    _profile->Experience->AddExperience(400);  // level 5
    EXPECT_FALSE(second.Available().Get());
    for (int i = 0; i < 3; ++i) Talents().IncreaseTalent();
    EXPECT_TRUE(second.Available().Get());
    _profile->Experience->AddExperience(-1);
    EXPECT_FALSE(second.Available().Get());
}

TEST_F(TalentsTest, AreSavedAsSteps) {
    // Three steps are Glory, Power_1 and Glory, hence Glory at 2 and Agile at 0. A number beyond
    // the list is cut to its 4 steps.
    TalentsSnapshot saved{{}, 3};
    Talents().Restore(&saved);
    EXPECT_EQ(Level(Talent::Glory), 2);
    EXPECT_EQ(Level(Talent::Agile), 0);
    EXPECT_EQ(Talents().Store(), saved);
    saved.Upgrades = INT32_MAX;
    Talents().Restore(&saved);
    EXPECT_EQ(Talents().Obtained().Get(), 4);

    // Levels of the first talent system are paid back.
    saved = {{{Talent::Glory, 2}, {Talent::Dodge, 3}}, 0};
    // The old levels, 2 + 3 = 5, are reported for repayment and are not turned into steps.
    Talents().Restore(&saved);
    EXPECT_EQ(Talents().Obtained().Get(), 0);
    EXPECT_EQ(_profile.MigratedTalents, 5);
}

}  // namespace
}  // namespace game
