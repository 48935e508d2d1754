#pragma once
#include "meta/IAnalyticsController.h"
#include "meta/IDailyQuestsController.h"
#include "meta/IMetaCommonController.h"

// They do nothing, in place of controllers that don't exist yet.
namespace game {

class StandInCommonController final : public IMetaCommonController {
public:
    void SetRateUsLastShowTime(std::int64_t) override {}
    void MarkGoodRate() override {}
};

class StandInDailyQuestsController final : public IDailyQuestsController {
public:
    void IncrementParameter(configuration::DQParameterAmount) override {}
};

class StandInAnalyticsController final : public IAnalyticsController {
public:
    void TrackSpends(float) override {}
};

}  // namespace game
