/*
 * Checks the abilities service against small tables of rules: how parameters are parsed, shown and
 * put into texts, what the held abilities add up to, and which ones are offered. A test builds
 * rows, hands them to a TestAbilities and calls the service through its arrow. Held, CompletedRaid
 * and HasPet are what a test changes to steer the answers, and Log.lines holds the complaints.
 * Offers are random, so they are judged by shares or by the set seen over many draws.
 */
#include <gmock/gmock.h>

#include <cmath>
#include <set>

#include "abilities/TestAbilities.h"
#include "engine/core/GameError.h"

namespace game {
namespace {

using configuration::AbilitiesConfiguration;
using configuration::AdditionalDamageTarget;
using configuration::PlayerAbilityId;
using configuration::PlayerCharacteristic;
using enum PlayerAbilityId;
using testing::ElementsAre;
using testing::IsEmpty;

using Ability = AbilitiesConfiguration::Ability;

AbilitiesConfiguration Rules(std::vector<Ability> rows) { return AbilitiesConfiguration(std::move(rows)); }

// ---- parameters

TEST(AbilityParameters, AreReadHoweverTheyAreWritten) {
    // A function pointer carries no default arguments, so these rows give the weight themselves.
    const auto row = &TestAbilities::Row;
    const TestAbilities abilities(Rules({
        row("Blaze",
            {"flameDamageFactor : 0.5 ; FLAMEDURATION:3; ;", "", "flameDuration:1.5:2;flameDuration:9"}, 1),
        row("WallRicochet", {"bounces:2.9;damageFactor:abc;what:1"}, 1),
        row("LocketDamageFactorFlying", {"type:flying,ground;damageToTypeFactor:1"}, 1),
        row(" blaze ", {"flameDuration:7"}, 1),
        row("nonsense", {"damage:1"}, 1),
    }));
    // Spaces, letter case and empty pieces don't matter. The later row " blaze " is ignored, or
    // the duration would be 7.
    const auto* first = abilities->GetParameters<FlameParameters>(Blaze, 1);
    EXPECT_EQ(first->FlameDamageFactor, 0.5f);
    EXPECT_EQ(first->FlameDuration, 3);
    // The empty second text is passed over, so level 2 is read from the third.
    EXPECT_EQ(abilities->GetAbilityMaximumLevel(Blaze), 2);
    // Of "1.5:2" the first value counts, and the first flameDuration wins over the later 9.
    EXPECT_EQ(abilities->GetParameters<FlameParameters>(Blaze, 2)->FlameDuration, 1.5f);
    // A level above the highest gives the highest. Level 0 gives level 1 here, but null where a
    // type is asked for.
    EXPECT_EQ(abilities->GetParameters(Blaze, 99), abilities->GetParameters(Blaze, 2));
    EXPECT_EQ(abilities->GetParameters(Blaze, 0), first);
    EXPECT_EQ(abilities->GetParameters<FlameParameters>(Blaze, 0), nullptr);
    EXPECT_THROW(abilities->GetParameters<BoltParameters>(Blaze, 1), std::bad_cast);

    const auto* ricochet = abilities->GetParameters<WallRicochetParameters>(WallRicochet, 1);
    // A whole number is cut, not rounded: 2.9 becomes 2. Text that is no number gives 0, and the
    // unknown name "what" is skipped.
    EXPECT_EQ(ricochet->Bounces, 2);
    EXPECT_EQ(ricochet->DamageFactor, 0);
    // Several types in one cell are joined as flags.
    EXPECT_EQ(abilities->GetParameters<DamageToTypeParameters>(LocketDamageFactorFlying, 1)->Type,
              AdditionalDamageTarget(3));
    // The one complaint is about Blaze's level 2, which names no damage factor. The unknown row,
    // the second Blaze and "abc" are passed over in silence.
    EXPECT_THAT(abilities.Log.lines, ElementsAre("Parameter flameDamageFactor was not found for "
                                                 "game::FlameParameters. Default value used"));
}

TEST(AbilityParameters, OfAnAbilityWithoutRulesAreAnError) {
    const TestAbilities abilities(Rules({}));
    // Caught by hand and not with EXPECT_THROW, as the message has to name the ability.
    try {
        abilities->GetParameters(Bolt, 1);
        FAIL();
    } catch (const engine::GameError& error) {
        EXPECT_STREQ(error.what(), "There are no parsed parameters for ability Bolt");
    }
    EXPECT_THROW(abilities->GetAbilityMaximumLevel(Bolt), engine::GameError);
    EXPECT_THROW(abilities->GetAbilityLocalizedName(Bolt), engine::GameError);
    // Unlike the calls above, this one answers with an empty list, so a caller needs no rules to
    // ask.
    EXPECT_THAT(abilities->GetParametersDescription(Bolt), IsEmpty());
}

TEST(AbilityParameters, ShowTheirMainValue) {
    const auto row = &TestAbilities::Row;
    const TestAbilities abilities(Rules({
        row("HealthBoost", {"health:0.29", "health:-0.205"}, 1),
        row("InvincibilityStar", {"duration:2.9;cooldown:5"}, 1),
        row("SideShots", {"arrows:2"}, 1),
        row("BoltSword", {"x:1"}, 1),
    }));
    // Shares are shown as whole percents: 0.29 as 29, and -0.205 as -20 rather than -21.
    EXPECT_EQ(abilities->GetMainParameterValue(HealthBoost, 1), "29%");
    EXPECT_EQ(abilities->GetMainParameterValue(HealthBoost, 2), "-20%");
    // No share, so there is no percent sign, and 2.9 is cut to 2.
    EXPECT_EQ(abilities->GetMainParameterValue(InvincibilityStar, 1), "2");
    // Having a parameter is not enough for a main value. SideShots then gives an empty text, while
    // BoltSword is an error.
    EXPECT_EQ(abilities->GetMainParameterValue(SideShots, 1), "");
    EXPECT_THROW(abilities->GetMainParameterValue(BoltSword, 1), engine::GameError);
}

// ---- texts

TEST(AbilityTexts, AreFilledWithParameters) {
    auto plume = TestAbilities::Row("FirePlume", {"plumeDamageFactor:0.35;duration:2.5;radius:0.1234567891;"
                                                  "spawnDistance:-0.005;playerMovementSpeedFactor:0;"
                                                  "burningDuration:12345678"});
    plume.Description = "burn-desc";
    const TestAbilities abilities(Rules({plume}));
    // A percent place shows 100 times the value as a whole number: 0.35 gives 35 and -0.005 gives
    // -1. Others keep seven digits, so 12345678 becomes 1.234568E+07. Names match in any case and
    // with spaces around them. Unknown names, a name broken by a new line and an unclosed brace
    // stay as they were written.
    const std::pair<const char*, const char*> cases[]{
        {"Burns for {plumeDamageFactor%} damage over {Duration} s", "Burns for 35 damage over 2.5 s"},
        {"{duration}{ DURATION }{duration %}", "2.52.5250"},
        {"{radius} {spawnDistance%} {burningDuration}", "0.1234568 -1 1.234568E+07"},
        {"{foo} {mainValue} } { {du\nration} {duration", "{foo} {mainValue} } { {du\nration} {duration"},
        {"", ""},
    };
    for (const auto& [text, filled] : cases) {
        EXPECT_EQ(abilities->InjectAbilityDescriptionParameters(FirePlume, text, 1), filled);
    }
    // Description holds a key of the texts, not the text itself.
    EXPECT_EQ(abilities->GetAbilityLocalizedDescription(FirePlume, 1), "Burns 2.5 s");
    EXPECT_EQ(abilities->GetAbilityLocalizedName(FirePlume), "FirePlume");
    // The first complaint comes from the fourth case, so neither parsing nor the three cases
    // before it logged anything.
    EXPECT_THAT(abilities.Log.lines[0],
                "Could not inject parameter foo into description because value is not "
                "numeric or is not presented");
}

TEST(AbilityTexts, SayWhatAnotherLevelChanges) {
    auto aim = TestAbilities::Row("CriticalMasterMajor", {"criticalChance:0.1;criticalDamage:0.4",
                                                          "criticalChance:0.2;criticalDamage:0.4"});
    aim.Description = "aim";
    const TestAbilities abilities(Rules({aim}),
                                  "key,en\naim,+{criticalChance%}% chance; {criticalDamage%}% damage\n");
    // Level 0 means not held yet, so there is nothing to compare with and the text of level 1
    // stands alone.
    EXPECT_EQ(abilities->GetAbilityLocalizedImprovement(CriticalMasterMajor, 0), "+10% chance; 40% damage");
    // The chance grows from 10 to 20, so its value is shown twice, each time with the signs around
    // it. The damage stays at 40 and is shown once. The space after the arrow doesn't break.
    EXPECT_EQ(abilities->GetAbilityLocalizedImprovement(CriticalMasterMajor, 1),
              "+10% »\u00a0+20% chance; 40% damage");
}

// ---- modifiers

TEST(AbilityModifiers, ComeFromWhatIsHeld) {
    const auto row = &TestAbilities::Row;
    TestAbilities abilities(Rules({
        row("MultiShot", {"attackSpeed:-0.1;damage:0.1", "attackSpeed:-0.2;damage:0.2"}, 1),
        row("ForwardShot", {"damage:0.3"}, 1),
        row("PetDamageValue", {"petDamageValue:5"}, 1),
        row("PetCriticalChance", {"petCriticalChance:0.5"}, 1),
        row("HealthBoost", {"health:1"}, 1),
    }));
    for (const auto ability : {PetCriticalChance, PetDamageValue, ForwardShot, HealthBoost}) {
        abilities.Held.IncreaseAbility(ability, 1);
    }
    // Beyond its two levels, so the values of level 2 count below: 0.2 for damage and -0.2 for
    // speed.
    abilities.Held.IncreaseAbility(MultiShot, 7);
    // Back at level 0 it must add nothing, though it was held before; the sum of health below
    // checks that.
    abilities.Held.DecreaseAbility(HealthBoost);
    EXPECT_THAT(abilities->GetModifiers<ICoreDamageBoostModifier>(abilities.Held),
                ElementsAre(ICoreDamageBoostModifier{0.3f}, ICoreDamageBoostModifier{0.2f}));
    EXPECT_THAT(abilities->GetModifiers<IAttackSpeedModifier>(abilities.Held),
                ElementsAre(IAttackSpeedModifier{-0.2f}));
    EXPECT_EQ(abilities->Sum(&IPetDamageValueModifier::PetDamageValue, abilities.Held), 5);
    EXPECT_EQ(abilities->Sum(&IHealthModifier::Health, abilities.Held), 0);

    // Asks about the ability itself, whether it is held or not. DeathNova, which has no row, gives
    // an empty list and no error.
    EXPECT_THAT(abilities->GetCharacteristicsAffectedByAbility(MultiShot),
                ElementsAre(PlayerCharacteristic::DamageBoostModifier, PlayerCharacteristic::AttackSpeed));
    EXPECT_THAT(abilities->GetCharacteristicsAffectedByAbility(PetCriticalChance),
                ElementsAre(PlayerCharacteristic::PetAttackSpeed));
    EXPECT_THAT(abilities->GetCharacteristicsAffectedByAbility(DeathNova), IsEmpty());
}

// ---- offers

constexpr PlayerAbilityId Ten[]{ForwardShot,   DiagonalShots, SideShots, BackShot, WallRicochet,
                                EnemyRicochet, Penetration,   MultiShot, HeadShot, PoisonTouch};

AbilitiesConfiguration TenRows() {
    std::vector<Ability> rows;
    for (const auto ability : Ten) {
        // Taken before the row is added, so the weights run from 1 to 10 and their sum is 55.
        const auto weight = static_cast<float>(rows.size() + 1);
        rows.push_back(TestAbilities::Row(engine::ToText(ability).c_str(), {"", "", ""}, weight));
    }
    return Rules(std::move(rows));
}

TEST(AbilityOffers, FollowTheWeights) {
    const TestAbilities abilities(TenRows());
    constexpr int draws = 100'000;
    std::map<PlayerAbilityId, int> drawn;
    for (int i = 0; i < draws; ++i) ++drawn[abilities->PickAngelAbility(abilities.Held, 0)];
    for (std::size_t i = 0; i < std::size(Ten); ++i) {
        // PoisonTouch, for example, is due 10 / 55 = 0.18 of the draws. Over 100,000 draws chance
        // moves that by about 0.001, so 0.01 leaves ample room.
        EXPECT_NEAR(drawn[Ten[i]] / double(draws), double(i + 1) / 55, 0.01);
    }
}

// Weights 0.5, 1 and 3 with a modifier of 10: the average of 1.5 lies between them, so they become 0.6, 1
// and 2.2.
TEST(AbilityOffers, HelpWithRareAbilities) {
    const TestAbilities abilities(
        Rules({TestAbilities::Row("Blaze", {""}, 0.5f), TestAbilities::Row("Freeze", {""}, 1),
               TestAbilities::Row("Bolt", {""}, 3)}));
    constexpr int draws = 100'000;
    std::map<PlayerAbilityId, int> drawn;
    for (int i = 0; i < draws; ++i) ++drawn[abilities->PickDevilAbility(abilities.Held, 10)];
    // Unchanged weights would give Blaze 0.5 / 4.5 = 0.11 and not 0.16, and Bolt 0.67 and not
    // 0.58, so the tolerance tells the two cases apart.
    EXPECT_NEAR(drawn[Blaze] / double(draws), 0.6 / 3.8, 0.01);
    EXPECT_NEAR(drawn[Bolt] / double(draws), 2.2 / 3.8, 0.01);
}

TEST(AbilityOffers, HoldOnlyWhatMayBeTaken) {
    auto rows = TenRows().Abilities;
    // Names are matched without regard to case and outer spaces, so this excludes SideShots; the
    // empty and the unknown name do nothing.
    rows[0].Excludes = {" Sideshots", "", "nonsense"};
    rows[1].UnlocksAfter = 3;
    // BackShot: a weight of 0 keeps it out of level-up offers altogether.
    rows[3].WeightLevelUp = 0;
    rows[4].Rarity = Ability::Type::Major;
    TestAbilities abilities(Rules(std::move(rows)));
    abilities.Held.IncreaseAbility(ForwardShot, 1);
    abilities.Held.DecreaseAbility(ForwardShot);  // what it excludes stays excluded
    // MultiShot has used up its three level texts and drops out, while HeadShot at 2 has one left
    // and may still come.
    abilities.Held.IncreaseAbility(MultiShot, 3);
    abilities.Held.IncreaseAbility(HeadShot, 2);

    const auto offered = [&](int32_t modifier) {
        std::set<PlayerAbilityId> all;
        // Enough draws for each allowed ability to turn up. ForwardShot, the rarest, has weight 1
        // of 38 and so comes at least once in about 38 offers on average.
        for (int i = 0; i < 2000; ++i) {
            const auto offer = abilities->PickLevelUpAbilities(abilities.Held, 3, modifier);
            // A set drops duplicates, so its size shows that the three differ.
            EXPECT_EQ(std::set(offer.begin(), offer.end()).size(), 3u);
            all.insert(offer.begin(), offer.end());
        }
        return all;
    };
    std::set expected{ForwardShot, WallRicochet, EnemyRicochet, Penetration, HeadShot, PoisonTouch};
    EXPECT_EQ(offered(0), expected);
    EXPECT_EQ(offered(100), expected) << "help for the rare ones takes none away";
    EXPECT_THAT(abilities->GetUnlockedAbilitiesForRaid(3), ElementsAre(DiagonalShots));
    // Completing raid 3 itself is enough for what unlocks after 3.
    abilities.CompletedRaid.Set(3);
    expected.insert(DiagonalShots);
    EXPECT_EQ(offered(0), expected);
    // WallRicochet is the only Major row, so one draw is certain.
    EXPECT_EQ(abilities->PickRouletteAbility(abilities.Held, Ability::Type::Major, 0), WallRicochet);
}

TEST(AbilityOffers, BringNothingForPetsToThoseWithoutOne) {
    TestAbilities abilities(
        Rules({TestAbilities::Row("PetEfficiency", {""}), TestAbilities::Row("Bolt", {""})}));
    abilities.HasPet = false;
    // Only Bolt is left, so it is repeated to fill the two places.
    EXPECT_THAT(abilities->PickLevelUpAbilities(abilities.Held, 2, 0), ElementsAre(Bolt, Bolt));
    abilities.HasPet = true;
    EXPECT_THAT(abilities->PickLevelUpAbilities(abilities.Held, 2, 0),
                testing::UnorderedElementsAre(Bolt, PetEfficiency));
}

TEST(AbilityOffers, RepeatTheFirstWhenTheyRunOut) {
    const TestAbilities one(Rules({TestAbilities::Row("Bolt", {""}, 4)}));
    EXPECT_THAT(one->PickStartAbilities(one.Held, 3, 100), ElementsAre(Bolt, Bolt, Bolt));
    const TestAbilities none(Rules({}));
    // Even without any rules the places are filled, with ForwardShot.
    EXPECT_THAT(none->PickStartAbilities(none.Held, 2, 5), ElementsAre(ForwardShot, ForwardShot));
    // A negative count gives an empty offer.
    EXPECT_TRUE(one->PickStartAbilities(one.Held, -1, 0).empty());
}

// The highest draw is the very sum of the weights.
TEST(AbilityOffers, GiveTheLastAbilityForTheHighestDraw) {
    struct Highest final : engine::IRandom {
        // The largest double below 1. Rounded to float it is 1, so a draw scaled by the weights
        // can land on their sum, where a search for a weight beyond it would find none.
        double Fraction() override { return std::nextafter(1.0, 0.0); }
    } highest;
    const TestAbilities around(Rules({TestAbilities::Row("Blaze"), TestAbilities::Row("Bolt")}));
    const AbilitiesService service(around.Rules, around.Localization, around.CompletedRaid, highest);
    EXPECT_EQ(service.PickAngelAbility(around.Held, 0), Bolt);
}

}  // namespace
}  // namespace game
