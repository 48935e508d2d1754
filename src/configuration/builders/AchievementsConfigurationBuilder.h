#pragma once
#include "configuration/rules/Achievements.h"

namespace configuration {

// Folds the step columns of each achievement into one list.
struct AchievementsConfigurationBuilder {
    static AchievementsConfiguration Build(const AchievementsTable& source);
};

}  // namespace configuration
