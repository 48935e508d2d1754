#pragma once

namespace game {

// One number that a figure is measured by. Whoever uses it reads it anew each time.
class IValueSource {
public:
    virtual ~IValueSource() = default;
    virtual float Value() const = 0;
};

class ValueComp final : public IValueSource {
public:
    explicit ValueComp(float value = 0) : _value(value) {}
    float Value() const override { return _value; }
    void SetValue(float value) { _value = value; }

private:
    float _value;
};

// Metres per second, or degrees per second for what turns.
using ISpeedSource = IValueSource;
using SpeedComp = ValueComp;

// Seconds between two shots of the hero.
using IAttackSpeedSource = IValueSource;
using AttackSpeedComp = ValueComp;

// The chance to evade a hit, from 0 to 1.
using IEvasionSource = IValueSource;
using EvasionComp = ValueComp;

}  // namespace game
