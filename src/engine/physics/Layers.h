#pragma once
#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// The names of the 32 layers of scene objects. The game sets them once at its start; the engine gives none a
// meaning of its own.
class Layers {
public:
    static constexpr int Count = 32;

    // In order of their numbers; unused numbers may be empty.
    static void SetNames(std::vector<std::string> names);
    // Empty for a number without a name.
    static const std::string& Name(int layer);
    // -1 when there is none.
    static int Find(std::string_view name);
    // A bit for each name. Throws GameError for an unknown one.
    static std::uint32_t Mask(std::initializer_list<std::string_view> names);
};

}  // namespace engine
