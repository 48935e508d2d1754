/*
 * Sends hits through a HitHandler into DamageSys and checks what is left of them after reduction,
 * evasion, critical damage and death. The constructor fills the settings, a test changes them and
 * hands them over with Start, and from then on hits reach the system. Outcomes come back through
 * the callbacks into `results` and `deaths`. Health is shared with the system, so a test can reset
 * it between hits.
 */
#include "abilities/AbilityParameters.h"
#include "app/WaitSys.h"
#include "combat/CombatTest.h"
#include "combat/hits/DamageSys.h"
#include "run/hits/HitHandlerCache.h"
#include "run/hits/HitHandlerProxy.h"
#include "run/stats/SimpleDamageSources.h"

namespace game {
namespace {

// Always the same draw.
struct FixedDraw final : engine::IRandom {
    explicit FixedDraw(double value) : value(value) {}
    double Fraction() override { return value; }
    double value;
};

class DamageSysTest : public CombatTest {
protected:
    DamageSysTest() {
        settings.HitHandler = handler;
        settings.Health = health;
        settings.OnHitHandled = [this](const HitResult& result) { results.push_back(result); };
        settings.OnDead = [this] { ++deaths; };
        SetHealth(100, 100);
    }
    void Start() { act = system.StartHitHandlerActivity(settings); }
    void SetHealth(std::int32_t hp, std::int32_t maxHp) {
        health->SetMaxHp(maxHp);
        health->SetHp(hp);
    }
    bool Hit(std::int32_t damage, DamageType type = DamageType::Default) {
        return handler->Hit(HitInfo(damage, type, DamageElement::Physical));
    }
    // Replaces the platform's random numbers, so that chances are decided by the test.
    void Draw(double value) { surroundings.Platform->Random = std::make_unique<FixedDraw>(value); }

