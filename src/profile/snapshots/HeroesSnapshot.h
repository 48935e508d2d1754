#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Describe.h"

namespace game {

struct HeroesSnapshot {
    struct Entry {
        std::string Name;
        int32_t Level = 0;
        bool Owned = false;
        bool IsSelected = false;
    };

    std::optional<std::vector<Entry>> Heroes;
};

DESCRIBE(HeroesSnapshot::Entry, Name, Level, Owned, IsSelected)
DESCRIBE(HeroesSnapshot, Heroes)

}  // namespace game
