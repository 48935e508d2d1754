#pragma once
#include <memory>
#include <string_view>

namespace game {

class AAbilityParameters;
struct AbilityParametersType;

// Reads the values of one level as they stand in the rules: "flameDamageFactor:0.3; flameDuration:2". Names
// are found in any letter case, the first of equal ones counts, unknown ones are ignored. A missing value is
// 0, with a warning in the log; one that can't be read is 0.
struct AbilityParametersParser {
    static std::unique_ptr<const AAbilityParameters> Parse(const AbilityParametersType& type,
                                                           std::string_view text);
};

}  // namespace game
