#include "configuration/rules/Abilities.h"

#include "configuration/rules/RowNote.h"

namespace configuration {

DESCRIPTION(AbilitiesTable::Ability::ParameterDescription, Description, ValueTemplate)
DESCRIPTION(AbilitiesTable::Ability, NOTE(AbilityId, RowNameNote), Icon, WeightStart, WeightLevelUp,
            WeightAngel, WeightDevil, WeightRoulette, ForcePauseMenu, Excludes, UnlocksAfter, Type,
            Description, ParametersDescription, L1, L2, L3, L4, L5, L6, L7, L8, L9, L10, LocalizationKey,
            AppearVisualEffect, AppearVisualEffectDuration, IsCommon)
DESCRIPTION(AbilitiesTable, NOTE(Abilities, "Abilities"))
DESCRIPTION(AbilitiesConfiguration::Ability, AbilityKey, Rarity, Icon, WeightStart, WeightLevelUp,
            WeightAngel, WeightDevil, WeightRoulette, Excludes, UnlocksAfter, Parameters, Description,
            LocalizationKey, IsCommon, ForcePauseMenu, AppearVisualEffect, AppearVisualEffectDuration,
            ParametersDescription)
DESCRIPTION(AbilitiesConfiguration, Abilities)
DESCRIPTION(AbilitiesPresetsTable::AbilityPreset, NOTE(Name, RowNameNote), PresetName, Ability, Level)
DESCRIPTION(AbilitiesPresetsTable, NOTE(AbilitiesPresets, "AbilitiesPresets"))
DESCRIPTION(AbilitiesPresetsConfiguration, AbilitiesPresets)

}  // namespace configuration
