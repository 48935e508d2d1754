/*
 * Checks abilities beyond the hero's plain arrows: what a kill sets off, armour, auras, extra
 * lives, size and slowed shots. The tests learn an ability through the journey, then raise level
 * events by hand or run frames, and read the outcome from the enemies' lists of taken hits or from
 * the hero's state. Enemies are put in unseen, so the hero doesn't aim at them and his arrows
 * don't blur the counts.
 */
#include "abilities/AbilitiesService.h"
#include "abilities/AbilityParameters.h"
#include "configuration/GameConfiguration.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "hero/AbilityEffects.h"
#include "hero/HeroRoom.h"
#include "hero/PlayerView.h"
#include "hero/input/JoystickView.h"
#include "level/LevelCtx.h"
#include "run/IProjectileView.h"
#include "run/level/ILevelHud.h"
#include "run/stats/SimpleDamageSources.h"

namespace game {
namespace {

using testing::ElementsAre;

class LevelAbilitiesTest : public HeroRoom {
protected:
    // Somebody dies west of the hero, with others around him.
    const glm::vec3 grave{-4, 0, 0};
    // Built after the room is ready, since it needs the hero's position. It is not put into the
    // level; the events only carry it as the one who died.
    std::shared_ptr<TestEnemy> dead = framework::Make<TestEnemy>(Hero().Position() + grave);
    std::vector<std::shared_ptr<TestEnemy>> around;

