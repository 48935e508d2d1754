#pragma once
#include "configuration/rules/DailyQuests.h"
#include "meta/AMetaController.h"
#include "meta/Result.h"

namespace game {

class DailyQuestsController final : public AMetaController {
public:
    using Parameter = configuration::DQParameterAmount;

    explicit DailyQuestsController(MetaContext& meta);

    // Count what the player does. Saved by who reports it.
    void AddToParam(Parameter parameter, int32_t count);
    void IncrementParameter(Parameter parameter) { AddToParam(parameter, 1); }

    // Claims a finished step: its points may open rewards. A bonus step brings its award at once.
    Result<Awards> FinishStep(const std::string& name);
    Result<Awards> TakeReward(const std::string& name);
    // Gives the rewards that waited when the rules lost them.
    void HandOver();
};

}  // namespace game
