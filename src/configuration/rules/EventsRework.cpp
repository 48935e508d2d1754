/*
 * Lists the fields of the event types under which their data is described, and ties the two row
 * lists to their sheets.
 */
#include "configuration/rules/EventsRework.h"

#include "configuration/rules/RowNote.h"

namespace configuration {

// A field added to a struct needs an entry here too. The member Events goes with the sheet
// "EventsRework", so the two names differ.
DESCRIPTION(EventsReworkTable::EventsRework, NOTE(Name, RowNameNote), AnalyticsIndex, Background, GemsCost,
            Raid, TimestampOrigin, TimestampStartOffset, DurationSec, FreeTry, Enabled, NameLocKey,
            DescriptionLocKey, UnlockAfterRaidIndex, Tilesets, RandomLevelsPerTileset, Rewards,
            EventSplashBackground, EventSplashDescLocKey)
DESCRIPTION(EventsReworkTable::EventsReworkStages, NOTE(Name, RowNameNote), EventId, StagesInTileSet, Rewards)
DESCRIPTION(EventsReworkTable, NOTE(Events, "EventsRework"), NOTE(EventStages, "EventsReworkStages"))
DESCRIPTION(EventsReworkConfiguration, EventsRework, EventsReworkStages)

}  // namespace configuration
