/*
 * Checks two systems that decide when something ends. The queue starts its entries from OnUpdate,
 * one at a time, and the suicide system ends enemies by distance to the hero or by a timer. Both
 * are stepped by hand, and the callbacks leave a count or a string of letters to compare.
 */
#include "combat/CombatTest.h"
#include "combat/timing/ActivityQueueSystem.h"
#include "combat/timing/EnemySuicideSystem.h"

namespace game {
namespace {

struct Show {
    int* ended = nullptr;
    bool IsLost() const { return false; }
    // Const, yet able to count, because it writes through the pointer to the test's own counter.
    void OnEnd() const { ++*ended; }
};

class TimingTest : public CombatTest {};

TEST_F(TimingTest, AQueuePlaysOneAfterAnotherUntilItIsEndedForGood) {
    ActivityQueueSystem system;
    Activities<Show, framework::IImplicitlyDisposableActivity> shows;
    int ended = 0;
    std::vector<EndingActivity> started;
    // Keeps one handle in started and returns a copy to the queue, so the test can end what the
    // queue is playing.
    const auto show = [&] { return started.emplace_back(shows.Start({&ended})); };
    system.Queue("hero", show);
    const Activity queue = system.Queue("hero", show);
    system.Queue("hero", show);
    EXPECT_EQ(started.size(), 0u);
    system.OnUpdate(0);
    system.OnUpdate(0);
    // The second update starts nothing, since the first show is still on.
    EXPECT_EQ(started.size(), 1u);
    started[0].Dispose();
    system.OnUpdate(0);
    EXPECT_EQ(started.size(), 2u);
    // Ends the running show, drops the one waiting behind it and closes "hero" to later entries.
    queue.Dispose();
    EXPECT_EQ(ended, 2);
    system.Queue("hero", show);
    system.OnUpdate(0);
    EXPECT_EQ(started.size(), 2u);
}

TEST_F(TimingTest, AnEnemyEndsHimselfNearTheHeroOrAfterAWhileButNotWithTheLevel) {
    PivotRefComp hero;
    EnemySuicideSystem system(hero);
    std::string ended;
    std::vector<std::shared_ptr<TestEnemy>> enemies;
    // A radius or timer of 0 switches that way of ending off: 'k' and 'g' have neither.
    const auto watch = [&](char name, float x, float radius, float timer) {
        enemies.push_back(Enemy({x, 0, 0}));
        return system.StartEnemySuicideActivity(enemies.back()->HitHandler(), radius, timer,
                                                [&ended, name] { ended += name; });
    };
    watch('n', 2, 2, 0);
    watch('f', 3, 2, 0);
    watch('t', 9, 0, 1);
    const Activity killed = watch('k', 9, 0, 0);
    watch('g', 9, 0, 0);
    enemies.back()->object->Destroy();  // as at the end of a level
    // Without a hero the timers stand still too, or 't' would end here.
    system.OnUpdate(5);                 // nobody to wait for
    EXPECT_EQ(ended, "");
    hero.Val = SceneObject::Create("hero");
    system.OnUpdate(0.5f);
    // The limit itself counts as near: 'n' stands at 2 with a radius of 2.
    EXPECT_EQ(ended, "n");
    // 0.5 and 0.6 pass the timer of 1.
    system.OnUpdate(0.6f);
    EXPECT_EQ(ended, "nt");
    killed.Dispose();
    // A second disposal must not add another 'k'.
    killed.Dispose();
    EXPECT_EQ(ended, "ntk");
    // 'f' is still being watched; closing the system lets him go without his callback.
    system.Dispose();
    EXPECT_EQ(ended, "ntk");
}

}  // namespace
}  // namespace game
