#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "configuration/rules/Interval.h"
#include "configuration/rules/ItemKinds.h"
#include "engine/core/Describe.h"

// Small records that several tables use in their cells.
namespace configuration {

struct StringsWithWeight {
    struct Entry {
        std::string Value;
        float Weight = 0;
    };

    std::vector<Entry> Entries;

    // A weighted random text. Fails when there are no entries.
    const std::string& PeekRandom(engine::IRandom& random) const;
};

// The chance that a devil shows up after so many hits taken.
struct DevilProbability {
    int32_t Hits = 0;
    float Probability = 0;
};

// A drop during a raid: the enemies over which it is spread and its amount.
struct MaterialDropSettings {
    IntegerInterval EnemiesRange;
    IntegerInterval CountRange;
};

struct DebugItemConfig {
    std::string Item;
    ItemRarity Rarity = ItemRarity::Common;
    int32_t Level = 0;
};

// The cohort that a player belongs to from a level of spending on.
struct CohortBinding {
    int32_t Spend = 0;
    int32_t Cohort = 0;
};

// The in-app product that replaces another from a cohort on.
struct CohortInApp {
    int32_t Cohort = 0;
    std::string InApp;
};

DESCRIBED(StringsWithWeight::Entry)
DESCRIBED(StringsWithWeight)
DESCRIBED(DevilProbability)
DESCRIBED(MaterialDropSettings)
DESCRIBED(DebugItemConfig)
DESCRIBED(CohortBinding)
DESCRIBED(CohortInApp)

}  // namespace configuration
