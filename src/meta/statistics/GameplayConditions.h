#pragma once
#include "meta/statistics/MetaStatisticsProvider.h"

namespace game {

class MetaState;

// A condition of the rules, kept up to date. A kind that isn't known holds; one with wrong arguments doesn't.
// The log tells of both.
struct ConditionSources {
    const MetaState& Profile;
    const MetaStatisticsProvider& Statistics;
};
MetaStatisticsProvider::Condition MakeCondition(const MetaStatisticsProvider::Definition& definition,
                                                const ConditionSources& sources);

}  // namespace game
