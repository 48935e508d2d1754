/*
 * Fires projectiles of the various archetypes on a small shooting range and checks whom they hurt,
 * where they stop and why they end. Shoot spawns one from a shared template that the tests adjust
 * first, and its end is appended to a list. Time passes through range.Fly, whose optional second
 * argument is the length of a frame. Targets note the damage they take, so a test compares those
 * notes and the list of ends with distances worked out from the speed.
 */
#include <gmock/gmock.h>

#include "combat/ShootingRange.h"
#include "engine/render/NullRenderer.h"
#include "engine/render/Stage.h"
#include "engine/storage/Files.h"
#include "framework/debug/DebugTools.h"

namespace game {
namespace {

using configuration::ProjectilesTable;
using testing::ElementsAre;
using testing::FloatNear;
using testing::IsEmpty;
using enum ProjectileExpirationReason;

// Stands in for the mark shown at the landing point. Its one flag records the disposal, and the
// tests read that directly, since the dispose event never fires.
struct MarkOnTheGround final : virtual IVisualEffectActivity {
    bool over = false;
    engine::Handle<engine::SceneObject> Transform() const override { return {}; }
    float Scale() const override { return 1; }
    bool IsDisposed() const override { return over; }
    void Dispose() override { over = true; }
    framework::Subscription OnDisposeEvent(framework::Action) override { return {}; }
};

class ProjectilesTest : public testing::Test {
protected:
    // From the middle of the range towards +z, 10 metres a second.
    Activity Shoot(const ProjectilesTable::Behaviour& behaviour, float speedFactor = 1) {
        // The spawn holds a pointer, while the argument is often a temporary that dies with the
        // call. The copy in the member lives as long as the fixture; the next Shoot overwrites it
        // in place.
        _behaviour = behaviour;
        shot.Behaviour = &_behaviour;
        return range.Group->SpawnProjectile(
            shot, [this](const ProjectileExpiration& end) { ends.push_back(end); }, speedFactor);
    }
    // In the order in which the shots ended, which may differ from the order in which they were
    // fired.
    std::vector<ProjectileExpirationReason> Reasons() const {
        std::vector<ProjectileExpirationReason> reasons;
        for (const auto& end : ends) reasons.push_back(end.Reason);
        return reasons;
    }

