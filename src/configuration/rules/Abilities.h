#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "configuration/rules/ValueTypes.h"
#include "engine/core/Describe.h"
#include "engine/core/OrderedMap.h"

namespace configuration {

// What an ability is about. Players know it by its colour.
enum class AbilityKind { Shots, Fire, Ice, Poison, Lightning, Strength, Life, Defence, Revenge };
DESCRIBE_ENUM(AbilityKind, Shots, Fire, Ice, Poison, Lightning, Strength, Life, Defence, Revenge)

// The sheet of abilities.
struct AbilitiesTable {
    struct Ability {
        // How one parameter of the ability is shown.
        struct ParameterDescription {
            std::string Description;
            std::string ValueTemplate;
        };

        std::string AbilityId;
        std::string Icon;
        AbilityKind Kind = AbilityKind::Shots;
        float WeightStart = 0;
        float WeightLevelUp = 0;
        float WeightAngel = 0;
        float WeightDevil = 0;
        float WeightRoulette = 0;
        bool ForcePauseMenu = false;
        std::vector<std::string> Excludes;
        int32_t UnlocksAfter = 0;
        std::string Type;  // Minor or Major
        std::string Description;
        std::vector<ParameterDescription> ParametersDescription;
        std::string L1, L2, L3, L4, L5, L6, L7, L8, L9, L10;  // parameters by level
        std::string LocalizationKey;
        std::string AppearVisualEffect;
        float AppearVisualEffectDuration = 0;
        bool IsCommon = false;
    };

    std::vector<Ability> Abilities;
};

// What the hero can pick up in a run.
struct AbilitiesConfiguration {
    struct Ability {
        enum class Type { Minor, Major };

        std::string AbilityKey;
        Type Rarity = Type::Minor;
        std::string Icon;
        AbilityKind Kind = AbilityKind::Shots;
        float WeightStart = 0;
        float WeightLevelUp = 0;
        float WeightAngel = 0;
        float WeightDevil = 0;
        float WeightRoulette = 0;
        std::vector<std::string> Excludes;    // keys of abilities that can't be held together with this one
        int32_t UnlocksAfter = 0;             // raid after which the ability can be offered
        std::vector<std::string> Parameters;  // one text per level, level 1 first
        std::string Description;
        std::string LocalizationKey;
        bool IsCommon = false;
        bool ForcePauseMenu = false;  // shown in the pause menu even when never offered
        std::string AppearVisualEffect;
        float AppearVisualEffectDuration = 0;
        std::vector<AbilitiesTable::Ability::ParameterDescription> ParametersDescription;

        int32_t MaximumLevel() const { return static_cast<int32_t>(Parameters.size()); }

        // True when the ability is never offered.
        bool Hidden() const;
    };

    std::vector<Ability> Abilities;

    // By key, trimmed and in lower case; the first ability of a key wins. Points into `Abilities`.
    engine::OrderedMap<std::string, const Ability*> AbilitiesLookup;

    AbilitiesConfiguration() = default;
    explicit AbilitiesConfiguration(std::vector<Ability> abilities);
    AbilitiesConfiguration(AbilitiesConfiguration&&) = default;
    AbilitiesConfiguration& operator=(AbilitiesConfiguration&&) = default;

    void Derive();
};

// Named sets of abilities at given levels.
struct AbilitiesPresetsTable {
    struct AbilityPreset {
        std::string Name;
        std::string PresetName;
        std::string Ability;
        int32_t Level = 0;
    };

    std::vector<AbilityPreset> AbilitiesPresets;
};

struct AbilitiesPresetsConfiguration {
    engine::OrderedMap<std::string, AbilitiesPresetsTable::AbilityPreset> AbilitiesPresets;

    // The rows of each preset. Points into `AbilitiesPresets`.
    engine::OrderedMap<std::string, std::vector<const AbilitiesPresetsTable::AbilityPreset*>>
        AbilitiesPresetsLookup;

    AbilitiesPresetsConfiguration() = default;
    explicit AbilitiesPresetsConfiguration(
        engine::OrderedMap<std::string, AbilitiesPresetsTable::AbilityPreset> abilitiesPresets);
    AbilitiesPresetsConfiguration(AbilitiesPresetsConfiguration&&) = default;
    AbilitiesPresetsConfiguration& operator=(AbilitiesPresetsConfiguration&&) = default;

    void Derive();
};

DESCRIBED(AbilitiesTable::Ability::ParameterDescription)
DESCRIBED(AbilitiesTable::Ability)
DESCRIBED(AbilitiesTable)
DESCRIBE_ENUM(AbilitiesConfiguration::Ability::Type, Minor, Major)
DESCRIBED(AbilitiesConfiguration::Ability)
DESCRIBED(AbilitiesConfiguration)
DESCRIBED(AbilitiesPresetsTable::AbilityPreset)
DESCRIBED(AbilitiesPresetsTable)
DESCRIBED(AbilitiesPresetsConfiguration)

}  // namespace configuration
