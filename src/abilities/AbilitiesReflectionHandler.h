#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "configuration/rules/PlayerAbilityId.h"
#include "configuration/rules/PlayerCharacteristic.h"
#include "engine/core/TypeInfo.h"

namespace game {

class AAbilityParameters;

// A parameters class, as the program knows it.
struct AbilityParametersType {
    std::string_view Name;
    std::vector<engine::Member> Values;
    std::vector<configuration::PlayerCharacteristic> Characteristics;  // those it changes, each once
    std::unique_ptr<AAbilityParameters> (*Make)();

    // A number that texts can show. Letter case and blanks around the name don't matter; nothing for the main
    // value and for what is no number.
    std::optional<float> Extract(const AAbilityParameters& parameters, std::string_view name) const;
};

// What follows from the table of abilities in PlayerAbilityId.h.
struct AbilitiesReflectionHandler {
    using PlayerAbilityId = configuration::PlayerAbilityId;
    using PlayerCharacteristic = configuration::PlayerCharacteristic;

    static const AbilityParametersType& GetParametersTypeForAbilityId(PlayerAbilityId ability);
    static const std::vector<PlayerCharacteristic>& GetCharacteristicsAffectedByAbility(
        PlayerAbilityId ability);

    // From a name in any letter case. Numbers are no names.
    static std::optional<PlayerAbilityId> FindAbility(std::string_view name);
};

}  // namespace game
