/*
 * Saves the steps made in each achievement, as a list of ids with their counts.
 */
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Describe.h"

namespace game {

struct AchievementsSnapshot {
    struct Entry {
        std::string Id;
        int32_t Steps = 0;
    };

    // No value differs from an empty list.
    std::optional<std::vector<Entry>> Entries;
};

DESCRIBE(AchievementsSnapshot::Entry, Id, Steps)
DESCRIBE(AchievementsSnapshot, Entries)

}  // namespace game
