/*
 * Holds the saved running counts for analytics: upgrades by kind, fuses, spends, and raid starts,
 * completions and tries by raid index.
 */
#pragma once
#include <cstdint>
#include <optional>
#include <string>

#include "engine/core/Describe.h"
#include "engine/core/OrderedMap.h"

namespace game {

struct AnalyticsSnapshot {
    int32_t UpgradesWeapon = 0;
    int32_t UpgradesArmor = 0;
    int32_t UpgradesRings = 0;
    int32_t UpgradesPets = 0;
    int32_t UpgradesBracelets = 0;
    int32_t UpgradesLockets = 0;
    int32_t Fuses = 0;
    int64_t FuseTimestamp = 0;
    // Without a value there is no run id, which an empty string would not show.
    std::optional<std::string> RunId;
    engine::OrderedMap<int32_t, int32_t> RaidStarts;  // by raid index
    engine::OrderedMap<int32_t, int32_t> RaidCompletions;
    engine::OrderedMap<int32_t, int32_t> RaidTries;
    // Apart from RaidTries, so tries of one raid index can be counted separately in each map.
    engine::OrderedMap<int32_t, int32_t> RaidTriesHardmode;
    int32_t Spends = 0;
};

DESCRIBE(AnalyticsSnapshot, UpgradesWeapon, UpgradesArmor, UpgradesRings, UpgradesPets, UpgradesBracelets,
         UpgradesLockets, Fuses, FuseTimestamp, RunId, RaidStarts, RaidCompletions, RaidTries,
         RaidTriesHardmode, Spends)

}  // namespace game
