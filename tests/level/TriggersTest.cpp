/*
 * Drives trigger handlers through real physics steps: a collider stands at the origin, walkers are
 * placed inside it, and callbacks count what the handlers report. Nothing is reported until Step
 * runs, so each change of the scene or of a flag is followed by a step before the counters are
 * read.
 */
#include "combat/traps/TriggerHandler.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CharacterController.h"
#include "engine/physics/Physics.h"
#include "framework/SceneTest.h"
#include "hero/PlayerView.h"
#include "level/triggers/LevelFinalTriggerHandler.h"
#include "level/triggers/LevelTrigger.h"

namespace game {
namespace {

class TriggersTest : public framework::SceneTest {
protected:
    // The member initializer has already created trigger when this body runs.
    TriggersTest() { trigger->AddComponent<engine::BoxCollider>(glm::vec3{0}, glm::vec3{2}, true); }

    // Callers may drop the handle, as the tests count on the walker staying in the scene.
    static engine::Handle<engine::SceneObject> Walker(const glm::vec3& position) {
        const auto object = engine::SceneObject::Create("walker");
        object->SetPosition(position);
        object->AddComponent<engine::CharacterController>(glm::vec3{0}, 0.3f, 1.0f);
        return object;
    }
    static void Step() { engine::Physics::Get().Step(); }

    engine::Handle<engine::SceneObject> trigger = engine::SceneObject::Create("trigger");
};

TEST_F(TriggersTest, TheExitWaitsForTheHeroAndTheChecker) {
    auto& exit = trigger->AddComponent<LevelFinalTriggerHandler>();
    Walker({0.5f, 0, 0});
    Step();  // before Setup nothing happens
    int entered = 0, completed = 0;
    framework::ReactiveProperty<bool> ready(false);
    exit.Setup([&] { ++entered; }, [&] { ++completed; }, ready);
    Step();
    EXPECT_EQ(entered, 1);  // by anybody
    // The checker agrees now, but the only walker inside has no PlayerView, so the level must not
    // complete.
    ready.Set(true);
    Step();
    EXPECT_EQ(completed, 0);

    // Taken back before the hero arrives, so that he enters while the exit is not ready.
    ready.Set(false);
    Walker({-0.5f, 0, 0})->AddComponent<PlayerView>();
    Step();
    EXPECT_EQ(completed, 0);
    ready.Set(true);  // while the hero stands inside
    Step();
    // A second step with the same state shows that completion is not repeated.
    Step();
    EXPECT_EQ(entered, 1);
    EXPECT_EQ(completed, 1);
}

TEST_F(TriggersTest, ALevelTriggerRunsOnceAndMayReplaceItself) {
    auto& handler = trigger->AddComponent<TriggerHandler>();
    Walker({0, 0, 0});
    Step();
    int first = 0, second = 0;
    // The handler is replaced from inside its own callback. The walker never moves, so the second
    // trigger must fire for somebody already standing there, and the remaining steps must not run
    // either one again.
    handler.SetTriggerHandler(std::make_shared<LevelTrigger>([&] {
        ++first;
        handler.SetTriggerHandler(std::make_shared<LevelTrigger>([&] { ++second; }));
    }));
    for (int i = 0; i < 3; ++i) Step();
    EXPECT_EQ(first, 1);
    EXPECT_EQ(second, 1);
}

}  // namespace
}  // namespace game
