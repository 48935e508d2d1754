/*
 * Binds the talent records to their two sheets; a definition row is named after its talent, a step
 * of the sequence needs no name.
 */
#include "configuration/rules/Talents.h"

#include "configuration/rules/RowNote.h"

namespace configuration {

DESCRIPTION(TalentsTable::DefinitionEntry, NOTE(Talent, RowNameNote), Tier, Icon, Ability, Rarity,
            NOTE(Valid, ValidRowNameNote))
DESCRIPTION(TalentsTable::SequenceEntry, Level, Cost, Talent)
DESCRIPTION(TalentsTable, NOTE(Definitions, "TalentDefinition"), NOTE(Sequence, "TalentSequence"))

}  // namespace configuration
