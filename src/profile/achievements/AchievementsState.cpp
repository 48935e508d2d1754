#include "profile/achievements/AchievementsState.h"

#include <algorithm>

#include "configuration/rules/LogicalConfiguration.h"
#include "engine/core/Guard.h"
#include "profile/ProfileServices.h"

namespace game {

AchievementsState::AchievementsState(const ProfileServices& services) {
    for (const auto& row : services.Rules.Achievements.Entries) {
        if (row.Disabled || row.Steps.empty()) continue;
        _achievements.push_back(std::make_shared<AchievementState>(services, row));
    }
    services.Loaded.Then(*this, [this](auto&) {
        for (const auto& achievement : _achievements) {
            engine::Guard("Achievement " + achievement->Configuration().Id, [&] { achievement->Start(); });
        }
    });
}

std::optional<std::string> AchievementsState::TakeStep(AchievementState& achievement) {
    if (!achievement.CanBeTaken().Get()) return std::nullopt;
    const std::string award = achievement.CurrentStep().Get()->Award;
    achievement.SetStepsCompleted(achievement._stepsCompleted + 1);
    return award;
}

AchievementsSnapshot AchievementsState::Store() const {
    AchievementsSnapshot snapshot;
    auto& entries = snapshot.Entries.emplace();
    for (const auto& achievement : _achievements) {
        if (achievement->_stepsCompleted < 1) continue;
        entries.push_back({achievement->Configuration().Id, achievement->_stepsCompleted});
    }
    return snapshot;
}

void AchievementsState::Restore(const AchievementsSnapshot* snapshot) {
    for (const auto& achievement : _achievements) {
        int32_t steps = 0;
        if (snapshot && snapshot->Entries) {
            const auto saved = std::ranges::find(*snapshot->Entries, achievement->Configuration().Id,
                                                 &AchievementsSnapshot::Entry::Id);
            if (saved != snapshot->Entries->end()) steps = saved->Steps;
        }
        engine::Guard("Achievement " + achievement->Configuration().Id,
                      [&] { achievement->SetStepsCompleted(steps); });
    }
}

}  // namespace game
