/*
 * Describes the small records used in cells and draws a text by weight.
 */
#include "configuration/rules/ValueTypes.h"

#include "engine/core/GameError.h"
#include "engine/core/IRandom.h"

namespace configuration {

DESCRIPTION(StringsWithWeight::Entry, Value, Weight)
DESCRIPTION(StringsWithWeight, Entries)
DESCRIPTION(DevilProbability, Hits, Probability)
DESCRIPTION(MaterialDropSettings, EnemiesRange, CountRange)
DESCRIPTION(DebugItemConfig, Item, Rarity, Level)
DESCRIPTION(CohortBinding, Spend, Cohort)
DESCRIPTION(CohortInApp, Cohort, InApp)

const std::string& StringsWithWeight::PeekRandom(engine::IRandom& random) const {
    if (Entries.empty()) throw engine::GameError("There is no text to pick from");
    float sum = 0;
    for (const Entry& entry : Entries) sum += entry.Weight;
    // With weights 1 and 3 the sum is 4: a draw of 0.5 takes the first entry, 2.5 the second.
    // Weights need not add up to 1.
    const float drawn = random.Range(0.0f, sum);
    float reached = 0;
    for (const Entry& entry : Entries) {
        reached += entry.Weight;
        if (reached >= drawn) return entry.Value;
    }
    // Reached when no running sum gets as far as the draw.
    return Entries.front().Value;
}

}  // namespace configuration
