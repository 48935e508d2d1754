/*
 * Checks the systems that move characters and their figures: walking, roving, charging, pushing,
 * jumping, teleporting and bouncing. A test starts an activity on a system, steps OnUpdate by hand
 * with a chosen time, and compares the object's place, facing or scale with numbers worked out
 * from speed and time. Direction and speed are shared with the systems, so a test steers by
 * writing to them, and a rover's turn can be read back from the same direction.
 */
#include "combat/CombatTest.h"
#include "combat/movement/BouncePushSys.h"
#include "combat/movement/BounceSys.h"
#include "combat/movement/CharacterChargeSys.h"
#include "combat/movement/CharacterJumpSys.h"
#include "combat/movement/CharacterMovementSys.h"
#include "combat/movement/CharacterRoveSystem.h"
#include "combat/movement/CharacterTeleportSys.h"
#include "combat/movement/PushSys.h"
#include "combat/movement/TrajectoryJumpSys.h"

namespace game {
namespace {

// One frame at 60 a second. Sums of it are inexact floats, so tests that wait for an end run a
// frame or more beyond the exact count.
constexpr float Frame = 1 / 60.0f;

// A character at the origin that is told to go along +x at 6 metres a second. The order of the
// members matters: object refers to the owner of character, so character has to be initialised
// first.
class MovementTest : public CombatTest {
protected:
    // The body runs after the members below are initialised, so direction already exists here.
    MovementTest() { direction->Val = {1, 0}; }

