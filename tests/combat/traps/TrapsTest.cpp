/*
 * Steps a moving saw and a pair of damaging triggers by hand. The saw's position is worked out
 * from elapsed time, while the triggers need a physics step first to learn who stands inside, and
 * only then does OnUpdate deal damage to the walker's hit handler.
 */
#include <gmock/gmock.h>

#include "combat/ShootingRange.h"
#include "combat/traps/SawSys.h"
#include "combat/traps/TriggerDamageSys.h"
#include "engine/physics/CharacterController.h"

namespace game {
namespace {

using testing::ElementsAre;

class TrapsTest : public testing::Test {
protected:
    // Declared before range, which is built from its path.
    engine::TemporaryFolder nothing;
    ShootingRange range{engine::ContentFolder(nothing.Path())};
};

TEST_F(TrapsTest, ASawRunsToAndFro) {
    const auto object = engine::SceneObject::Create("saw"), end = engine::SceneObject::Create("end");
    end->SetPosition({6, 0, 0});
    auto& view = object->AddComponent<SawView>();
    view.Saw = object;
    view.To = end;
    // Both systems share one view. The second has speed 0 and must leave the saw where the first
    // put it.
    SawSys saws({}, nullptr, {}, {&view}, 3), still({}, nullptr, {}, {&view}, 0);
    // At speed 3 over a way of 6 the saw needs two updates out and two back, so it turns at 6 and
    // at 0.
    for (const float expected : {3.0f, 6.0f, 3.0f, 0.0f, 3.0f}) {
        saws.OnUpdate(1);
        still.OnUpdate(1);
        EXPECT_NEAR(object->Position().x, expected, 1e-4f);
    }
}

TEST_F(TrapsTest, HurtsAtOnceAndThenOnceAPeriod) {
    std::vector<TriggerHandler*> triggers;
    for (const float x : {0.0f, 1.0f}) {  // two blades that cross
        const auto blade = engine::SceneObject::Create("blade");
        blade->AddComponent<engine::BoxCollider>(glm::vec3(x, 0, 0), glm::vec3(2), true);
        triggers.push_back(&blade->AddComponent<TriggerHandler>());
    }
    const auto walker = engine::SceneObject::Create("walker");
    walker->AddComponent<engine::CharacterController>(glm::vec3(0), 0.3f, 1.0f);
    const auto hits = framework::Make<HitCounter>();
    walker->AddComponent<HitHandler>().SetHitHandler(hits);

    TriggerDamageSys damage(range.Targets.HitHandlerCache(), triggers, 1, 9);
    // The physics step must come between the move and the damage updates, otherwise the triggers
    // would still hold whoever was there before.
    auto stand = [&](float x, int tenths) {
        walker->SetPosition({x, 0, 0});
        engine::Physics::Get().Step();
        while (tenths-- > 0) damage.OnUpdate(0.1f);
    };
    stand(0.5f, 1);
    // Inside both blades he is hurt once: the period belongs to the victim, not to the blade.
    EXPECT_THAT(hits->Damages, ElementsAre(9));
    stand(1.8f, 8);  // out of the first one only
    EXPECT_THAT(hits->Damages, ElementsAre(9));
    // 0.1 and 0.8 fall short of the period of 1; three more tenths bring it to 1.2 and one more
    // hit. Leaving the first blade didn't start the period afresh.
    stand(1.8f, 3);
    EXPECT_THAT(hits->Damages, ElementsAre(9, 9));
    stand(9, 20);
    EXPECT_THAT(hits->Damages, ElementsAre(9, 9));
    // After a long time outside, stepping in hurts at once again.
    stand(0.5f, 1);
    EXPECT_THAT(hits->Damages, ElementsAre(9, 9, 9));
    damage.Dispose();
    damage.OnUpdate(5);
    EXPECT_THAT(hits->Damages, ElementsAre(9, 9, 9));
}

}  // namespace
}  // namespace game
