#pragma once
#include <memory>
#include <vector>

#include "profile/achievements/AchievementState.h"

namespace game {

// Long-term goals.
class IAchievementsState {
public:
    virtual ~IAchievementsState() = default;

    // In the order of the rules.
    virtual const std::vector<std::shared_ptr<AchievementState>>& Achievements() const = 0;
};

}  // namespace game
