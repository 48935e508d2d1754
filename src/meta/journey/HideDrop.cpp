/*
 * Draws the trophy that an enemy may leave, from table rows matched by chapter, difficulty and
 * enemy.
 */
#include "meta/journey/HideDrop.h"

#include <algorithm>

#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "engine/core/IRandom.h"

namespace game {

using configuration::RowKey;

// Chapter index 4 with a difficulty value of 1 gives 4 + 1 + 100 = 105. The numbers stay distinct
// as long as chapter indexes lie between 0 and 99.
int32_t HidesRaidOf(int32_t chapterIndex, configuration::GameDifficulty difficulty) {
    constexpr int32_t raidsOfADifficulty = 100;
    return chapterIndex + 1 + raidsOfADifficulty * static_cast<int32_t>(difficulty);
}

std::optional<HideRewardDefinition> DrawHide(const configuration::LogicalConfiguration& rules,
                                             int32_t hidesRaid, const std::string& enemy,
                                             engine::IRandom& random) {
    std::vector<const configuration::EnemiesTable::HidesDrop*> rows;
    for (const auto& row : rules.Enemies.HidesDrop) {
        if (row.Raid == hidesRaid && RowKey(row.Enemy) == RowKey(enemy)) rows.push_back(&row);
    }
    if (rows.empty()) return std::nullopt;
    // Only the picked row gets a roll: when it fails, no other matching row is tried.
    const auto& row = *random.Pick(rows);
    if (row.Probability < random.Range(0.0f, 1.0f)) return std::nullopt;
    return HideRewardDefinition{RowKey(row.Hide), std::max(1, PeekRandom(row.Count, random))};
}

}  // namespace game
