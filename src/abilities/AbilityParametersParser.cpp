#include "abilities/AbilityParametersParser.h"

#include "abilities/AAbilityParameters.h"
#include "abilities/AbilitiesReflectionHandler.h"
#include "configuration/rules/CellText.h"
#include "configuration/sheets/SheetValueParser.h"
#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"

namespace game {
namespace {

std::optional<std::string_view> FindValue(std::string_view text, std::string_view name) {
    for (const std::string_view piece : configuration::Pieces(text, ";")) {
        const auto parts = configuration::Pieces(piece, ":");
        if (parts.size() >= 2 && engine::SameIgnoringCase(engine::Trim(parts[0]), name)) {
            return engine::Trim(parts[1]);
        }
    }
    return {};
}

void WarnOfMissing(const AbilityParametersType& type, std::string_view value) {
    std::string name(value);
    name[0] = static_cast<char>(name[0] - 'A' + 'a');  // as it is written in the rules
    engine::Log::Warning(engine::Format("Parameter {0} was not found for {1}. Default value used", name,
                                        "game::" + std::string(type.Name)));
}

}  // namespace

std::unique_ptr<const AAbilityParameters> AbilityParametersParser::Parse(const AbilityParametersType& type,
                                                                         std::string_view text) {
    auto parameters = type.Make();
    void* record = dynamic_cast<void*>(parameters.get());
    for (const engine::Member& member : type.Values) {
        if (const auto value = FindValue(text, member.name)) {
            configuration::SheetValueParser::Parse(*value, member.In(record), member.type());
        } else {
            WarnOfMissing(type, member.name);
        }
    }
    return parameters;
}

}  // namespace game
