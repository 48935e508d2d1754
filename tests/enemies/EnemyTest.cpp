/*
 * Puts single enemies into rooms of the running game and checks how they move, attack, freeze,
 * vanish and die. The fixture starts a journey and waits for its level; Come then copies an
 * enemy's row, lets the case alter it, spawns the view and builds the context with its state node.
 * Watch runs frames and adds a letter to states at each change of state, so a whole course can be
 * compared as one short text. A case that brings several enemies calls Go between them, which
 * disposes of the old one and empties the record.
 */
#include <set>

#include "app/RunningGame.h"
#include "combat/feedback/VisualEffectView.h"
#include "configuration/GameConfiguration.h"
#include "configuration/constants/Layers.h"
#include "enemies/EnemyCtx.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "engine/render/Look.h"
#include "engine/render/Stage.h"
#include "engine/scene/SceneSystem.h"
#include "framework/TestContext.h"
#include "framework/nodes/NodeFactories.h"
#include "framework/services/ResourceLoaderSrv.h"
#include "framework/services/TemplateSpawnerSrv.h"
#include "journey/JourneyCtx.h"

namespace game {
namespace {

namespace Layers = configuration::Constants::Layers;
using testing::StartsWith;

// A single enemy in a real room.
class EnemyTest : public RunningGame {
protected:
    using Row = EnemyCtx::Row;
    static constexpr int AngelsRoom = 5;  // without enemies

    explicit EnemyTest(const char* raid = "buttercup", int room = AngelsRoom) {
        Game().Machine().Dispatch(GameNodeFactory::StartJourney({.Raid = raid, .LevelIdx = room}));
        // The journey is not there at once after the dispatch, so frames run until it has a level,
        // 1000 at most. Level() relies on both being present.
        for (int i = 0; i < 1000 && !(Game().Journey() && Game().Journey()->Level()); ++i) Run(1);
        Run(30);
    }
    // A case that ended before Come has neither. After Go both are disposed of again here, so
    // Dispose has to bear being repeated.
    ~EnemyTest() override {
        if (node) node->Dispose();
        if (enemy) enemy->Dispose();
    }

    ILevelCtx& Level() { return *Game().Journey()->Level(); }

    // Comes to the middle of the room, changed as the case wants it.
    void Come(const char* name, const std::function<void(Row&)>& change = {},
              const glm::vec3& place = {0, 0, 1}) {
        // A copy, so that the change made for one case doesn't alter the game's own table. It
        // stays in the fixture because cases compare results with its values.
        row = Game().GameConfig().Logic().Enemies.Enemies.at(name);
        row.InitialHP = 1000000;  // the hero shoots at him
        if (change) change(row);
        const auto sample = Game().ResourceLoaderSrv().LoadResource<EnemyView>(row.View, "Enemies");
        // The enemy is used right after this call, so the callback must have run before it
        // returns.
        Game().TemplateSpawnerSrv().SpawnObject<EnemyView>(
            sample->Owner(), nullptr, {.position = place},
            [&](engine::Handle<EnemyView> view, std::shared_ptr<framework::IDisposable> handle) {
                enemy =
                    framework::Make<EnemyCtx>(Level(), row, view, handle,
                                              EnemyCtx::Settings{.OnDestroy = [this] { states += "gone"; }});
            });
        node = enemy->CreateCtxFsmNode();
    }
    // Lets him act and notes the beginning of each state: Idle, Move, Attack, Freeze, Dead, Vanished.
    void Watch(float seconds) {
        for (float time = 0; time < seconds; time += 1 / 60.0f) {
            // One frame at a time: a state that begins and ends within a frame leaves no letter,
            // and two equal states in a row leave only one. Watch(1 / 60.0f) runs exactly one
            // frame.
            Run(1);
            if (node->FsmState() == state) continue;
            state = node->FsmState();
            // The number of the state picks its letter by position: 1 gives I, 4 gives A, 7 gives
            // D. A number without a letter shows as ?, and the text must change along with the
            // numbers.
            states += "?I?MAF?DV"[state];
        }
    }
    void Go() {
        node->Dispose();
        enemy->Dispose();
        // Emptied only after both are disposed of, so that a "gone" added by OnDestroy meanwhile
        // can't reach the next enemy's record.
        states.clear();
        state = 0;
    }
    void Build(const glm::vec3& place, const glm::vec3& size) {
        const auto wall = engine::SceneObject::Create("wall");
        wall->SetLayer(Layers::LayerWall);
        wall->SetPosition(place);
        // The box is raised by 1, so a height of 2 stands on the ground. Go doesn't remove walls;
        // they stay for the enemies that follow.
        wall->AddComponent<engine::BoxCollider>(glm::vec3(0, 1, 0), size);
    }
    // How far he gets from where he is.
    float Roam(int seconds) {
        const glm::vec3 start = enemy->Pivot()->Position();
        float farthest = 0;
        for (; seconds > 0; --seconds) {
            Watch(1);
            // Measured once a second, so a short trip out and back between two looks is not
            // counted.
            farthest = std::max(farthest, glm::distance(start, enemy->Pivot()->Position()));
        }
        return farthest;
    }
    glm::vec3 HeroPosition() { return Level().PlayerPivotRefComp().Val->Position(); }
    float HeroDistance() { return glm::distance(HeroPosition(), enemy->Pivot()->Position()); }
    bool StandsFree() {
        // Without this the query could still see colliders where they were before the last moves.
        engine::Physics::Get().SyncTransforms();
        // Room for one is enough, since a single hit already means he doesn't stand free. The
        // sphere spans heights 0.2 to 0.8 above his pivot and so keeps off the ground.
        engine::Collider* found[1];
        return engine::Physics::Get().OverlapSphere(enemy->Pivot()->Position() + glm::vec3(0, 0.5f, 0), 0.3f,
                                                    Layers::MaskEnemyObstacleSolid, found) == 0;
    }

