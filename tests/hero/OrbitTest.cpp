/*
 * Checks things that circle the hero: how shields spread, that they stay put without a speed, and
 * how often circles and swords touch an enemy. OrbitTest turns the shield positions published by
 * the level into angles and gaps; TouchTest builds on it and takes an ability, its element and
 * whether it lingers as parameters. Where enemies are needed, they stand 1.9 metres to the side,
 * where the circling things pass.
 */
#include "configuration/GameConfiguration.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "hero/HeroRoom.h"
#include "hero/orbit/RotatingThings.h"

namespace game {
namespace {

using Id = configuration::PlayerAbilityId;

class OrbitTest : public HeroRoom {
protected:
    // Of the shields, from the hero, clockwise from +z; sorted.
    std::vector<int> Angles() {
        std::vector<int> angles;
        for (const ShieldParams& shield : level->PlayerShieldsGuardRefComp().Shields) {
            const glm::vec3 way = shield.Position - Hero().Position();
            // atan2 of x and z is 0 at +z and 90 at +x. Adding 360 before the remainder turns -90
            // into 270, so sorting follows the circle.
            angles.push_back((std::lround(glm::degrees(std::atan2(way.x, way.z))) + 360) % 360);
        }
        std::ranges::sort(angles);
        return angles;
    }
    static std::vector<int> Gaps(std::vector<int> angles) {
        // Closes the circle: angles 0 and 180 become 0, 180, 360 with gaps of 180 and 180. The
        // list must be sorted and not empty.
        angles.push_back(angles.front() + 360);
        std::vector<int> gaps;
        for (std::size_t i = 1; i < angles.size(); ++i) gaps.push_back(angles[i] - angles[i - 1]);
        return gaps;
    }
};

TEST_F(OrbitTest, AllShieldsGuardAndSpreadEvenly) {
    EXPECT_TRUE(level->PlayerShieldsGuardRefComp().Shields.empty());
    for (const int pairs : {1, 2, 3}) {
        Learn(Id::ShieldGuard);
        Run(1);
        ASSERT_EQ(level->PlayerShieldsGuardRefComp().Shields.size(), 2u * pairs);
        // The gaps are 180, 90 and 60 degrees for one, two and three pairs; rounding to whole
        // degrees may put them off by one.
        for (const int gap : Gaps(Angles())) EXPECT_NEAR(gap, 180 / pairs, 1);
    }
}

TEST_F(OrbitTest, ThingsWithoutASpeedStandStill) {
    // A list of its own, apart from the level's, so just this pair is in it.
    PlayerShieldsGuardComp guards;
    RotatingShieldGuardSys shields(*level, {&Hero(), 1, 0, 0, true}, 0.5f, guards);
    const Activity pair = shields.StartActivity("shield", nullptr);
    for (const float seconds : {0.1f, 1.0f}) {
        shields.OnUpdate(seconds);
        ASSERT_EQ(guards.Shields.size(), 2u);
        EXPECT_EQ(guards.Shields[0].Position, Hero().Position() + glm::vec3(0, 0, 1));
    }
    shields.Dispose();
}

TEST_F(OrbitTest, ACirclingThingMissesNobodyInACrowd) {
    std::vector<std::shared_ptr<TestEnemy>> crowd;
    // Six enemies with two boxes each on one spot; a search with room for few colliders would
    // leave some out.
    for (int i = 0; i < 6; ++i) {
        crowd.push_back(PutUnseen({-1.9f, 0, 0}));
        // His hit box beside his body, as all enemies have it.
        crowd.back()->object->AddComponent<engine::BoxCollider>(glm::vec3(0, 0.75f, 0), glm::vec3(0.6f));
    }
    Learn(Id::FireCircle);
    Run(static_cast<int>(Game().GameConfig().Logic().Constants.DamageSphereFrequency * 60) * 2);
    for (const auto& enemy : crowd) EXPECT_FALSE(enemy->victim->taken.empty());
    EXPECT_GT(CountVoices("hit-1") + CountVoices("hit-2") + CountVoices("hit-3"), 0);
}

struct CirclingThing {
    Id ability;
    DamageElement element;
    bool lingers;  // the element strikes again by itself
};
class TouchTest : public OrbitTest, public testing::WithParamInterface<CirclingThing> {};

TEST_P(TouchTest, WhoeverStandsInTheCircleIsTouchedOnceATurnByEachThing) {
    const auto& rules = Game().GameConfig().Logic().Constants;
    const auto [ability, element, lingers] = GetParam();
    // Relies on the order of the ids: the other swords follow BoltSword, the circles come before
    // it.
    const bool isSword = ability >= Id::BoltSword;
    const float turn = isSword ? rules.RotatingSwordFrequency : rules.DamageSphereFrequency;
    const auto enemy = PutUnseen({-1.9f, 0, 0});
    Learn(ability);
    Run(static_cast<int>(turn * 600));  // ten turns
    const auto touches = std::ranges::count(enemy->victim->taken, element, &Victim::Taken::element);
    // Two things over ten turns make 20 touches, give or take one at the ends. An element that
    // strikes on by itself must exceed that.
    EXPECT_TRUE(lingers ? touches > 21 : std::abs(touches - 20) <= 1) << touches;
}

INSTANTIATE_TEST_SUITE_P(All, TouchTest,
                         testing::Values(CirclingThing{Id::BoltCircle, DamageElement::Bolt, true},
                                         CirclingThing{Id::FireCircle, DamageElement::Fire, true},
                                         CirclingThing{Id::IceCircle, DamageElement::Physical, false},
                                         CirclingThing{Id::PoisonCircle, DamageElement::Poison, true},
                                         CirclingThing{Id::BoltSword, DamageElement::Bolt, true},
                                         CirclingThing{Id::FireSword, DamageElement::Fire, true},
                                         CirclingThing{Id::IceSword, DamageElement::Physical, false},
                                         CirclingThing{Id::PoisonSword, DamageElement::Poison, true}),
                         [](const auto& thing) { return engine::ToText(thing.param.ability); });

}  // namespace
}  // namespace game
