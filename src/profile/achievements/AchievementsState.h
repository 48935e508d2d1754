#pragma once
#include <memory>
#include <vector>

#include "framework/lifetime/ADisposable.h"
#include "profile/IPersistentState.h"
#include "profile/Rowless.h"
#include "profile/achievements/AchievementState.h"
#include "profile/snapshots/AchievementsSnapshot.h"

namespace game {

// Long-term goals.
class AchievementsState final : public framework::ADisposable, public IPersistentState<AchievementsSnapshot> {
public:
    explicit AchievementsState(const ProfileServices& services);

    // In the order of the rules.
    const std::vector<std::shared_ptr<AchievementState>>& Achievements() const { return _achievements; }

    // Goes on to the next step. Gives the award text of the one claimed; nothing when it can't be claimed.
    std::optional<std::string> TakeStep(AchievementState& achievement);

    AchievementsSnapshot Store() const override;
    void Restore(const AchievementsSnapshot* snapshot) override;

private:
    void AddAchievement(const ProfileServices& services, const AchievementState::Row& row);

    std::vector<std::shared_ptr<AchievementState>> _achievements;
    Rowless<AchievementsSnapshot::Entry> _rowless;
};

}  // namespace game
