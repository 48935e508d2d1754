/*
 * Checks what a player sees of a fight: health bars, scrolling numbers, effects, markers for shots
 * and the camera. A test starts an activity in one of the systems, steps time by hand through
 * OnUpdate or the frame in `around`, and reads the result off the scene objects. Texts and effects
 * take their objects from pools; where a test disposes both, the system goes first and its pool
 * after it. Several tests also check that an activity ends by itself, which shows when it turns
 * false.
 */
#include <gmock/gmock.h>

#include "app/Surroundings.h"
#include "combat/feedback/CameraFollowSys.h"
#include "combat/feedback/DestinationTrajectorySys.h"
#include "combat/feedback/HpBarSys.h"
#include "combat/feedback/ScrollingCombatTextSys.h"
#include "combat/feedback/ShakeCameraSys.h"
#include "combat/feedback/VisualEffectsSys.h"
#include "configuration/constants/Layers.h"
#include "configuration/rules/ConstantsTable.h"
#include "configuration/view/HudViewConfiguration.h"
#include "configuration/view/VisualEffectsViewConfiguration.h"
#include "engine/RegisterComponents.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Resources.h"
#include "engine/scene/SceneSystem.h"
#include "engine/scene/Template.h"
#include "engine/ui/UiSystem.h"
#include "framework/TestContext.h"
#include "framework/services/LocalizationService.h"

namespace game {
namespace {

using configuration::TemplateAsset;
using testing::ElementsAre;
using testing::FloatEq;

// With the game's own templates.
class FeedbackTest : public testing::Test {
protected:
    // Runs when the members below are built, so the platform in `around` is in place before
    // components are registered and the interface is opened.
    FeedbackTest() {
        engine::RegisterComponents();
        configuration::Constants::Layers::SetNames();
        engine::UiSystem::Get().Open(PROJECT_FOLDER "/build/art");
    }

    Surroundings around;
    engine::Resources resources{engine::ContentFolder(PROJECT_FOLDER "/content")};
    framework::CapturedLog log;
};

TEST_F(FeedbackTest, AHealthBarShowsForAWhileWhatWasJustLost) {
    const auto object = TemplateAsset("templates/Hud/health_hero").Get()->Instantiate();
    const engine::Handle<HpBarViewV2> bar = object->GetComponent<HpBarViewV2>();
    const auto health = std::make_shared<HealthComp>();
    health->SetMaxHp(100);
    health->SetHp(100);
    HpBarSys bars;
    bars.StartHpBarActivity(bar, health);

    health->SetHp(60);
    // The front drops to 60 / 100 at once. The trail stays at 1 for this update and gives up 0.05
    // in the next, which is how the loss stays visible for a while.
    bars.OnUpdate(0.1f);
    EXPECT_THAT(bar->ValueFront(), FloatEq(0.6f));
    EXPECT_THAT(bar->ValueTrail(), FloatEq(1));
    EXPECT_EQ(bar->Text->Text(), "60");
    bars.OnUpdate(0.1f);
    EXPECT_THAT(bar->ValueTrail(), FloatEq(0.95f));
    // Healing overtakes a trail that was still on its way down at 0.95: both have to end at 1.
    health->SetHp(100);
    bars.OnUpdate(0.1f);
    bars.OnUpdate(0.1f);
    EXPECT_THAT(bar->ValueFront(), FloatEq(1));
    EXPECT_THAT(bar->ValueTrail(), FloatEq(1));
    // A new loss after the healing gets its own delay, so the trail is still at 1 after one
    // update.
    health->SetHp(80);
    bars.OnUpdate(0.1f);
    EXPECT_THAT(bar->ValueTrail(), FloatEq(1));

    // 80 / 0 must not reach the bar: without a maximum it is empty.
    health->SetMaxHp(0);
    bars.OnUpdate(0.1f);
    EXPECT_EQ(bar->ValueFront(), 0);
}

class CombatTextTest : public FeedbackTest {
protected:
    CombatTextTest() { anchor.Value = AddRect({30, 40, 0}); }
    ~CombatTextTest() override {
        texts.Dispose();
        pool.Dispose();
    }
    static engine::Handle<engine::RectTransform> AddRect(const glm::vec3& position) {
        const auto object = engine::SceneObject::Create("rect");
        object->SetPosition(position);
        return &object->AddComponent<engine::RectTransform>();
    }
    // Takes one text from below `root`; with several showing, the others go unchecked. There has
    // to be one, since the result is dereferenced.
    const ScrollingCombatTextViewV2& View() const {
        return *root->Owner().GetComponentInChildren<ScrollingCombatTextViewV2>();
    }
    // A text's whole life. The tests step by halves and quarters of it, so they don't depend on
    // the configured durations.
    float Length() const { return config.SpawnDuration + config.StableDuration + config.DespawnDuration; }

