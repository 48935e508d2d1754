#pragma once

namespace game {

// Seconds between two shots of the hero.
class IAttackSpeedSource {
public:
    virtual ~IAttackSpeedSource() = default;
    virtual float Value() const = 0;
};

class AttackSpeedComp final : public IAttackSpeedSource {
public:
    float Value() const override { return _value; }
    void SetValue(float value) { _value = value; }

private:
    float _value = 0;
};

}  // namespace game
