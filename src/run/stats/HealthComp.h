#pragma once
#include <cstdint>

namespace game {

// The health of somebody who can be hit.
class IHealthComponent {
public:
    virtual ~IHealthComponent() = default;

    virtual int32_t Hp() const = 0;
    virtual void SetHp(int32_t hp) = 0;
    virtual int32_t MaxHp() const = 0;
    virtual void SetMaxHp(int32_t maxHp) = 0;
    virtual float Ratio() const = 0;  // no number while the maximum is 0
    virtual bool Dead() const = 0;
};

class HealthComp final : public IHealthComponent {
public:
    int32_t Hp() const override { return _hp; }
    void SetHp(int32_t hp) override { _hp = hp; }
    int32_t MaxHp() const override { return _maxHp; }
    void SetMaxHp(int32_t maxHp) override { _maxHp = maxHp; }
    float Ratio() const override { return static_cast<float>(_hp) / static_cast<float>(_maxHp); }
    bool Dead() const override { return _hp < 1; }

private:
    int32_t _hp = 0;
    int32_t _maxHp = 0;
};

}  // namespace game
