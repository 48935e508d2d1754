/*
 * Describes promotions and their conditions; there is no separate configuration type, because
 * LogicalConfiguration holds the same PromotionsTable as the sheets.
 */
#include "configuration/rules/Promotions.h"

#include "configuration/rules/RowNote.h"

namespace configuration {

DESCRIPTION(PromotionsTable::GameplayConditionDefinition, Type, Arguments)
DESCRIPTION(PromotionsTable::Entry, NOTE(Id, RowNameNote), Group, Icon, Dialog, Rewards, Discount, Duration,
            CostHard, CostSoft, CostInApp, Loops, RelativeTimeOffset, RelativeCondition,
            AvailabilityConditions, ActivationConditions, BlockCondition)
DESCRIPTION(PromotionsTable, NOTE(Promotions, "Promotions"))

}  // namespace configuration
