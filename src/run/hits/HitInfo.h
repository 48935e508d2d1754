#pragma once
#include <cstdint>
#include <glm/vec3.hpp>

#include "run/stats/DamageReductionComp.h"
#include "run/stats/IDamageRangeSource.h"

namespace game {

enum class DamageElement { Physical, Fire, Poison, Bolt };

// One hit on its way to somebody. Lives only as long as the call: the source isn't owned.
class HitInfo {
public:
    // A fixed damage, never critical.
    HitInfo(std::int32_t damage, DamageType type, DamageElement element)
        : Type(type), Element(element), _rawDamage(damage) {}
    // Draws whether it is critical.
    HitInfo(const IDamageRangeSource& source, float damageFactor, DamageType type, DamageElement element,
            const glm::vec3& direction = glm::vec3(0));

    bool Critical = false;
    DamageType Type;
    DamageElement Element;
    glm::vec3 Direction{0};  // in which it flew; zero when it didn't

    // Before the target's reduction.
    std::int32_t GetFullDamage(IDamageRangeSource::AdditionalDamageTarget target) const;

private:
    std::int32_t _rawDamage = 0;
    const IDamageRangeSource* _source = nullptr;
    float _damageFactor = 1;
    float _criticalRoll = 0;
};

}  // namespace game
