#pragma once
#include "meta/IAnalyticsController.h"
#include "meta/IDailyQuestsController.h"
#include "meta/IMetaCommonController.h"
#include "profile/MetaState.h"
#include "profile/progress/RateState.h"
#include "profile/quests/DailyQuestsState.h"
#include "profile/statistics/AnalyticsState.h"

// In place of controllers that don't exist yet: what they hand on to the profile, and nothing else.
namespace game {

class StandInCommonController final : public IMetaCommonController {
public:
    explicit StandInCommonController(MetaState& state) : _state(state) {}
    void SetRateUsLastShowTime(std::int64_t timestamp) override { _state.Rate->SetTimestamp(timestamp); }
    void MarkGoodRate() override { _state.Rate->MarkGoodRate(); }

private:
    MetaState& _state;
};

class StandInDailyQuestsController final : public IDailyQuestsController {
public:
    explicit StandInDailyQuestsController(MetaState& state) : _state(state) {}
    void IncrementParameter(configuration::DQParameterAmount parameter) override {
        _state.DailyQuests->AddToParam(parameter, 1);
    }

private:
    MetaState& _state;
};

class StandInAnalyticsController final : public IAnalyticsController {
public:
    explicit StandInAnalyticsController(MetaState& state) : _state(state) {}
    void TrackSpends(float amount) override { _state.Analytics->AddSpends(amount); }

private:
    MetaState& _state;
};

}  // namespace game
