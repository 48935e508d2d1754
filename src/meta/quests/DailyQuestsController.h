#pragma once
#include "meta/AMetaController.h"
#include "meta/quests/IDailyQuestsController.h"

namespace game {

class DailyQuestsController final : public AMetaController, public IDailyQuestsController {
public:
    explicit DailyQuestsController(MetaContext& meta);

    void AddToParam(Parameter parameter, int32_t count) override;
    Result<Awards> FinishStep(const std::string& name) override;
    Result<Awards> TakeReward(const std::string& name) override;
};

}  // namespace game
