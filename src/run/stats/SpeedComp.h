#pragma once

namespace game {

// Metres per second, or degrees per second for what turns.
class ISpeedSource {
public:
    virtual ~ISpeedSource() = default;
    virtual float Value() const = 0;
};

class SpeedComp final : public ISpeedSource {
public:
    explicit SpeedComp(float value = 0) : _value(value) {}
    float Value() const override { return _value; }
    void SetValue(float value) { _value = value; }

private:
    float _value;
};

}  // namespace game