    void Surround(float distance) {
        for (const glm::vec3& way : {glm::vec3(0, 0, 1), {1, 0, 0}, {0, 0, -1}, {-1, 0, 0}})
            around.push_back(PutUnseen(grave + way * distance));
        Run(1);
    }
    // In the order of Surround: +z, +x, -z, -x of the grave.
    std::vector<std::size_t> Hits() const {
        std::vector<std::size_t> hits;
        for (const auto& enemy : around) hits.push_back(enemy->victim->taken.size());
        return hits;
    }
};

TEST_F(LevelAbilitiesTest, ADeathBombHurtsThoseAround) {
    Surround(1.5f);
    const auto far = PutUnseen(grave + glm::vec3(-3, 0, 0));
    Run(1);
    // Raised once before learning, to show that the hits below come from the bomb.
    level->EnemyKilled.Raise(*dead);
    EXPECT_THAT(Hits(), ElementsAre(0, 0, 0, 0));
    Learn(Id::DeathBomb);
    level->EnemyKilled.Raise(*dead);
    EXPECT_THAT(Hits(), ElementsAre(1, 1, 1, 1));
    EXPECT_TRUE(far->victim->taken.empty());
}

TEST_F(LevelAbilitiesTest, ADeathNovaReachesTheFirstOnEachSide) {
    Learn(Id::DeathNova);
    Surround(1.5f);
    // On the same line as the first one, at 3 instead of 1.5 metres, so it is hit only if a shot
    // passes through.
    const auto behind = PutUnseen(grave + glm::vec3(0, 0, 3));
    Run(1);
    level->EnemyKilled.Raise(*dead);
    Run(60);
    EXPECT_THAT(Hits(), ElementsAre(1, 1, 1, 1));
    EXPECT_TRUE(behind->victim->taken.empty());
}

TEST_F(LevelAbilitiesTest, ADeathNovaHitsWhoeverItBurstsOutIn) {
    Learn(Id::DeathNova);
    Surround(0);
    level->EnemyKilled.Raise(*dead);
    Run(2);
    // All four stand on the grave itself; which of them the nova hits is left open.
    EXPECT_THAT(Hits(), testing::Contains(testing::Gt(0u)));
}

TEST_F(LevelAbilitiesTest, AKillHealsTheBloodthirsty) {
    Learn(Id::Bloodthirst);
    const auto health = journey->PlayerHp();
    // At full health a healing could not show.
    health->SetHp(health->MaxHp() / 2);
    level->EnemyKilled.Raise(*dead);
    EXPECT_GT(health->Hp(), health->MaxHp() / 2);
}

TEST_F(LevelAbilitiesTest, ArmourStrikesBackAtThoseAroundTheHero) {
    const auto attacker = PutUnseen({-1.5f, 0, 0});
    Run(1);
    Learn(Id::ArmorBolt);
    for (int i = 0; i < 100 && attacker->victim->taken.empty(); ++i) {  // a matter of chance
        level->PlayerHitByEnemy.Raise(*attacker);
        Run(1);
    }
    ASSERT_FALSE(attacker->victim->taken.empty());
    EXPECT_EQ(attacker->victim->taken[0].element, DamageElement::Bolt);
}

TEST_F(LevelAbilitiesTest, BadAirPoisonsWhoeverComes) {
    Learn(Id::ArmorPoison);
    const auto late = PutUnseen({-2, 0, 0});
    level->EnemyArrived.Raise(*late);
    Run(90);
    ASSERT_FALSE(late->victim->taken.empty());
    EXPECT_EQ(late->victim->taken[0].element, DamageElement::Poison);
}

TEST_F(LevelAbilitiesTest, TheStarMakesInvulnerableFromTimeToTime) {
    Learn(Id::InvincibilityStar);
    const auto* star = Game().AbilitiesService().GetParameters<InvincibilityStarParameters>(
        Id::InvincibilityStar, journey->Abilities());
    const auto ignores = [&] { return journey->PlayerIgnoreDamageComp()->IgnoreDamage; };
    // A frame is a sixtieth of a second, so the two checks lie about two frames before and two
    // after the end of the cooldown.
    Run(static_cast<int>(star->Cooldown * 60) - 2);
    EXPECT_FALSE(ignores());
    Run(4);
    EXPECT_TRUE(ignores());
    journey->Revive(nullptr, true);  // protects him longer
    Run(static_cast<int>(star->Duration * 60));
    // The star's own time should be over by now, so the protection has to come from the revival.
    EXPECT_TRUE(ignores());
    Run(60);
    EXPECT_FALSE(ignores());
}

TEST_F(LevelAbilitiesTest, ADodgedBlowIsNotTaken) {
    Learn(Id::ArmorEvasion, 3);
    constexpr int Blows = 60;
    int taken = 0;
    for (int i = 0; i < Blows; ++i) {
        // Refilled each time, so that sixty blows of 1 can't kill him.
        journey->PlayerHp()->SetHp(100);
        taken += Hero().GetComponent<PlayerView>()->HitHandler->Hit(
            HitInfo(1, DamageType::Collision, DamageElement::Physical));
        Run(30);
    }
    EXPECT_LT(taken, Blows);
    EXPECT_EQ(dynamic_cast<LevelCtx&>(*level).PlayerHits(), taken);
}

TEST_F(LevelAbilitiesTest, TheCleverLearnMoreFromEachPoint) {
    Learn(Id::Clever);
    for (int i = 0; i < 10; ++i) journey->IncreasePlayerExperience(1);
    // Ten calls that each rounded alike would give a multiple of ten, so the fractions must be
    // carried from point to point.
    EXPECT_EQ(journey->PlayerXpComp().Val, 13);
}

TEST_F(LevelAbilitiesTest, TheRingOfFireIsAsLargeAsItReaches) {
    Learn(Id::ArmorFlame);
    const float reach = Game()
                            .AbilitiesService()
                            .GetParameters<FlameAuraParameters>(Id::ArmorFlame, journey->Abilities())
                            ->FlameAuraRadius;
    const auto* ring = Hero().Find("fire_aura");
    ASSERT_TRUE(ring);
    for (const auto size : {Id::Dwarf, Id::Giant}) {
        // Takes away the size learned before. Dwarf and giant together would cancel out, and the
        // hero's scale would be 1 again.
        journey->CheatResetAbilities();
        Learn(size);
        Run(1);
        EXPECT_NE(Hero().LossyScale().x, 1);
        // The hero's scale is passed on to his children, so the ring has to undo it to keep its
        // size in the world.
        EXPECT_FLOAT_EQ(ring->LossyScale().x, reach);
    }
}

TEST_F(LevelAbilitiesTest, SlowShotsAreThoseOfOthers) {
    Learn(Id::SlowProjectile);
    journey->ReloadLevel();
    Run(60);
    // The reload puts another level into the journey, so the reference has to be fetched again
    // before it is used.
    level = journey->Level();
    const auto fly = [&](std::uint32_t mask) {
        const glm::vec3 from = Hero().Position() + glm::vec3(0, 0.5f, 1);
        const Activity shot = level->SpawnProjectile(
            {.From = from,
             .To = from + glm::vec3(0, 0, 1),
             .Damage = std::make_shared<ConstantDamageRangeSource>(1),
             .TargetMask = mask,
             .Behaviour = Game().GameConfig().Logic().Projectiles.Behaviours.Find("shot"),
             .View = "match",
             .Speed = 6});
        // Ten frames at speed 6 make 6 * 10 / 60 = 1 metre, if nothing slows the shot.
        Run(10);
        return dynamic_cast<const IProjectileView&>(*shot.Get()).Position().z - from.z;
    };
    const float own = fly(configuration::Constants::Layers::MaskEnemy);
    EXPECT_NEAR(own, 1, 0.01f);
    EXPECT_LT(fly(configuration::Constants::Layers::MaskPlayer), 0.9f * own);
}

TEST_F(LevelAbilitiesTest, DwarfAndGiantMakeUpForEachOther) {
    const auto size = [&] { return Hero().GetComponent<PlayerView>()->Owner().LocalScale().x; };
    const float own = size();
    Learn(Id::Dwarf);
    EXPECT_LT(size(), own);
    Learn(Id::Giant);
    EXPECT_EQ(size(), own);
}

TEST_F(LevelAbilitiesTest, AnExtraLifeSavesTheHeroOnceAndLetsHimWalkOn) {
    Learn(Id::ExtraLife);
    const auto health = journey->PlayerHp();
    const auto& projectiles = Game().GameConfig().Logic().Projectiles;
    const auto strike = [&] {
        const glm::vec3 here = Hero().Position() + glm::vec3(0, 0.5f, 0);
        // From one metre behind him at speed 10 the shot arrives in about six frames, well inside
        // the twenty waited for.
        level->SpawnProjectile({.From = here - glm::vec3(0, 0, 1),
                                .To = here,
                                .Damage = std::make_shared<ConstantDamageRangeSource>(1000000),
                                .TargetMask = configuration::Constants::Layers::MaskPlayer,
                                .Behaviour = projectiles.Behaviours.Find("shot"),
                                .View = "match",
                                .Speed = 10});
        for (int frame = 0; frame < 20 && !health->Dead(); ++frame) Run(1);
        ASSERT_TRUE(health->Dead());
        // Gives an extra life time to raise him; without one he stays dead.
        Run(60);
    };
    const auto walk = [&] {
        auto& stick = *level->Hud().JoystickView()->DragHandler;
        const glm::vec3 start = Hero().Position();
        stick.DragBegan.Raise({});
        stick.Dragged.Raise({.position = {100, 0}});
        Run(20);
        stick.DragEnded.Raise({});
        return Hero().Position().x - start.x;
    };
    strike();
    EXPECT_EQ(health->Hp(), health->MaxHp());
    EXPECT_GT(walk(), 0.3f);
    strike();
    EXPECT_TRUE(health->Dead());
    EXPECT_EQ(walk(), 0);
}

TEST_F(LevelAbilitiesTest, SwordsAndFireFindTheirVictims) {
    const auto near = PutUnseen({-2.5f, 0, 0});
    Learn(Id::FlyingSwords);
    Run(60 * 4);
    EXPECT_FALSE(near->victim->taken.empty());

    near->victim->taken.clear();
    near->object->SetPosition(Hero().Position());
    Learn(Id::ArmorFlame);
    Run(60);
    // Counting only fire keeps the swords, which he still has, out of the result. More than one
    // hit shows that the ring burns on.
    EXPECT_GT(std::ranges::count(near->victim->taken, DamageElement::Fire, &Victim::Taken::element), 1);
}

TEST_F(LevelAbilitiesTest, OfTwoFiresAroundTheHeroTheStrongerCounts) {
    const auto near = PutUnseen({-1, 0, 0});
    Learn(Id::Hero7_ArmorFlame);
    for (int i = 0; i < 2; ++i) {  // weaker, then stronger than his own
        near->victim->taken.clear();
        Learn(Id::ArmorFlame);
        Run(60);
        const auto fire = [&](Id ability) {
            const auto* parameters =
                Game().AbilitiesService().GetParameters<FlameAuraParameters>(ability, journey->Abilities());
            return AbilityDamage(*level, parameters->FlameDamageFactor);
        };
        // The greatest hit equals the stronger fire, not the sum, so the two don't add up in one
        // hit.
        EXPECT_EQ(std::ranges::max(near->victim->taken, {}, &Victim::Taken::damage).damage,
                  std::max(fire(Id::ArmorFlame), fire(Id::Hero7_ArmorFlame)));
    }
}

}  // namespace
}  // namespace game
