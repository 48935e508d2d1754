#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "configuration/rules/ItemKinds.h"
#include "engine/core/Describe.h"
#include "engine/core/OrderedMap.h"

namespace configuration {

// Heroes, the cost of their levels and their expeditions.
struct HeroesTable {
    struct Hero {
        std::string Name;
        std::string NameKey;
        std::string DescKey;
        int32_t Attack = 0;
        int32_t AttackBonus = 0;  // per hero upgrade
        int32_t Hp = 0;
        int32_t HpBonus = 0;  // per hero upgrade
        std::string View;
        std::string Portrait;
        std::string PortraitThumb;
        std::string Ability;
        std::vector<std::string> AvailableAbilities;  // what this hero can be offered
        ItemRarity Rarity = ItemRarity::Common;
        int32_t CostSoft = 0;
        int32_t CostHard = 0;
        std::string LotInAppName;  // in-app product that sells the hero
        // For OfferDuration, again and again after a pause of OfferCooldown.
        int32_t CostSoftOffer = 0;
        bool FreeOffer = false;
        int32_t OfferDuration = 0;  // seconds, as the other times
        int32_t OfferCooldown = 0;
        int32_t OfferAvailableAfterRaid = 0;
        bool OfferEnabled = false;
        std::string OfferType;
        bool ForcedFreeOffer = false;
        int64_t ExpeditionTime = 0;
    };

    struct HeroUpgrade {
        std::string Name;
        int32_t Level = 0;  // reached by this upgrade
        int32_t CostGold = 0;
        int32_t CostTablet = 0;
    };

    struct HeroExpedition {
        std::string Name;
        int32_t RaidIndex = 0;
        std::string HeroName;
        int32_t HeroLevel = 0;
        int32_t Soft = 0;
        int32_t Hides = 0;
        int32_t Materials = 0;
        int32_t Tablets = 0;
        int32_t Items = 0;
        ItemRarity Rarity = ItemRarity::Common;  // of the reward items
    };

    struct CommonExpedition {
        std::string Name;
        int32_t RaidIndex = 0;
        int32_t HourReward = 0;
        int32_t MaxReward = 0;
    };

    std::vector<Hero> Heroes;
    std::vector<HeroUpgrade> HeroesUpgrade;
    std::vector<HeroExpedition> HeroesExpeditions;
    std::vector<CommonExpedition> CommonExpeditions;
};

struct HeroesConfiguration {
    engine::OrderedMap<std::string, HeroesTable::Hero> Heroes;
    std::vector<HeroesTable::HeroUpgrade> HeroesLevels;
    std::vector<HeroesTable::HeroExpedition> Expeditions;
    std::vector<HeroesTable::CommonExpedition> CommonExpeditions;
};

DESCRIBED(HeroesTable::Hero)
DESCRIBED(HeroesTable::HeroUpgrade)
DESCRIBED(HeroesTable::HeroExpedition)
DESCRIBED(HeroesTable::CommonExpedition)
DESCRIBED(HeroesTable)
DESCRIBED(HeroesConfiguration)

}  // namespace configuration
