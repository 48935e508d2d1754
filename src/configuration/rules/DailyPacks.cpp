/*
 * Describes the fields of the pack tables and builds the lookups that group packs by tier, pack
 * name and ladder. Each configuration takes over its maps first and then runs Derive, which checks
 * the packs and stores pointers to them in the lookups. The lookups are not among the described
 * fields, so code that fills a configuration field by field has to call Derive afterwards.
 */
#include "configuration/rules/DailyPacks.h"

#include <utility>

#include "configuration/rules/RowKey.h"
#include "configuration/rules/RowNote.h"
#include "engine/core/GameError.h"
#include "engine/core/Json.h"

namespace configuration {

DESCRIPTION(DailyPacksTable::DailyPack, NOTE(Name, RowNameNote), LocKey, Type, Reward, InAppName, TierName,
            PackTitle)
DESCRIPTION(DailyPacksTable, NOTE(DailyPacks, "DailyPacks"))
DESCRIPTION(DailyPacksConfiguration, NOTE(DailyPacks, engine::Required))
DESCRIPTION(DailyPacksNewTable::DailyPackNew, NOTE(Name, RowNameNote), LocKey, Reward, InAppName, PackName,
            LotIndex, Ladder, StepIndex, GemsCost, IsFree)
DESCRIPTION(DailyPacksNewTable::Ladder, NOTE(Name, RowNameNote), Duration, RaidIndex)
DESCRIPTION(DailyPacksNewTable, NOTE(DailyPacksNew, "DailyPacksNew"), NOTE(Ladders, "Ladders"))
DESCRIPTION(DailyPacksNewConfiguration, NOTE(DailyPacksNew, engine::Required),
            NOTE(Ladders, engine::Required))
DESCRIPTION(OfferPacksTable::OfferPack, NOTE(Name, RowNameNote), LocKey, Reward, InAppName)
DESCRIPTION(OfferPacksTable, NOTE(OfferPacks, "OfferPacks"))

DailyPacksConfiguration::DailyPacksConfiguration(
    engine::OrderedMap<std::string, DailyPacksTable::DailyPack> dailyPacks)
    : DailyPacks(std::move(dailyPacks)) {
    Derive();
}

// Clears both lookups first, so it can run again after the packs change. Within a tier, packs keep
// the order in which the map yields them. A throw leaves the lookups partly filled.
void DailyPacksConfiguration::Derive() {
    DailyPacksTiersLookup.clear();
    WeeklyPacksTiersLookup.clear();
    for (const auto& [name, pack] : DailyPacks) {
        if (pack.TierName.empty()) throw engine::GameError("Daily pack " + name + " has no TierName");
        if (pack.Type == DailyPacksType::daily) DailyPacksTiersLookup[pack.TierName].push_back(&pack);
        if (pack.Type == DailyPacksType::weekly) WeeklyPacksTiersLookup[pack.TierName].push_back(&pack);
    }
}

DailyPacksNewConfiguration::DailyPacksNewConfiguration(
    engine::OrderedMap<std::string, DailyPacksNewTable::DailyPackNew> dailyPacksNew,
    engine::OrderedMap<std::string, DailyPacksNewTable::Ladder> ladders)
    : DailyPacksNew(std::move(dailyPacksNew)), Ladders(std::move(ladders)) {
    Derive();
}

// Works in two passes: packs are first gathered under the RowKey of their ladder, then each ladder
// takes its list. Both sides go through RowKey, so spellings that it maps to one key meet.
void DailyPacksNewConfiguration::Derive() {
    DailyPacksTiersLookup.clear();
    LadderLookup.clear();
    Lookup packsByLadder;
    for (const auto& [name, pack] : DailyPacksNew) {
        if (pack.PackName.empty()) throw engine::GameError("Daily pack " + name + " has no PackName");
        // A pack may go without a ladder only while there are no ladders at all.
        if (pack.Ladder.empty() && !Ladders.empty()) {
            throw engine::GameError("Daily pack " + name + " has no Ladder");
        }
        DailyPacksTiersLookup[pack.PackName].push_back(&pack);
        packsByLadder[RowKey(pack.Ladder)].push_back(&pack);
    }
    for (const auto& [name, ladder] : Ladders) {
        if (ladder.Name.empty()) throw engine::GameError("Ladder " + name + " has no Name");
        // The result is keyed by the ladder's Name as written, not by its RowKey. A ladder that no
        // pack refers to gets an empty list.
        LadderLookup[ladder.Name] = packsByLadder[RowKey(ladder.Name)];
    }
}

}  // namespace configuration
