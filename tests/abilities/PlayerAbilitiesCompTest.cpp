/*
 * Checks how held abilities are counted, listed, saved and restored. The fixture counts how often
 * Changed is raised, so the tests also show which calls tell their listeners.
 */
#include <gmock/gmock.h>

#include "abilities/PlayerAbilitiesComp.h"
#include "engine/core/Json.h"
#include "profile/JourneyProgressState.h"

namespace game {
namespace {

using enum configuration::PlayerAbilityId;
using testing::ElementsAre;
using testing::IsEmpty;

struct PlayerAbilities : testing::Test {
    PlayerAbilitiesComp held;
    int changes = 0;
    // Declared last and so destroyed first, while the counter it writes to still exists.
    framework::Subscription subscription = held.Changed.Subscribe([this] { ++changes; });
};

TEST_F(PlayerAbilities, AreCountedByLevelAndInTheOrderTaken) {
    EXPECT_EQ(held.IncreaseAbility(Bolt, 1), 1);
    EXPECT_EQ(held.IncreaseAbility(Freeze, 3), 3);
    EXPECT_EQ(held.IncreaseAbility(Bolt, 1), 2);
    EXPECT_EQ(changes, 2);
    EXPECT_THAT(held.GetAbilitiesList(), ElementsAre(Bolt, Freeze, Bolt));

    for (int i = 0; i < 4; ++i) held.DecreaseAbility(Bolt);
    held.DecreaseAbility(Blaze);
    // Two from taking and four from Bolt, even where it was at 0 already. Blaze was never held and
    // raises nothing.
    EXPECT_EQ(changes, 6);
    EXPECT_EQ(held.GetAbility(Bolt), 0);
    // At level 0 an ability keeps its entry, so a look at the keys alone doesn't tell what is
    // held.
    EXPECT_TRUE(held.GetAbilities().contains(Bolt));
    EXPECT_FALSE(held.GetAbilities().contains(Blaze));
    EXPECT_THAT(held.GetAbilitiesList(), ElementsAre(Freeze));
}

TEST_F(PlayerAbilities, OfTheProfileAreNotSavedWithTheRun) {
    PlayerAbilitiesComp permanent;
    permanent.IncreaseAbility(HealthBoost, 2);
    held.IncreaseAbility(Bolt, 1);
    held.Reset(permanent);
    EXPECT_EQ(held.GetAbility(HealthBoost), 2);
    EXPECT_EQ(held.GetAbility(Bolt), 0);
    EXPECT_EQ(engine::WriteJson(held.Store()), R"({"AbilitiesList":[]})");

    held.IncreaseAbility(DeathNova, 1);
    held.IncreaseAbility(HealthBoost, 1);
    EXPECT_EQ(engine::WriteJson(held.Store()), R"({"AbilitiesList":["deathnova","healthboost"]})");
    // A copy starts with an empty list, whatever was taken before.
    EXPECT_THAT(PlayerAbilitiesComp(held).GetAbilitiesList(), IsEmpty());
}

TEST_F(PlayerAbilities, OfASavedRunComeOnTopOfThePermanentOnes) {
    held.IncreaseAbility(DeathNova, 1);
    changes = 0;
    held.Restore({{"deathnova", "DeathNova", "nonsense", "7", "bolt"}});
    // One held before and two restored, in either spelling. "nonsense" is skipped, and so is "7":
    // numbers are not read as abilities.
    EXPECT_EQ(held.GetAbility(DeathNova), 3);
    EXPECT_EQ(held.GetAbility(MultiShot), 0);
    EXPECT_THAT(held.GetAbilitiesList(), ElementsAre(DeathNova, DeathNova, DeathNova, Bolt));
    EXPECT_EQ(changes, 0);
}

}  // namespace
}  // namespace game
