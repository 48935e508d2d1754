/*
 * Places enemies and walls around the hero and checks whom the targeting systems find. Enemies are
 * registered first, and OnUpdate then works out distances and sight, so whatever moves or dies in
 * between shows only after the next update. The neighbour lists, the hero's aim and the overlap
 * counter are tried separately, with a wall at x = 2 hiding whoever stands beyond it on the x
 * axis.
 */
#include <gmock/gmock.h>

#include "combat/CombatTest.h"
#include "combat/targets/AbilityTargetSys.h"
#include "combat/targets/SphereOverlapSys.h"
#include "combat/targets/TargetsAimingSys.h"

namespace game {
namespace {

using testing::ElementsAre;

class TargetsTest : public CombatTest {
protected:
    Handle<SceneObject> hero = SceneObject::Create("hero");
};

TEST_F(TargetsTest, AnEnemysNeighboursComeNearestFirstWithWhatStandsBetween) {
    Wall({2, 0.5f, 0}, {0.2f, 1, 2});
    const auto first = Enemy({0, 0, 0}), behind = Enemy({4, 0, 0}), near = Enemy({0, 0, 3});
    AbilityTargetSys system;
    for (const auto& enemy : {first, behind, near}) system.StartTargetActivity(enemy);
    // Copies the picks into tuples so that order, distance and sight can be compared in one go.
    const auto neighbours = [&](const auto& enemy) {
        std::vector<std::tuple<const IAbilityTarget*, float, bool>> found;
        for (const auto& [target, distance, visible] :
             system.PickClosestTargets(enemy->HitHandler()->GetId()))
            found.emplace_back(target, distance, visible);
        return found;
    };
    // Registered, but without an update there are no lists yet.
    EXPECT_THAT(neighbours(first), ElementsAre());
    system.OnUpdate(0);
    near->object->SetPosition({9, 0, 9});  // as they stood at the update
    EXPECT_THAT(neighbours(first),
                ElementsAre(std::tuple(near.get(), 3.0f, true), std::tuple(behind.get(), 4.0f, false)));

    behind->alive = false;
    const auto id = behind->HitHandler()->GetId();
    // The dead enemy can still be looked up until the next update drops him.
    EXPECT_EQ(system.GetAbilityTargetByHitHandlerId(id), behind.get());
    system.OnUpdate(0);
    EXPECT_EQ(system.GetAbilityTargetByHitHandlerId(id), nullptr);
    EXPECT_THAT(neighbours(behind), ElementsAre());
    EXPECT_EQ(neighbours(first).size(), 1u);
}

TEST_F(TargetsTest, TheHeroAimsAtTheNearestWhomHeSeesUntilThatOneIsGone) {
    Wall({2, 0.5f, 0}, {0.2f, 1, 2});
    TargetsAimingSys system({});
    const auto found = std::make_shared<PivotRefComp>();
    int lost = 0, appeared = 0;
    system.StartWaitForTargetActivity([&] { ++appeared; });
    const Operation tracker = system.StartTrackTargetActivity([&] { ++lost; }, hero, found);
    system.OnUpdate(0);
    system.OnUpdate(0);
    // Without any target the lost callback comes on each update, not just once.
    EXPECT_EQ(lost, 2);
    EXPECT_EQ(appeared, 0);

    const auto behind = Enemy({4, 0, 0}), far = Enemy({0, 0, 30}), farther = Enemy({0, 0, 200});
    const Activity aimBehind = system.StartTargetActivity(behind->object);
    system.StartTargetActivity(farther->object);
    const Activity aimFar = system.StartTargetActivity(far->object);
    system.OnUpdate(0);
    // The one at 4 is nearer but hidden by the wall, so the visible one at 30 wins.
    EXPECT_EQ(found->Val, far->object);
    far->object->SetPosition({9, 0, 0});  // behind the wall: he stays the target
    system.OnUpdate(0);
    EXPECT_EQ(found->Val, far->object);
    aimFar.Dispose();
    system.OnUpdate(0);
    // The hidden enemy at 4 is taken, while the one at 200 is passed over.
    EXPECT_EQ(found->Val, behind->object);  // better than nobody
    aimBehind.Dispose();
    system.OnUpdate(0);
    // The enemy at 200 is still registered, so he is too far to be a target at all.
    EXPECT_FALSE(found->Val);
    EXPECT_EQ(lost, 3);
    // One call for the first target that came; later changes of target add none.
    EXPECT_EQ(appeared, 1);
}

TEST_F(TargetsTest, TheHeroTurnsFromWhoeverHidesToWhomHeCanSee) {
    Wall({2, 0.5f, 0}, {0.2f, 1, 2});
    TargetsAimingSys system({});
    const auto found = std::make_shared<PivotRefComp>();
    const Operation tracker = system.StartTrackTargetActivity([] {}, hero, found);
    const auto hidden = Enemy({0, 0, 3});
    system.StartTargetActivity(hidden->object);
    system.OnUpdate(0.1f);
    hidden->object->SetPosition({4, 0, 0});
    // Being hidden for 2 doesn't cost him the aim while no one else can be chosen.
    for (int i = 0; i < 20; ++i) system.OnUpdate(0.1f);
    EXPECT_EQ(found->Val, hidden->object);  // there is nobody else

    const auto beside = Enemy({0, 0, -2});
    system.StartTargetActivity(beside->object);
    // The time out of sight has long run up, so the hero turns soon after somebody visible comes.
    for (int i = 0; i < 2; ++i) system.OnUpdate(0.1f);
    EXPECT_EQ(found->Val, beside->object);
    // They swap places: the current target goes behind the wall and the other comes into view.
    beside->object->SetPosition({4, 0, 0.1f});
    hidden->object->SetPosition({0, 0, 3});
    for (int i = 0; i < 4; ++i) system.OnUpdate(0.1f);
    EXPECT_EQ(found->Val, beside->object);  // he may come out again
    // Out of sight for 0.4 the target is kept, by 0.6 he is given up.
    for (int i = 0; i < 2; ++i) system.OnUpdate(0.1f);
    EXPECT_EQ(found->Val, hidden->object);
}

TEST_F(TargetsTest, AnOverlapIsToldOnceEnoughIsNear) {
    SphereOverlapSys system;
    int told = 0;
    const auto wait = [&](int count) {
        system.StartWaitSphereOverlapActivity([&] { ++told; }, hero, {0, 0, 0}, 2, 0.5f,
                                              configuration::Constants::Layers::MaskWall, count);
    };
    wait(2);
    // Never told, though nine walls stand there at the last update.
    wait(9);  // more than are counted
    for (int i = 0; i < 10; ++i) {
        // The update comes before the new wall, so round i sees i walls: none, one, then two,
        // which is enough for the first wait. Its callback isn't repeated as more are added.
        system.OnUpdate(0);
        EXPECT_EQ(told, i < 2 ? 0 : 1);
        Wall({1, 0.5f, 0}, {0.2f, 1, 0.2f});
    }
}

}  // namespace
}  // namespace game
