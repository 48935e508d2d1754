#pragma once
#include <string>

#include "engine/ui/Sprite.h"
#include "run/RewardDefinitions.h"

namespace configuration {
class GameConfiguration;
}

namespace game {

// How a reward is shown on the floor.
struct RewardPicture {
    engine::SpriteRef Sprite;
    std::string NameKey;  // of its localised name
    std::int32_t Count = 1;
    configuration::ItemRarity Rarity = configuration::ItemRarity::Common;
};

// Without a sprite for what isn't shown, and for things that the rules don't know.
RewardPicture GetRewardPicture(const configuration::GameConfiguration& configuration,
                               const RewardDefinition& reward);

}  // namespace game
