/*
 * Passes game events on to the achievement storage in the profile, which
 * AchievementsCounterService reads to measure progress. The methods hold no state of their own and
 * don't save, so the caller must see to that.
 */
#include "meta/achievements/AchievementStorageController.h"

#include "engine/core/Numbers.h"
#include "profile/MetaState.h"
#include "profile/achievements/AchievementStorageState.h"

namespace game {

void AchievementStorageController::TrackEventCompleted(const std::string& event) {
    Profile.AchievementStorage->AddEventCompletion(event);
}

void AchievementStorageController::TrackRaidDurationCompleted(int32_t index, float duration) {
    // Raid times are kept as whole seconds, so the duration is made an integer here.
    Profile.AchievementStorage->AddRaidTime(index, engine::Truncate(duration));
}

void AchievementStorageController::TrackPotionUse(int32_t count) {
    // Three potions at once add 3 to the uses and 1 to the multiple uses; a single one adds just
    // to the uses, and zero or less adds nothing.
    if (count >= 1) Profile.AchievementStorage->AddPotionUse(count);
    if (count >= 2) Profile.AchievementStorage->AddPotionUseMultiple(1);
}

void AchievementStorageController::TrackPotionCreate() { Profile.AchievementStorage->AddPotionCreate(1); }

void AchievementStorageController::TrackInnkeeperTask() { Profile.AchievementStorage->AddInnkeeperTask(); }

void AchievementStorageController::TrackSoftGet(int32_t value) {
    Profile.AchievementStorage->AddSoftGet(value);
}

void AchievementStorageController::TrackSoftSpend(int32_t value) {
    Profile.AchievementStorage->AddSoftSpend(value);
}

void AchievementStorageController::TrackItemChanged() { Profile.AchievementStorage->OnItemChanged(); }

void AchievementStorageController::TrackDailyRewardTaken() { Profile.AchievementStorage->AddDaily(); }

void AchievementStorageController::TrackJourneyCounters(const JourneyCounters& counters) {
    // An empty map changes nothing.
    for (const auto& [counter, count] : counters) Profile.AchievementStorage->AddCoreCounter(counter, count);
}

}  // namespace game
