/*
 * Builds the achievements from the rules, starts them once the services have loaded, and moves
 * their progress to and from the saved file. The constructor makes an AchievementState for each
 * row it can use; TakeStep raises its count of completed steps, Store writes that count by Id, and
 * Restore sets it again. Saved entries that match no achievement here go through _rowless.
 */
#include "profile/achievements/AchievementsState.h"

#include <algorithm>

#include "configuration/rules/LogicalConfiguration.h"
#include "engine/core/Log.h"
#include "profile/ProfileServices.h"
#include "profile/achievements/GuardAchievements.h"

namespace game {

AchievementsState::AchievementsState(const ProfileServices& services) {
    const bool isBuilt = GuardAchievements("Achievements Exception - ", "Achievements", [&] {
        for (const auto& row : services.Rules.Achievements.Entries) {
            if (!row.Disabled) AddAchievement(services, row);
        }
    });
    // AddAchievement has a guard of its own, so a row that throws costs only itself. When the loop
    // around it fails, the whole list goes, and no half of it stays.
    if (!isBuilt) _achievements.clear();
    services.Loaded.Then(*this, [this](auto&) {
        GuardAchievements("Achievements Start Exception - ", "Achievements", [this] {
            for (const auto& achievement : _achievements) achievement->Start();
        });
    });
}

void AchievementsState::AddAchievement(const ProfileServices& services, const AchievementState::Row& row) {
    if (row.Steps.empty()) return engine::Log::Error("Achievement Exception - " + row.Id + " has no steps");
    GuardAchievements("Achievement Start Exception - " + row.Id + " - ", "Achievement " + row.Id,
                      [&] { _achievements.push_back(std::make_shared<AchievementState>(services, row)); });
}

std::optional<std::string> AchievementsState::TakeStep(AchievementState& achievement) {
    if (!achievement.CanBeTaken().Get()) return std::nullopt;
    // Copied before the count goes up, because the current step may be another one afterwards.
    const std::string award = achievement.CurrentStep().Get()->Award;
    achievement.SetStepsCompleted(achievement._stepsCompleted + 1);
    return award;
}

AchievementsSnapshot AchievementsState::Store() const {
    AchievementsSnapshot snapshot;
    auto& entries = snapshot.Entries.emplace();
    for (const auto& achievement : _achievements) {
        // Zero is left out: Restore gives 0 to an achievement without an entry.
        if (achievement->_stepsCompleted < 1) continue;
        entries.push_back({achievement->Configuration().Id, achievement->_stepsCompleted});
    }
    _rowless.AddTo(entries);
    return snapshot;
}

void AchievementsState::Restore(const AchievementsSnapshot* snapshot) {
    using Entry = AchievementsSnapshot::Entry;
    const auto saved = snapshot && snapshot->Entries ? *snapshot->Entries : std::vector<Entry>();
    for (const auto& achievement : _achievements) {
        const auto entry = std::ranges::find(saved, achievement->Configuration().Id, &Entry::Id);
        achievement->SetStepsCompleted(entry == saved.end() ? 0 : entry->Steps);
    }
    _rowless.Restore(saved, [this](const Entry& entry) {
        // Looks among the achievements that were built, so the entry of a disabled row, or of one
        // without steps, counts as unknown too.
        return std::ranges::any_of(
            _achievements, [&](auto& achievement) { return achievement->Configuration().Id == entry.Id; });
    });
}

}  // namespace game
