/*
 * Holds daily quests, their steps and their score rewards, once as lists of rows and once as maps
 * from names. Steps and rewards each carry a Group text, and no pointers tie them together, so
 * nothing has to be derived after filling.
 */
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/Describe.h"
#include "engine/core/OrderedMap.h"

namespace configuration {

// A scoped enum declared without a type is an int, so this line is enough to store one in a field.
// The definition must keep that underlying type.
enum class DQParameterAmount;  // GoalKinds.h

struct DailyQuestsTable {
    struct DailyQuest {
        std::string Name;
        bool Enabled = false;
        int32_t Index = 0;
        int32_t RaidIndex = 0;  // that opens it
    };

    struct DailyQuestStep {
        std::string Name;
        std::string Group;
        // Starts as the value zero, since no enumerator can be named here.
        DQParameterAmount TargetParam{};
        std::string Description;
        int32_t TargetParamCountForComplete = 0;
        int32_t Scores = 0;
        bool Enabled = false;
        int32_t Index = 0;  // within the group
        std::string Reward = "soft_1000";
        bool Bonus = false;
    };

    struct DailyQuestsReward {
        std::string Name;
        std::string Group;
        int32_t Scores = 0;  // needed
        std::string Reward;
    };

    std::vector<DailyQuest> DailyQuests;
    std::vector<DailyQuestStep> DailyQuestSteps;
    std::vector<DailyQuestsReward> DailyQuestsRewards;
};

struct DailyQuestsConfiguration {
    engine::OrderedMap<std::string, DailyQuestsTable::DailyQuest> DailyQuests;
    engine::OrderedMap<std::string, DailyQuestsTable::DailyQuestStep> DailyQuestSteps;
    // Named without the final "s" of the table's list DailyQuestsRewards, so code that handles
    // both must use each name as it stands.
    engine::OrderedMap<std::string, DailyQuestsTable::DailyQuestsReward> DailyQuestsReward;
};

DESCRIBED(DailyQuestsTable::DailyQuest)
DESCRIBED(DailyQuestsTable::DailyQuestStep)
DESCRIBED(DailyQuestsTable::DailyQuestsReward)
DESCRIBED(DailyQuestsTable)
DESCRIBED(DailyQuestsConfiguration)

}  // namespace configuration
