#pragma once
#include <optional>

#include "engine/ui/Sprite.h"
#include "profile/Award.h"

namespace configuration {
class GameConfiguration;
}

namespace game {

// How an award is pictured, wherever it is.
struct AwardLook {
    engine::SpriteRef Icon;
    engine::SpriteRef Slot;                           // a badge that tells its kind; may be null
    std::optional<configuration::ItemRarity> Rarity;  // of those that have one
    engine::SpriteRef Background;  // of its rarity; of materials; null: whatever its cell has
};

// Throws a GameError for a name that the rules don't have.
AwardLook LookOf(const Award& award, const configuration::GameConfiguration& configuration);

}  // namespace game
