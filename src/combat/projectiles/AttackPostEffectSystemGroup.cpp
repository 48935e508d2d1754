/*
 * Carries out what follows an attack: lasting damage zones, splashes, scattered pieces and new
 * enemies. ApplyPostEffect picks the method by the effect's archetype, and all but the zones are
 * done within that call. Zones live in a pool and do their damage from OnUpdate until their time
 * is over. Scattered pieces may carry a next effect, so an effect can lead back here; _underWay
 * stops one that does so while it is still scattering.
 */
#include "combat/projectiles/AttackPostEffectSystemGroup.h"

#include <algorithm>
#include <cmath>

#include "combat/feedback/VisualEffectsSys.h"
#include "combat/projectiles/Archetypes.h"
#include "configuration/constants/Constants.h"
#include "configuration/constants/Layers.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "engine/core/Describe.h"
#include "engine/core/Directions.h"
#include "engine/core/Guard.h"
#include "engine/core/Log.h"
#include "engine/services/Platform.h"
#include "run/level/ILevelTargets.h"
#include "services/AudioSystem.h"

namespace game {

class AttackPostEffectSystemGroup::DamageZoneActivity final : public virtual framework::IActivity {
public:
    std::shared_ptr<const IDamageRangeSource> Damage;
    glm::vec3 Position{0};
    float Radius = 0;
    std::uint32_t TargetMask = 0;
    framework::Lent<IVisualEffectActivity> VisualEffect;
    float Time = 0;  // seconds left

