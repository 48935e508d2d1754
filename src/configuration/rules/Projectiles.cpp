/*
 * Describes the projectile behaviour row and its two containers. The sheet list carries the note
 * "ProjectileBehaviours", while the finished section is listed as plain Behaviours.
 */
#include "configuration/rules/Projectiles.h"

#include "configuration/rules/RowNote.h"

namespace configuration {

DESCRIPTION(ProjectilesTable::Behaviour, NOTE(Name, RowNameNote), Archetype, Collisions, Speed, ArcHeight,
            MeteorSpawnTime, MeteorRadius, CloudRadius, CloudLifetime, AngleStep, ObstacleBounce, SectorWidth,
            SectorHeight, AngularSpeed, Period, Amplitude, ChildSpawnTime, ChildView, ChildRadialSpeed,
            ChildAttackAngles, ChildRadius, ChildDuration)
DESCRIPTION(ProjectilesTable, NOTE(Behaviours, "ProjectileBehaviours"))
DESCRIPTION(ProjectilesConfiguration, Behaviours)

}  // namespace configuration
