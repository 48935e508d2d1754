/*
 * Binds the wish rewards to the "WishRewards" sheet, whose row names go into Name.
 */
#include "configuration/rules/WishRewards.h"

#include "configuration/rules/RowNote.h"

namespace configuration {

DESCRIPTION(WishRewardsTable::WishReward, NOTE(Name, RowNameNote), Index, Offset, Reward)
DESCRIPTION(WishRewardsTable, NOTE(WishRewards, "WishRewards"))
DESCRIPTION(WishRewardsConfiguration, WishRewards)

}  // namespace configuration
