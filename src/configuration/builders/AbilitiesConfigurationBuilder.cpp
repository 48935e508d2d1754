#include "configuration/builders/AbilitiesConfigurationBuilder.h"

#include <utility>

#include "engine/core/CopyMembers.h"

namespace configuration {

AbilitiesConfiguration AbilitiesConfigurationBuilder::Build(const AbilitiesTable& source) {
    using Ability = AbilitiesConfiguration::Ability;
    std::vector<Ability> abilities;
    for (const auto& row : source.Abilities) {
        Ability& ability = abilities.emplace_back();
        engine::CopyMembers(ability, row);
        ability.AbilityKey = row.AbilityId;
        ability.Rarity = engine::ParseEnum<Ability::Type>(row.Type).value_or(Ability::Type::Minor);
        // The first empty level ends the list, whatever stands behind it.
        for (const std::string* level :
             {&row.L1, &row.L2, &row.L3, &row.L4, &row.L5, &row.L6, &row.L7, &row.L8, &row.L9, &row.L10}) {
            if (level->empty()) break;
            ability.Parameters.push_back(*level);
        }
    }
    return AbilitiesConfiguration(std::move(abilities));
}

}  // namespace configuration
