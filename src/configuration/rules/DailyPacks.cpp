#include "configuration/rules/DailyPacks.h"

#include "configuration/rules/RowNote.h"

namespace configuration {

DESCRIPTION(DailyPacksTable::DailyPack, NOTE(Name, RowNameNote), LocKey, Type, Reward, InAppName, TierName,
            PackTitle)
DESCRIPTION(DailyPacksTable, NOTE(DailyPacks, "DailyPacks"))
DESCRIPTION(DailyPacksConfiguration, DailyPacks)
DESCRIPTION(DailyPacksNewTable::DailyPackNew, NOTE(Name, RowNameNote), LocKey, Reward, InAppName, PackName,
            LotIndex, Ladder, StepIndex, GemsCost, IsFree)
DESCRIPTION(DailyPacksNewTable::Ladder, NOTE(Name, RowNameNote), Duration, RaidIndex)
DESCRIPTION(DailyPacksNewTable, NOTE(DailyPacksNew, "DailyPacksNew"), NOTE(Ladders, "Ladders"))
DESCRIPTION(DailyPacksNewConfiguration, DailyPacksNew, Ladders)
DESCRIPTION(OfferPacksTable::OfferPack, NOTE(Name, RowNameNote), LocKey, Reward, InAppName)
DESCRIPTION(OfferPacksTable, NOTE(OfferPacks, "OfferPacks"))

}  // namespace configuration
