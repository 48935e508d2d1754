/*
 * Describes the fields of the achievement sheet and its configuration, and reads a parameter as a
 * number where one is needed.
 */
#include "configuration/rules/Achievements.h"

#include "configuration/rules/CellText.h"
#include "configuration/rules/GoalKinds.h"
#include "configuration/rules/RowNote.h"

namespace configuration {

DESCRIPTION(AchievementsTable::EntryStep, Parameter, Award, Description)
DESCRIPTION(AchievementsTable::Entry, NOTE(Id, RowNameNote), Disabled, Ordering, Description, Parameter, Type,
            S1, S2, S3, S4, S5, S6, S7, S8, S9, S10, S11, S12)
DESCRIPTION(AchievementsTable, NOTE(Entries, "Achievements"))
DESCRIPTION(AchievementsConfiguration::Parameter, Value)
DESCRIPTION(AchievementsConfiguration::Step, Award, Description, Parameter)
DESCRIPTION(AchievementsConfiguration::Entry, Id, Description, Ordering, Disabled, Type, Parameter, Steps)
DESCRIPTION(AchievementsConfiguration, Entries)

int32_t AchievementsConfiguration::Parameter::IntegerValue() const {
    // "12" gives 12 and a name such as "Boss" gives -1, so callers have to treat -1 as "no number"
    // and not as an amount.
    return ParseInteger(Value).value_or(-1);
}

}  // namespace configuration
