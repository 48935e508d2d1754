#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "configuration/rules/Raids.h"
#include "configuration/rules/ValueTypes.h"
#include "engine/core/Describe.h"
#include "engine/core/OrderedMap.h"

namespace configuration {

// The sheets of the shop. Rewards are award texts such as "soft_1000,hard_50".
struct ShopTable {
    static constexpr int32_t PotionPlaces = 6;  // for the rows of one `Raid`

    struct OfferEntry {
        std::string Name;
        std::optional<RaidsTable::Raid::ModeCondition> Condition;  // opens the offer; none: always open
        std::optional<RaidsTable::Raid::ModeCondition> DisableCondition;  // closes it; none: never
        int32_t Cohort = 0;
        int32_t Group = 0;
        ItemRarity Rarity = ItemRarity::Common;
        std::string ProductId;
        std::string Rewards;
    };

    struct HardEntry {
        std::string Id;
        int32_t Value = 0;
        std::string ProductId;
        std::string Image;
        std::string LocalizationKey;
    };

    struct SoftEntry {
        int32_t Cost = 0;
        int32_t StartValue = 0;         // while the player has no idle time reward
        int32_t TimeRewardSeconds = 0;  // worth this much idle time
        std::string Image;
        std::string LocalizationKey;
    };

    struct PotionEntry {
        int32_t Raid = 0;  // from which it is sold, until there are rows of a later one
        int32_t CostSoft = 0;
        int32_t CostHard = 0;
        std::string CostInApp;
        std::string Potion;
        int32_t Count = 0;
    };

    struct InAppEntry {
        std::string ProductId;
        std::string GooglePlayId;
        std::string AppStoreId;
        std::string DebugPrice;  // shown where there is no store
    };

    // Whether chests drop an item while the player's highest open raid is raid 0 (`R1`), 1 (`R2`) and so on.
    struct ChestsDropEntry {
        std::string Item;
        int32_t R1 = 0, R2 = 0, R3 = 0, R4 = 0, R5 = 0, R6 = 0, R7 = 0, R8 = 0, R9 = 0, R10 = 0, R11 = 0,
                R12 = 0;

        // True for raids beyond the columns, too.
        bool Available(int32_t maximumAvailableRaid) const;
    };

    struct ChestProbabilityEntry {
        configuration::Chest Chest = configuration::Chest::Silver;
        int32_t Tries = 0;
        float Common = 0;
        float Great = 0;
        float Rare = 0;
        float Epic = 0;
        float PerfectEpic = 0;
        float Legendary = 0;
        float Mythic = 0;
    };

    std::vector<OfferEntry> Offers;
    std::vector<HardEntry> Hard;
    std::vector<SoftEntry> Soft;
    std::vector<PotionEntry> Potions;
    std::vector<InAppEntry> Products;
    std::vector<ChestsDropEntry> ChestsDrop;
    std::vector<ChestProbabilityEntry> ChestsProbabilities;
    engine::OrderedMap<std::string, engine::OrderedMap<std::string, std::string>> Cohorts;
    engine::OrderedMap<std::string, engine::OrderedMap<std::string, std::string>> InAppsByCohorts;
};

struct ShopConfiguration {
    struct ChestsProbabilityEntry {
        configuration::Chest Chest = configuration::Chest::Silver;
        int32_t Tries = 0;                 // openings from which the entry applies
        std::vector<float> Probabilities;  // by `ItemRarity`
    };

    std::vector<ShopTable::OfferEntry> Offers;
    std::vector<ShopTable::HardEntry> Hard;
    std::vector<ShopTable::SoftEntry> Soft;
    std::vector<ShopTable::PotionEntry> Potions;
    std::vector<ShopTable::InAppEntry> Products;
    std::vector<ShopTable::ChestsDropEntry> ChestsDrop;
    engine::OrderedMap<int32_t, std::vector<CohortBinding>> Cohorts;  // by the raid from which they apply
    engine::OrderedMap<std::string, std::vector<CohortInApp>> InAppsByCohort;  // by the product they replace
    engine::OrderedMap<Chest, std::vector<ChestsProbabilityEntry>> ChestsProbabilities;
};

DESCRIBED(ShopTable::OfferEntry)
DESCRIBED(ShopTable::HardEntry)
DESCRIBED(ShopTable::SoftEntry)
DESCRIBED(ShopTable::PotionEntry)
DESCRIBED(ShopTable::InAppEntry)
DESCRIBED(ShopTable::ChestsDropEntry)
DESCRIBED(ShopTable::ChestProbabilityEntry)
DESCRIBED(ShopTable)
DESCRIBED(ShopConfiguration::ChestsProbabilityEntry)
DESCRIBED(ShopConfiguration)

}  // namespace configuration
