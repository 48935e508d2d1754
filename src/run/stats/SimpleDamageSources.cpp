/*
 * Holds the longer methods of the simple damage sources: a draw between two bounds, a constant,
 * and another source's damage times a factor.
 */
#include "run/stats/SimpleDamageSources.h"

#include "engine/core/Numbers.h"
#include "engine/services/Platform.h"

namespace game {

// Each bound is rounded up after the factor: 1.5 to 3.2 times 2 gives 3 and 7, so 3 to 6 can be
// drawn.
SimpleDamageRangeSource::SimpleDamageRangeSource(const configuration::FloatInterval& damage, float factor)
    : SimpleDamageRangeSource(engine::Ceiling(damage.From * factor), engine::Ceiling(damage.To * factor)) {}

std::int32_t SimpleDamageRangeSource::GetFullDamage(AdditionalDamageTarget) const {
    return engine::Platform::Current().Random->Range(_from, _to);
}

std::string SimpleDamageRangeSource::Log(AdditionalDamageTarget) const {
    return "From: " + std::to_string(_from) + ", To: " + std::to_string(_to);
}

std::string ConstantDamageRangeSource::Log(AdditionalDamageTarget) const {
    return "Constant: " + std::to_string(_damage);
}

std::int32_t FactorDamageRangeSource::GetFullDamage(AdditionalDamageTarget target) const {
    // Rounds after multiplying, and asks the source anew on each call.
    return engine::Round(_factor * static_cast<float>(_source->GetFullDamage(target)));
}

std::string FactorDamageRangeSource::Log(AdditionalDamageTarget target) const {
    return _source->Log(target) + " Factor: " + engine::FormatNumber(_factor);
}

}  // namespace game
