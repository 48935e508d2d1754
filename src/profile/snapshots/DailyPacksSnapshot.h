/*
 * Saves the daily and weekly packs with their purchase marks, the moments that govern them, and
 * the free packs already taken.
 */
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Describe.h"
#include "profile/snapshots/TakenPackSnapshot.h"

namespace game {

struct DailyPacksSnapshot {
    struct Entry {
        std::string Id;
        bool Purchased = false;
    };

    // Both lists are optional, so packs that were never set up differ from an empty selection.
    std::optional<std::vector<Entry>> Daily;
    std::optional<std::vector<Entry>> Weekly;
    int64_t DailyResetsIn = 0;  // a moment, like the next two
    int64_t WeeklyResetsIn = 0;
    int64_t BecameAvailable = 0;
    std::vector<TakenPackSnapshot> DailyTaken;  // free packs, by tier
    std::vector<TakenPackSnapshot> WeeklyTaken;
};

DESCRIBE(DailyPacksSnapshot::Entry, Id, Purchased)
DESCRIBE(DailyPacksSnapshot, Daily, Weekly, DailyResetsIn, WeeklyResetsIn, BecameAvailable, DailyTaken,
         WeeklyTaken)

}  // namespace game
