#pragma once
#include <cstdint>

#include "run/stats/ValueComp.h"

namespace configuration {
struct ConstantsTable;
}

namespace game {

class AbilitiesService;
class DamageReductionComp;
class HealingBonusComp;
class HealthComp;
class PlayerAbilitiesComp;
class PlayerDamageRangeSource;

// Computes a stat of the hero anew from the abilities that he holds in a run. The journey does so for each
// characteristic that a change of his abilities affects.

// hpValue: the hero's health without any ability. Keeps the share of health that he has; the first time he is
// healthy.
void Update(HealthComp& health, const PlayerAbilitiesComp& abilities, const AbilitiesService& service,
            int32_t hpValue);
// reloadTime: of the weapon, in seconds.
void Update(AttackSpeedComp& attackSpeed, const PlayerAbilitiesComp& abilities,
            const AbilitiesService& service, float reloadTime);
void Update(PlayerDamageRangeSource& damage, const PlayerAbilitiesComp& abilities,
            const AbilitiesService& service, const configuration::ConstantsTable& constants);
void Update(HealingBonusComp& healing, const PlayerAbilitiesComp& abilities, const AbilitiesService& service);
void Update(EvasionComp& evasion, const PlayerAbilitiesComp& abilities, const AbilitiesService& service);
void Update(DamageReductionComp& reduction, const PlayerAbilitiesComp& abilities,
            const AbilitiesService& service);

// What stages pay to a hero with these abilities.
int32_t RaisedPay(int32_t coins, const PlayerAbilitiesComp& abilities, const AbilitiesService& service);

}  // namespace game
