#include "configuration/builders/AbilitiesConfigurationBuilder.h"

#include <utility>

namespace configuration {

AbilitiesConfiguration AbilitiesConfigurationBuilder::Build(const AbilitiesTable& source) {
    using Ability = AbilitiesConfiguration::Ability;
    std::vector<Ability> abilities;
    for (const auto& row : source.Abilities) {
        Ability& ability = abilities.emplace_back();
        ability.AbilityKey = row.AbilityId;
        ability.Rarity = engine::ParseEnum<Ability::Type>(row.Type).value_or(Ability::Type::Minor);
        ability.Icon = row.Icon;
        ability.WeightStart = row.WeightStart;
        ability.WeightLevelUp = row.WeightLevelUp;
        ability.WeightAngel = row.WeightAngel;
        ability.WeightDevil = row.WeightDevil;
        ability.WeightRoulette = row.WeightRoulette;
        ability.Excludes = row.Excludes;
        ability.UnlocksAfter = row.UnlocksAfter;
        // The first empty level ends the list, whatever stands behind it.
        for (const std::string* level :
             {&row.L1, &row.L2, &row.L3, &row.L4, &row.L5, &row.L6, &row.L7, &row.L8, &row.L9, &row.L10}) {
            if (level->empty()) break;
            ability.Parameters.push_back(*level);
        }
        ability.Description = row.Description;
        ability.LocalizationKey = row.LocalizationKey;
        ability.IsCommon = row.IsCommon;
        ability.ForcePauseMenu = row.ForcePauseMenu;
        ability.AppearVisualEffect = row.AppearVisualEffect;
        ability.AppearVisualEffectDuration = row.AppearVisualEffectDuration;
        ability.ParametersDescription = row.ParametersDescription;
    }
    return AbilitiesConfiguration(std::move(abilities));
}

}  // namespace configuration
