#include <gmock/gmock.h>

#include <fstream>

#include "engine/RegisterComponents.h"
#include "engine/core/GameError.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CharacterController.h"
#include "engine/physics/Layers.h"
#include "engine/physics/Physics.h"
#include "engine/physics/SphereCollider.h"
#include "engine/scene/Resources.h"
#include "engine/scene/SceneSystem.h"
#include "engine/scene/Template.h"
#include "engine/storage/TemporaryFolder.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class ColliderTest : public testing::Test {
protected:
    ~ColliderTest() override {
        SceneSystem::Get().Clear();
        Physics::Get().SetCollides(1, 2, true);
    }
    template <class T, class... Args>
    T& Make(const glm::vec3& position, Args&&... args) {
        auto object = SceneObject::Create("thing");
        object->SetPosition(position);
        return object->AddComponent<T>(std::forward<Args>(args)...);
    }
    CharacterController& MakeCharacter(const glm::vec3& position) {
        return Make<CharacterController>(position, glm::vec3{0, 1, 0}, 0.5f, 2.f);
    }
    void MakeGround() { Make<BoxCollider>({0, -0.5f, 0}, glm::vec3{0}, glm::vec3{200, 1, 200}); }
    Collider* Below(float x) {
        RaycastHit hit;
        Physics::Get().Raycast({{x, 50, 0}, {0, -1, 0}, 100}, hit);
        return hit.collider;
    }
};

TEST_F(ColliderTest, QueriesSeeColliderAsItsObjectIsNow) {
    auto& box = Make<BoxCollider>({1, 0, 0}, glm::vec3{0}, glm::vec3{1});
    EXPECT_EQ(Below(1), &box);
    box.Owner().SetActive(false);
    EXPECT_EQ(Below(1), nullptr);
    box.Owner().SetActive(true);
    EXPECT_EQ(Below(1), &box);
    box.SetEnabled(false);
    EXPECT_EQ(Below(1), nullptr);
    box.SetEnabled(true);

    auto parent = SceneObject::Create("parent");
    parent->SetPosition({10, 0, 0});
    parent->SetLocalScale({4, 1, 1});
    box.Owner().SetParent(&*parent, false);
    Physics::Get().SyncTransforms();
    EXPECT_EQ(Below(1), nullptr);
    EXPECT_EQ(Below(15.9f), &box);  // 1 m beside the parent, times 4, and 2 m wide to each side
    box.IsTrigger = true;
    Physics::Get().SyncTransforms();
    EXPECT_EQ(Below(14), nullptr);
    box.IsTrigger = false;
    Physics::Get().SyncTransforms();
    EXPECT_EQ(Below(14), &box);
    parent->Destroy();
    EXPECT_EQ(Below(14), nullptr);
}

TEST_F(ColliderTest, TriggerTellsHoweverACharacterLeaves) {
    MakeGround();
    auto& trigger = Make<SphereCollider>({0, 0, 0}, glm::vec3{0}, 1.f, true);
    std::vector<std::string> told;
    auto tell = [&](const char* what) { return [&told, what](Collider&) { told.push_back(what); }; };
    auto entered = trigger.Entered.Connect(tell("enter")), stayed = trigger.Stayed.Connect(tell("stay")),
         exited = trigger.Exited.Connect(tell("exit"));
    auto step = [&] {
        told.clear();
        Physics::Get().Step();
        return told;
    };
    auto& hero = MakeCharacter({0, 0, 0});
    EXPECT_THAT(step(), ElementsAre("enter"));
    EXPECT_THAT(step(), ElementsAre("stay"));
    hero.Owner().SetPosition({5, 0, 0});
    EXPECT_THAT(step(), ElementsAre("exit"));

    hero.Owner().SetPosition({0, 0, 0});
    step();
    told.clear();
    hero.SetEnabled(false);
    EXPECT_THAT(told, ElementsAre("exit"));
    EXPECT_THAT(step(), IsEmpty());
    hero.SetEnabled(true);
    EXPECT_THAT(step(), ElementsAre("enter"));
    told.clear();
    hero.Owner().Destroy();
    EXPECT_THAT(told, ElementsAre("exit"));

    MakeCharacter({0, 0, 0});
    step();
    told.clear();
    trigger.Owner().Destroy();
    EXPECT_THAT(told, ElementsAre("exit"));
}

