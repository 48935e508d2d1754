/*
 * Tests shots from three sides: which ones the abilities add to a volley, how a single shot flies
 * and whom it hits, and how the real hero draws, reloads and turns. FlightTest drives bullet
 * systems of its own by hand without running the level meanwhile, so the hero's arrows don't mix
 * in. The later ShotsTest cases run whole frames instead; some steer through the joystick's drag
 * events and time the hits on an enemy.
 */
#include "combat/projectiles/InstancedProjectileRendererService.h"
#include "configuration/GameConfiguration.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "hero/HeroRoom.h"
#include "hero/PlayerView.h"
#include "hero/input/JoystickView.h"
#include "hero/shots/BulletAbilitiesSrv.h"
#include "hero/shots/PlayerBoomerangReturnBulletsSys.h"
#include "hero/shots/PlayerBulletsSys.h"
#include "hero/shots/ShotEffects.h"
#include "profile/IMetaState.h"
#include "profile/items/EquipmentState.h"
#include "run/level/ILevelHud.h"
#include "run/stats/ValueComp.h"

namespace game {
namespace {

class ShotsTest : public HeroRoom {
protected:
    static glm::ivec2 Degrees(const BulletSpawnInfo& shot) {
        return {std::lround(glm::degrees(std::atan2(shot.Direction.x, shot.Direction.z))),
                std::lround(shot.DistanceToEnable * 10)};
    }
};

TEST_F(ShotsTest, EachAbilityAddsItsShots) {
    struct Case {
        std::vector<std::pair<Id, int>> held;
        std::vector<int> angles;  // clockwise from the first one's direction
    };
    // Held abilities stay, so each case only adds.
    const Case cases[] = {
        {{}, {0}},
        {{{Id::ForwardShot, 1}}, {0, 0}},
        {{{Id::DiagonalShots, 2}}, {0, 0, -30, 30, -60, 60}},
        {{{Id::SideShots, 1}}, {0, 0, -30, 30, -60, 60, -90, 90}},
        {{{Id::BackShot, 1}}, {0, 0, -30, 30, -60, 60, -90, 90, 180}},
    };
    BulletAbilitiesSrv abilities(*level, nullptr);
    for (const Case& row : cases) {
        for (const auto& [ability, levels] : row.held) Learn(ability, levels);
        std::vector<int> angles;
        // Straight back may come out as 180 or -180, depending on the sign of a zero or tiny x;
        // both count as 180.
        for (const auto& shot : abilities.MakeShot({}))
            angles.push_back(std::abs(Degrees(shot).x) == 180 ? 180 : Degrees(shot).x);
        EXPECT_EQ(angles, row.angles);
    }
    Learn(Id::MultiShot, 2);  // two more behind each
    const auto& shots = abilities.MakeShot({});
    // Nine shots from the last case, each with two behind it: 9 * 3 = 27. The added ones come
    // after the first nine, so shot 9 trails shot 0.
    ASSERT_EQ(shots.size(), 27u);
    EXPECT_GT(shots[9].DistanceToEnable, 0);
    EXPECT_EQ(shots[9].Position, shots[0].Position - shots[0].Direction * shots[9].DistanceToEnable);
}

// One shot of its own towards +z, from two metres before the hero.
class FlightTest : public ShotsTest {
protected:
    // The enemies below are members and so are put in before this frame runs.
    FlightTest() { Run(1); }  // the level looks around

    void Shoot(float seconds = 1) {
        BulletSpawnInfo shot;
        shot.Position = Hero().Position() + glm::vec3(0, 0.5f, 0);
        shot.Timeout = seconds;
        bullets.CreateBullet(shot, "arrow");
        // Enemies moved without a frame in between could otherwise still be found at their old
        // places.
        engine::Physics::Get().SyncTransforms();
        for (float time = 0; time < seconds; time += 1 / 60.0f) bullets.OnUpdate(1 / 60.0f);
    }