    Row row;
    std::shared_ptr<EnemyCtx> enemy;
    std::shared_ptr<framework::FsmNode> node;
    std::string states;
    // The state Watch noted last; 0 stands for none yet, so the first state gets its letter too.
    int state = 0;
};

TEST_F(EnemyTest, BeginsAnewAfterFrostAndDiesFirstOfAll) {
    Come("thistlet", [](Row& thistlet) { thistlet.BehaviourSequence = {"a1", "m1", "m1"}; });
    Watch(2.5f);
    // The two movements in a row share one M.
    EXPECT_EQ(states, "IAM");
    Level().FreezeTarget(enemy->HitHandler(), 0.5f);
    Watch(1);
    // The A after F shows that he starts again at a1 rather than going on with the row.
    EXPECT_EQ(states, "IAMFA");
    const HitInfo deadly(2000000, DamageType::Default, DamageElement::Fire);
    enemy->HitHandler()->Hit(deadly);
    // The freeze comes in the same frame as a hit above his 1000000 health, and no second F may
    // appear: death goes first.
    Level().FreezeTarget(enemy->HitHandler(), 1);
    Watch(2);
    EXPECT_EQ(states, "IAMFADgone");
}

TEST_F(EnemyTest, HisFigureTurnsAfterHimUnlessItIsFrozen) {
    Come("thistlet");
    // Without his node nothing but the case turns the pivot, so the figure's own turning can be
    // seen alone.
    node->Dispose();
    const auto& figure = enemy->Figure().Animator()->Owner();
    const auto face = [&](float z, int frames) {
        enemy->Pivot()->SetForward({0, 0, z});
        Run(frames);
        return figure.Forward().z;
    };
    EXPECT_NEAR(face(1, 30), 1, 0.01f);
    // After two frames the figure still looks to the old side: it turns gradually and doesn't snap
    // round.
    EXPECT_GT(face(-1, 2), 0);
    EXPECT_NEAR(face(-1, 30), -1, 0.01f);
    enemy->Figure().Freeze();
    EXPECT_NEAR(face(1, 30), -1, 0.01f);
}

TEST_F(EnemyTest, BreaksOffWhatHeIsAtWhenHeIsInterrupted) {
    Come("thistlet", [](Row& thistlet) { thistlet.BehaviourSequence = {"a1"}; });
    const auto pose = [this] { return enemy->Figure().Animator()->StateName(); };
    for (int frame = 0; frame < 120 && pose() != "Attack1"; ++frame) Run(1);
    ASSERT_EQ(pose(), "Attack1");
    enemy->Figure().InterruptAnimations();
    Run(1);
    EXPECT_NE(pose(), "Attack1");
}

TEST_F(EnemyTest, DiesInWhateverStateHeLosesHisHealth) {
    using enum EnemyNodeFactory::StateId;
    // A node of its own beside the enemy's, used only to get called between the switches of
    // scopes.
    const auto spy = Level().NodeFactories().CreateNode(nullptr);
    for (const auto fatal : {Idle, Exit, Movement, Attack, Freeze, FreezeBroken, Vanished}) {
        SCOPED_TRACE(static_cast<int>(fatal));
        Come("granmire", [](Row& boss) {
            boss.BehaviourSequence = {"a2", "m1"};
            // He must be open to freezing, or Freeze and FreezeBroken would not be reached.
            boss.IgnoreFreeze = false;
        });
        const auto hit = [&](int damage) {
            return enemy->HitHandler()->Hit(HitInfo(damage, DamageType::Default, DamageElement::Fire));
        };
        // Some states last only from one switch of scopes to the next, so it looks in between.
        bool isStruck = false;
        // Looks at the state, then pushes a scope whose callback looks again with one switch
        // fewer, so lurk(5) looks up to six times. The callback returns nullptr because there is
        // nothing to enter. It holds lurk by reference and must run before this pass of the loop
        // ends, while switches is copied because each call has its own.
        std::function<void(int)> lurk = [&](int switches) {
            if (!isStruck && node->FsmState() == static_cast<int>(fatal)) {
                isStruck = true;
                EXPECT_EQ(hit(row.InitialHP), fatal != Vanished);  // out of reach
            }
            if (switches == 0) return;
            spy->PushNextScope(
                [&, switches] {
                    lurk(switches - 1);
                    return nullptr;
                },
                0);
        };
        for (int frame = 0; frame < 900 && !isStruck; ++frame) {
            if (frame == 5) Level().FreezeTarget(enemy->HitHandler(), 0.1f);
            // Losing half his health makes him vanish, so only the case that waits for Vanished
            // does this.
            if (frame == 30 && fatal == Vanished) hit(row.InitialHP / 2);
            lurk(5);
            Run(1);
        }
        // A state that didn't come up within 900 frames fails here instead of passing untested.
        ASSERT_TRUE(isStruck);
        Run(1);
        // For Vanished the hit was refused and he lives on with half his health; in the other
        // states he is dead. Both answers have to agree either way.
        EXPECT_EQ(enemy->IsAlive(), !enemy->Health().Dead());
        Go();
    }
    spy->Dispose();
}

TEST_F(EnemyTest, StepsBackForARunUp) {
    Come(
        "yakling", [](Row& yakling) { yakling.BehaviourSequence = {"m1"}; },
        HeroPosition() + glm::vec3(0, 0, 2));
    while (states != "IM") Watch(1 / 60.0f);
    // Taken on the first frame of the movement. From here the distance must first grow, although
    // he is going to run at the hero.
    const float before = HeroDistance();
    Watch(0.25f);
    EXPECT_GT(HeroDistance(), before + 0.2f);
}

TEST_F(EnemyTest, ActsAndDiesWhateverHisRowLacks) {
    const std::pair<const char*, std::function<void(Row&)>> cases[] = {
        {"no movements", [](Row& bad) { bad.Movement.Entries.clear(); }},
        {"no attacks", [](Row& bad) { bad.Attack.Entries.clear(); }},
        {"no attack of that name", [](Row& bad) { bad.Attack.Entries[0].Value = "sulk"; }},
        {"no behaviour of that name", [](Row& bad) { bad.ProjectileBehaviour = {"sulk"}; }},
    };
    for (const auto& [name, change] : cases) {
        SCOPED_TRACE(name);
        framework::CapturedLog log;
        // The explicit capture names the structured binding, which some compilers don't let a
        // plain & take in.
        Come("thistlet", [&, &change = change](Row& bad) {
            // Short times make a movement and an attack last about 0.7 s together, so several
            // rounds fit into 3 s.
            bad.MovementTime = {0.2f};
            bad.AttackTime = {0.5f};
            change(bad);
        });
        EXPECT_EQ(log.lines.size(), 1u);
        Watch(3);
        EXPECT_THAT(states, StartsWith("IMAM"));
        enemy->TriggerDead();
        Watch(2);
        EXPECT_THAT(states, testing::EndsWith("Dgone"));
        // Still the one line from Come: the fault is reported when he is made, not again at each
        // action.
        EXPECT_EQ(log.lines.size(), 1u);
        Go();
    }
}

TEST_F(EnemyTest, TakesAFrameForWhatHeCanNotDo) {
    Come("hedgeling",
         [](Row& hedgeling) { hedgeling.BehaviourSequence = {"a1"}; });  // the hero is too far away
    // Watch only sees states that stand at the end of a frame, so the A proves that the impossible
    // attack took one.
    Watch(1);
    EXPECT_THAT(states, StartsWith("IA"));
}

TEST_F(EnemyTest, LandsOnFreeGround) {
    for (const char* name : {"waxling", "croaker", "snufflet"}) {
        SCOPED_TRACE(name);
        Come(name, [](Row& one) { one.BehaviourSequence = {"m1"}; });
        float farthest = 0;
        for (int i = 0; i < 10; ++i) {
            farthest = std::max(farthest, Roam(1));
            // While he leaps there is no actual hit handler; only on the ground does his place
            // have to be free.
            const bool inTheAir = !enemy->HitHandler()->ActualHitHandler();
            EXPECT_TRUE(inTheAir || StandsFree());
        }
        // Guards the check above, which would prove nothing about landing if he had stayed where
        // he was.
        EXPECT_GT(farthest, 0.5f);
        Go();
    }
}

// His last strike ends the swing, so he may be ready a little earlier.
TEST_F(EnemyTest, AttacksAsLongAsHisRowSays) {
    for (const char* name : {"thistlet", "bumbler", "puddlewisp", "reedstalker", "cobbleback", "snowgrump",
                             "rattlepot", "kettler"}) {
        SCOPED_TRACE(name);
        Come(
            name,
            [](Row& one) {
                // The movement after the attack makes its end visible, since a second attack would
                // add no letter.
                one.BehaviourSequence = {"a1", "m1"};
            },
            HeroPosition() + glm::vec3(0, 0, 3));
        while (states != "IA") Watch(1 / 60.0f);
        float time = 0;
        for (; states == "IA" && time < 10; time += 1 / 60.0f) Watch(1 / 60.0f);
        // With an AttackTime of 2, for example, anything between 1.4 and 2.15 s passes.
        EXPECT_GT(time, 0.7f * row.AttackTime[0]);
        EXPECT_LT(time, row.AttackTime[0] + 0.15f);
        Go();
    }
}

TEST_F(EnemyTest, VanishesOnceWhenHalfOfHisHealthIsGone) {
    Build({2, 0, 4}, {3, 2, 1});
    Come("granmire", [](Row& boss) { boss.BehaviourSequence = {"a2"}; });
    Watch(2);
    const auto hit = [&](int damage) {
        return enemy->HitHandler()->Hit(HitInfo(damage, DamageType::Default, DamageElement::Fire));
    };
    const glm::vec3 before = enemy->Pivot()->Position();
    // Takes 400000 of 1000000, which leaves more than half, so he stays.
    EXPECT_TRUE(hit(row.InitialHP * 4 / 10));
    Watch(0.5f);
    EXPECT_TRUE(enemy->Pivot()->ActiveSelf());
    // Another 100000 leaves exactly 500000: reaching the half is enough, he needn't fall below it.
    EXPECT_TRUE(hit(row.InitialHP / 10));
    Watch(0.3f);
    EXPECT_FALSE(enemy->Pivot()->ActiveSelf());
    EXPECT_FALSE(hit(1));
    Watch(2);
    EXPECT_TRUE(enemy->Pivot()->ActiveSelf());
    EXPECT_TRUE(StandsFree());
    EXPECT_GT(glm::distance(before, enemy->Pivot()->Position()), 2);
    // His health is below half from now on, yet further hits must not make him vanish again.
    for (int i = 0; i < 10; ++i) {
        EXPECT_TRUE(hit(1));
        Watch(0.2f);
        EXPECT_TRUE(enemy->Pivot()->ActiveSelf());
    }
}

TEST_F(EnemyTest, MarksWhereEachShotOfAFanWillLand) {
    // The row only names its attack, and the setting lies in the game's table, so a change of the
    // copied row can't reach it.
    const_cast<configuration::EnemiesTable::Attack&>(
        Game().GameConfig().Logic().Enemies.Attacks.at("feathers"))
        .TrajectoryTelegraph = true;
    Come("croaker", [](Row& croaker) {
        croaker.Attack.Entries = {{"feathers", 1}};
        croaker.ProjectilesCount = {3};
        croaker.BehaviourSequence = {"a1"};
    });
    std::size_t most = 0;
    for (int frame = 0; frame < 240; ++frame) {
        Run(1);
        std::vector<VisualEffectView*> effects;
        engine::SceneSystem::Get().Root().GetComponentsInChildren(effects);
        // Distinct x positions are counted within one frame, so several effects on the same spot
        // count once.
        std::set<float> places;
        for (const auto* effect : effects) {
            if (effect->Owner().Name() == "warning") places.insert(effect->Owner().Position().x);
        }
        most = std::max(most, places.size());
    }
    EXPECT_GE(most, 3u);  // and where he aimed before
}

TEST_F(EnemyTest, CanNotBeFrozenInTheAir) {
    Come("waxling", [](Row& waxling) { waxling.BehaviourSequence = {"m1"}; });
    const auto isInTheAir = [&] {
        return enemy->Pivot()->Position().y > 0 || !enemy->HitHandler()->ActualHitHandler();
    };
    Watch(0.5f);
    for (int frame = 0; frame < 600 && !isInTheAir(); ++frame) Watch(1 / 60.0f);
    ASSERT_TRUE(isInTheAir());
    EXPECT_FALSE(Level().FreezeTarget(enemy->HitHandler(), 3));
}

TEST_F(EnemyTest, GoesToTheHeroBeforeHeSteamsAtHim) {
    Come("kettler");
    // Makes sure he starts outside the 4.5, so that being inside it later is his own doing.
    ASSERT_GT(HeroDistance(), 4.5f);
    Watch(8);
    EXPECT_LT(HeroDistance(), 4.5f);
}

TEST_F(EnemyTest, LeapsOverWalls) {
    // Four walls make a closed square around his place at (0, 0, 1). They are 1.5 away and 0.5
    // thick, so their inner faces are 1.25 from him.
    for (const float side : {-1.5f, 1.5f}) {
        Build({side, 0, 1}, {0.5f, 2, 3.5f});
        Build({0, 0, 1 + side}, {3.5f, 2, 0.5f});
    }
    for (const char* name : {"sootball", "croaker"}) {
        SCOPED_TRACE(name);
        Come(name, [](Row& one) { one.BehaviourSequence = {"m1"}; });
        EXPECT_GT(Roam(4), 1.7f);
        Go();
    }
}

TEST_F(EnemyTest, GoesElsewhereWhenTheHeroIsBehindAWall) {
    Build({0, 0, 0}, {5, 2, 0.5f});
    Come("mosslug");
    EXPECT_GT(Roam(12), 1);  // he would get a hand's breadth if he ran against it
}

// No arrow would reach him above it.
TEST_F(EnemyTest, StopsBeforeTheHeroButNotAboveAWall) {
    // The wall's middle is 1.6 from the hero and it is 1 deep, so its near side is at 1.1. He
    // starts above its middle and has to come past that side before he stops.
    const glm::vec3 wall = HeroPosition() + glm::vec3(0, 0, 1.6f);
    Build(wall, {3, 2, 1});
    Come(
        "duskmoth",
        [](Row& hunter) {
            hunter.BehaviourSequence = {"m1", "a1"};
        },
        wall);
    Watch(3);
    EXPECT_LT(HeroDistance(), 1.1f);  // the wall's near side
}

TEST_F(EnemyTest, BurnsWhereOneSeesHim) {
    Come("flittermouse");
    Level().StartFlameActivity(enemy->HitHandler(), 1, 1);
    const auto* fire = enemy->Pivot()->Find("burning");
    ASSERT_TRUE(fire);
    const auto& view = *enemy->EnemyView();
    // Measured from the animated figure rather than the pivot, because a figure may be drawn well
    // above the point it moves by.
    EXPECT_GE(fire->Position().y, view.Animator->Owner().Position().y + view.VFXRadius());
}

// The line on the ground, as it is drawn.
TEST_F(EnemyTest, ShowsAllThatHisAttackWillSweep) {
    // Draws nothing and reads the size of the line from the batch that would be drawn. Only groups
    // with the mesh of the line count.
    struct Watcher final : engine::NullRenderer {
        void DrawScene(const engine::SceneBatch& scene) override {
            for (const auto& group : scene.Groups(engine::SceneBatch::Ground)) {
                if (group.mesh != line) continue;
                // After the head vectors come three rows of the transform. Turning leaves the
                // length of a column unchanged, so column 0 gives the width and column 2 the
                // length whichever way the line points.
                const auto rows = scene.Data().subspan(group.firstData + scene.HeadVectors, 3);
                const auto column = [&](int i) {
                    return glm::length(glm::vec3(rows[0][i], rows[1][i], rows[2][i]));
                };
                width = column(0);
                length = column(2);
            }
        }
        const engine::Mesh* line = nullptr;
        float width = 0, length = 0;
    } watcher;
    const auto look = Game().GameConfig().View().Enemies.TrajectoryMesh.Get();
    watcher.line = look->Shape().get();
    const auto attack = [&](const char* name, const glm::vec3& place) {
        Come(
            name, [](Row& row) { row.BehaviourSequence = {"a1"}; }, place);
        // Sizes from the enemy before would otherwise end the loop at once.
        watcher.width = watcher.length = 0;
        for (int i = 0; i < 60 && watcher.length == 0; ++i) {
            Watch(1 / 60.0f);
            engine::Stage::Get().Draw(watcher, 0);
        }
    };
    const glm::vec3 near = HeroPosition() + glm::vec3(0, 0, 3);
    for (const char* name : {"hedgeling", "yakling", "lordcobble"}) {
        attack(name, near);
        EXPECT_NEAR(watcher.width, 2 * enemy->EnemyView()->MeleeRadius(), 0.01f) << name;
        Go();
    }
    // The wall stands halfway between him and the hero, and the line must still show the full
    // reach of the steam.
    Build(HeroPosition() + glm::vec3(0, 0, 1.5f), {5, 2, 0.5f});
    attack("kettler", near);
    const auto* steam = Game().GameConfig().Logic().Projectiles.Behaviours.Find("steam_jet");
    EXPECT_GE(watcher.length, steam->SectorHeight);
}

// Walls with gaps of one cell.
class CellarTest : public EnemyTest {
protected:
    CellarTest() : EnemyTest("undercroft", 6) {}
};

TEST_F(CellarTest, LetsTheWidestThroughItsGaps) {
    // This room may bring enemies of its own; the case wants only the one it places.
    Game().Journey()->KillEnemies.Raise();
    const auto found = Level().PickValidPointsWithinLevel({0, 0, 0}, 0, 100);
    const std::vector<glm::vec3> places(found.begin(), found.end());
    // Every 17th place is a sample, which keeps the number of runs bearable.
    for (std::size_t i = 0; i < places.size(); i += 17) {
        SCOPED_TRACE(testing::Message() << places[i].x << " " << places[i].z);
        Come(
            "lordcobble",
            [](Row& one) {
                one.Movement.Entries = {{"rush", 1}};
                // Longer than the 12 s he is given, so one single movement has to find the way.
                one.MovementTime = {60};
                one.MovementSpeed = {4};
                one.BehaviourSequence = {"m1"};
            },
            places[i]);
        for (int second = 0; second < 12 && HeroDistance() > 1.5f; ++second) {
            // Filled up each second, so that the hero outlasts the enemy's touch.
            Game().Journey()->PlayerHp()->SetHp(1000);
            Watch(1);
        }
        EXPECT_LT(HeroDistance(), 1.5f);
        Go();
    }
}

}  // namespace
}  // namespace game