    // The time left is also the sign of life: a zone is alive only once Time is above 0, and
    // Dispose sets it back to 0.
    bool IsDisposed() const override { return Time <= 0; }
    void Dispose() override {
        Time = 0;
        Damage = nullptr;
        VisualEffect.Dispose();
    }
};

AttackPostEffectSystemGroup::AttackPostEffectSystemGroup(ILevelTargets& targets, VisualEffectsSys& effects,
                                                         AudioSystem& audio,
                                                         const configuration::LogicalConfiguration& rules,
                                                         std::string splashEffect, SpawnEnemy spawnEnemy)
    : _targets(targets),
      _visualEffects(effects),
      _audio(audio),
      _rules(rules),
      _splashEffect(std::move(splashEffect)),
      _spawnEnemy(std::move(spawnEnemy)),
      _damageZones(Add(framework::Make<framework::Pool<DamageZoneActivity>>())) {}

void AttackPostEffectSystemGroup::ApplyPostEffect(const Effect& effect, const AttackPostEffectPlace& place) {
    if (IsDisposed()) return;
// Becomes one comparison for each name in the list, so the archetype "Splash" calls Splash. A new
// effect needs a name there and a method of the same name here; an unknown archetype does nothing.
#define APPLY(Kind) \
    if (effect.Archetype == #Kind) return Kind(effect, place);
    DESCRIBE_EACH(APPLY, ATTACK_POST_EFFECTS)
}

void AttackPostEffectSystemGroup::DamageZone(const Effect& effect, const AttackPostEffectPlace& place) {
    // When the limit is reached, new zones are dropped and the old ones stay. A zone without
    // duration would count as disposed from the start.
    if (_damageZones->Count() >= MAX_DAMAGE_ZONES || effect.DamageZoneDuration <= 0) return;
    auto* zone = _damageZones->GetFreeObject();
    if (!zone) return;
    const std::string& look = effect.VFX.empty() ? "damage_zone_fire" : effect.VFX;
    zone->Damage = place.Damage;
    zone->Position = place.End.Position;
    zone->Radius = effect.DamageZoneRadius;
    zone->TargetMask = place.TargetMask;
    zone->Time = effect.DamageZoneDuration;
    // The picture is half a metre larger than the radius that hurts: a radius of 2 is shown at
    // scale 2.5.
    zone->VisualEffect = _visualEffects.SpawnVisualEffect(
        look,
        {.Position = zone->Position, .Rotation = configuration::Constants::Up, .Scale = zone->Radius + 0.5f});
}

void AttackPostEffectSystemGroup::Splash(const Effect& effect, const AttackPostEffectPlace& place) {
    const glm::vec3 position = place.End.Position;
    if (!effect.VFX.empty()) {
        _visualEffects.SpawnVisualEffect(effect.VFX, {.Position = position, .Scale = effect.SplashRadius});
    }
    // The extra ground effect is left out when the mask is exactly the enemies' one; a mask that
    // holds more than enemies still shows it.
    if (!_splashEffect.empty() && place.TargetMask != configuration::Constants::Layers::MaskEnemy) {
        _visualEffects.SpawnVisualEffect(_splashEffect, {.Position = position,
                                                         .Rotation = configuration::Constants::Up,
                                                         .Scale = effect.SplashRadius + 0.5f});
    }
    if (!effect.Sound.empty()) _audio.PlaySound(effect.Sound);
    // Needs place.Damage to be set. The callback holds place by reference, so it must not be kept
    // beyond this call.
    _targets.MakeAreaDamage(position, effect.SplashRadius, *place.Damage, 1, DamageType::Projectile,
                            DamageElement::Physical, place.TargetMask, [&place](HitHandler& target) {
                                // OnTargetHit hears only of targets whose layer is in the mask.
                                const bool isMeant = configuration::Constants::Layers::Includes(
                                    place.TargetMask, target.Owner().Layer());
                                if (isMeant && place.OnTargetHit)
                                    place.OnTargetHit(target.Owner().Position());
                            });
}

void AttackPostEffectSystemGroup::Spawn(const Effect& effect, const AttackPostEffectPlace& place) {
    // A direct hit spawns nobody; the enemy appears only where the shot met an obstacle or ran
    // out.
    if (place.End.Reason == ProjectileExpirationReason::HitTarget) return;
    _spawnEnemy(effect.SpawnEnemy, place.End.Position);
}

void AttackPostEffectSystemGroup::Shrapnel(const Effect& effect, const AttackPostEffectPlace& place) {
    if (place.End.Reason == ProjectileExpirationReason::HitTarget) return;
    // Compares addresses, so it finds the same effect and not merely an equal one.
    if (std::ranges::count(_underWay, &effect)) return ReportOnce(effect, "leads to itself at once");
    // Stays listed only while Scatter runs. Pieces that end during that call come back into this
    // method and are stopped; those that end in a later frame may scatter again.
    _underWay.push_back(&effect);
    engine::Guard("shrapnel", [&] { Scatter(effect, place); });
    _underWay.pop_back();
}

// A fan of pieces, half a circle wide, or a whole one for what is thrown. Each has an angle and a jitter
// around it, in degrees. Where the shot flew towards positive x or z, all pieces go back along that axis.
void AttackPostEffectSystemGroup::Scatter(const Effect& effect, const AttackPostEffectPlace& place) {
    if (!place.SpawnProjectile || effect.ProjectileAmount < 1) return;
    const auto* behaviour = _rules.Projectiles.Behaviours.Find(configuration::RowKey(effect.Projectile));
    if (!behaviour) return ReportOnce(effect, "scatters unknown projectiles");
    // May be null, which is no error here: the pieces then get no effect of their own.
    const auto* next = _rules.Enemies.AttackPostEffects.Find(configuration::RowKey(effect.NextPostEffect));

    const ProjectileExpiration& end = place.End;
    // Without a normal or direction these stay zero, so there is no lean and no axis is turned
    // back.
    const glm::vec3 normal = engine::NormalizedOrZero(end.Normal);
    const glm::vec3 direction = engine::NormalizedOrZero(end.Direction);
    const float spread = behaviour->ArcHeight > 0 ? 360 : 180;
    const float step = spread / static_cast<float>(effect.ProjectileAmount);
    auto& random = *engine::Platform::Current().Random;
    // Gives the range of the jitter its sign by whether the drawn number, cut to a whole one, is
    // even. With a step of 45, a draw of 7.3 becomes 7 and gives -45.
    const auto side = [&] { return static_cast<int>(random.Range(0.0f, step)) % 2 == 0 ? step : -step; };
    const auto jitter = [&](float most, float lean) {
        return (lean + random.Range(0.0f, most)) * effect.RandomCoof;
    };
    for (std::int32_t i = 1; i <= effect.ProjectileAmount; ++i) {
        const float angle = (i == 1 ? 0 : spread / static_cast<float>(i)) - step / 2;
        const float sideX = side(), sideZ = -side();
        // The normal shifts the jitter before RandomCoof scales both, so a RandomCoof of 0 removes
        // the lean too.
        const float jitterX = jitter(sideX, normal.x), jitterZ = jitter(sideZ, normal.z);
        // The two axes have separate jitters, so this isn't a unit vector and pieces don't all fly
        // equally far. With a direction of (0.7, 0, 0.7) it is (-1, 0, -1), which a Radius of 3
        // turns into a goal about 4.2 metres away.
        glm::vec3 way(direction.x > 0 ? -1 : std::cos(glm::radians(angle + jitterX)), 0,
                      direction.z > 0 ? -1 : std::sin(glm::radians(angle + jitterZ)));
        // A shot that met nothing passes on some of its motion: the same (-1, 0, -1) becomes
        // (-0.3, 0, -0.3).
        if (end.Reason == ProjectileExpirationReason::Lifetime) way += glm::vec3(direction.x, 0, direction.z);
        // Start and goal share this height, since way has no vertical part.
        const glm::vec3 from(end.Position.x, 0.5f, end.Position.z);
        place.SpawnProjectile(from, from + way * effect.Radius, *behaviour, effect.ProjectileView, next);
    }
}

void AttackPostEffectSystemGroup::ReportOnce(const Effect& effect, const char* fault) {
    // Only the first insertion succeeds, so a faulty effect is logged once however often it is
    // used. The key is the address, so effects must stay where they are in memory.
    if (_reported.insert(&effect).second) {
        engine::Log::Error("Attack post effect " + effect.Name + " " + fault);
    }
}

void AttackPostEffectSystemGroup::OnUpdate(float deltaTime) {
    if (IsDisposed()) return;
    _damageZones->Visit([&](DamageZoneActivity& zone) {
        zone.Time -= deltaTime;
        // Checked before the damage, so a zone does none in the frame in which it ends.
        if (zone.Time <= 0) return zone.Dispose();
        const auto damage = zone.Damage;  // whoever is hurt may end the zone
        _targets.MakeAreaDamage(zone.Position, zone.Radius, *damage, 1, DamageType::Collision,
                                DamageElement::Physical, zone.TargetMask, nullptr);
    });
}

}  // namespace game