    Handle<SceneObject> object = SceneObject::Create("target");
    Handle<HitHandler> handler = &object->AddComponent<HitHandler>();
    std::shared_ptr<HealthComp> health = std::make_shared<HealthComp>();
    HitHandlerSettings settings;
    DamageSys system;
    Activity act;
    std::vector<HitResult> results;
    int deaths = 0;
};

TEST_F(DamageSysTest, ReductionTakesPointsFirstAndThenAShare) {
    const auto reduction = std::make_shared<DamageReductionComp>();
    reduction->AddAbsolute(configuration::DamageReductionType::Any, 5.9f);
    reduction->AddAbsolute(configuration::DamageReductionType::Collisions, 10);
    reduction->AddMultiplier(configuration::DamageReductionType::Projectiles, 0.5f);
    settings.DamageReduction = reduction;
    Start();
    struct Case {
        DamageType type;
        std::int32_t full, damage;
    };
    // Of 5.9 points 5 count: 20 - 5 = 15. Collisions take 10 more, which leaves 5. For projectiles
    // the share comes last, 15 * 0.5 = 7.5, and is cut to 7. 15 points against a hit of 9 leave 0
    // and not less, and the hit still counts as taken.
    for (const auto& [type, full, damage] :
         {Case{DamageType::Default, 20, 15}, Case{DamageType::Collision, 20, 5},
          Case{DamageType::Projectile, 20, 7}, Case{DamageType::Collision, 9, 0}}) {
        SetHealth(100, 100);
        EXPECT_TRUE(Hit(full, type));
        EXPECT_EQ(results.back().Damage, damage);
        EXPECT_EQ(results.back().Reduction, full - damage);
        EXPECT_EQ(health->Hp(), 100 - damage);
    }
}

TEST_F(DamageSysTest, AHitKeepsOthersAwayForAWhile) {
    settings.Period = 0.25f;
    Start();
    EXPECT_TRUE(Hit(10));
    EXPECT_FALSE(Hit(10));
    system.OnUpdate(0.2f);
    EXPECT_FALSE(Hit(10));
    system.OnUpdate(0.1f);
    EXPECT_TRUE(Hit(10));
    // The two refused hits have reported nothing.
    EXPECT_EQ(results.size(), 2u);
}

TEST_F(DamageSysTest, WhoIsTouchedIsHurtAsOftenAtEveryFrameRate) {
    settings.Period = 0.4f;
    // Enough to survive all five rounds of about 150 hits.
    SetHealth(10000, 10000);
    for (const int rate : {25, 30, 60, 90, 144}) {
        const auto timers = framework::Make<WaitSys>();
        timers->StartPulseActivity([this] { Hit(1); }, 0.1f);
        results.clear();
        Start();
        for (int frame = 0; frame < 60 * rate; ++frame) {
            timers->OnUpdate(1 / static_cast<float>(rate));
            system.OnUpdate(1 / static_cast<float>(rate));
        }
        // 60 s / 0.4 s = 150. The touch repeats every 0.1 s, so a period that ended just after a
        // touch would cost a whole 0.1 s more, and hits 0.5 s apart would make only 120.
        EXPECT_NEAR(results.size(), 150, 1) << rate;
    }
}

TEST_F(DamageSysTest, AnEvadedAndAnIgnoredHitKeepOthersAwayToo) {
    settings.Period = 1;
    const auto evasion = std::make_shared<EvasionComp>();
    const auto ignore = std::make_shared<IgnoreDamageComp>();
    settings.Evasion = evasion;
    settings.IgnoreDamage = ignore;
    evasion->SetValue(0.5f);
    Start();
    Draw(0.4);
    EXPECT_FALSE(Hit(10));
    EXPECT_EQ(results.back().Type, HitResult::HitType::Evasion);
    // This draw would not evade, but the evaded hit has already begun the period of 1 s.
    Draw(0.6);
    EXPECT_FALSE(Hit(10));
    system.OnUpdate(1.1f);
    // An ignored hit reports no result, yet it begins the period as well, so the next is refused
    // although nothing is ignored any more.
    ignore->IgnoreDamage = true;
    EXPECT_FALSE(Hit(10));
    ignore->IgnoreDamage = false;
    EXPECT_FALSE(Hit(10));
    EXPECT_EQ(results.size(), 1u);
}

TEST_F(DamageSysTest, ASmallExcessLeavesTheHeroARestOfHealth) {
    settings.LastChance = 0.1f;
    Start();
    Draw(0.999);
    SetHealth(50, 1000);
    Hit(80);
    // 80 is 30 too much for 50, which is within a tenth of 1000, and no more than twice 50, so he
    // survives. The draw of 0.999 gives the upper end of the rest, 19.
    EXPECT_EQ(health->Hp(), 19);  // below 2% of all
    SetHealth(50, 1000);
    Hit(101);  // more than twice what he had
    EXPECT_EQ(health->Hp(), 0);
    SetHealth(200, 1000);
    Hit(301);  // more than a tenth of all too much
    EXPECT_EQ(health->Hp(), 0);
    EXPECT_EQ(deaths, 2);
    // The dead take no more hits.
    EXPECT_FALSE(Hit(1));
}

TEST_F(DamageSysTest, ACriticalHitIsToldAlsoWhenItKills) {
    int critical = 0;
    settings.OnCritDamage = [&] { ++critical; };
    Start();
    Draw(0.5);
    // The draw of 0.5 is critical for a chance of 0.5 but not for 0.4. Both sources range from 10
    // to 10, so their damage doesn't depend on luck.
    const SimpleDamageRangeSource strong(10, 10, 0.5f, 3), weak(10, 10, 0.4f, 3);
    handler->Hit(HitInfo(weak, 1.01f, DamageType::Projectile, DamageElement::Physical));
    EXPECT_EQ(results.back().Damage, 11);  // rounded up
    handler->Hit(HitInfo(strong, 4, DamageType::Projectile, DamageElement::Physical));
    EXPECT_EQ(results.back().Damage, 120);
    // 10 * 4 * 3 = 120 was dealt, but only 100 - 11 = 89 health was left to lose.
    EXPECT_EQ(results.back().ActualDamage, 89);
    EXPECT_EQ(deaths, 1);
    EXPECT_EQ(critical, 1);
}

TEST_F(DamageSysTest, AHeadShotKillsTheWeakOnce) {
    Start();
    HeadShotParameters shot;
    shot.HeadShotChance = 1;
    shot.HeadShotPercents = 0.3f;
    EXPECT_FALSE(handler->TryHeadShot(shot));
    SetHealth(30, 100);
    // Exactly 30% of the health is weak enough. The next try fails because he is already dead.
    EXPECT_TRUE(handler->TryHeadShot(shot));
    EXPECT_FALSE(handler->TryHeadShot(shot));
    EXPECT_EQ(deaths, 1);
    EXPECT_EQ(results.back().ActualDamage, 30);
}

TEST_F(DamageSysTest, WhoeverDiesMayEndHisActivityInTheMiddleOfTheHit) {
    // Ends the activity from inside the system's own call. That hit must still return true, and
    // the handler is left with nobody behind it.
    settings.OnDead = [this] { act.Dispose(); };
    Start();
    EXPECT_TRUE(Hit(1000));
    EXPECT_FALSE(handler->ActualHitHandler());
    EXPECT_FALSE(Hit(1));
}

TEST_F(DamageSysTest, AHitBoxCountsForItsCharacter) {
    HitHandlerCache cache;
    auto& body = object->AddComponent<engine::BoxCollider>();
    const auto box = SceneObject::Create("head");
    auto& head = box->AddComponent<engine::BoxCollider>();
    EXPECT_EQ(cache.GetHitHandler(head), nullptr);
    // The cache has just answered null for this collider and must not hold on to that once a proxy
    // leads to the character.
    box->AddComponent<HitHandlerProxy>().AssignSource(handler, nullptr);
    EXPECT_EQ(cache.GetHitHandler(head), handler.Get());
    EXPECT_EQ(cache.GetHitHandler(body), handler.Get());
    // The head still exists, but its proxy now leads to nobody.
    object->Destroy();
    EXPECT_EQ(cache.GetHitHandler(head), nullptr);
}

}  // namespace
}  // namespace game
