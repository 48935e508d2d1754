/*
 * Computes the low-health bonus and lays it over damage and evasion whenever they are read.
 */
#include "journey/hero/LowHealthDecorators.h"

#include <algorithm>

#include "abilities/AbilitiesService.h"
#include "abilities/AbilityParameters.h"
#include "engine/core/Numbers.h"

namespace game {

float LowHealthBonus::Value() const {
    const auto* parameters = _service.GetParameters<HealthPercentageBonusParameters>(_ability, _abilities);
    // The maximum is 0 for a moment during a reset, and there is no share of health to speak of.
    if (!parameters || _health->MaxHp() < 1) return 0;
    // With a maximum bonus of 0.4 and a quarter of his health left he gets 0.4 x 0.75 = 0.3.
    return parameters->MaximumBonus * (1 - _health->Ratio());
}

std::int32_t DamageRangeAbilityDecorator::GetFullDamage(AdditionalDamageTarget target) const {
    return engine::Round((_bonus.Value() + 1) * static_cast<float>(_source->GetFullDamage(target)));
}

std::string DamageRangeAbilityDecorator::Log(AdditionalDamageTarget target) const {
    return _source->Log(target) + ", RAGE: " + engine::FormatNumber(_bonus.Value() + 1);
}

float EvasionAbilityDecorator::Value() const {
    // An evasion of 0.9 with a bonus of 0.3 stops at 1.
    return std::clamp(_source->Value() + _bonus.Value(), 0.0f, 1.0f);
}

}  // namespace game
