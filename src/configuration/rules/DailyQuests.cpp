/*
 * Describes the fields of the daily quest tables and their configuration, with no logic of its
 * own. GoalKinds.h is included because the header only declares DQParameterAmount, and its
 * enumerators are known only from there.
 */
#include "configuration/rules/DailyQuests.h"

#include "configuration/rules/GoalKinds.h"
#include "configuration/rules/RowNote.h"

namespace configuration {

DESCRIPTION(DailyQuestsTable::DailyQuest, NOTE(Name, RowNameNote), Enabled, Index, RaidIndex)
DESCRIPTION(DailyQuestsTable::DailyQuestStep, NOTE(Name, RowNameNote), Group, TargetParam, Description,
            TargetParamCountForComplete, Scores, Enabled, Index, Reward, Bonus)
DESCRIPTION(DailyQuestsTable::DailyQuestsReward, NOTE(Name, RowNameNote), Group, Scores, Reward)
DESCRIPTION(DailyQuestsTable, NOTE(DailyQuests, "DailyQuests"), NOTE(DailyQuestSteps, "DailyQuestSteps"),
            NOTE(DailyQuestsRewards, "DailyQuestsRewards"))
DESCRIPTION(DailyQuestsConfiguration, DailyQuests, DailyQuestSteps, DailyQuestsReward)

}  // namespace configuration
