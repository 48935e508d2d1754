#pragma once
#include <cstdint>

#include "engine/core/Describe.h"

namespace game {

struct ExperienceSnapshot {
    int32_t Experience = 0;
    bool Workaround30Level = false;  // the one-time cap has been applied
};

DESCRIBE(ExperienceSnapshot, Experience, Workaround30Level)

}  // namespace game
