/*
 * Lists the described fields of leagues and bots and ties their lists to the sheets.
 */
#include "configuration/rules/Leaderboards.h"

#include "configuration/rules/RowNote.h"

namespace configuration {

// League and Bot use Id as the row name, where other tables use Name.
DESCRIPTION(LeaderboardsTable::League, NOTE(Id, RowNameNote), NameKey, Icon, Type, NextLeaguePoints,
            PreviousLeaguePoints, DurationDays, NextLeagueAwards, CurrentLeagueAwards, Participators)
DESCRIPTION(LeaderboardsTable::Bot, NOTE(Id, RowNameNote), Index, Type, League, TargetScore, StartsAfter,
            Steps, RandomScorePerStep)
DESCRIPTION(LeaderboardsTable, NOTE(Leagues, "Leaderboards"), NOTE(Bots, "LeaderboardBots"))
DESCRIPTION(LeaderboardsConfiguration, Raids, Tavern, RaidBots, TavernBots)

}  // namespace configuration
