#pragma once
#include <cstdint>

// Single values of a run, written by the journey and read by everybody.
namespace game {

struct FloatComponent {
    float Value = 1;
};

// While anything protects the hero, every hit on him is refused.
struct IgnoreDamageComp {
    std::int32_t IgnoreDamage = 0;  // so many things do; each ends by itself
    float Time = 0;                 // seconds
};

struct XpComp {
    std::int32_t Val = 0;
};

}  // namespace game
