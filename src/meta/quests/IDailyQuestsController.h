#pragma once
#include "configuration/rules/DailyQuests.h"
#include "meta/Result.h"

namespace game {

class IDailyQuestsController {
public:
    using Parameter = configuration::DQParameterAmount;

    virtual ~IDailyQuestsController() = default;

    // Count what the player does. Saved by who reports it.
    virtual void AddToParam(Parameter parameter, int32_t count) = 0;
    void IncrementParameter(Parameter parameter) { AddToParam(parameter, 1); }

    // Claims a finished step: its points may open rewards. A bonus step brings its award at once.
    virtual Result<Awards> FinishStep(const std::string& name) = 0;
    virtual Result<Awards> TakeReward(const std::string& name) = 0;
};

}  // namespace game
