#pragma once
#include <cstdint>
#include <string>

#include "configuration/rules/Enumerations.h"
#include "framework/promises/Promise.h"
#include "framework/reactive/ReactiveProperty.h"
#include "meta/LocalDay.h"
#include "meta/TimeInfo.h"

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

// What the parts of the profile ask of the game around them. The owner of the profile (the meta context)
// keeps this longer than the profile. Parts hold a reference and call what they need when they need it: the
// callbacks may be set after the parts were made, but before the profile is loaded.
struct ProfileServices {
    const configuration::LogicalConfiguration& Rules;
    const engine::IClock& Device;  // the player's own clock; rules go by Time
    const engine::LocalCalendar& Calendar;
    engine::IRandom& Random;
    engine::KeyValueStore& Memory;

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
};

}  // namespace game
