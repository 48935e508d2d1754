/*
 * Drives the poison, fire, freeze and chain-bolt systems by hand and reads the results off test
 * enemies. A test starts an activity on a hit handler, moves time on with OnUpdate, then looks at
 * the damage in victim->taken and the names in effects. Time passes only through OnUpdate, so the
 * order of starts, updates and disposals decides each result. The shared factor scales poison
 * damage and freeze time at the moment they start.
 */
#include <gmock/gmock.h>

#include "combat/CombatTest.h"
#include "combat/states/BoltSys.h"
#include "combat/states/FreezeSys.h"
#include "combat/states/LastingDamageSys.h"
#include "configuration/view/EnemiesViewConfiguration.h"

namespace game {
namespace {

using testing::ElementsAre;
using Taken = Victim::Taken;

class StatesTest : public CombatTest {
protected:
    // Shared with the systems, so a test can change Value between two starts and only the later
    // start feels it.
    std::shared_ptr<FloatComponent> factor = std::make_shared<FloatComponent>();
    std::shared_ptr<TestEnemy> enemy = Enemy({});
    // Has to stand after enemy: members are initialised in the order they are declared.
    Handle<HitHandler> target = enemy->HitHandler();
    std::vector<std::string> effects;
    // Records the name and returns a null handle, so the systems must work without a real effect
    // to hold.
    StartEffect startEffect = [this](const std::string& effect, const EffectPlace&, std::optional<float>) {
        effects.push_back(effect);
        return nullptr;
    };
    configuration::EnemiesViewConfiguration view;
};

TEST_F(StatesTest, PoisonHurtsOnceForEachTickUntilItIsEnded) {
    // The period is 1, which makes each tick a full unit of time.
    LastingDamageSys system(DamageElement::Poison, 1, factor, {startEffect, "poisoned"});
    factor->Value = 1.5f;
    const Activity poison = system.StartActivity(target, 3);  // 4.5: to the even neighbour
    factor->Value = 1;
    // The weaker dose of 2 neither replaces the 4 nor adds to it; the stronger one is what hurts.
    system.StartActivity(target, 2);
    system.OnUpdate(2.5f);  // a long frame has one tick, the rest carries over
    EXPECT_THAT(enemy->victim->taken, ElementsAre(Taken{4, DamageElement::Poison}));
    system.StartActivity(target, 7);
    // No time passes, yet a tick falls due: 2.5 less the first tick left 1.5. The 7 is now the
    // strongest dose.
    system.OnUpdate(0);
    EXPECT_THAT(enemy->victim->taken,
                ElementsAre(Taken{4, DamageElement::Poison}, Taken{7, DamageElement::Poison}));
    // The first handle ends the whole poison, the later 7 included. The 0.5 left over plus the
    // next 1 would otherwise give a third tick.
    poison.Dispose();
    system.OnUpdate(1);
    EXPECT_EQ(enemy->victim->taken.size(), 2u);
    EXPECT_THAT(effects, ElementsAre("poisoned"));
}

TEST_F(StatesTest, AFlameKeepsTheLongerTimeAndOneEffect) {
    LastingDamageSys system(DamageElement::Fire, 0.3f, factor, {startEffect, "burning"});
    system.StartActivity(target, 5, 1);
    system.StartActivity(target, 3, 0.5f);
    EXPECT_THAT(effects, ElementsAre("burning"));
    // Two units of time pass, but the flame lasts 1: ticks at 0.3, 0.6 and 0.9 make three. Had the
    // second start cut it to 0.5 there would be one tick.
    for (int i = 0; i < 20; ++i) system.OnUpdate(0.1f);
    EXPECT_EQ(enemy->victim->taken.size(), 3u);
    EXPECT_EQ(enemy->victim->taken[0], (Taken{5, DamageElement::Fire}));
}

TEST_F(StatesTest, WhoeverThawsIsImmuneForAWhile) {
    view.FreezeEffect = "frost";
    FreezeSys system(4, view, factor, startEffect);
    EXPECT_FALSE(system.FreezeTarget(target, 1));  // nobody knows him yet
    const Activity known = system.StartFreezeTargetActivity(enemy);
    int frozen = 0, thawed = 0;
    const Activity told = system.MakeTargetFreezable(
        target, [&] { ++frozen; }, [&] { ++thawed; });
    factor->Value = 2;
    // Lasts 2, since the factor doubles the 1.
    EXPECT_TRUE(system.FreezeTarget(target, 1));
    system.BreakFreeze(target);  // by the hit that froze him
    system.OnUpdate(1.5f);
    EXPECT_TRUE(system.FreezeTarget(target, 9));  // doesn't prolong it
    EXPECT_THAT(effects, ElementsAre("frost"));
    EXPECT_EQ(thawed, 0);
    // 1.5 and 0.6 make 2.1, just past the 2 he was frozen for.
    system.OnUpdate(0.6f);
    EXPECT_EQ(frozen, 1);
    EXPECT_EQ(thawed, 1);
    EXPECT_FALSE(system.FreezeTarget(target, 1));
    // The immunity of 4 is not doubled by the factor, so one update of 4 is enough to end it.
    system.OnUpdate(4);
    EXPECT_TRUE(system.FreezeTarget(target, 1));
    system.OnUpdate(0.1f);
    // After an update has passed, a break does thaw him at once.
    system.BreakFreeze(target);
    EXPECT_EQ(thawed, 2);
    system.OnUpdate(4);

    system.FreezeTarget(target, 1);
    // Dying while frozen still calls the thaw callback on the next update, and the handle from
    // StartFreezeTargetActivity turns false.
    enemy->alive = false;
    system.OnUpdate(0.1f);
    EXPECT_EQ(thawed, 3);
    EXPECT_FALSE(known);

    // Another enemy gets his record in the same frame; the dead one's links don't reach him.
    const auto next = Enemy({});
    system.StartFreezeTargetActivity(next);
    const Activity nextTold = system.MakeTargetFreezable(
        next->HitHandler(), [&] { ++frozen; }, [&] { ++thawed; });
    told.Dispose();
    system.FreezeTarget(next->HitHandler(), 1);
    system.OnUpdate(3);
    EXPECT_EQ(thawed, 4);
}

TEST_F(StatesTest, NobodyFreezesInTheAir) {
    FreezeSys system(4, view, factor, startEffect);
    const Activity known = system.StartFreezeTargetActivity(enemy);
    // Being known to the system isn't enough; MakeTargetFreezable must be in force too.
    EXPECT_FALSE(system.FreezeTarget(target, 1));
    int frozen = 0;
    const Activity onGround = system.MakeTargetFreezable(
        target, [&] { ++frozen; }, [&] { --frozen; });
    EXPECT_TRUE(system.FreezeTarget(target, 9));
    // Ending it while he is frozen thaws him at once, long before the 9 are over.
    onGround.Dispose();  // takes off
    EXPECT_EQ(frozen, 0);
}

TEST_F(StatesTest, LightningStrikesTheFirstWhoAcceptItAndRestsBetweenStrikes) {
    std::vector<std::shared_ptr<TestEnemy>> enemies;
    for (int i = 0; i < 5; ++i) enemies.push_back(Enemy({i, 0, 0}));
    // He uses up none of the hits, so the bolt still reaches the last enemy.
    enemies[1]->victim->refuses = true;
    view.BoltHitEffect = "bolt";
    view.BoltDuration = 0.1f;
    BoltSys system(
        view, factor,
        [&](const glm::vec3&, float, std::uint32_t, const ILevelTargets::OnTarget& action) {
            for (auto& one : enemies) action(*one->HitHandler());
        },
        startEffect);
    const auto strike = [&](Handle<HitHandler> source) {
        system.MakeChainBoltHit(enemies[0]->object, source, 3, 10, 3, 0);
    };
    const auto counts = [&] {
        std::vector<std::size_t> counts;
        for (auto& one : enemies) counts.push_back(one->victim->taken.size());
        return counts;
    };
    strike(enemies[0]->HitHandler());
    strike(enemies[0]->HitHandler());
    EXPECT_THAT(counts(), ElementsAre(1, 0, 1, 1, 1));  // three others
    EXPECT_EQ(effects.size(), 4u);
    system.OnUpdate(0.4f);
    // 0.4 after the first strike the source still rests; at 0.6 it may strike again.
    strike(enemies[0]->HitHandler());
    EXPECT_EQ(effects.size(), 4u);
    system.OnUpdate(0.2f);
    strike(enemies[0]->HitHandler());
    strike(nullptr);  // from nobody in particular: no rest
    // With a source given, enemy 0 is hit besides the three others. Without one he counts among
    // the three, so the last enemy goes without: 2 against 3.
    EXPECT_THAT(counts(), ElementsAre(3, 0, 3, 3, 2));
}

}  // namespace
}  // namespace game
