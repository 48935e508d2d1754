#pragma once
#include "configuration/rules/FightKinds.h"
#include "run/stats/ATypedComponent.h"

namespace game {

// What heals. Spelled as everywhere in the game.
enum class HealingType { Default, Angel, Hearts, Bloodthrist, LevelUp, BigHearts };

// What is added to a healing: first points, then a share of the whole.
class IHealingBonusSource {
public:
    virtual ~IHealingBonusSource() = default;
    virtual float GetMultiplier(HealingType type) const = 0;
    virtual float GetAbsoluteValue(HealingType type) const = 0;
};

class HealingBonusComp final
    : public ATypedComponent<IHealingBonusSource, HealingType, configuration::HealingModifierType> {
private:
    float GetCombined(HealingType type, const Sums& sums) const override;
};

}  // namespace game
