/*
 * Describes the pet row and its two containers; a new field of Pet needs an entry here as well.
 */
#include "configuration/rules/Pets.h"

#include "configuration/rules/RowNote.h"

namespace configuration {

DESCRIPTION(PetsTable::Pet, NOTE(Name, RowNameNote), View, MovementSpeed, AngularSpeed, AttacksPerPhase,
            AttackDuration, ProjectileBehaviour, ProjectileView, AttackPostEffect)
DESCRIPTION(PetsTable, NOTE(Pets, "Pets"))
DESCRIPTION(PetsConfiguration, Pets)

}  // namespace configuration
