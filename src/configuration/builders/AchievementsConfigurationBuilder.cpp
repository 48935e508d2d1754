#include "configuration/builders/AchievementsConfigurationBuilder.h"

namespace configuration {

AchievementsConfiguration AchievementsConfigurationBuilder::Build(const AchievementsTable& source) {
    AchievementsConfiguration section;
    for (const auto& row : source.Entries) {
        auto& entry = section.Entries.emplace_back();
        entry = {row.Id, row.Description, row.Ordering, row.Disabled, row.Type, {row.Parameter}, {}};
        for (const auto* step : {&row.S1, &row.S2, &row.S3, &row.S4, &row.S5, &row.S6, &row.S7, &row.S8,
                                 &row.S9, &row.S10, &row.S11, &row.S12}) {
            if (*step) entry.Steps.push_back({(*step)->Award, (*step)->Description, {(*step)->Parameter}});
        }
    }
    return section;
}

}  // namespace configuration