TEST_F(ColliderTest, CharacterSlidesTheSameAtEveryFrameRate) {
    MakeGround();
    // A wall of separate pieces along x, a pillar in front of it, and a corner at its end.
    for (int i = 0; i < 12; ++i) Make<BoxCollider>({i, 0.5f, 1.5f}, glm::vec3{0}, glm::vec3{1});
    Make<SphereCollider>({4, 0.5f, -1}, glm::vec3{0}, 0.4f);
    Make<BoxCollider>({11, 0.5f, 0}, glm::vec3{0}, glm::vec3{1, 1, 9});
    struct Case {
        glm::vec3 from, velocity;
        float seconds;
        glm::vec3 to;
    };
    for (const Case& c : {
             Case{{0, 0, 0}, {3, 0, 3}, 2, {6, 0, 0.5f}},              // along the wall
             Case{{0, 0, 0}, {3, 0, 3}, 9, {10, 0, 0.5f}},             // into its corner
             Case{{4, 0, -4}, {0, 0, 4}, 3, {4, 0, -1.9f}},            // straight at the pillar
             Case{{3.99f, 0, 2.9f}, {0, 0, -3}, 3, {3.99f, 0, 2.5f}},  // at the wall from behind
             Case{{0, 0, -5}, {2, 0, 0}, 2, {4, 0, -5}},               // free
         }) {
        for (int rate : {2, 30, 60, 120}) {
            auto& walker = MakeCharacter(c.from);
            for (int i = 0; i < c.seconds * rate; ++i) {
                walker.Move(c.velocity / static_cast<float>(rate) - glm::vec3{0, 0.01f, 0});
            }
            EXPECT_LT(glm::distance(walker.Owner().Position(), c.to), 0.01f)
                << rate << " steps a second, at " << walker.Owner().Position().x << " "
                << walker.Owner().Position().y << " " << walker.Owner().Position().z;
            walker.Owner().Destroy();
        }
    }
}

TEST_F(ColliderTest, CharacterNeverLeavesAClosedRoom) {
    MakeGround();
    for (float side : {-1.f, 1.f}) {
        Make<BoxCollider>({side * 5, 1, 0}, glm::vec3{0}, glm::vec3{0.1f, 2, 10.1f});
        Make<BoxCollider>({0, 1, side * 5}, glm::vec3{0}, glm::vec3{10.1f, 2, 0.1f});
    }
    unsigned random = 1;
    auto pick = [&](float most) {
        random = random * 1664525 + 1013904223;
        return (static_cast<float>(random >> 8) / (1 << 23) - 1) * most;
    };
    for (int i = 0; i < 10; ++i) {
        auto& block = Make<BoxCollider>({pick(4), 1, pick(4)}, glm::vec3{0}, glm::vec3{1, 2, 0.2f});
        block.Owner().SetRotation(glm::angleAxis(pick(3), glm::vec3{0, 1, 0}));
    }
    Physics::Get().SyncTransforms();
    auto& walker = MakeCharacter({0, 0, 0});
    std::array<Collider*, 9> touched;
    for (int i = 0; i < 5000; ++i) {
        float speed = i % 3 ? 0.2f : 100;
        walker.Move({pick(speed), -0.01f, pick(speed)});
        glm::vec3 at = walker.Owner().Position();
        ASSERT_LT(std::max(std::abs(at.x), std::abs(at.z)), 4.46f) << i;
        ASSERT_NEAR(at.y, 0, 1e-5f) << i;
        // Only itself: it is never left inside a block.
        ASSERT_EQ(Physics::Get().OverlapSphere(at + glm::vec3{0, 1, 0}, 0.49f, AllLayers, touched), 1u) << i;
    }
}

