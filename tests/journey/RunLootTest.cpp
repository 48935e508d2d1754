#include "app/RunningGame.h"
#include "configuration/ConfigurationExtensions.h"
#include "configuration/GameConfiguration.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "meta/journey/JourneyDropCtx.h"
#include "run/RunAwards.h"

namespace game {
namespace {

TEST(RunLoot, ShowsEverythingThatWasFound) {
    JourneyCompletionReward found{1, 1, 1, 1, 1, 1, 1, 1, 1, 1};
    found.Materials = {{"iron", 1}, {"wood", 2}, {"iron", 3}};
    found.Hides = {{"fur", 1}, {"fur", 1}};
    found.Items = {{"bow"}, {"bow"}};
    const Awards awards = AwardsOf(found);
    EXPECT_EQ(awards.size(), 10u + 2 + 1 + 2);
    EXPECT_EQ(std::get<MaterialAward>(awards[10]).Count, 4);
}

class RunLootTest : public RunningGame {};

TEST_F(RunLootTest, DropsFromTheFirstKillOnWhateverTheRulesLack) {
    const auto& rules = Game().GameConfig().Logic();
    auto chapter = *configuration::FindRaid(rules, "buttercup");
    chapter.DropItems.clear();
    chapter.DropMaterials = {{{0, 1}, {1, 2}}};
    chapter.DropTablets = {{{0, 1}, {1, 2}}};
    JourneyDropCtx drop(chapter, configuration::GameDifficulty::Normal, Game(), 1, true);
    drop.Reset();
    EXPECT_EQ(drop.GetDropForKilledEnemy().size(), 2u);

    auto& materials = const_cast<configuration::ItemsConfiguration&>(rules.Items).Materials;
    auto kept = std::exchange(materials, {});
    drop.Reset();
    materials = std::move(kept);
    EXPECT_EQ(drop.GetDropForKilledEnemy().size(), 1u);
}

}  // namespace
}  // namespace game