    // Declared before the bullets, because members are built in this order and the bullets take
    // both.
    BulletAbilitiesSrv abilities{*level, nullptr};
    ShotEffects effects{*level, *Hero().GetComponent<PlayerView>()};
    PlayerBulletsSys bullets{*level, abilities, effects};
    // Near and behind share the shot's line; aside stands 1.5 metres off it.
    std::shared_ptr<TestEnemy> near = Put({0, 0, 1.5f}), behind = Put({0, 0, 3}),
                               aside = Put({1.5f, 0, 1.5f});
    std::size_t Hits(const TestEnemy& enemy) const { return enemy.victim->taken.size(); }
};

TEST_F(FlightTest, AShotEndsAtTheFirstEnemy) {
    Shoot();
    EXPECT_EQ(Hits(*near), 1u);
    EXPECT_EQ(Hits(*behind), 0u);
    EXPECT_EQ(bullets.Count(), 0);
}

TEST_F(FlightTest, AShotSticksInWhomItEndsIn) {
    struct Struck final : virtual ILandedBulletHitHandler {
        // The fourth column of the matrix is its translation, the place where the shot stuck.
        void OnBulletLanded(const glm::mat4& pivot) override { places.push_back(pivot[3]); }
        void Dispose() override {}
        std::vector<glm::vec3> places;
    };
    const auto first = framework::Make<Struck>(), second = framework::Make<Struck>();
    near->HitHandler()->SetLandedBulletHitHandler(first);
    behind->HitHandler()->SetLandedBulletHitHandler(second);
    Shoot();
    ASSERT_EQ(first->places.size(), 1u);
    // The enemy's box is half a metre deep around 1.5, so its front is at 1.25.
    EXPECT_LT(glm::distance(first->places[0], Hero().Position() + glm::vec3(0, 0.5f, 1.25f)), 0.4f);
    Learn(Id::Penetration);
    Shoot();
    EXPECT_EQ(first->places.size(), 1u) << "it flew on";
}

TEST_F(FlightTest, AShotHitsWhoeverStandsUponTheHero) {
    near->object->SetPosition(Hero().Position());
    Shoot();
    EXPECT_EQ(Hits(*near), 1u);
    EXPECT_EQ(Hits(*behind), 0u);
}

TEST_F(FlightTest, PenetrationHitsEachOnceAndLess) {
    Learn(Id::Penetration);
    Shoot();
    ASSERT_EQ(Hits(*near), 1u);
    ASSERT_EQ(Hits(*behind), 1u);
    EXPECT_LT(behind->victim->taken[0].damage, near->victim->taken[0].damage);
    // Takes away the loss: the second shot, at index 1, hurts both alike.
    Learn(Id::BoomerangPenetration);
    Shoot();
    ASSERT_EQ(Hits(*behind), 2u);
    EXPECT_EQ(behind->victim->taken[1].damage, near->victim->taken[1].damage);
}

TEST(BulletAct, ForgetsAllHitsOnOneAndKeepsTheOthers) {
    BulletAct shot;
    // 4 is registered twice, so taking out a single entry would still leave a hit on it.
    for (const std::int32_t id : {4, 7, 4}) shot.RegisterHit(id);
    shot.DeregisterHit(4);
    EXPECT_FALSE(shot.HasHit(4));
    EXPECT_TRUE(shot.HasHit(7));
}

TEST_F(FlightTest, ARicochetVisitsEverybodyOnce) {
    Learn(Id::EnemyRicochet);
    Shoot();
    EXPECT_EQ(Hits(*near), 1u);
    EXPECT_EQ(Hits(*aside), 1u);
    EXPECT_EQ(Hits(*behind), 1u);
}

TEST_F(FlightTest, AReturningShotHitsEverybodyOnItsWayOnce) {
    PlayerBoomerangReturnBulletsSys returning(*level, &Hero(), abilities, effects);
    // Starts 5 metres before the hero and flies back to him, past behind at 3 and near at 1.5.
    returning.CreateBoomerangReturnBullet(Hero().Position() + glm::vec3(0, 0.5f, 5), 2, 1, "arrow");
    for (int i = 0; i < 60; ++i) returning.OnUpdate(1 / 60.0f);
    EXPECT_EQ(Hits(*behind), 1u);
    EXPECT_EQ(Hits(*near), 1u);
    EXPECT_EQ(Hits(*aside), 0u);
    EXPECT_EQ(returning.Count(), 0) << "it has reached the hero";
}

TEST_F(FlightTest, AShotThatIsNotThereYetPassesThroughEverybody) {
    BulletSpawnInfo shot;
    shot.Position = Hero().Position() + glm::vec3(0, 0.5f, 0);
    shot.Timeout = 1;
    // Near's box ends at 1.75, before the shot counts; behind's begins at 2.75.
    shot.DistanceToEnable = 2;
    bullets.CreateBullet(shot, "arrow");
    // Adds an ordinary shot and moves both on, since they share one system. It ends in near and
    // leaves behind to the delayed one.
    Shoot();
    EXPECT_EQ(Hits(*near), 1u);  // by the other one
    EXPECT_EQ(Hits(*behind), 1u);
}

TEST_F(FlightTest, NoMoreThan999Fly) {
    BulletSpawnInfo shot;
    shot.Position = {100, 0, 100};
    shot.Timeout = 1;
    for (int i = 0; i < 1100; ++i) bullets.CreateBullet(shot, "arrow");
    // The 101 shots beyond the limit raise no error and don't add to the count.
    EXPECT_EQ(bullets.Count(), 999);
}

TEST_F(ShotsTest, ArrowsReachTheFarEndOfTheRoom) {
    const auto far = Put({0, 0, 15});
    Run(60 * 5);
    EXPECT_FALSE(far->victim->taken.empty());
}

TEST_F(ShotsTest, AReturningShotGivesUpAfterTwoSeconds) {
    Learn(Id::BoomerangReturn);
    const BulletAct* returning = nullptr;
    for (int frame = 0; frame < 600 && !returning; ++frame) {
        Run(1);
        level->GraphicsProjectileRenderer().Visit([&](const IProjectileView& thing) {
            const auto* shot = dynamic_cast<const BulletAct*>(&thing);
            // A positive product means that the shot flies towards the hero, so it is on its way
            // back.
            if (shot && glm::dot(shot->Dir, Hero().Position() - shot->Pos) > 0) returning = shot;
        });
    }
    ASSERT_TRUE(returning);
    // So slow that it can't reach him.
    dynamic_cast<SpeedComp&>(const_cast<ISpeedSource&>(*journey->PlayerBulletsSpeed())).SetValue(0.1f);
    // 110 frames are 1.83 seconds and 15 more make 2.08, so the end must fall around two seconds.
    Run(110);
    EXPECT_FALSE(returning->IsDisposed());
    Run(15);
    EXPECT_TRUE(returning->IsDisposed());
}

TEST_F(ShotsTest, TheHeroAnswersTheStickAtOnce) {
    auto& stick = *level->Hud().JoystickView()->DragHandler;
    const glm::vec3 start = Hero().Position();
    engine::TouchEvent touch{.position = {30, 0}};
    stick.DragBegan.Raise(touch);
    stick.Dragged.Raise(touch);
    Run(2);  // the first one ends with the new state
    EXPECT_GT(Hero().Position().x, start.x);
    EXPECT_NEAR(Hero().Position().z, start.z, 0.001f);
    Run(60);  // his bow is ready again

    const auto enemy = Put({0, 0, 2});
    Run(1);
    stick.DragEnded.Raise(touch);
    Run(3);
    EXPECT_GT(Hero().Forward().z, 0.99f);
    // The way from the hero to the front of the enemy's box is 2 - 0.25 metres.
    const float flight = 1.75f / journey->PlayerBulletsSpeed()->Value();
    const float draws = Game().GameConfig().Logic().Constants.PlayerMinShootingCooldown / 2;
    std::vector<int> frames;
    // Starts at 3 because three frames have run since the stick was let go.
    for (int frame = 3; frames.size() < 9 && frame < 1200; ++frame) {
        Run(1);
        if (enemy->victim->taken.size() > frames.size()) frames.push_back(frame);
    }
    ASSERT_EQ(frames.size(), 9u);
    EXPECT_NEAR(static_cast<float>(frames[0]) / 60, draws + flight, 4.0f / 60);
    // Nine hits have eight gaps between them, so rounding to frames weighs little.
    EXPECT_NEAR(static_cast<float>(frames[8] - frames[0]) / 60, 8 * journey->PlayerAttackSpeed()->Value(),
                2.0f / 60);
}

TEST_F(ShotsTest, TheHeroReloadsAsFastAtEveryFrameRateHoweverManyStepsHeTakes) {
    constexpr float Reload = 10;  // seconds
    const auto weapon = Game().MetaContext().State().Equipment().ActualWeapon();
    const_cast<float&>(weapon->Configuration().SecondStat1Value) = Reload;
    // Has to follow the change above, so that the journey takes up the new reload time.
    journey->ResetCharacter(false);
    auto& stick = *level->Hud().JoystickView()->DragHandler;
    const auto enemy = Put({0, 0, 2});
    for (const int rate : {25, 60, 144}) {
        const float frame = 1 / static_cast<float>(rate);
        const auto secondsToHit = [&] {
            enemy->victim->taken.clear();
            float seconds = 0;
            for (; enemy->victim->taken.empty() && seconds < 2 * Reload; seconds += frame) Run(1, frame);
            return seconds;
        };
        // Waits for one hit, so that the measuring starts soon after a shot.
        secondsToHit();
        float walked = 0;
        for (int step = 0; step < 30; ++step) {
            const engine::TouchEvent touch{.position = {step % 2 == 0 ? 30 : -30, 0}};
            stick.DragBegan.Raise(touch);
            stick.Dragged.Raise(touch);
            // Adds up the time really run, since whole frames can overshoot 0.2 seconds.
            for (float seconds = 0; seconds < 0.2f; seconds += frame, walked += frame) Run(1, frame);
            stick.DragEnded.Raise(touch);
        }
        // The reload counts single while he walks and double while he stands: after about 6
        // seconds of steps, (10 - 6) / 2 = 2 seconds are left.
        EXPECT_NEAR(secondsToHit(), (Reload - walked) / 2, 0.2f) << rate;
    }
}

}  // namespace
}  // namespace game
