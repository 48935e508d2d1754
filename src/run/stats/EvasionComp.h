#pragma once

namespace game {

// The chance to evade a hit, from 0 to 1.
class IEvasionSource {
public:
    virtual ~IEvasionSource() = default;
    virtual float Value() const = 0;
};

class EvasionComp final : public IEvasionSource {
public:
    float Value() const override { return _value; }
    void SetValue(float value) { _value = value; }

private:
    float _value = 0;
};

}  // namespace game