    engine::TemporaryFolder nothing;
    ShootingRange range{engine::ContentFolder(nothing.Path())};
    // Starts half a metre above the ground and flies level along +z. The shooter stands one metre
    // behind the muzzle.
    ProjectileSpawn shot{.From = {0, 0.5f, 0},
                         .To = {0, 0.5f, 1},
                         .Damage = std::make_shared<ConstantDamageRangeSource>(7),
                         .TargetMask = Layers::MaskPlayer,
                         .Speed = 10,
                         .ShooterPosition = {0, 0, -1}};
    std::vector<ProjectileExpiration> ends;

private:
    ProjectilesTable::Behaviour _behaviour;
};

TEST_F(ProjectilesTest, AShotIsSpentEvenOnAHeroWhoEvadesIt) {
    const auto hero = range.AddTarget("Player", {0, 0, 3});
    int landed = 0;
    shot.OnTargetHit = [&](const glm::vec3&, HitHandler&) {
        ++landed;
        // Runs in the middle of the hit: the end has already been reported by then.
        EXPECT_EQ(ends.size(), 1u);  // its end is shown before the damage
    };
    Shoot({.Archetype = "Horizontal", .Collisions = true});
    range.Fly(1);
    EXPECT_THAT(hero->Damages, ElementsAre(7));
    EXPECT_EQ(landed, 1);

    // The hero now takes no damage, so OnTargetHit stays silent and landed remains 1, but the shot
    // is over all the same and its reason is still HitTarget.
    hero->Refuses = true;
    const Activity evaded = Shoot({.Archetype = "Horizontal", .Collisions = true});
    range.Fly(1);
    EXPECT_FALSE(evaded);
    EXPECT_EQ(landed, 1);
    EXPECT_THAT(Reasons(), ElementsAre(HitTarget, HitTarget));
}

TEST_F(ProjectilesTest, WallsStopWhatCollidesAndEdgesStopEverything) {
    // Boxes 1 deep around z = 3 and z = 6 have their near faces at 2.5 and 5.5, where the two
    // shots end.
    range.AddBox("Wall", {0, 0.5f, 3}, {9, 1, 1});
    range.AddBox("Border", {0, 0.5f, 6}, {9, 1, 1});
    Shoot({.Archetype = "Horizontal", .Collisions = true});
    // Without collisions it passes the wall but not the border. An amplitude of 0 keeps its path
    // straight.
    Shoot({.Archetype = "Tornado", .Collisions = false, .Amplitude = 0});
    range.Fly(1);
    ASSERT_THAT(Reasons(), ElementsAre(HitObstacle, HitObstacle));
    EXPECT_NEAR(ends[0].Position.z, 2.5f, 0.01f);
    EXPECT_NEAR(ends[0].Normal.z, -1, 0.01f);
    EXPECT_NEAR(ends[1].Position.z, 5.5f, 0.01f);
}

TEST_F(ProjectilesTest, AWallBehindTheShooterDoesNotStopHisShot) {
    // The wall reaches from z = 0.9 to 1.1, between the muzzle at 0 and the shooter at 2. The shot
    // crosses it and goes on for 5 metres without ending.
    range.AddBox("Wall", {0, 0.5f, 1}, {9, 1, 0.2f});
    shot.ShooterPosition = {0, 0, 2};  // his muzzle sticks through the wall
    Shoot({.Archetype = "Horizontal", .Collisions = true});
    range.Fly(0.5f);
    EXPECT_THAT(ends, IsEmpty());
}

TEST_F(ProjectilesTest, WhatFliesBackTowardsTheShooterIsStoppedByWalls) {
    range.AddBox("Wall", {-2, 0.5f, 3}, {1, 1, 1});
    const auto hero = range.AddTarget("Player", {-4, 0, 1});
    // The child leaves near z = 5 at 225 degrees, that is towards -x and -z alike. Two metres
    // along each axis bring it to the wall at {-2, 3}, and the hero at {-4, 1} stands on the same
    // line behind it. The parent meets nothing ahead, so the one end reported is the child's.
    Shoot({.Archetype = "Spiral", .Collisions = true, .ChildSpawnTime = 0.5f, .ChildAttackAngles = {225}});
    range.Fly(1.3f);
    EXPECT_THAT(Reasons(), ElementsAre(HitObstacle));
    EXPECT_THAT(hero->Damages, IsEmpty());
}

TEST_F(ProjectilesTest, NobodyIsSafeInAWall) {
    range.AddBox("Wall", {0, 0.5f, 3}, {3, 1, 1});
    const auto hero = range.AddTarget("Player", {0, 0, 5});
    Shoot({.Archetype = "Horizontal", .Collisions = true});
    range.Fly(1);
    EXPECT_THAT(hero->Damages, IsEmpty());
    // Moves the same hero into the middle of the wall. The wall that sheltered him before must not
    // do so now, although the shot meets its face at z = 2.5.
    range.Hero.Val->SetPosition({0, 0.5f, 3});
    Shoot({.Archetype = "Horizontal", .Collisions = true});
    range.Fly(1);
    EXPECT_THAT(hero->Damages, ElementsAre(7));
}

TEST_F(ProjectilesTest, ASwayingShotStillHitsWhoeverStandsStill) {
    // Steps of 0.7 catch the sway at many different phases. It goes up to 3 metres aside, so it
    // has to be back on the line at the distance aimed at, whatever that is.
    for (float distance = 1; distance < 14; distance += 0.7f) {
        SCOPED_TRACE(distance);
        const auto hero = range.AddTarget("Player", {0, 0, distance});
        shot.To = {0, 0.5f, distance};
        shot.Speed = 4.2f;
        Shoot({.Archetype = "Tornado", .AngularSpeed = 15, .Period = 4, .Amplitude = 3});
        range.Fly(5);
        EXPECT_THAT(hero->Damages, ElementsAre(7));
        // Removes this hero, or he would stand in the way of the shots at those farther off.
        range.Hero.Val->Destroy();
    }
}

TEST_F(ProjectilesTest, TheThirdWallEndsAShotThatBouncesTwice) {
    range.AddBox("Wall", {0, 0.5f, 3}, {9, 1, 1});
    range.AddBox("Wall", {0, 0.5f, -3}, {9, 1, 1});
    const Activity flying = Shoot({.Archetype = "Horizontal", .Collisions = true, .ObstacleBounce = 2});
    // The inner faces are at z = 2.5 and -2.5. The first is met after 2.5 metres, the second after
    // 7.5 and the third after 12.5. At 10 metres a second the shot has bounced twice after 1 s and
    // ends at 1.25 s.
    range.Fly(1);  // there, back
    EXPECT_TRUE(flying);
    range.Fly(0.5f);
    EXPECT_THAT(Reasons(), ElementsAre(HitObstacle));
}

TEST_F(ProjectilesTest, HomingTurnsNoFasterThanItsBehaviourSays) {
    range.AddTarget("Player", {50, 0, 0});
    const Activity flying = Shoot({.Archetype = "Horizontal", .AngularSpeed = 90});
    const auto* view = dynamic_cast<const IProjectileView*>(flying.Get());
    // A single frame of 0.1 s, so at 90 degrees a second the turn is 9 degrees. In smaller frames
    // the direction to the target would be taken anew several times.
    range.Fly(0.1f, 0.1f);
    EXPECT_NEAR(view->Direction().x, std::sin(glm::radians(9.0f)), 1e-4f);
    // Enough time for 180 degrees, so a turn that didn't stop at the target would carry on past
    // it. The tolerance is there because the shot has drifted along z while turning.
    range.Fly(2);
    EXPECT_NEAR(view->Direction().x, 1, 0.02f);  // and not beyond
}

TEST_F(ProjectilesTest, WhatIsThrownGoesOverWallsAndLands) {
    range.AddBox("Wall", {0, 0.5f, 5}, {9, 1, 1});
    const auto hero = range.AddTarget("Player", {0, 0, 10});
    shot.To = {0, 0, 10};
    const Activity arc = Shoot({.Archetype = "Arc", .ArcHeight = 4});
    const auto* view = dynamic_cast<const IProjectileView*>(arc.Get());
    // Ten metres at 10 metres a second take 1 s, so this is the middle of the flight: the top of
    // the arc, well above the wall's height of 1, where the parabolic coordinate is 0.
    range.Fly(0.5f);
    EXPECT_NEAR(view->Position().y, 4, 0.05f);
    EXPECT_NEAR(view->ParabolicCoordinate(), 0, 0.05f);
    range.Fly(0.6f);
    EXPECT_THAT(hero->Damages, ElementsAre(7));

    shot.To = {0.5f, 0, 0};  // nobody there
    Shoot({.Archetype = "Arc", .ArcHeight = 4});
    // A throw of no length has no direction and no duration; it must end in an orderly way all the
    // same. It was fired last but ends before the throw of half a metre, which is why that one is
    // found at ends[2].
    shot.To = shot.From;
    Shoot({.Archetype = "Arc", .ArcHeight = 4});
    range.Fly(0.2f);
    EXPECT_THAT(Reasons(), ElementsAre(HitTarget, Lifetime, Lifetime));
    EXPECT_EQ(ends[2].Position, glm::vec3(0.5f, 0, 0));  // where its mark is
}

TEST_F(ProjectilesTest, AMeteorWarnsBeforeItHurtsAndStaysWithinTheRoom) {
    range.AddBox("Border", {0, 0.5f, 8.5f}, {9, 1, 1});
    const auto hero = range.AddTarget("Player", {0, 0, 6});
    // Aimed far beyond the border, whose near face is at z = 8. The point is pulled back to z = 6,
    // where the hero stands.
    shot.To = {0, 0, 20};
    // The speed factor of 2 shortens the warning as well: a spawn time of 1 s is over after 0.5 s,
    // and the damage falls between 0.55 and 0.6 s.
    Shoot({.Archetype = "Meteor", .MeteorSpawnTime = 1, .MeteorRadius = 1}, 2);
    range.Fly(0.55f);
    EXPECT_THAT(hero->Damages, IsEmpty());
    range.Fly(0.05f);
    EXPECT_THAT(hero->Damages, ElementsAre(7));
    // A meteor ends with Lifetime even when it has hurt someone.
    ASSERT_THAT(Reasons(), ElementsAre(Lifetime));
    EXPECT_NEAR(ends[0].Position.z, 6, 0.01f);
}

TEST_F(ProjectilesTest, ASpiralShedsChildrenAllAround) {
    std::vector<std::shared_ptr<HitCounter>> around;
    // Seen from z = 4, these lie to the right, ahead, to the left and behind, one for each angle
    // of the children.
    for (const glm::vec3& at : {glm::vec3(4, 0, 4), {0, 0, 8}, {-4, 0, 4}, {0, 0, -1}}) {
        around.push_back(range.AddTarget("Player", at));
    }
    Shoot({.Archetype = "Spiral", .ChildSpawnTime = 0.5f, .ChildAttackAngles = {0, 90, 180, 270}});
    range.Fly(0.6f, 0.2f);  // sheds them at z = 4
    // Six metres of way for the children; the farthest target is 5 away, at z = -1.
    range.Fly(0.6f);
    // Contains and not ElementsAre, because the target ahead lies in the path of the parent as
    // well as of one child.
    for (const auto& target : around) EXPECT_THAT(target->Damages, testing::Contains(7));
}

TEST_F(ProjectilesTest, ShieldsStopShotsWithoutBeingHurt) {
    range.Shields.Shields = {{{0, 0.5f, 2}, 0.5f}};
    Shoot({.Archetype = "Horizontal"});
    range.Fly(1);
    ASSERT_THAT(Reasons(), ElementsAre(HitTarget));
    // The end is reported at the shield's own position, not at the point where the shot first
    // touches it.
    EXPECT_EQ(ends[0].Position, glm::vec3(0, 0.5f, 2));
}

TEST_F(ProjectilesTest, ShieldsLetThroughWhatTheHerosOwnSideShoots) {
    range.Shields.Shields = {{{0, 0.5f, 2}, 0.5f}};
    const auto enemy = range.AddTarget("EnemySolid", {0, 0, 4});
    // The mask decides the side: a shot aimed at enemies passes the shield that stopped the one
    // aimed at the player.
    shot.TargetMask = Layers::MaskEnemy;
    shot.To = {0, 0.5f, 4};
    for (const char* archetype : {"Horizontal", "Arc"}) {
        enemy->Damages.clear();
        // The arc is kept this low so that it goes through the shield and not over it.
        Shoot({.Archetype = archetype, .ArcHeight = 0.5f});
        range.Fly(1);
        EXPECT_THAT(enemy->Damages, ElementsAre(7)) << archetype;
    }
}

TEST_F(ProjectilesTest, AShotHitsWhoeverStandsWhereItBegins) {
    // With a size of 3 the target encloses the muzzle, so the shots begin inside it and never
    // cross its surface from outside. Each must still hurt it, and only once.
    const auto boss = range.AddTarget("Player", {0, 0, 0}, 3);
    for (const char* archetype : {"Horizontal", "Tornado", "Spiral", "Arc"}) {
        boss->Damages.clear();
        Shoot({.Archetype = archetype, .ArcHeight = 2, .Amplitude = 1});
        range.Fly(1);
        EXPECT_THAT(boss->Damages, ElementsAre(7)) << archetype;
    }
}

TEST_F(ProjectilesTest, CloudsAndJetsHurtAsLongAsTheyLast) {
    const auto hero = range.AddTarget("Player", {0, 0, 2});
    shot.Speed = 0;
    Shoot({.Archetype = "Cloud", .CloudRadius = 3, .CloudLifetime = 0.5f});
    range.Fly(1, 0.1f);
    // Five frames fit into the lifetime of 0.5 s; the added floats may cost one of them.
    EXPECT_THAT(hero->Damages.size(), testing::AllOf(testing::Ge(4u), testing::Le(5u)));

    hero->Damages.clear();
    shot.Duration = 0.5f;
    Shoot({.Archetype = "DamageJet", .SectorHeight = 4});
    range.Fly(0.05f, 0.05f);
    EXPECT_THAT(hero->Damages, IsEmpty());  // its first moment only warns
    range.Fly(1, 0.1f);
    EXPECT_EQ(hero->Damages.size(), 4u);
    // Too short to reach the hero 2 metres away, so his count stays at 4.
    Shoot({.Archetype = "DamageJet", .SectorHeight = 0.5f});
    range.Fly(1, 0.1f);
    EXPECT_EQ(hero->Damages.size(), 4u);
    // Neither clouds nor jets report an end through the callback.
    EXPECT_THAT(ends, IsEmpty());
}

TEST_F(ProjectilesTest, AJetIsCoveredWithAPlateForDebugging) {
    struct Watch final : engine::NullRenderer {
        void DrawScene(const engine::SceneBatch& scene) override {
            data.clear();
            for (const auto& group : scene.Groups(engine::SceneBatch::Opaque)) {
                const auto first = scene.Data().begin() + group.firstData;
                // Keeps the vectors of one instance: those at the head of its group, then those of
                // the part itself.
                data.assign(first, first + scene.HeadVectors + scene.PartVectors);
            }
        }
        std::vector<glm::vec4> data;
    } watch;
    // Lets one frame of 0.1 s pass and returns what was drawn. With a duration of 0.25 s the jet
    // is alive in the first two calls and over in the third.
    const auto drawn = [&] {
        range.Fly(0.1f, 0.1f);
        engine::Stage::Get().Draw(watch, 0);
        return watch.data;
    };
    engine::SceneObject::Create("Camera")->AddComponent<engine::Camera>();
    // A cube with edges of 1, so the scale in the drawn rows is the size of the plate in metres.
    engine::ReplaceFile(nothing.Path() / "plate.xml", R"(<look><box size="1 1 1"/></look>)");
    range.EnemyLooks.LairMesh = configuration::LookAsset("plate");
    range.EnemyLooks.LairMaterial.Colour = {0, 1, 0, 1};
    shot.Duration = 0.25f;
    Shoot({.Archetype = "DamageJet", .SectorWidth = 2, .SectorHeight = 4});
    EXPECT_THAT(drawn(), IsEmpty());
    // Each row ends with a part of the plate's centre, {0, 0.5, 2}: halfway along a jet 4 metres
    // long, at the height of the muzzle. The other numbers are its size: 2 wide, 0.05 thick and 4
    // long, with the cube's y axis laid across the jet and its x axis along it.
    range.EnemyLooks.DebugFlameJet = true;
    // Its colour, then the rows of its place.
    EXPECT_THAT(drawn(), ElementsAre(glm::vec4(0, 1, 0, 1), testing::_, testing::_, glm::vec4(0, 2, 0, 0),
                                     glm::vec4(0, 0, -0.05f, 0.5f), glm::vec4(-4, 0, 0, 2)));
    EXPECT_THAT(drawn(), IsEmpty()) << "it is over";
}

TEST_F(ProjectilesTest, WhatTheyLookForIsDrawnOnRequest) {
    struct Watch final : engine::NullRenderer {
        void DrawScene(const engine::SceneBatch& scene) override {
            lines = 0;
            // An edge is one instance, so the counts of the groups add up to the number of lines.
            for (const auto& group : scene.Groups(engine::SceneBatch::Opaque)) lines += group.count;
        }
        std::uint32_t lines = 0;
    } watch;
    engine::SceneObject::Create("Camera")->AddComponent<engine::Camera>();
    range.AddTarget("Player", {0, 0, 2});
    shot.Duration = 1;
    constexpr std::uint32_t Box = 12, Cast = 8 + 2 * Box;  // edges
    const struct {
        const char* archetype;
        std::uint32_t lines;
    } cases[] = {{"DamageJet", Box}, {"Horizontal", Cast + Box}};
    for (const auto& [archetype, lines] : cases) {
        // The flag is static and outlives the test, so the run with false has to come last to
        // leave it off for other tests.
        for (const bool isOn : {true, false}) {
            framework::DebugTools::ShowsHits = isOn;
            const Activity flying = Shoot({.Archetype = archetype, .SectorHeight = 4});
            for (int i = 0; i < 2; ++i) {  // the second time they strike
                range.Fly(0.12f, 0.12f);
                engine::Stage::Get().Draw(watch, 0);
            }
            EXPECT_EQ(watch.lines, isOn ? lines : 0) << archetype;
            // Without this the shot would still add its lines to the next run.
            flying.Dispose();
        }
    }
}

TEST_F(ProjectilesTest, WhoeverEndsAShotHearsNothingOfIt) {
    const Activity flying = Shoot({.Archetype = "Horizontal"});
    // Whoever disposes a shot knows that it is over, so the callback isn't called. The same holds
    // when the whole group is disposed, after which it accepts no more shots.
    flying.Dispose();
    const Activity cleared = Shoot({.Archetype = "Arc"});
    range.Group->Dispose();
    range.Fly(1);
    EXPECT_FALSE(cleared);
    EXPECT_FALSE(Shoot({.Archetype = "Horizontal"}));
    EXPECT_THAT(ends, IsEmpty());
}

TEST_F(ProjectilesTest, TheMarkWhereAShotWillLandGoesWithItWhateverEndsIt) {
    const auto mark = framework::Make<MarkOnTheGround>();
    // The shot gets only a lent pointer. The mark still belongs to the test, so its flag can be
    // read after the group is gone.
    shot.TrajectoryEffect = framework::Lent<IVisualEffectActivity>(mark.get());
    const Activity flying = Shoot({.Archetype = "Arc"});
    EXPECT_FALSE(mark->over);
    range.Group->Dispose();  // as when the room is cleared
    EXPECT_TRUE(mark->over);
}

TEST_F(ProjectilesTest, TooManyOrUnknownShotsAreRefused) {
    // Names of archetypes do depend on case. The refused shot takes up no place, since a hundred
    // more fit in below.
    EXPECT_FALSE(Shoot({.Archetype = "horizontal"}));
    Activity last;
    for (int i = 0; i < 100; ++i) last = Shoot({.Archetype = "Horizontal"});
    EXPECT_TRUE(last);
    EXPECT_FALSE(Shoot({.Archetype = "Horizontal"}));
    // After the disposal an update passes before the place is used again.
    last.Dispose();
    range.Fly(0.1f);
    EXPECT_TRUE(Shoot({.Archetype = "Horizontal"}));
}

}  // namespace
}  // namespace game
