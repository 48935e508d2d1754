#pragma once
#include "framework/lifetime/ADisposable.h"
#include "profile/IPersistentState.h"
#include "profile/achievements/IAchievementsState.h"
#include "profile/snapshots/AchievementsSnapshot.h"

namespace game {

class AchievementsState final : public framework::ADisposable,
                                public IAchievementsState,
                                public IPersistentState<AchievementsSnapshot> {
public:
    explicit AchievementsState(const ProfileServices& services);

    const std::vector<std::shared_ptr<AchievementState>>& Achievements() const override {
        return _achievements;
    }

    // Goes on to the next step. Gives the award text of the one claimed; nothing when it can't be claimed.
    std::optional<std::string> TakeStep(AchievementState& achievement);

    AchievementsSnapshot Store() const override;
    void Restore(const AchievementsSnapshot* snapshot) override;

private:
    std::vector<std::shared_ptr<AchievementState>> _achievements;
};

}  // namespace game
