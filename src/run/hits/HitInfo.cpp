/*
 * Works out a hit's damage before reduction. The critical roll is drawn once, at construction, but
 * the amount is asked of the source at each GetFullDamage call, so the source must outlive the
 * hit.
 */
#include "run/hits/HitInfo.h"

#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/services/Platform.h"

namespace game {

HitInfo::HitInfo(const IDamageRangeSource& source, float damageFactor, DamageType type, DamageElement element,
                 const glm::vec3& direction)
    : Type(type),
      Element(element),
      Direction(direction),
      _source(&source),
      _damageFactor(damageFactor),
      _criticalRoll(engine::Platform::Current().Random->Range(0.0f, 1.0f)) {
    // With a chance of 0.25, a roll of 0.2 is critical and one of 0.6 isn't.
    Critical = source.CriticalChance() >= _criticalRoll;
}

std::int32_t HitInfo::GetFullDamage(IDamageRangeSource::AdditionalDamageTarget target) const {
    // Without a source the damage is fixed, whatever Critical says.
    if (!_source) return _rawDamage;
    const float multiplier = Critical ? _source->CriticalMultiplier() : 1;
    const float damage = _damageFactor * (multiplier * static_cast<float>(_source->GetFullDamage(target)));
    if (engine::Log::Minimum() == engine::LogLevel::Log) {
        const float chance = _source->CriticalChance();
        const auto critical =
            chance > 0 ? engine::Format(", Critical [{0}/{1}]: {2}", _criticalRoll, chance, multiplier) : "";
        engine::Log::Info(engine::Format("HIT {0}, F: {1}{2} = {3}", _source->Log(target), _damageFactor,
                                         critical, damage));
    }
    // Rounds up: 10 from the source, doubled as critical, times a factor of 0.33 is 6.6, so 7.
    return engine::Ceiling(damage);
}

}  // namespace game
