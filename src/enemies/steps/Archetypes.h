#pragma once
#include <memory>
#include <string>

#include "engine/core/GameError.h"

namespace game {

// The classes that rules choose by the name that each of them has: `static constexpr std::string_view
// Archetype`.
template <class Base, class... All>
struct Archetypes {
    // Null for "None". Throws for an unknown one.
    template <class... Args>
    static std::unique_ptr<Base> Make(const char* unknown, const std::string& archetype, Args&&... args) {
        std::unique_ptr<Base> made;
        const bool isKnown =
            archetype == "None" ||
            ((archetype == All::Archetype && (made = std::make_unique<All>(std::forward<Args>(args)...))) ||
             ...);
        if (!isKnown) throw engine::GameError(unknown + archetype);
        return made;
    }
};

}  // namespace game