    configuration::ScrollingCombatTextConfig config{.View = TemplateAsset("templates/Hud/number")};
    engine::Handle<engine::RectTransform> root = AddRect({});
    SceneObjectPool<ScrollingCombatTextViewV2> pool{"[Texts]"};
    framework::LocalizationService words{"key,en\nhit-dodged,Dodged\nhit-snuffed-out,Snuffed out\n", "en"};
    ScrollingCombatTextSys texts{root, pool, config, words};
    RectTransformRefComp anchor;
};

TEST_F(CombatTextTest, SaysWhatBecameOfAHit) {
    using enum HitResult::HitType;
    // No damage is written without a minus and critical damage gets an exclamation mark. Critical
    // physical damage has a colour of its own, while critical fire keeps the colour of fire. An
    // evasion and a head shot show a translated word instead of a number.
    const struct {
        HitResult::HitType type;
        std::int32_t damage;
        DamageElement element;
        bool critical;
        const char* text;
        const glm::vec4& colour;
    } cases[] = {
        {Hit, 0, DamageElement::Physical, false, "0", config.ColorDamagePhysical},
        {Hit, 12, DamageElement::Poison, false, "-12", config.ColorDamagePoison},
        {Hit, 120, DamageElement::Physical, true, "-120!", config.ColorDamagePhysicalCritical},
        {Hit, 120, DamageElement::Fire, true, "-120!", config.ColorDamageFire},
        {Evasion, 0, DamageElement::Physical, false, "Dodged", config.ColorDamagePhysical},
        {HeadShot, 0, DamageElement::Bolt, false, "Snuffed out", config.ColorDamagePhysicalCritical},
    };
    for (const auto& [type, damage, element, critical, text, colour] : cases) {
        HitResult result;
        result.Type = type;
        result.Damage = damage;
        result.DamageElement = element;
        result.Critical = critical;
        const auto shown = texts.StartScrollingHitTextActivity(anchor, result);
        EXPECT_EQ(View().Text->Text(), text);
        // Cut down to three channels, so the text's opacity plays no part in the comparison.
        EXPECT_EQ(glm::vec3(View().Text->Tint()), glm::vec3(colour)) << text;
        // Ending the text and updating once clears it away, so that View finds the next case's
        // text and not this one.
        shown.Dispose();
        texts.OnUpdate(0);
    }
}

TEST_F(CombatTextTest, FollowsWhoeverWasHitAndLeavesRoomForHim) {
    // An evasion, because damage of one kind in the same moment would be added up in one text and
    // not fill the places.
    const HitResult hit{.Type = HitResult::HitType::Evasion};
    // Hearts don't hide what hurts him.
    for (int i = 0; i < 5; ++i) EXPECT_TRUE(texts.StartScrollingHealingTextActivity(anchor, 5));
    // Five texts about hits fit on one anchor, and the five hearts before them take none of these
    // places. The sixth is refused, although a sixth heart is still welcome below.
    for (int i = 0; i < 5; ++i) EXPECT_TRUE(texts.StartScrollingHitTextActivity(anchor, hit));
    EXPECT_FALSE(texts.StartScrollingHitTextActivity(anchor, hit));
    EXPECT_TRUE(texts.StartScrollingHitTextActivity({AddRect({})}, hit));  // somebody else
    EXPECT_TRUE(texts.StartScrollingHealingTextActivity(anchor, 5));

    anchor.Value->Owner().SetPosition({50, 60, 0});
    texts.OnUpdate(Length() / 2);
    EXPECT_EQ(View().Owner().Position(), glm::vec3(50, 60, 0));
    // A little more than the second half, so that rounding can't keep the texts alive. With them
    // gone their places are free again.
    texts.OnUpdate(Length() / 2 + 0.01f);
    texts.OnUpdate(0);
    EXPECT_TRUE(texts.StartScrollingHitTextActivity(anchor, hit));
}

TEST_F(CombatTextTest, StaysWhereSomebodyHasVanished) {
    auto& him = anchor.Value->Owner();
    him.SetPosition({50, 60, 0});
    texts.StartScrollingHitTextActivity(anchor, {.Damage = 5});
    // He moves and vanishes between two updates, so the text has never followed him to 900 and
    // must stay at 60. In the second round he is back, and the text still doesn't go after him.
    // Two quarters of its life leave it showing throughout.
    him.SetPosition({50, 900, 0});
    for (const bool isShown : {false, true}) {
        him.SetActive(isShown);
        texts.OnUpdate(Length() / 4);
        EXPECT_EQ(View().Owner().Position(), glm::vec3(50, 60, 0));
    }
}

TEST_F(CombatTextTest, AddsUpWhatHitsSomebodyInTheSameMoment) {
    // Lists the texts in the order in which they are found below `root`; the expectations rely on
    // that order as well as on the words.
    const auto shown = [&] {
        std::vector<ScrollingCombatTextViewV2*> views;
        root->Owner().GetComponentsInChildren(views);
        std::vector<std::string> lines;
        for (const auto* view : views) lines.push_back(view->Text->Text());
        return lines;
    };
    const auto hit = [&](std::int32_t damage, DamageElement element, bool critical = false) {
        texts.StartScrollingHitTextActivity(
            anchor, {.Damage = damage, .DamageElement = element, .Critical = critical});
    };
    hit(0, DamageElement::Physical);
    hit(12, DamageElement::Physical);
    hit(5, DamageElement::Poison);
    hit(30, DamageElement::Physical, true);
    texts.OnUpdate(0.05f);
    hit(20, DamageElement::Physical);
    hit(30, DamageElement::Physical, true);
    // The physical hits of 0, 12 and 20 make one -32, though the last came 0.05 s later. Poison
    // isn't mixed with them, and the two critical hits stay apart even though they are equal.
    EXPECT_THAT(shown(), ElementsAre("-32", "-5", "-30!", "-30!"));

    RectTransformRefComp other;
    other.Value = AddRect({});
    texts.StartScrollingHitTextActivity(other, {.Damage = 7});
    texts.OnUpdate(Length() / 2);
    // Half a life later the moment is over: this 1 gets its own text and doesn't turn -32 into
    // -33. The 7 stays apart because it belongs to another anchor.
    hit(1, DamageElement::Physical);
    EXPECT_THAT(shown(), ElementsAre("-32", "-5", "-30!", "-30!", "-7", "-1"));
}

TEST_F(FeedbackTest, EffectGrowsOnceWithWhoWearsIt) {
    configuration::VisualEffectsViewConfiguration config;
    config.Entries = {{"fire", TemplateAsset("templates/Effects/fire")}};
    SceneObjectPool<VisualEffectView> pool("[Effects]");
    VisualEffectsSys effects(pool, config);
    const auto boss = engine::SceneObject::Create("Boss");
    boss->SetLocalScale(glm::vec3(2));
    const auto fire = effects.SpawnVisualEffect("fire", {.Parent = boss, .Scale = 3});
    // 2 from the boss times 3 from the call. Counting the boss twice would give 12.
    EXPECT_EQ(fire.Get()->Transform()->LossyScale(), glm::vec3(6));
}

TEST_F(FeedbackTest, EffectsPlayToTheirEndAndAreUsedAgain) {
    configuration::VisualEffectsViewConfiguration config;
    config.Entries = {{"Hit", TemplateAsset("templates/Effects/hit"), 2},
                      {"fire", TemplateAsset("templates/Effects/fire")}};
    SceneObjectPool<VisualEffectView> pool("[Effects]");
    VisualEffectsSys effects(pool, config);
    // The frame is stepped before the effects, so the system looks at what has happened in the
    // scene up to then. Rounding in the sum may add one step.
    auto run = [&](float seconds) {
        for (float time = 0; time < seconds; time += 0.1f) {
            around.Run(1, 0.1f);
            effects.OnUpdate(0.1f);
        }
    };

    // Names are matched without regard to case or surrounding spaces: the entry is called "Hit",
    // and "hit" finds it further down.
    const auto hit = effects.SpawnVisualEffect(" HIT ", {{}, {1, 2, 3}, {1, 0, 0, 0}, 3});
    const auto object = hit.Get()->Transform();
    EXPECT_EQ(object->Position(), glm::vec3(1, 2, 3));
    // The entry's own 2 times the 3 of the call.
    EXPECT_EQ(object->LossyScale(), glm::vec3(6));
    const auto burning = effects.SpawnVisualEffect("fire", {});
    const auto briefly = effects.SpawnVisualEffect("fire", {}, 0.5f);
    // Three seconds see the hit play to its end and the second fire run into its limit of 0.5 s.
    // The first fire has no limit and must still burn.
    run(3);
    EXPECT_FALSE(hit);
    EXPECT_FALSE(briefly);
    EXPECT_TRUE(burning);
    EXPECT_FALSE(object->ActiveInHierarchy());
    // The very same object comes back: it was only hidden when its effect ended, not destroyed.
    EXPECT_EQ(effects.SpawnVisualEffect("hit", {}).Get()->Transform(), object);

    // Whoever burns may be gone at any moment.
    const auto enemy = engine::SceneObject::Create("enemy");
    const auto onEnemy = effects.SpawnVisualEffect("fire", {enemy});
    enemy->Destroy();
    // The effect's parent is gone, and updating must cope with that and end the activity.
    run(0.2f);
    EXPECT_FALSE(onEnemy);

    EXPECT_FALSE(effects.SpawnVisualEffect("fyre", {}));
    // Asking again for an unknown name fails quietly: the log below holds a single line for both
    // calls.
    EXPECT_FALSE(effects.SpawnVisualEffect("fyre", {}));
    EXPECT_THAT(log.lines, ElementsAre(testing::HasSubstr("Visual effect with name fyre was not found")));
    effects.Dispose();
    EXPECT_FALSE(burning);
    pool.Dispose();
}

TEST_F(FeedbackTest, ShortEffectsOfAKindShareOneObject) {
    configuration::VisualEffectsViewConfiguration config;
    config.Entries = {{"hit", TemplateAsset("templates/Effects/hit"), 2},
                      {"fire", TemplateAsset("templates/Effects/fire")}};
    SceneObjectPool<VisualEffectView> pool("[Effects]");
    VisualEffectsSys effects(pool, config);
    const auto objects = [] {
        std::vector<engine::ParticleEffect*> all;
        engine::SceneSystem::Get().Root().GetComponentsInChildren(all, true);
        return all.size();
    };
    effects.ShowVisualEffect("hit", {{}, {1, 2, 3}});
    // The count after the first hit is the measure, not the number 1, since a template may hold
    // more than one ParticleEffect.
    const auto one = objects();
    for (int i = 0; i < 5; ++i) effects.ShowVisualEffect("hit", {{}, {1, 2, 3}});
    EXPECT_EQ(objects(), one);
    effects.Dispose();
    pool.Dispose();
}

TEST_F(FeedbackTest, AShotsMarkerLiesWhereAWallOrTheHeroStopsIt) {
    namespace Layers = configuration::Constants::Layers;
    configuration::VisualEffectsViewConfiguration config;
    config.Entries = {{"warning", TemplateAsset("templates/Effects/warning")}};
    SceneObjectPool<VisualEffectView> pool("[Effects]");
    VisualEffectsSys effects(pool, config);
    DestinationTrajectorySys markers;
    // The boxes are 2 wide, so the side facing the shooter lies 1 before the centre: a wall at 8
    // stops a shot at 7, and one at 6 stops it at 5.
    const auto build = [](int layer, const glm::vec3& place) {
        const auto box = engine::SceneObject::Create("box");
        box->SetLayer(layer);
        box->SetPosition(place);
        box->AddComponent<engine::BoxCollider>(glm::vec3(0), glm::vec3(2));
        engine::Physics::Get().SyncTransforms();
    };
    const auto shooter = engine::SceneObject::Create("shooter");
    const auto mark = effects.SpawnVisualEffect("warning", {});
    const auto place = mark.Get()->Transform();
    build(Layers::LayerWall, {0, 0, 8});
    build(Layers::LayerWall, {6, 0, 0});
    const Activity marking = markers.StartDestinationTrajectoryActivity(mark, shooter, 0);
    // The marker is in place as soon as the activity starts, without an update.
    EXPECT_LT(glm::distance(place->Position(), glm::vec3(0, 0, 7)), 0.01f);
    shooter->SetForward({1, 0, 0});
    markers.OnUpdate(0);
    EXPECT_LT(glm::distance(place->Position(), glm::vec3(5, 0, 0)), 0.01f);
    // The hero steps between the shooter and the wall. Being nearer, his box now decides: 3 - 1 =
    // 2.
    build(Layers::LayerPlayer, {3, 0, 0});
    markers.OnUpdate(0);
    EXPECT_LT(glm::distance(place->Position(), glm::vec3(2, 0, 0)), 0.01f);
    marking.Dispose();
    // The marking has taken over the effect: ending the one ends the other.
    EXPECT_FALSE(mark);
    effects.Dispose();
    pool.Dispose();
}

TEST_F(FeedbackTest, TheCameraJumpsToWhomItFollowsAndThenEases) {
    const auto rig = engine::SceneObject::Create("rig");
    rig->SetPosition({3, 10, 0});
    // The rig is 10 up and looks down at 45 degrees, so it sees the ground 10 ahead of itself.
    // That is why it stands at 10 for a hero at 20.
    rig->SetForward({0, -1, 1});
    CameraFollowSys camera(rig);
    const auto hero = engine::SceneObject::Create("hero"), other = engine::SceneObject::Create("other");
    const Activity before = camera.StartActivity(other);
    hero->SetPosition({7, 0, 20});
    // There is one to follow at a time: starting with the hero ends the activity for the other.
    // The rig jumps at once, without an update.
    const Activity following = camera.StartActivity(hero);
    EXPECT_FALSE(before);
    EXPECT_NEAR(rig->Position().z, 10, 1e-4f);  // looks at the hero from behind
    hero->SetPosition({7, 0, 30});
    camera.OnUpdate(0.1f);
    // Halfway from 10 to its new goal 20 after 0.1 s. Sideways it doesn't follow at all: the hero
    // is at 7 and the rig stays at 3.
    EXPECT_NEAR(rig->Position().z, 15, 1e-4f);
    EXPECT_EQ(rig->Position().x, 3);
    // The limits hold for the point looked at, not for the rig: no further than 22 puts the rig at
    // 22 - 10 = 12, and no nearer than 33 puts it at 23. A whole second is enough to arrive.
    camera.StopAt({}, 22);
    camera.OnUpdate(1);
    EXPECT_NEAR(rig->Position().z, 12, 1e-4f);
    camera.StopAt(33, {});
    camera.OnUpdate(1);
    EXPECT_NEAR(rig->Position().z, 23, 1e-4f);
    // Both limits can't be kept here, and the far one wins: 22 - 10 = 12 again.
    camera.StopAt(33, 22);  // a room that is shorter than the picture
    camera.OnUpdate(1);
    EXPECT_NEAR(rig->Position().z, 12, 1e-4f);
    camera.StopAt({}, {});
    camera.OnUpdate(1);
    EXPECT_NEAR(rig->Position().z, 20, 1e-4f);
    following.Dispose();
    camera.OnUpdate(1);
    EXPECT_NEAR(rig->Position().z, 20, 1e-4f);
}

TEST_F(FeedbackTest, OneShakeAtATimeAndTheCameraComesBack) {
    const auto camera = engine::SceneObject::Create("camera");
    configuration::ConstantsTable constants;
    ShakeCameraSys shakes(camera, constants);
    // Throwing the returned activity away doesn't end the shake. The test steps only the frame
    // from here on, never `shakes` itself.
    shakes.StartShakeCameraActivity(CameraShakeSource::CriticalHit);
    around.Run(1, 0.05f);
    EXPECT_NE(camera->LocalPosition(), glm::vec3(0));
    const Activity boss = shakes.StartShakeCameraActivity(CameraShakeSource::BossKilled);  // dropped
    around.Run(3, 0.1f);
    EXPECT_FALSE(boss);
    EXPECT_EQ(camera->LocalPosition(), glm::vec3(0));

    shakes.StartShakeCameraActivity(CameraShakeSource::BossKilled);
    around.Run(1, 0.05f);
    // Stopped in the middle of a shake, the camera must still be put back, in its place as well as
    // in its rotation.
    shakes.Dispose();
    EXPECT_EQ(camera->LocalPosition(), glm::vec3(0));
    EXPECT_EQ(camera->LocalRotation(), glm::quat(1, 0, 0, 0));
}

}  // namespace
}  // namespace game
