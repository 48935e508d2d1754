#include "configuration/rules/ValueTypes.h"

namespace configuration {

DESCRIPTION(StringsWithWeight::Entry, Value, Weight)
DESCRIPTION(StringsWithWeight, Entries)
DESCRIPTION(DevilProbability, Hits, Probability)
DESCRIPTION(MaterialDropSettings, EnemiesRange, CountRange)
DESCRIPTION(DebugItemConfig, Item, Rarity, Level)
DESCRIPTION(CohortBinding, Spend, Cohort)
DESCRIPTION(CohortInApp, Cohort, InApp)

}  // namespace configuration
