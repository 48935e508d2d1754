/*
 * Holds achievements in two shapes: the sheet, with one row per achievement and its steps side by
 * side in columns, and the configuration, where the steps are a list of any length. Parameters are
 * plain texts in the sheet and become a type of their own in the configuration.
 */
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Describe.h"

namespace configuration {

// Declared without its values, which is enough to store it and set it to zero; code that names a
// value needs the other header.
enum class AchievementType;  // GoalKinds.h

struct AchievementsTable {
    struct EntryStep {
        std::string Parameter;
        std::string Award;
        std::string Description;
    };

    struct Entry {
        std::string Id;
        bool Disabled = false;
        int32_t Ordering = 0;
        std::string Description;
        std::string Parameter;
        AchievementType Type{};
        // A column without a step stays empty, which differs from a step with empty texts.
        std::optional<EntryStep> S1, S2, S3, S4, S5, S6, S7, S8, S9, S10, S11, S12;
    };

    std::vector<Entry> Entries;
};

// Long-term goals with their steps.
struct AchievementsConfiguration {
    // What is counted, or how much of it: a name or a whole number.
    struct Parameter {
        std::string Value;

        int32_t IntegerValue() const;  // -1 when the value is no whole number
    };

    struct Step {
        std::string Award;
        std::string Description;
        // The type is written with its full name because the member has the same name and would
        // otherwise change its meaning within the struct.
        AchievementsConfiguration::Parameter Parameter;
    };

    struct Entry {
        std::string Id;
        std::string Description;
        int32_t Ordering = 0;
        bool Disabled = false;
        AchievementType Type{};
        AchievementsConfiguration::Parameter Parameter;
        std::vector<Step> Steps;
    };

    std::vector<Entry> Entries;
};

DESCRIBED(AchievementsTable::EntryStep)
DESCRIBED(AchievementsTable::Entry)
DESCRIBED(AchievementsTable)
DESCRIBED(AchievementsConfiguration::Parameter)
DESCRIBED(AchievementsConfiguration::Step)
DESCRIBED(AchievementsConfiguration::Entry)
DESCRIBED(AchievementsConfiguration)

}  // namespace configuration
