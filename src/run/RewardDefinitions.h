#pragma once
#include <cstdint>
#include <string>
#include <variant>
#include <vector>

#include "configuration/rules/ItemKinds.h"

// What may lie on the floor of a room.
namespace game {

// A coin. What it is worth is known when the gates open.
struct ExperienceRewardDefinition {
    std::int32_t Experience = 0, Score = 0;
};
struct MaterialRewardDefinition {
    std::string Material;
    std::int32_t Count = 0;
};
struct HideRewardDefinition {
    std::string Hide;
    std::int32_t Count = 0;
};
struct ItemRewardDefinition {
    std::string Item;
    configuration::ItemRarity Rarity = configuration::ItemRarity::Common;
};
struct HardCurrencyRewardDefinition {
    std::int32_t Count = 0;
    bool Dropped = false;  // belongs to the run's rewards; otherwise it is the player's at once
};
struct CountedReward {
    std::int32_t Count = 0;
};
struct RandomMaterialRewardDefinition : CountedReward {};
struct TabletRewardDefinition : CountedReward {};
struct TicketRewardDefinition : CountedReward {};
struct TokenRewardDefinition : CountedReward {};
struct SilverKeyRewardDefinition : CountedReward {};
struct GoldenKeyRewardDefinition : CountedReward {};
struct ObsidianKeyRewardDefinition : CountedReward {};
struct MaterialsKeyRewardDefinition : CountedReward {};
struct EnergyRewardDefinition : CountedReward {};

using RewardDefinition =
    std::variant<ExperienceRewardDefinition, MaterialRewardDefinition, HideRewardDefinition,
                 ItemRewardDefinition, HardCurrencyRewardDefinition, RandomMaterialRewardDefinition,
                 TabletRewardDefinition, TicketRewardDefinition, TokenRewardDefinition,
                 SilverKeyRewardDefinition, GoldenKeyRewardDefinition, ObsidianKeyRewardDefinition,
                 MaterialsKeyRewardDefinition, EnergyRewardDefinition>;
using RewardDefinitions = std::vector<RewardDefinition>;

}  // namespace game
