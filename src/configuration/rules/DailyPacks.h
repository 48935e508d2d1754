/*
 * Holds the packs on sale in two shapes: tables, which are plain lists of rows, and
 * configurations, which map names to the same row types and add lookups over them. The lookups
 * hold bare pointers into the configuration's own map and own nothing. They are filled by Derive,
 * which the constructors that take maps call themselves. After a default construction, or after
 * packs are added, removed or replaced, Derive must run before the lookups are used.
 */
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "configuration/rules/OfferKinds.h"
#include "engine/core/Describe.h"
#include "engine/core/OrderedMap.h"

namespace configuration {

struct DailyPacksTable {
    struct DailyPack {
        std::string Name;
        std::string LocKey;
        // Decides which of the two tier lookups receives the pack.
        DailyPacksType Type = DailyPacksType::daily;
        std::string Reward;
        std::string InAppName;
        // Must not be empty: Derive throws a GameError that names the pack.
        std::string TierName;
        std::string PackTitle;
    };

    std::vector<DailyPack> DailyPacks;
};

// Daily and weekly packs by tier.
struct DailyPacksConfiguration {
    using Lookup = engine::OrderedMap<std::string, std::vector<const DailyPacksTable::DailyPack*>>;

    engine::OrderedMap<std::string, DailyPacksTable::DailyPack> DailyPacks;

    // By tier name. Point into `DailyPacks`.
    Lookup DailyPacksTiersLookup;
    // Only tiers with at least one weekly pack have an entry, so a missing tier is a normal case
    // for a reader.
    Lookup WeeklyPacksTiersLookup;

    DailyPacksConfiguration() = default;
    explicit DailyPacksConfiguration(engine::OrderedMap<std::string, DailyPacksTable::DailyPack> dailyPacks);
    // Declaring the moves also removes the copies. A copied lookup would still point into the
    // packs of the object it was copied from.
    DailyPacksConfiguration(DailyPacksConfiguration&&) = default;
    DailyPacksConfiguration& operator=(DailyPacksConfiguration&&) = default;

    void Derive();
};

struct DailyPacksNewTable {
    struct DailyPackNew {
        std::string Name;
        std::string LocKey;
        std::string Reward;
        std::string InAppName;
        // Groups packs in DailyPacksTiersLookup, so several packs may share it; Derive refuses an
        // empty one.
        std::string PackName;
        int32_t LotIndex = 0;
        // Refers to a Ladder by name, compared through RowKey. It has to be filled as soon as the
        // configuration holds any ladder.
        std::string Ladder;
        int32_t StepIndex = 0;  // on the ladder
        int32_t GemsCost = 0;
        bool IsFree = false;
    };

    struct Ladder {
        std::string Name;
        int32_t Duration = 0;
        int32_t RaidIndex = 0;  // that opens the ladder
    };

    std::vector<DailyPackNew> DailyPacksNew;
    std::vector<Ladder> Ladders;
};

// Packs arranged in ladders.
struct DailyPacksNewConfiguration {
    using Lookup = engine::OrderedMap<std::string, std::vector<const DailyPacksNewTable::DailyPackNew*>>;

    engine::OrderedMap<std::string, DailyPacksNewTable::DailyPackNew> DailyPacksNew;
    engine::OrderedMap<std::string, DailyPacksNewTable::Ladder> Ladders;

    // By `PackName` and by ladder name. Point into `DailyPacksNew`.
    Lookup DailyPacksTiersLookup;
    // Holds one entry for each distinct ladder Name, with the packs in map order; Derive does not
    // sort them by StepIndex.
    Lookup LadderLookup;

    DailyPacksNewConfiguration() = default;
    DailyPacksNewConfiguration(
        engine::OrderedMap<std::string, DailyPacksNewTable::DailyPackNew> dailyPacksNew,
        engine::OrderedMap<std::string, DailyPacksNewTable::Ladder> ladders);
    DailyPacksNewConfiguration(DailyPacksNewConfiguration&&) = default;
    // Copies are ruled out here for the same reason as in DailyPacksConfiguration.
    DailyPacksNewConfiguration& operator=(DailyPacksNewConfiguration&&) = default;

    void Derive();
};

// Packs that the profile once sold; no section of the document holds them.
struct OfferPacksTable {
    struct OfferPack {
        std::string Name;
        std::string LocKey;
        std::string Reward;
        std::string InAppName;
    };

    std::vector<OfferPack> OfferPacks;
};

DESCRIBED(DailyPacksTable::DailyPack)
DESCRIBED(DailyPacksTable)
DESCRIBED(DailyPacksConfiguration)
DESCRIBED(DailyPacksNewTable::DailyPackNew)
DESCRIBED(DailyPacksNewTable::Ladder)
DESCRIBED(DailyPacksNewTable)
DESCRIBED(DailyPacksNewConfiguration)
DESCRIBED(OfferPacksTable::OfferPack)
DESCRIBED(OfferPacksTable)

}  // namespace configuration
