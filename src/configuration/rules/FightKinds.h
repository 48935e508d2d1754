#pragma once
#include "engine/core/Describe.h"

// What hits whom. Documents and sheets hold the members by name, odd spellings included.
namespace configuration {

enum class EnemyType { Solid, Melee, Ghost, Flying, Hollow };
DESCRIBE_ENUM(EnemyType, Solid, Melee, Ghost, Flying, Hollow);

// clang-format off
enum class AdditionalDamageTarget {
    None = 0, Flying = 1, Ground = 2, Melee = 4, Ranged = 8, Common = 16, Boss = 32
};
// clang-format on
DESCRIBE_FLAGS(AdditionalDamageTarget, None, Flying, Ground, Melee, Ranged, Common, Boss);

enum class DamageReductionType { Any, Collisions, Projectiles };
DESCRIBE_ENUM(DamageReductionType, Any, Collisions, Projectiles);

enum class HealingModifierType { Any, Hearts, LevelUp };
DESCRIBE_ENUM(HealingModifierType, Any, Hearts, LevelUp);

}  // namespace configuration
