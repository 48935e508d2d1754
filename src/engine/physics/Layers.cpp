/*
 * Holds one list of layer names for the whole program and turns names into numbers and masks.
 */
#include "engine/physics/Layers.h"

#include <algorithm>

#include "engine/core/GameError.h"

namespace engine {

namespace {

std::vector<std::string>& Names() {
    // Filled with empty names on first use, so that lookups work before SetNames.
    static std::vector<std::string> names(Layers::Count);
    return names;
}

}  // namespace

void Layers::SetNames(std::vector<std::string> names) {
    if (names.size() > Count) throw GameError("There are only 32 layers");
    names.resize(Count);
    Names() = std::move(names);
}

// A number outside 0 to 31 throws std::out_of_range.
const std::string& Layers::Name(int layer) { return Names().at(layer); }

int Layers::Find(std::string_view name) {
    auto& names = Names();
    // An empty name would otherwise match the first unused layer.
    auto found = name.empty() ? names.end() : std::find(names.begin(), names.end(), name);
    return found == names.end() ? -1 : static_cast<int>(found - names.begin());
}

std::uint32_t Layers::Mask(std::initializer_list<std::string_view> names) {
    std::uint32_t mask = 0;
    for (std::string_view name : names) {
        int layer = Find(name);
        if (layer < 0) throw GameError("Unknown layer \"" + std::string(name) + "\"");
        // Layer 3 adds 8; a repeated name changes nothing.
        mask |= 1u << layer;
    }
    return mask;
}

}  // namespace engine
