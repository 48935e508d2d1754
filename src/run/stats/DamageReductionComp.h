#pragma once
#include "configuration/rules/FightKinds.h"
#include "run/stats/ATypedComponent.h"

namespace game {

// How a hit arrives.
enum class DamageType { Default, Projectile, Collision };

// What is taken off a hit: first points, then a share of 0 to 1.
class IDamageReductionSource {
public:
    virtual ~IDamageReductionSource() = default;
    virtual float GetAbsoluteValue(DamageType type) const = 0;
    virtual float GetMultiplier(DamageType type) const = 0;
};

class DamageReductionComp final
    : public ATypedComponent<IDamageReductionSource, DamageType, configuration::DamageReductionType> {
private:
    float GetCombined(DamageType type, const Sums& sums) const override;
};

}  // namespace game
