#include "app/RunningGame.h"
#include "configuration/GameConfiguration.h"
#include "configuration/constants/Layers.h"
#include "enemies/EnemyCtx.h"
#include "engine/physics/Physics.h"
#include "framework/TestContext.h"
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

    EnemyTest() {
        constexpr int AngelsRoom = 5;  // without enemies
        Game().Machine().Dispatch(
            GameNodeFactory::StartJourney({.Raid = "buttercup", .LevelIdx = AngelsRoom}));
        for (int i = 0; i < 1000 && !(Game().Journey() && Game().Journey()->Level()); ++i) Run(1);
        Run(30);
    }
    ~EnemyTest() override {
        if (node) node->Dispose();
        if (enemy) enemy->Dispose();
    }

    ILevelCtx& Level() { return *Game().Journey()->Level(); }

    // Comes to the middle of the room, changed as the case wants it.
    void Come(const char* name, const std::function<void(Row&)>& change = {}) {
        row = Game().GameConfig().Logic().Enemies.Enemies.at(name);
        row.InitialHP = 1000000;  // the hero shoots at him
        if (change) change(row);
        const auto sample = Game().ResourceLoaderSrv().LoadResource<EnemyView>(row.View, "Enemies");
        Game().TemplateSpawnerSrv().SpawnObject<EnemyView>(
            sample->Owner(), nullptr, {.position = {0, 0, 1}},
            [&](engine::Handle<EnemyView> view, std::shared_ptr<framework::IDisposable> handle) {
                enemy =
                    framework::Make<EnemyCtx>(Level(), row, view, handle,
                                              EnemyCtx::Settings{.OnDestroy = [this] { states += "gone"; }});
            });
        node = enemy->CreateCtxFsmNode();
    }
    // Lets him act and notes the beginning of each state: Idle, Move, Attack, Freeze, Dead.
    void Watch(float seconds) {
        for (float time = 0; time < seconds; time += 1 / 60.0f) {
            Run(1);
            if (node->FsmState() == state) continue;
            state = node->FsmState();
            states += "?I?MAF?D"[state];
        }
    }
    bool StandsFree() {
        engine::Physics::Get().SyncTransforms();
        engine::Collider* found[1];
        return engine::Physics::Get().OverlapSphere(enemy->Pivot()->Position() + glm::vec3(0, 0.5f, 0), 0.3f,
                                                    Layers::MaskEnemyObstacleSolid, found) == 0;
    }

    Row row;
    std::shared_ptr<EnemyCtx> enemy;
    std::shared_ptr<framework::IFsmNode> node;
    std::string states;
    int state = 0;
};

TEST_F(EnemyTest, BeginsAnewAfterFrostAndDiesFirstOfAll) {
    Come("thistlet", [](Row& thistlet) { thistlet.BehaviourSequence = {"a1", "m1", "m1"}; });
    Watch(2.5f);
    EXPECT_EQ(states, "IAM");
    Level().FreezeTarget(enemy->HitHandler(), 0.5f);
    Watch(1);
    EXPECT_EQ(states, "IAMFA");
    const HitInfo deadly(2000000, DamageType::Default, DamageElement::Fire);
    enemy->HitHandler()->Hit(deadly);
    Level().FreezeTarget(enemy->HitHandler(), 1);
    Watch(2);
    EXPECT_EQ(states, "IAMFADgone");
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
        states.clear();
        state = 0;
        framework::CapturedLog log;
        Come("thistlet", [&](Row& bad) {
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
        EXPECT_EQ(log.lines.size(), 1u);
        node->Dispose();
        enemy->Dispose();
    }
}

TEST_F(EnemyTest, TakesAFrameForWhatHeCanNotDo) {
    Come("hedgeling",
         [](Row& hedgeling) { hedgeling.BehaviourSequence = {"a1"}; });  // the hero is too far away
    Watch(1);
    EXPECT_THAT(states, StartsWith("IA"));
}

TEST_F(EnemyTest, LandsOnFreeGround) {
    for (const char* name : {"waxling", "croaker", "snufflet"}) {
        SCOPED_TRACE(name);
        Come(name, [](Row& one) { one.BehaviourSequence = {"m1"}; });
        const glm::vec3 start = enemy->Pivot()->Position();
        for (int i = 0; i < 10; ++i) {
            Watch(1);
            const bool inTheAir = !enemy->HitHandler()->ActualHitHandler();
            EXPECT_TRUE(inTheAir || StandsFree());
        }
        EXPECT_GT(glm::distance(start, enemy->Pivot()->Position()), 1);
        node->Dispose();
        enemy->Dispose();
    }
}

}  // namespace
}  // namespace game
