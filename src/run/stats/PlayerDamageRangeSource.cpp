/*
 * Works out the hero's damage against a target from equipment, weapon and ability bonuses. What
 * depends on the target's kinds is gathered by SumFor. Nothing is drawn by chance, so equal
 * bonuses and kinds give equal damage.
 */
#include "run/stats/PlayerDamageRangeSource.h"

#include "configuration/constants/Constants.h"
#include "engine/core/Format.h"
#include "engine/core/Numbers.h"

namespace game {
namespace {

using configuration::AdditionalDamageTarget;

// The values of all kinds that the target is, added to `start`.
template <class T>
T SumFor(AdditionalDamageTarget target, const PlayerDamageRangeSource::ByTarget<T>& values, T start) {
    // The kinds are bit flags: a target of two kinds collects both values, and a kind without an
    // entry adds nothing.
    for (const auto kind : configuration::Constants::AdditionalDamageFlags) {
        if (!(static_cast<int>(target) & static_cast<int>(kind))) continue;
        if (const T* value = values.Find(kind)) start += *value;
    }
    return start;
}

}  // namespace

int32_t PlayerDamageRangeSource::GetFullDamage(AdditionalDamageTarget target) const {
    const auto additional = static_cast<float>(SumFor(target, _additional, 0));
    const float factor = SumFor(target, _bonuses.AdditionalFactor, 1.0f);
    const float boosted = _bonuses.DamageBoostModifiers * static_cast<float>(_damageEquipment) + additional;
    // Equipment 100, boost 1.5 and 10 additional points make 160; modifier 1.5, weapon 1 and
    // factor 1.25 make 300; a DamageValue of 5 ends at 305. With DamageModifiers at 0, only
    // DamageValue remains.
    return engine::Ceiling(factor * (_damageWeaponModifier * (_bonuses.DamageModifiers * boosted)) +
                           static_cast<float>(_bonuses.DamageValue));
}

std::string PlayerDamageRangeSource::Log(AdditionalDamageTarget target) const {
    return engine::Format("Equipment: {0}, Boosts: {1}, Ring: {2}, Modifiers: {3}, Weapon: {4}",
                          _damageEquipment, _bonuses.DamageBoostModifiers, SumFor(target, _additional, 0),
                          _bonuses.DamageModifiers, _damageWeaponModifier);
}

int32_t PlayerDamageRangeSource::BoostedAbilitiesDamage() const {
    return engine::Ceiling(_bonuses.DamageBoostModifiers * static_cast<float>(_damageEquipment));
}

}  // namespace game
