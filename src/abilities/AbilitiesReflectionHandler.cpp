/*
 * Builds one description for each parameters class that the table of abilities names, with the
 * modifiers' values ahead of its own, and finds it by the ability's number. All are made on the
 * first request and kept until the program ends; abilities with the same class share one.
 * AbilitiesService hands them to the parser, then reads values through Extract and asks which
 * characteristics an ability touches.
 */
#include "abilities/AbilitiesReflectionHandler.h"

#include <algorithm>

#include "abilities/AbilityParameters.h"
#include "engine/core/GameError.h"
#include "engine/core/Text.h"

namespace game {
namespace {

using configuration::PlayerAbilityId;
using configuration::PlayerCharacteristic;

template <class T, class Modifier>
void AddModifier(AbilityParametersType& type) {
    const auto values = engine::JoinMembers<T, Modifier>({});
    type.Values.insert(type.Values.end(), values.begin(), values.end());
    if (std::ranges::find(type.Characteristics, Modifier::Changes) == type.Characteristics.end()) {
        type.Characteristics.push_back(Modifier::Changes);
    }
}

// The pointer is never read: converting it from T to its AModifyingParameters base lets the
// compiler deduce the list of modifiers.
template <class T, class... Modifiers>
AbilityParametersType Describe(const char* name, const AModifyingParameters<Modifiers...>*) {
    AbilityParametersType type{
        name, {}, {}, []() -> std::unique_ptr<AAbilityParameters> { return std::make_unique<T>(); }};
    (AddModifier<T, Modifiers>(type), ...);
    const auto own = T::OwnValues();
    type.Values.insert(type.Values.end(), own.begin(), own.end());
    return type;
}

template <class T>
const AbilityParametersType& TypeOfParameters(const char* name) {
    static const AbilityParametersType type = Describe<T>(name, static_cast<const T*>(nullptr));
    return type;
}

// By the number of the ability.
const std::vector<const AbilityParametersType*>& Types() {
#define TYPE_OF_ABILITY(name, parameters) &TypeOfParameters<parameters>(#parameters),
    // Looked up by position, so the abilities' numbers have to run from 0 without gaps, in the
    // order of PLAYER_ABILITIES.
    static const std::vector<const AbilityParametersType*> types{PLAYER_ABILITIES(TYPE_OF_ABILITY)};
#undef TYPE_OF_ABILITY
    return types;
}

}  // namespace

std::optional<float> AbilityParametersType::Extract(const AAbilityParameters& parameters,
                                                    std::string_view name) const {
    name = engine::Trim(name);
    for (const engine::Member& member : Values) {
        if (!engine::SameIgnoringCase(member.name, name)) continue;
        // The cast gives the address of the whole object, whatever base the reference names. The
        // object must be of the class described here; nothing checks that.
        const void* value = member.In(dynamic_cast<const void*>(&parameters));
        const engine::Kind kind = member.type().kind;
        if (kind == engine::Kind::Float) return *static_cast<const float*>(value);
        if (kind == engine::Kind::Int32) return static_cast<float>(*static_cast<const int32_t*>(value));
    }
    return {};
}

const AbilityParametersType& AbilitiesReflectionHandler::GetParametersTypeForAbilityId(
    PlayerAbilityId ability) {
    const auto number = static_cast<std::size_t>(ability);
    // A negative number turns into a huge size_t, so one comparison covers both ends.
    if (number >= Types().size()) throw engine::GameError("There is no ability " + engine::ToText(ability));
    return *Types()[number];
}

const std::vector<PlayerCharacteristic>& AbilitiesReflectionHandler::GetCharacteristicsAffectedByAbility(
    PlayerAbilityId ability) {
    return GetParametersTypeForAbilityId(ability).Characteristics;
}

std::optional<PlayerAbilityId> AbilitiesReflectionHandler::FindAbility(std::string_view name) {
    name = engine::Trim(name);
    for (const auto& known : engine::TypeOf<PlayerAbilityId>().As<engine::EnumInfo>().values) {
        if (engine::SameIgnoringCase(known.name, name)) return static_cast<PlayerAbilityId>(known.value);
    }
    return {};
}

}  // namespace game
