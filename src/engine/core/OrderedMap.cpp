/*
 * Holds the throw for a missing key outside the map's template.
 */
#include "engine/core/OrderedMap.h"

#include "engine/core/GameError.h"

namespace engine {

void ThrowMissingKey(std::string_view key) {
    throw GameError("There is no entry \"" + std::string(key) + "\"");
}

}  // namespace engine