TEST_F(ColliderTest, CharacterStandsStepsAndGetsOut) {
    MakeGround();
    Make<BoxCollider>({3, 0.02f, 0}, glm::vec3{0}, glm::vec3{2, 0.04f, 2});  // a slab to step on
    auto& walker = MakeCharacter({0, 1, 0});
    for (int i = 0; i < 30; ++i) walker.Move({0, -0.05f, 0});
    EXPECT_NEAR(walker.Owner().Position().y, 0, 1e-5f);
    walker.Move({3, -0.01f, 0});
    EXPECT_NEAR(walker.Owner().Position().x, 3, 1e-5f);
    EXPECT_NEAR(walker.Owner().Position().y, 0.04f, 1e-5f);
    walker.Owner().SetPosition({0, -0.3f, 0});  // sunk into the ground
    walker.Move({0, -0.01f, 0});
    EXPECT_EQ(walker.Owner().Position(), glm::vec3(0));

    Make<BoxCollider>({0, 1, 5}, glm::vec3{0}, glm::vec3{4, 2, 1});
    walker.Owner().SetPosition({0, 0, 4.4f});  // half in a wall
    walker.Move({0, -0.01f, 0});
    EXPECT_NEAR(walker.Owner().Position().z, 4, 0.01f);
}

TEST_F(ColliderTest, CharactersHoldEachOtherUpUnlessTheirLayersDont) {
    MakeGround();
    auto& hero = MakeCharacter({0, 0, 0});
    auto& enemy = MakeCharacter({2, 0, 0});
    hero.Owner().SetLayer(1);
    enemy.Owner().SetLayer(2);
    Physics::Get().SyncTransforms();
    hero.Move({2, 0, 0});
    EXPECT_NEAR(hero.Owner().Position().x, 1, 0.01f);
    Physics::Get().SetCollides(1, 2, false);
    hero.Move({1, 0, 0});
    EXPECT_NEAR(hero.Owner().Position().x, 2, 0.01f);
    Physics::Get().SetCollides(1, 2, true);
    hero.Move({0, 0, 0});  // one in the other: nobody is thrown out, and each may leave
    EXPECT_NEAR(hero.Owner().Position().x, 2, 0.01f);
    hero.Move({-3, 0, 0});
    EXPECT_NEAR(hero.Owner().Position().x, -1, 0.02f);
    enemy.SetEnabled(false);
    enemy.Move({1, 0, 0});
    EXPECT_EQ(enemy.Owner().Position(), glm::vec3(2, 0, 0));
}

TEST_F(ColliderTest, TemplatesMakeColliders) {
    TemporaryFolder folder;
    std::ofstream(folder.Path() / "spikes.xml")
        << "<object layer='Wall'><BoxCollider size='2 1 3' is-trigger='true'/></object>";
    Layers::SetNames({"Ground", "Wall"});
    RegisterComponents();
    Resources resources{ContentFolder(folder.Path())};
    auto spikes = resources.Load<Template>("spikes")->Instantiate();
    auto* box = spikes->GetComponent<BoxCollider>();
    ASSERT_TRUE(box);
    EXPECT_EQ(box->Bounds().Size(), glm::vec3(2, 1, 3));
    EXPECT_TRUE(box->IsTrigger);
    EXPECT_EQ(spikes->Layer(), 1);
}

TEST(LayersTest, NamesGiveNumbersAndMasks) {
    Layers::SetNames({"Ground", "", "Wall"});
    EXPECT_EQ(Layers::Find("Wall"), 2);
    EXPECT_EQ(Layers::Find(""), -1);
    EXPECT_EQ(Layers::Mask({"Ground", "Wall"}), 0b101u);
    EXPECT_THROW(Layers::Mask({"Wal"}), GameError);
    Layers::SetNames({});
}

}  // namespace
}  // namespace engine
