/*
 * Describes the fields of the battle pass sheets and of the configuration made of them. The sheet
 * names "BattlePass" and "BattlePassReward" are also the member names of the configuration, though
 * the table's own members are in the plural.
 */
#include "configuration/rules/BattlePass.h"

#include "configuration/rules/RowNote.h"

namespace configuration {

DESCRIPTION(BattlePassesTable::BattlePass, NOTE(Name, RowNameNote), DateStart, DateEnd, InnAppForOpen,
            InnAppForAdvanced, InnAppForUpgrade, InnAppForNextSeasons, InfiniteStepReward, InfiniteStepKills,
            PopupPurchaseStep, PopupNextSeasonStep, LevelsInAdvanced, NameLocKey, DescLocKey)
DESCRIPTION(BattlePassesTable::BattlePassReward, NOTE(Name, RowNameNote), BattlePass, LevelIndex,
            KillsForNextLevel, FreeReward, PaidReward, HardForLevelSkip)
DESCRIPTION(BattlePassesTable, NOTE(BattlePasses, "BattlePass"), NOTE(BattlePassRewards, "BattlePassReward"))
DESCRIPTION(BattlePassConfiguration, BattlePass, BattlePassReward)

}  // namespace configuration
