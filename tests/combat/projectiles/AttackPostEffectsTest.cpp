/*
 * Checks what is left behind when a projectile ends: scattered projectiles, hatched enemies and
 * zones of damage. Apply puts the reason of the end into a shared place and hands it to the effect
 * group. What the group spawns goes through callbacks that only write lists, so the tests count
 * entries there, or the damage noted by the targets.
 */
#include <gmock/gmock.h>

#include "combat/ShootingRange.h"
#include "combat/projectiles/AttackPostEffectSystemGroup.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/view/AudioConfiguration.h"
#include "framework/TestContext.h"
#include "services/AudioSystem.h"

namespace game {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;
using enum ProjectileExpirationReason;

// Lets an AudioSystem be built without any sound. Music and sounds share one volume and one mute
// flag, so setting either changes both.
class Silence final : public IAudioController {
public:
    Volume& VolumeMusic() override { return _volume; }
    Volume& VolumeSounds() override { return _volume; }
    Flag& MuteSounds() override { return _mute; }
    Flag& MuteMusic() override { return _mute; }
    void PlaySound(const configuration::AudioClipBinding&, float) override {}
    void StopSound(const configuration::AudioClipBinding&) override {}
    void PlayMusic(const configuration::AudioClipBinding&) override {}
    std::shared_ptr<framework::IDisposable> PlaySoundLooped(const configuration::AudioClipBinding&,
                                                            float) override {
        return nullptr;
    }

private:
    Volume _volume{1};
    Flag _mute{true};
};

class AttackPostEffectsTest : public testing::Test {
protected:
    // Runs after all members are initialised, including place, which is declared last. The
    // callback keeps only the point that a scattered projectile is sent to; nothing really flies.
    AttackPostEffectsTest() {
        range.EffectLooks.Entries = {};
        rules.Projectiles.Behaviours.Add("chips", {.Name = "chips", .Archetype = "Horizontal"});
        place.Damage = std::make_shared<ConstantDamageRangeSource>(5);
        place.TargetMask = Layers::MaskPlayer;
        place.SpawnProjectile = [this](auto&, auto& to, auto&, auto&, auto*) { scattered.push_back(to); };
    }
    // Ends the effects that are still running while the members they use are alive.
    ~AttackPostEffectsTest() override { effects.Dispose(); }

    void Apply(const AttackPostEffectSystemGroup::Effect& effect, ProjectileExpirationReason reason) {
        place.End.Reason = reason;
        // Targets may have been placed just before, and physics queries see their colliders there
        // only after the transforms are synchronised.
        engine::Physics::Get().SyncTransforms();
        effects.ApplyPostEffect(effect, place);
    }

    // An empty folder for the range to read from. It comes first, so it exists before the range
    // and is removed after it.
    engine::TemporaryFolder nothing;
    ShootingRange range{engine::ContentFolder(nothing.Path())};
    framework::CapturedLog log;
    Silence silence;
    configuration::AudioConfiguration sounds;
    AudioSystem audio{silence, sounds, engine::Random(1)};
    configuration::LogicalConfiguration rules;
    std::vector<std::string> spawned;
    std::vector<glm::vec3> scattered;
    // Built from range, audio and rules, so it has to be declared after them; it is then also
    // destroyed before them.
    AttackPostEffectSystemGroup effects{
        range.Targets, range.Effects, audio, rules, "", [this](const std::string& enemy, const glm::vec3&) {
            spawned.push_back(enemy);
        }};
    AttackPostEffectPlace place;
};

TEST_F(AttackPostEffectsTest, WhatScattersOrHatchesDoesSoOnlyWhereNobodyWasHit) {
    // The name is written "Chips" while the table has "chips": the lookup doesn't depend on case.
    const AttackPostEffectSystemGroup::Effect chips{
        .Archetype = "Shrapnel", .Projectile = "Chips", .Radius = 3, .ProjectileAmount = 4};
    const AttackPostEffectSystemGroup::Effect egg{.Archetype = "Spawn", .SpawnEnemy = "bat"};
    place.End.Direction = {1, 0, 0};
    // A hit target yields nothing, the other two reasons yield four chips and one bat each, hence
    // 8 and 2. Entry 0 is the first chip after the obstacle and entry 4 the first after the
    // lifetime ran out.
    for (const auto reason : {HitTarget, HitObstacle, Lifetime}) {
        Apply(chips, reason);
        Apply(egg, reason);
    }
    EXPECT_THAT(spawned, ElementsAre("bat", "bat"));
    ASSERT_THAT(scattered, SizeIs(8));
    EXPECT_EQ(scattered[0].x, -3);  // back from the wall
    EXPECT_EQ(scattered[4].x, 0);   // and from where it would have gone
}

TEST_F(AttackPostEffectsTest, ABurningPlaceHurtsUntilItIsOver) {
    const auto hero = range.AddTarget("Player", {0.5f, 0, 0});
    const auto away = range.AddTarget("Player", {4, 0, 0});
    // Unlike the scattering effects, a zone does appear where a target was hit.
    Apply({.Archetype = "DamageZone", .DamageZoneRadius = 1, .DamageZoneDuration = 0.5f}, HitTarget);
    for (int i = 0; i < 10; ++i) effects.OnUpdate(0.1f);
    // Updates of 0.1 s over 0.5 s give five rounds of damage, or four if the added floats pass the
    // end early. The updates go on for a full second, so a zone that stayed too long would exceed
    // this.
    EXPECT_THAT(hero->Damages.size(), testing::AllOf(testing::Ge(4u), testing::Le(5u)));
    EXPECT_THAT(away->Damages, IsEmpty());
}

TEST_F(AttackPostEffectsTest, AnEffectThatLeadsToItselfEnds) {
    const AttackPostEffectSystemGroup::Effect endless{
        .Name = "endless", .Archetype = "Shrapnel", .Projectile = "chips", .ProjectileAmount = 8};
    // Replaces the recorder with one that applies the same effect again from within itself.
    // Without a stop this would recurse forever.
    place.SpawnProjectile = [&](auto&, auto& to, auto&, auto&, auto*) {
        scattered.push_back(to);
        Apply(endless, Lifetime);  // as with projectiles that end at once
    };
    Apply(endless, Lifetime);
    // Only the outermost effect scatters. One more level would already make it 8 + 8 * 8 = 72.
    EXPECT_THAT(scattered, SizeIs(8));
    // An unknown projectile is reported in the log under the name of the effect, and nothing is
    // thrown.
    Apply({.Name = "lost", .Archetype = "Shrapnel", .Projectile = "nothing", .ProjectileAmount = 1},
          Lifetime);
    EXPECT_THAT(log.lines, testing::Contains(HasSubstr("lost scatters unknown")));
}

}  // namespace
}  // namespace game
