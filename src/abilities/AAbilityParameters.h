#pragma once
#include <span>
#include <string>

#include "engine/core/TypeInfo.h"

namespace game {

// The values of an ability at one level, read from the rules. The abilities service owns them; nobody changes
// them.
class AAbilityParameters {
public:
    virtual ~AAbilityParameters() = default;

    // The most telling value as a short text: "25%". Rotating swords have none and throw a GameError.
    virtual std::string MainValue() const = 0;

protected:
    // Both cut off what is behind the point.
    static std::string AsInteger(float value);
    static std::string AsPercents(float value);
    [[noreturn]] static std::string NoMainValue();
};

// Parameters that make such changes to the hero.
template <class... Modifiers>
class AModifyingParameters : public AAbilityParameters, public Modifiers... {};

}  // namespace game
