#pragma once
#include <cstdint>

// Single values of a run, written by the journey and read by everybody.
namespace game {

struct FloatComponent {
    float Value = 1;
};

// While it is set, every hit on the hero is refused.
struct IgnoreDamageComp {
    bool IgnoreDamage = false;
    float Time = 0;  // seconds
};

struct XpComp {
    std::int32_t Val = 0;
};

}  // namespace game
