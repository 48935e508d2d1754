#pragma once
#include "meta/statistics/IMetaStatisticsProvider.h"

namespace game {

class MetaState;

// A condition of the rules, kept up to date. A kind that isn't known holds; one with wrong arguments doesn't.
// The log tells of both.
struct ConditionSources {
    const MetaState& Profile;
    const IMetaStatisticsProvider& Statistics;
};
IMetaStatisticsProvider::Condition MakeCondition(const IMetaStatisticsProvider::Definition& definition,
                                                 const ConditionSources& sources);

}  // namespace game
