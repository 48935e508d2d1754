/*
 * Lookups by word and by enum value are compared with the strings and layers they must yield.
 * Layer names are shared, global state: they are set before the lookups and emptied afterwards.
 */
#include <gmock/gmock.h>

#include "configuration/constants/Constants.h"
#include "configuration/constants/Layers.h"
#include "configuration/constants/Localization.h"
#include "engine/core/GameError.h"
#include "engine/physics/Layers.h"

namespace configuration {

TEST(Constants, FindLevelsAndAbilitiesByWord) {
    EXPECT_EQ(Constants::AbilityKey(PlayerAbilityId::Hero1_MaxHPValue), "hero1_maxhpvalue");
    EXPECT_TRUE(Constants::Level::IsBoss("BOSS"));
    EXPECT_FALSE(Constants::Level::IsBoss("boss "));
    EXPECT_EQ(Constants::Localization::ItemRarity(ItemRarity::Epic), "item-rarity-Epic");
}

TEST(Constants, GiveContentAndProgramTheSameLayers) {
    // Must come first, since Find and Mask below look layers up by these names.
    Constants::Layers::SetNames();
    EXPECT_EQ(engine::Layers::Find("Wall"), Constants::Layers::LayerWall);
    EXPECT_EQ(engine::Layers::Mask({"Border", "Water"}),
              Constants::Layers::GetEnemyObstacleMaskByType(EnemyType::Ghost));
    EXPECT_EQ(Constants::Layers::GetEnemyLayerByType(EnemyType::Hollow), engine::Layers::Find("EnemyHollow"));
    // The cast makes a value without a layer, which must throw instead of yielding some default.
    EXPECT_THROW(Constants::Layers::GetEnemyLayerByType(static_cast<EnemyType>(5)), engine::GameError);
    // Leaves no names behind for tests that run later in the same process.
    engine::Layers::SetNames({});
}

}  // namespace configuration
