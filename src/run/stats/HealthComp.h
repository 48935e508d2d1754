#pragma once
#include <cstdint>

namespace game {

// The health of somebody who can be hit.
class HealthComp final {
public:
    int32_t Hp() const { return _hp; }
    void SetHp(int32_t hp) { _hp = hp; }
    int32_t MaxHp() const { return _maxHp; }
    void SetMaxHp(int32_t maxHp) { _maxHp = maxHp; }
    float Ratio() const {
        return static_cast<float>(_hp) / static_cast<float>(_maxHp);
    }  // no number while the maximum is 0
    bool Dead() const { return _hp < 1; }

private:
    int32_t _hp = 0;
    int32_t _maxHp = 0;
};

}  // namespace game
