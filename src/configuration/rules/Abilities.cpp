/*
 * Builds the lookups of the abilities and their presets and describes their fields for reading and
 * writing. Each constructor moves its rows in and then calls Derive, which fills a lookup with
 * pointers to those rows. Whoever changes the rows later has to call Derive again, or the pointers
 * may dangle. A row without its key stops the work with a GameError.
 */
#include "configuration/rules/Abilities.h"

#include <utility>

#include "configuration/rules/RowKey.h"
#include "configuration/rules/RowNote.h"
#include "engine/core/GameError.h"
#include "engine/core/Json.h"

namespace configuration {

DESCRIPTION(AbilitiesTable::Ability::ParameterDescription, Description, ValueTemplate)
DESCRIPTION(AbilitiesTable::Ability, NOTE(AbilityId, RowNameNote), Icon, Kind, WeightStart, WeightLevelUp,
            WeightAngel, WeightDevil, WeightRoulette, ForcePauseMenu, Excludes, UnlocksAfter, Type,
            Description, ParametersDescription, L1, L2, L3, L4, L5, L6, L7, L8, L9, L10, LocalizationKey,
            AppearVisualEffect, AppearVisualEffectDuration, IsCommon)
DESCRIPTION(AbilitiesTable, NOTE(Abilities, "Abilities"))
DESCRIPTION(AbilitiesConfiguration::Ability, AbilityKey, Rarity, Icon, Kind, WeightStart, WeightLevelUp,
            WeightAngel, WeightDevil, WeightRoulette, Excludes, UnlocksAfter, Parameters, Description,
            LocalizationKey, IsCommon, ForcePauseMenu, AppearVisualEffect, AppearVisualEffectDuration,
            ParametersDescription)
DESCRIPTION(AbilitiesConfiguration, Abilities)
DESCRIPTION(AbilitiesPresetsTable::AbilityPreset, NOTE(Name, RowNameNote), PresetName, Ability, Level)
DESCRIPTION(AbilitiesPresetsTable, NOTE(AbilitiesPresets, "AbilitiesPresets"))
DESCRIPTION(AbilitiesPresetsConfiguration, NOTE(AbilitiesPresets, engine::Required))

bool AbilitiesConfiguration::Ability::Hidden() const {
    // One positive weight is enough to be offered. An ability with all weights at 0 still isn't
    // hidden when ForcePauseMenu is set.
    return WeightStart <= 0 && WeightLevelUp <= 0 && WeightAngel <= 0 && WeightDevil <= 0 &&
           WeightRoulette <= 0 && !ForcePauseMenu;
}

AbilitiesConfiguration::AbilitiesConfiguration(std::vector<Ability> abilities)
    : Abilities(std::move(abilities)) {
    // Runs after the move, because the pointers must lead to the member and not to the parameter.
    Derive();
}

void AbilitiesConfiguration::Derive() {
    // Emptied first, so that Derive can be repeated without keeping pointers to former rows.
    AbilitiesLookup.clear();
    for (const Ability& ability : Abilities) {
        if (ability.AbilityKey.empty()) throw engine::GameError("An ability has no AbilityKey");
        AbilitiesLookup.Add(RowKey(ability.AbilityKey), &ability);
    }
}

AbilitiesPresetsConfiguration::AbilitiesPresetsConfiguration(
    engine::OrderedMap<std::string, AbilitiesPresetsTable::AbilityPreset> abilitiesPresets)
    : AbilitiesPresets(std::move(abilitiesPresets)) {
    Derive();
}

void AbilitiesPresetsConfiguration::Derive() {
    AbilitiesPresetsLookup.clear();
    for (const auto& [name, preset] : AbilitiesPresets) {
        if (preset.PresetName.empty())
            throw engine::GameError("Ability preset " + name + " has no PresetName");
        // Rows are gathered by PresetName, not by their own name: rows "a" and "b" with the
        // PresetName "x" become one entry "x" with two pointers. The name is used as written,
        // without RowKey.
        AbilitiesPresetsLookup[preset.PresetName].push_back(&preset);
    }
}

}  // namespace configuration
