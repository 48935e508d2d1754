#pragma once
#include "hero/AbilityEffects.h"
#include "hero/level_abilities/LevelAbility.h"

namespace game {

// Lets things circle around the hero, a pair for each level. What they do to whom they touch stands in the
// parameters: each element has its own.
template <class TParameters>
class CirclingAbility final : public LevelAbility {
public:
    // One of the hero's three circles, and how the things on it look.
    using Circle = Activity (IPlayerCtx::*)(const std::string& projectile, IPlayerCtx::OnHit onTouch);

    CirclingAbility(IPlayerCtx& player, PlayerAbilityId id, Circle circle, const std::string& projectile)
        : LevelAbility(player, id), _circle(circle), _projectile(projectile) {}

    void OnLevelStarted() override { Add(Held()); }
    // The earlier pairs keep their values to the end of the level.
    void OnAbilityIncreased() override { Add(1); }

private:
    void Add(std::int32_t pairs) {
        const auto* parameters = Parameters<TParameters>();
        if (!parameters) return;
        const IPlayerCtx::OnHit onTouch = [&level = Level(), parameters](HitHandler& target) {
            Touch(level, *parameters, target);
        };
        for (std::int32_t i = 0; i < pairs; ++i) (_player.*_circle)(_projectile, onTouch);
    }

    static float DamageFactor(const TParameters& with) {
        if constexpr (requires { with.SwordDamageFactor; }) {
            return with.SwordDamageFactor;
        } else if constexpr (requires { with.SphereDamageFactor; }) {
            return with.SphereDamageFactor;
        } else {
            return 0;
        }
    }
    static void Touch(ILevelCtx& level, const TParameters& with, HitHandler& target);

    Circle _circle;
    const std::string& _projectile;
};

template <class TParameters>
void CirclingAbility<TParameters>::Touch(ILevelCtx& level, const TParameters& with, HitHandler& target) {
    // Only spheres tell of their damage.
    constexpr bool Tells = requires { with.SphereDamageFactor; };
    [[maybe_unused]] constexpr std::string_view Line = Tells ? "HIT A - AD: {0} * F: {1} = {2}" : "",
                                                BoltLine = Tells ? "HIT A - ADB: {0} * F: {1} = {2}" : "";
    [[maybe_unused]] const auto hit = [&](DamageElement element) {
        return target.Hit(
            {*level.JourneyCtx().PlayerDamageRange(), DamageFactor(with), DamageType::Collision, element});
    };
    if constexpr (requires { with.BoltChance; }) {
        if (hit(DamageElement::Bolt) && Succeeds(with.BoltChance)) {
            StartBolt(level, target, with.BoltRadius, AbilityDamage(level, with.BoltDamageFactor, BoltLine),
                      with.BoltTargets);
        }
    } else if constexpr (requires { with.FlameDuration; }) {
        if (hit(DamageElement::Fire)) {
            level.StartFlameActivity(&target, AbilityDamage(level, with.FlameDamageFactor, Line),
                                     with.FlameDuration);
        }
    } else if constexpr (requires { with.FreezeChance; }) {
        if (hit(DamageElement::Physical) && Succeeds(with.FreezeChance)) {
            level.FreezeTarget(&target, with.FreezeDuration);
        }
    } else if constexpr (requires { with.PoisonDamageFactor; }) {
        if (hit(DamageElement::Poison)) {
            level.StartPoisonActivity(&target, AbilityDamage(level, with.PoisonDamageFactor, Line));
        }
    }
    // Shields hurt nobody.
}

}  // namespace game
