/*
 * Runs the real room with a pet beside the hero and checks that it hits enemies at its own pace
 * and doesn't come to rest inside walls. The pet's name goes through HeroRoom's constructor, which
 * equips it before the journey starts, so each test finds it already in the scene.
 */
#include "configuration/GameConfiguration.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "engine/scene/SceneSystem.h"
#include "hero/HeroRoom.h"
#include "hero/pets/PetView.h"
#include "meta/player/PlayerComputeState.h"

namespace game {
namespace {

// Each as its row says.
class PetsTest : public HeroRoom, public testing::WithParamInterface<const char*> {
protected:
    PetsTest() : HeroRoom(GetParam()) {}
};

TEST_P(PetsTest, FightsByItself) {
    const auto pet = Game().MetaContext().Player().Pet1();
    ASSERT_TRUE(pet);
    const auto enemy = PutUnseen({-2, 0, 2});
    std::vector<int> frames;
    // From some places he has no free line to the enemy.
    for (int frame = 0; frame < 60 * 40 && frames.size() < 5; ++frame) {
        Run(1);
        // Emptying the list each frame counts several hits in one frame once and makes the next
        // frame's hits stand out.
        if (std::exchange(enemy->victim->taken, {}).size() > 0) frames.push_back(frame);
    }
    ASSERT_EQ(frames.size(), 5u);
    int shortest = frames.back();
    // Waiting for a free line only lengthens a gap, so the shortest one comes closest to the
    // attack's own period.
    for (std::size_t i = 1; i < frames.size(); ++i) shortest = std::min(shortest, frames[i] - frames[i - 1]);
    EXPECT_NEAR(shortest / 60.0f, pet->Configuration.AttackDuration, 0.1f);
    const auto& figure = *engine::SceneSystem::Get().Root().GetComponentInChildren<PetView>();
    EXPECT_NEAR(figure.Owner().Position().y, 0, 0.05f);
}

class PetTest : public HeroRoom {
protected:
    PetTest() : HeroRoom("acorn_mouse") {}
};

TEST_F(PetTest, DoesntStopInsideWalls) {
    const auto enemy = PutUnseen({-2, 0, 2});
    for (const glm::vec3& away : {glm::vec3(3, 0, 0), {-3, 0, 0}, {0, 0, 3}, {2, 0, 3}}) {
        const auto wall = engine::SceneObject::Create("wall");
        wall->SetLayer(configuration::Constants::Layers::LayerWall);
        wall->SetPosition(Hero().Position() + away);
        wall->AddComponent<engine::BoxCollider>(glm::vec3(0, 1, 0), glm::vec3(1.5f, 2, 1.5f));
    }
    auto& pet = engine::SceneSystem::Get().Root().GetComponentInChildren<PetView>()->Owner();
    pet.SetPosition(Hero().Position());
    glm::vec3 last{0};
    int stops = 0;
    for (int frame = 0; frame < 60 * 60; ++frame) {
        Run(1);
        // glm compares by reference, so the right side is already the new position and the left
        // one the old. Frames in which the pet moved are skipped.
        if (std::exchange(last, pet.Position()) != last) continue;
        ++stops;
        engine::Collider* found[1];
        ASSERT_EQ(engine::Physics::Get().OverlapSphere(last + glm::vec3(0, 0.5f, 0), 0.1f,
                                                       configuration::Constants::Layers::MaskWall, found),
                  0u)
            << frame;
    }
    // Without a stop the loop would have checked nothing.
    EXPECT_GT(stops, 0);
}

INSTANTIATE_TEST_SUITE_P(All, PetsTest,
                         testing::Values("acorn_mouse", "button_owl", "kettle_snail", "paper_dragon",
                                         "tinder_imp"),
                         [](const auto& name) { return std::string(name.param); });

}  // namespace
}  // namespace game
