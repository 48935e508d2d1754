/*
 * Tests what lies on the ground: burning puddles behind the hero and shots that have landed. The
 * puddle system gets callbacks that count what is laid and burnt, and the landed shots are counted
 * by whether Land accepts them.
 */
#include "combat/CombatTest.h"
#include "combat/ground/LandedBulletsSys.h"
#include "combat/ground/PuddleSpawnSystem.h"

namespace game {
namespace {

class GroundTest : public CombatTest {};

TEST_F(GroundTest, AMovingHeroLeavesPuddlesThatBurnWhoeverStandsInThem) {
    PivotRefComp hero{SceneObject::Create("hero")};
    HitHandlerCache hitHandlers;
    int laid = 0, burnt = 0;
    for (const float x : {0.0f, 0.4f}) {
        Character({x, 0, 0}, configuration::Constants::Layers::LayerEnemyMelee)
            ->Owner()
            .AddComponent<HitHandler>();
    }
    PuddleSpawnSystem system(
        hitHandlers, configuration::Constants::Layers::MaskEnemy, hero,
        [&](float) {
            ++laid;
            return nullptr;
        },
        [&](HitHandler&, std::int32_t damage, float timeout) {
            // Damage and timeout arrive as they were given to StartPuddleSpawnActivity.
            EXPECT_EQ(damage, 7);
            EXPECT_EQ(timeout, 2);
            ++burnt;
        });
    system.OnUpdate(0.1f);
    EXPECT_EQ(laid, 0);
    system.StartPuddleSpawnActivity(1, 1.5f, 1, 2, 7);
    system.OnUpdate(0.1f);
    EXPECT_EQ(laid, 1);
    system.OnUpdate(0.1f);
    // One puddle reaches both characters, at 0 and at 0.4. The hero hasn't moved, so no second one
    // is laid.
    EXPECT_EQ(burnt, 2);
    EXPECT_EQ(laid, 1);
    hero.Val->SetPosition({2, 0, 0});
    system.OnUpdate(0.1f);
    EXPECT_EQ(laid, 2);
    system.OnUpdate(2);
    system.OnUpdate(0.1f);  // all are out: a new one where he stands
    EXPECT_EQ(laid, 3);
    system.StartPuddleSpawnActivity(1, 1.5f, 0, 2, 7);
    system.OnUpdate(2);
    system.OnUpdate(0.1f);
    EXPECT_EQ(laid, 3);
}

TEST_F(GroundTest, LandedShotsGiveWayToNoOthersBeforeTheirTime) {
    const auto enemy = SceneObject::Create("enemy"), other = SceneObject::Create("other");
    LandedBulletsSys system({}, {}, 0.5f);
    const auto land = [&](const Handle<SceneObject>& inEnemy) {
        int landed = 0;
        for (int i = 0; i < 40; ++i) {
            landed += bool(system.Land(glm::mat4(1)));
            landed += bool(system.Land(glm::mat4(1), inEnemy));
        }
        return landed;
    };
    // 160 shots try to land, but there is room for 99. The rest are refused and don't push out
    // earlier ones.
    EXPECT_EQ(land(enemy) + land(other), 99);
    enemy->Destroy();  // takes his own with him
    EXPECT_EQ(land(other), 40);
    system.OnUpdate(0.5f);
    // Their 0.5 s are over, so all 80 tries find a place.
    EXPECT_EQ(land(other), 80);
}

}  // namespace
}  // namespace game
