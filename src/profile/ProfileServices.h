#pragma once
#include <cstdint>
#include <optional>
#include <string>

#include "configuration/rules/Achievements.h"
#include "configuration/rules/DailyQuests.h"
#include "configuration/rules/Promotions.h"
#include "framework/promises/Promise.h"
#include "framework/reactive/ReactiveProperty.h"
#include "profile/Award.h"
#include "profile/ClockHistory.h"
#include "profile/LocalDay.h"
#include "profile/TimeInfo.h"

namespace configuration {
struct LogicalConfiguration;
}
namespace engine {
class IClock;
class IRandom;
class KeyValueStore;
class LocalCalendar;
}  // namespace engine

namespace game {

struct ItemGeneratorRequest;

// What the parts of the profile ask of the game around them. The owner of the profile (the meta context)
// keeps this longer than the profile. Parts hold a reference and call what they need when they need it: the
// callbacks may be set after the parts were made, but before the profile is loaded.
struct ProfileServices {
    const configuration::LogicalConfiguration& Rules;
    const engine::IClock& Device;  // the player's own clock; rules go by Time
    const engine::LocalCalendar& Calendar;
    engine::IRandom& Random;
    engine::KeyValueStore& Memory;
    ClockHistory& Clock;  // which moments can be believed

    framework::ReadOnlyProperty<TimeInfo> Time;
    framework::ReadOnlyProperty<LocalDay> Today;  // up to date whenever Time is told
    framework::ReadOnlyProperty<bool> AdsAvailable;
    framework::Promise<> Loaded;  // resolved when the profile has been restored for the first time

    // Saves the profile, or has it saved when loading is over.
    framework::Action Save;
    // Counts an action of the player towards the daily quests.
    framework::Callback<void(configuration::DQParameterAmount action, int32_t count)> CountQuestAction;
    // A material of the rules, drawn evenly.
    framework::Callback<std::string()> GenerateMaterial;
    // Pays for so many levels of the first talent system.
    framework::Callback<void(int32_t levels)> MigrateToTalentsV2;
    // A new item. Nothing when the drawn name isn't in the rules.
    framework::Callback<std::optional<ItemAward>(const ItemGeneratorRequest&)> GenerateItem;
    // What an award text of the rules stands for.
    framework::Callback<Award(const std::string& text)> GetAward;
    // Gives the player the award of a daily quest that is open for taking.
    framework::Callback<void(const configuration::DailyQuestsTable::DailyQuestsReward&)> TakeQuestReward;
    // Whether a gameplay condition of the rules holds.
    framework::Callback<framework::ReadOnlyProperty<bool>(
        const configuration::PromotionsTable::GameplayConditionDefinition&)>
        GetCondition;
    // The product that players of the present cohort get in place of this one.
    framework::Callback<std::string(const std::string& productId)> GetCurrentCohortInApp;
    // How much a step of an achievement needs, and how much of it the player has.
    using Achievement = configuration::AchievementsConfiguration::Entry;
    using AchievementStep = configuration::AchievementsConfiguration::Step;
    framework::Callback<int32_t(const Achievement&, const AchievementStep&)> GetRequired;
    framework::Callback<framework::ReadOnlyProperty<int32_t>(const Achievement&, const AchievementStep&)>
        GetHave;

    int64_t Now() const { return Time.Get().Timestamp(); }
};

}  // namespace game
