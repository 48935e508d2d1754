/*
 * Saves the state of the daily quests: which steps and rewards are done, the quest in progress,
 * the moment of the reset, and a counter for each kind of action that is tracked. The counters
 * start at zero, so a new snapshot stands for a day without any progress.
 */
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Describe.h"

namespace game {

struct DailyQuestsSnapshot {
    // In these five lists no value means that nothing was stored, while an empty list was stored
    // as such.
    std::optional<std::vector<std::string>> CompleteSteps;
    std::optional<std::vector<std::string>> RewardTaken;
    std::optional<std::vector<std::string>> RewardsCanBeTaken;
    std::optional<std::vector<std::string>> BonusStages;
    std::optional<std::vector<std::string>> CurrentSteps;
    int64_t ResetIn = 0;  // a moment
    std::optional<std::string> CurrentDailyQuest;
    int32_t RaidStartCount = 0;
    int32_t EventStartCount = 0;
    int32_t HardModeStartCount = 0;
    int32_t FuseCount = 0;
    int32_t ItemUpgradeCount = 0;
    int32_t HeroUpgradeCount = 0;
    int32_t OpenSilverChestCount = 0;
    int32_t OpenGoldChestCount = 0;
    int32_t OpenObsidianChestCount = 0;
    int32_t TimeRewardTakenCount = 0;
    int32_t KilledBossesCount = 0;
    int32_t HardCurrencySpend = 0;
    int32_t EnergySpend = 0;
    int32_t InnAppsCount = 0;
    int32_t CurrentScores = 0;
    int32_t Index = 0;
    int32_t TalentUpgraded = 0;
    int32_t ItemsForged = 0;
    int32_t LastRaidCompleted = 0;
    int32_t InnkeeperTaskComplete = 0;
    int32_t PotionCreated = 0;
    int32_t SoftPurchased = 0;
    int32_t TraderBuy = 0;
    int32_t UsePotion = 0;
    // Not optional, so a file without it and one with no such rewards both read as an empty list.
    std::vector<std::string> Due;  // award texts of the rewards that can be taken; older files lack them
};

// A field added to the struct has to be named here too, or the description lacks it.
DESCRIBE(DailyQuestsSnapshot, CompleteSteps, RewardTaken, RewardsCanBeTaken, BonusStages, CurrentSteps,
         ResetIn, CurrentDailyQuest, RaidStartCount, EventStartCount, HardModeStartCount, FuseCount,
         ItemUpgradeCount, HeroUpgradeCount, OpenSilverChestCount, OpenGoldChestCount, OpenObsidianChestCount,
         TimeRewardTakenCount, KilledBossesCount, HardCurrencySpend, EnergySpend, InnAppsCount, CurrentScores,
         Index, TalentUpgraded, ItemsForged, LastRaidCompleted, InnkeeperTaskComplete, PotionCreated,
         SoftPurchased, TraderBuy, UsePotion, Due)

}  // namespace game
