#pragma once
#include <string>

#include "configuration/rules/DailyQuests.h"
#include "framework/reactive/ReactiveCollection.h"
#include "framework/reactive/ReactiveProperty.h"

namespace game {

// The quest of the day: steps that count what the player does, points for those that are completed, and
// rewards for points. When every reward is taken, bonus steps follow.
class IDailyQuestsState {
public:
    using Parameter = configuration::DQParameterAmount;
    using Step = configuration::DailyQuestsTable::DailyQuestStep;
    using Reward = configuration::DailyQuestsTable::DailyQuestsReward;
    using Names = framework::ReadOnlyCollection<std::string>;

    virtual ~IDailyQuestsState() = default;

    // The chests of the present quest, lowest first, and the points that open the last.
    virtual const std::vector<const Reward*>& Rewards() const = 0;
    int32_t MaximumScores() const { return Rewards().empty() ? 0 : Rewards().back()->Scores; }
    // Chests and bonus steps, too, as far as the player can do them now.
    virtual const framework::ReadOnlyProperty<bool>& AllDone() const = 0;

    // Empty before the first.
    virtual const framework::ReadOnlyProperty<std::string>& CurrentDailyQuest() const = 0;
    virtual const framework::ReadOnlyProperty<int32_t>& Index() const = 0;
    virtual const framework::ReadOnlyProperty<int64_t>& ResetIn() const = 0;  // a moment
    virtual const framework::ReadOnlyProperty<int32_t>& CurrentScores() const = 0;
    virtual const framework::ReadOnlyProperty<bool>& Notification() const = 0;  // something can be claimed

    // What the player sees, by points.
    virtual const framework::ReadOnlyCollection<const Step*>& CurrentSteps() const = 0;
    virtual const Names& StepsFinished() const = 0;   // to be claimed
    virtual const Names& CompletedSteps() const = 0;  // claimed
    virtual const Names& BonusSteps() const = 0;
    virtual const Names& RewardsCanBeTaken() const = 0;
    virtual const Names& RewardsTaken() const = 0;

    // How often the player did this since the quest, or its bonus phase, began.
    virtual const framework::ReadOnlyProperty<int32_t>& GetParam(Parameter parameter) const = 0;
};

}  // namespace game
