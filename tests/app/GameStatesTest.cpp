/*
 * Drives the running game through its states and checks what is left on the screen, in memory and
 * in the answer to a film. Requests go to the state machine and Run lets frames pass, since a menu
 * needs some to load. The first two tests are about requests that arrive while an earlier one is
 * still being carried out.
 */
#include "app/RunningGame.h"
#include "enemies/EnemyView.h"
#include "engine/scene/SceneSystem.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiSystem.h"

namespace game {
namespace {

using State = GameNodeFactory::StateId;

// Counts by the owner's name, so an old menu left beside the new one gives 2.
int OpenMenus() {
    const auto& canvases = engine::UiSystem::Get().Canvases();
    return static_cast<int>(std::ranges::count_if(
        canvases, [](const auto& canvas) { return canvas->Owner().Name() == "MainMenu"; }));
}

TEST_F(RunningGame, AMenuThatLoadsTooLateNeverOpens) {
    ASSERT_TRUE(IsIn(State::MainMenu));
    ASSERT_EQ(OpenMenus(), 1);
    Game().Machine().Dispatch(GameNodeFactory::OpenMainMenu());
    Run(1);  // the old menu has gone, the new one is loading
    JourneyStart start;
    start.Raid = "tutor";
    Game().Machine().Dispatch(GameNodeFactory::StartJourney(start));
    Run(10);
    EXPECT_TRUE(IsIn(State::Journey));
    EXPECT_EQ(OpenMenus(), 0);
}

TEST_F(RunningGame, AMenuThatIsAskedForTwiceOpensOnce) {
    // With 0 both requests fall into the same frame; the others let the first get further.
    for (int framesBetween : {0, 1, 2, 3}) {
        Game().Machine().Dispatch(GameNodeFactory::OpenMainMenu());
        Run(framesBetween);
        Game().Machine().Dispatch(GameNodeFactory::OpenMainMenu());
        Run(10);
        EXPECT_TRUE(IsIn(State::MainMenu));
        EXPECT_EQ(OpenMenus(), 1) << framesBetween;
    }
}

TEST_F(RunningGame, AMenuAtRestLoadsWhatARunNeeds) {
    const auto enemies = [] {
        std::vector<EnemyView*> known;
        engine::SceneSystem::Get().Prototypes().GetComponentsInChildren(known, true);
        return known.size();
    };
    // Even a wheel that doesn't turn counts as a touch, so the rest begins anew here.
    engine::UiSystem::Get().Wheel({0, 0}, {0, 0});
    const auto before = enemies();
    Run(20);
    EXPECT_EQ(enemies(), before) << "somebody touches it";
    Run(300);
    // One more than before isn't enough: if 12 were known, there must now be more than 30.
    EXPECT_GT(enemies(), std::max<std::size_t>(before, 30));
}

TEST_F(RunningGame, AnAdRewardsOnlyWhoWatchedIt) {
    const auto watch = [this](engine::AdAnswer answer) {
        Platform().Desktop.Ad = answer;
        Run(600, 0.1f);  // until the next film is loaded
        // A list rather than one bool, so that an answer given twice or not at all fails as well.
        std::vector<bool> answers;
        Game().ShowAd([&](bool due) { answers.push_back(due); }, "REVIVE");
        Run(5);
        return answers;
    };
    EXPECT_THAT(watch(engine::AdAnswer::Watched), testing::ElementsAre(true));
    EXPECT_THAT(watch(engine::AdAnswer::Skipped), testing::ElementsAre(false));
    EXPECT_THAT(watch(engine::AdAnswer::Failed), testing::ElementsAre(false));
}

}  // namespace
}  // namespace game
