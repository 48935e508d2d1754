/*
 * Describes the fields of the debug presets and of the two containers that hold them. The sheet
 * row and the configuration share the Preset type, so its single description serves both.
 */
#include "configuration/rules/DebugPresets.h"

#include "configuration/rules/RowNote.h"

namespace configuration {

DESCRIPTION(DebugPresetsTable::Preset, NOTE(Name, RowNameNote), PlayerLevel, Weapon, Armor, Ring1, Ring2,
            Bracelet, Locket, Pet1, Pet2, WeaponRarity, ArmorRarity, Ring1Rarity, Ring2Rarity, BraceletRarity,
            LocketRarity, Pet1Rarity, Pet2Rarity, WeaponLevel, ArmorLevel, Ring1Level, Ring2Level,
            BraceletLevel, LocketLevel, Pet1Level, Pet2Level, Talents, Hero, HeroLevel)
DESCRIPTION(DebugPresetsTable, NOTE(DebugPresets, "DebugPresets"))
DESCRIPTION(DebugPresetsConfiguration, DebugPresets)

}  // namespace configuration
