/*
 * Gives several ways to supply the attacker's side of a hit. Two classes hold their own numbers;
 * the other two wrap a source, share its ownership and ask it on every call, so they can be
 * stacked and follow its later changes. Both wrappers change the damage but pass the critical
 * values on as they are.
 */
#pragma once
#include <memory>

#include "configuration/rules/Interval.h"
#include "run/stats/IDamageRangeSource.h"

namespace game {

// A whole number drawn from `From` up to but excluding `To`.
class SimpleDamageRangeSource final : public IDamageRangeSource {
public:
    // The defaults mean no critical hits: chance 0, and a multiplier that changes nothing.
    SimpleDamageRangeSource(std::int32_t from, std::int32_t to, float criticalChance = 0,
                            float criticalMultiplier = 1)
        : _from(from), _to(to), _criticalChance(criticalChance), _criticalMultiplier(criticalMultiplier) {}

    // What the rules write, times a factor.
    SimpleDamageRangeSource(const configuration::FloatInterval& damage, float factor);

    float CriticalChance() const override { return _criticalChance; }
    float CriticalMultiplier() const override { return _criticalMultiplier; }
    // Draws anew on each call, so keep the result where one hit needs its number twice.
    std::int32_t GetFullDamage(AdditionalDamageTarget target) const override;
    std::string Log(AdditionalDamageTarget target) const override;

private:
    std::int32_t _from, _to;
    float _criticalChance, _criticalMultiplier;
};

// Always the same: abilities and hazards.
class ConstantDamageRangeSource final : public IDamageRangeSource {
public:
    explicit ConstantDamageRangeSource(std::int32_t damage) : _damage(damage) {}

    float CriticalChance() const override { return 0; }
    float CriticalMultiplier() const override { return 1; }
    std::int32_t GetFullDamage(AdditionalDamageTarget) const override { return _damage; }
    std::string Log(AdditionalDamageTarget target) const override;

private:
    std::int32_t _damage;
};

// Another source's damage times a factor.
class FactorDamageRangeSource final : public IDamageRangeSource {
public:
    // The source must not be null: the methods use it unchecked.
    FactorDamageRangeSource(std::shared_ptr<const IDamageRangeSource> source, float factor)
        : _source(std::move(source)), _factor(factor) {}

    float CriticalChance() const override { return _source->CriticalChance(); }
    // Not scaled, since the damage already carries the factor: 10 times 1.5 is 15, and a critical
    // multiplier of 2 makes it 30, not 45.
    float CriticalMultiplier() const override { return _source->CriticalMultiplier(); }
    std::int32_t GetFullDamage(AdditionalDamageTarget target) const override;
    std::string Log(AdditionalDamageTarget target) const override;

private:
    std::shared_ptr<const IDamageRangeSource> _source;
    float _factor;
};

// Another source's damage, or none while it is switched off, for tests.
class DisableDamageRangeDecorator final : public IDamageRangeSource {
public:
    explicit DisableDamageRangeDecorator(std::shared_ptr<const IDamageRangeSource> source)
        : _source(std::move(source)) {}

    // Read on each call, so a change counts from the next question on, for everybody who shares
    // this object.
    bool Disabled = false;

    float CriticalChance() const override { return _source->CriticalChance(); }
    float CriticalMultiplier() const override { return _source->CriticalMultiplier(); }
    std::int32_t GetFullDamage(AdditionalDamageTarget target) const override {
        // While disabled the source is not asked, so a random one draws no number.
        return Disabled ? 0 : _source->GetFullDamage(target);
    }
    std::string Log(AdditionalDamageTarget target) const override {
        return (Disabled ? "DISABLED " : "") + _source->Log(target);
    }

private:
    std::shared_ptr<const IDamageRangeSource> _source;
};

}  // namespace game