    Handle<engine::CharacterController> character = Character({});
    SceneObject& object = character->Owner();
    std::shared_ptr<DirectionComp> direction = std::make_shared<DirectionComp>();
    std::shared_ptr<SpeedComp> speed = std::make_shared<SpeedComp>(6.0f);
};

TEST_F(MovementTest, AWalkerTurnsAsFastAsHeMay) {
    CharacterMovementSys system;
    // The returned Activity is dropped, yet the walk goes on; letting go of the handle doesn't end
    // it. The 90 is the turning speed in degrees a second.
    system.StartMoveActivity(character, direction, speed, true, 90);
    direction->Val = {5, 0};  // its length doesn't count
    // Half a second at 6 m/s gives x = 3, not 15, as the direction is normalised. The turn covers
    // 45 of the 90 degrees from +z to +x, so Forward().x is sin 45°, the root of 0.5.
    system.OnUpdate(0.5f);
    EXPECT_NEAR(object.Position().x, 3, 1e-4);
    EXPECT_NEAR(object.Forward().x, std::sqrt(0.5f), 1e-4);
    // A whole second would allow 90 degrees, but only 45 are left; the turn has to stop at the
    // wanted direction and not swing past it.
    system.OnUpdate(1);
    EXPECT_NEAR(object.Forward().x, 1, 1e-4);
    // A zero direction has no angle to turn to, so the character must keep both his place and his
    // last facing.
    direction->Val = {0, 0};
    const glm::vec3 place = object.Position();
    system.OnUpdate(1);
    EXPECT_EQ(object.Position().x, place.x);
    EXPECT_NEAR(object.Forward().x, 1, 1e-4);
}

TEST_F(MovementTest, WhoWalksAgainstABorderStaysThereAtEveryFrameRate) {
    object.SetLayer(configuration::Constants::Layers::LayerPlayer);
    // The wall is 1 thick around x = 2, so its near face is at 1.5. The character comes to rest at
    // 1.2, his body filling the 0.3 between.
    Wall({2, 0, 0}, {1, 10, 10}, configuration::Constants::Layers::Find("Border"));
    CharacterMovementSys system;
    // With a turning speed of -1 the turn is immediate: the facing is checked from the first frame
    // on, at each rate.
    system.StartMoveActivity(character, direction, speed, true, -1);
    for (const float rate : {10, 25, 60, 144}) {
        object.SetPosition({0, 0, 0});
        // Two seconds at each rate. He needs about 0.2 s for the 1.2 metres, so the second half
        // shows him pressing against the wall, where a long step of 0.6 at 10 frames a second must
        // neither enter it nor bounce off.
        for (int frame = 0; frame < 2 * rate; ++frame) {
            system.OnUpdate(1 / rate);
            EXPECT_NEAR(object.Forward().x, 1, 1e-4) << rate;
            if (frame < rate) continue;  // he is still on his way
            EXPECT_NEAR(object.Position().x, 1.2f, 0.02f) << rate;
        }
    }
}

TEST_F(MovementTest, ARoverTurnsBackAtWhatStopsHisKind) {
    Wall({3, 0.5f, 0}, {1, 1, 10});
    CharacterRoveSystem system;
    int walls = 0;
    const Activity ghost = system.StartRoveActivity(character, direction, speed,
                                                    configuration::EnemyType::Ghost, [&] { ++walls; });
    // Fifteen frames are a quarter of a second, or 1.5 metres of way.
    for (int i = 0; i < 15; ++i) system.OnUpdate(Frame);
    EXPECT_EQ(walls, 0);
    // Ends the first rove before the second starts, so that two activities don't move the same
    // character and write the same direction.
    ghost.Dispose();
    object.SetPosition({0, 0, 0});
    system.StartRoveActivity(character, direction, speed, configuration::EnemyType::Solid, [&] { ++walls; });
    // Sixty frames are 6 metres of way. Turning back at x = t leaves him at 2t - 6, which is below
    // 0 because the wall's face at 2.5 stops him before t = 3. One call of the callback means he
    // doesn't report the wall again while walking away from it.
    for (int i = 0; i < 60; ++i) system.OnUpdate(Frame);
    EXPECT_EQ(walls, 1);
    EXPECT_EQ(direction->Val, glm::vec2(-1, 0));
    EXPECT_LT(object.Position().x, 0);
}

TEST_F(MovementTest, ARoverFindsOutOfANarrowPassage) {
    // The walls leave a passage 1 metre wide, from z = -0.5 to 0.5, and 6 metres long, open at x =
    // -3 and x = 3.
    for (const float z : {-1.0f, 1.0f}) Wall({0, 0.5f, z}, {6, 1, 1});
    CharacterRoveSystem system;
    // There is no callback here, though the rover is bound to meet the walls, so an empty one has
    // to be accepted.
    system.StartRoveActivity(character, direction, speed, configuration::EnemyType::Solid, nullptr);
    // Straight at a wall, then slanting to either side. One activity serves all three: the loop
    // just resets the place and the shared direction. Turning back and forth between the walls
    // would keep x near 0; he has to find an open end within 6 metres of way.
    for (const glm::vec2 way : {glm::vec2(0, 1), {1, 1}, {-1, 2}}) {
        object.SetPosition({0, 0, 0});
        direction->Val = way;
        for (int i = 0; i < 60; ++i) system.OnUpdate(Frame);
        EXPECT_GT(std::abs(object.Position().x), 3) << way.x << ' ' << way.y;
    }
}

TEST_F(MovementTest, AChargeEndsAfterItsWayAndTellsSoOnceOrAtOnceWhenTheLevelCloses) {
    CharacterChargeSys system;
    int completed = 0;
    // Two metres at a speed of 10 take 0.2 s, or 12 frames. The 30 frames below go well beyond
    // that, so a second report would show up in the count. The tolerance of 0.2 allows for one
    // frame's step of about 0.17.
    const Activity charge = system.StartChargeActivity([&] { ++completed; }, character, 10, {0, 0, 1}, 2);
    for (int i = 0; i < 30; ++i) system.OnUpdate(Frame);
    EXPECT_EQ(completed, 1);
    EXPECT_FALSE(charge);
    EXPECT_NEAR(object.Position().z, 2, 0.2);
    system.Dispose();
    // A disposed system starts nothing and returns an empty Activity, but still calls the callback
    // at once, so whoever waits for the end of the charge isn't left waiting.
    EXPECT_FALSE(system.StartChargeActivity([&] { ++completed; }, character, 10, {0, 0, 1}, 2));
    EXPECT_EQ(completed, 2);
}

TEST_F(MovementTest, PushesAddUpWhileTheyLast) {
    // Speed 10, a push lasting 0.2 s, and a factor of 1 for being pushed back, which this test
    // doesn't use.
    PushSys system(10, 0.2f, 1);
    auto& pushable = object.AddComponent<PushableHandlerBehaviour>();
    const Activity act = system.StartPushableActivity(character, &pushable, 0.5f);
    pushable.Push({1, 0, 0}, 1);
    pushable.Push({1, 0, 0}, 1);
    system.OnUpdate(Frame);
    // Two equal pushes at speed 10, halved by the character's own factor of 0.5, move him 10 a
    // second. Over the full 0.2 s that makes the 2 metres expected below.
    EXPECT_NEAR(object.Position().x, 2 * 10 * 0.5f * Frame, 1e-4);
    for (int i = 0; i < 30; ++i) system.OnUpdate(Frame);
    EXPECT_NEAR(object.Position().x, 2, 0.2);
    act.Dispose();
    const auto stranger = Character({5, 0, 5});
    // This update runs between the end of the first activity and the start of the next, so the
    // record is free again when the stranger comes.
    system.OnUpdate(Frame);
    system.StartPushableActivity(stranger, &stranger->Owner().AddComponent<PushableHandlerBehaviour>(), 1);
    pushable.Push({1, 0, 0}, 1);  // reaches nobody, though the stranger has his record now
    system.OnUpdate(Frame);
    EXPECT_EQ(stranger->Owner().Position().x, 5);
}

TEST_F(MovementTest, APushGoesAsFarAtEveryFrameRate) {
    PushSys system(10, 0.12f, 1);
    // At 25 frames a second the 0.12 s are exactly 3 frames, but at 60 they are 7.2. Whole frames
    // would give 1.17 or 1.33 metres instead of 1.2, so the last step has to be cut to the time
    // that is left.
    auto& pushable = object.AddComponent<PushableHandlerBehaviour>();
    const Activity act = system.StartPushableActivity(character, &pushable, 1);
    for (const float rate : {25, 60, 144}) {
        object.SetPosition({0, 0, 0});
        pushable.Push({1, 0, 0}, 1);
        for (int frame = 0; frame < rate; ++frame) system.OnUpdate(1 / rate);
        EXPECT_NEAR(object.Position().x, 1.2f, 1e-3) << rate;
    }
}

TEST_F(MovementTest, WhoRunsIntoTheHeroStrikesAndIsPushedBack) {
    namespace Layers = configuration::Constants::Layers;
    PushSys system(10, 0.2f, 1.5f);
    int strikes = 0;
    const Activity act = system.StartPushableActivity(
        character, &object.AddComponent<PushableHandlerBehaviour>(), 0.5f, [&] { ++strikes; });
    // The activity itself also takes the contacts. The cast is to a reference, so it throws if
    // that ever stops being true.
    auto& handler = dynamic_cast<IPushBackHandler&>(*act.Get());
    const auto hero = Character({-2, 1, 0}, Layers::LayerPlayer);
    // Another enemy on the z axis: he causes no strike and no push, which is why z stays exactly
    // 0.
    handler.OnControllerHit(*Character({0, 0, 2}, Layers::LayerEnemyMelee));
    handler.OnControllerHit(*hero);
    system.OnUpdate(Frame);
    EXPECT_EQ(strikes, 1);
    // The hero is 2 to the left and 1 higher, and the full push goes along x: 10 * 1.5 * 0.5 / 60
    // = 0.125. Were the height counted in the direction, x would get only 2/√5 of that, about
    // 0.112.
    EXPECT_NEAR(object.Position().x, 10 * 1.5f * 0.5f * Frame, 1e-4);
    EXPECT_EQ(object.Position().z, 0);
    act.Dispose();
    handler.OnControllerHit(*hero);
    EXPECT_EQ(strikes, 1);
}

TEST_F(MovementTest, AJumpCrossesWallsAndMakesRoomWhereItLands) {
    const auto other = Character({4.5f, 0, 0}, configuration::Constants::Layers::LayerEnemyMelee);
    auto& pushable = other->Owner().AddComponent<PushableHandlerBehaviour>();
    PushSys push(10, 0.2f, 1);
    push.StartPushableActivity(other, &pushable, 1);
    Wall({2, 0.5f, 0}, {1, 1, 10});
    PushableHandlerCache cache;
    CharacterJumpSys system(cache);
    int landed = 0;
    // The flight takes 1 s. The controller is off meanwhile, which lets the character pass through
    // the wall at x = 2, where he is after 30 frames.
    const Activity jump = system.StartJumpActivity(character, {4, 0, 0}, 1, [&] { ++landed; });
    EXPECT_FALSE(character->Enabled());
    for (int i = 0; i < 30; ++i) system.OnUpdate(Frame);
    EXPECT_NEAR(object.Position().x, 2, 0.1);
    for (int i = 0; i < 31; ++i) {
        system.OnUpdate(Frame);
        // Updated after the jump, so a push given on landing acts in the same pass. One frame of
        // it is 10/60, about 0.17, enough to bring the other from 4.5 past 4.6 even if the landing
        // falls on the last pass.
        push.OnUpdate(Frame);
    }
    EXPECT_EQ(landed, 1);
    EXPECT_TRUE(character->Enabled());
    EXPECT_GT(other->Owner().Position().x, 4.6f);

    // A jump broken off before its first update must also switch the controller on again.
    system.StartJumpActivity(character, {9, 0, 0}, 1, nullptr).Dispose();
    EXPECT_TRUE(character->Enabled());
}

TEST_F(MovementTest, WhoIsThrownFliesInAnArcFromGroundToGround) {
    TrajectoryJumpSys system;
    std::vector<bool> ends;
    const auto tell = [&](bool landed) { ends.push_back(landed); };
    // Two metres at a speed of 2 take 1 s, with the top of the arc at 1.5.
    const Activity flight = system.StartTrajectoryJumpActivity(character, {2, 0, 0}, 2, 1.5f, tell);
    EXPECT_FALSE(character->Enabled());
    system.OnUpdate(Frame);
    // A parabola of height 1.5 is at 4 * 1.5 * (1/60) * (59/60), about 0.098, after one frame, and
    // again one frame before the end.
    EXPECT_LT(object.Position().y, 0.1f);
    for (int i = 1; i < 30; ++i) system.OnUpdate(Frame);
    EXPECT_NEAR(object.Position().x, 1, 0.01f);
    EXPECT_NEAR(object.Position().y, 1.5f, 0.01f);
    for (int i = 0; i < 29; ++i) system.OnUpdate(Frame);
    EXPECT_LT(object.Position().y, 0.1f);
    EXPECT_TRUE(ends.empty());
    // Frames 60 and 61. The second is there because sixty added floats may fall just short of 1 s.
    for (int i = 0; i < 2; ++i) system.OnUpdate(Frame);
    EXPECT_EQ(object.Position(), glm::vec3(2, 0, 0));
    EXPECT_TRUE(character->Enabled());
    system.Dispose();
    // A start that is refused reports false at once, in contrast to the true of a real landing.
    EXPECT_FALSE(system.StartTrajectoryJumpActivity(character, {4, 0, 0}, 2, 1, tell));
    EXPECT_EQ(ends, (std::vector{true, false}));
}

TEST_F(MovementTest, ATeleportHidesTheCharacterOnItsWay) {
    std::vector<std::string> effects;
    // Notes the names of the effects and returns null, so the teleport has to get along without an
    // effect object.
    CharacterTeleportSys system([&](const std::string& effect, const EffectPlace&, std::optional<float>) {
        effects.push_back(effect);
        return nullptr;
    });
    bool completed = false;
    const Activity teleport = system.StartTeleportActivity({.Character = character,
                                                            .TargetPoint = {8, 0, 0},
                                                            .Duration = 1,
                                                            .VfxStart = "leave",
                                                            .VfxEnd = "arrive",
                                                            .VfxStartDelay = 0.3f,
                                                            .VfxEndDelay = 0.2f,
                                                            .OnCompleted = [&] { completed = true; }});
    system.OnUpdate(Frame);
    EXPECT_FALSE(object.ActiveSelf());
    // This makes 46 frames, about 0.77 s. The delay of 0.3 s for the first effect is over, while
    // the second is still to come.
    for (int i = 0; i < 45; ++i) system.OnUpdate(Frame);
    EXPECT_EQ(effects, (std::vector<std::string>{"leave"}));
    for (int i = 0; i < 15; ++i) system.OnUpdate(Frame);
    EXPECT_EQ(effects, (std::vector<std::string>{"leave", "arrive"}));
    EXPECT_TRUE(completed);
    EXPECT_TRUE(object.ActiveSelf());
    EXPECT_EQ(object.Position(), glm::vec3(8, 0, 0));
}

TEST_F(MovementTest, AHitSqueezesAndKnocksBackTheFigureAndLeavesItAsItWas) {
    // A flat curve of 4 makes the result independent of time. X is multiplied by 4 and the other
    // axes are divided by its root, 2, so {1, 2, 3} becomes {4, 1, 1.5} and the volume stays 6.
    BounceSys bounce({{{0, 4}, {1, 4}}}, configuration::EffectAxis::X);
    BouncePushSys push({{{0, 0.5f}, {1, 0.5f}}});
    const glm::vec3 scale{1, 2, 3};
    for (int hit = 0; hit < 3; ++hit) {  // one before the other is over
        bounce.StartBounceActivity(&object, scale, true, {}, {});
        // The curve gives the distance and the vector only the direction: -0.5 and not -1. A new
        // hit has to start from the resting place; from the displaced one, the second would end at
        // -1.
        push.StartBounceActivity(&object, {0, 0, -2});
        bounce.OnUpdate(0.1f);
        push.OnUpdate(0.1f);
        EXPECT_EQ(object.LocalScale(), glm::vec3(4, 1, 1.5f));
        EXPECT_EQ(object.LocalPosition(), glm::vec3(0, 0, -0.5f));
    }
    bounce.OnUpdate(1);
    push.OnUpdate(1);
    EXPECT_EQ(object.LocalScale(), scale);
    EXPECT_EQ(object.LocalPosition(), glm::vec3(0));
}

TEST_F(MovementTest, AHitKnocksTheFigureAwayWhereverItsOwnerLooks) {
    // The figure is a child of the object, so its local axes turn with it. The push is given in
    // world space and must be converted: when the owner looks along -z, the local offset has to be
    // -0.5 for the figure to stand at z = 0.5.
    BouncePushSys push({{{0, 0.5f}, {1, 0.5f}}});
    const auto figure = SceneObject::Create("figure", &object);
    for (const glm::vec3& look : {glm::vec3(0, 0, 1), {0, 0, -1}, {1, 0, 0}}) {
        object.SetForward(look);
        push.StartBounceActivity(figure, {0, 0, 2});
        push.OnUpdate(0.1f);
        EXPECT_LT(glm::distance(figure->Position(), {0, 0, 0.5f}), 1e-5f) << look.x << " " << look.z;
    }
}

}  // namespace
}  // namespace game
