#include "abilities/AAbilityParameters.h"

#include "engine/core/Format.h"
#include "engine/core/GameError.h"
#include "engine/core/Numbers.h"

namespace game {

std::string AAbilityParameters::AsInteger(float value) {
    return engine::Format("{0}", engine::Truncate(value));
}

std::string AAbilityParameters::AsPercents(float value) {
    // In single precision: 0.29 gives 29, in double precision it would be 28.
    return engine::Format("{0}%", engine::Truncate(value * 100.0f));
}

std::string AAbilityParameters::NoMainValue() {
    throw engine::GameError("These abilities have no main value");
}

}  // namespace game
