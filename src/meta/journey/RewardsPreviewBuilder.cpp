#include "meta/journey/RewardsPreviewBuilder.h"

#include <algorithm>
#include <set>

#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "engine/core/GameError.h"
#include "engine/core/IRandom.h"
#include "meta/journey/HideDrop.h"

namespace game {
namespace {

using namespace configuration;

void AddOnce(std::vector<std::string>& names, const std::string& name) {
    if (std::ranges::find(names, name) == names.end()) names.push_back(name);
}

// One of each stage that isn't there yet.
std::vector<std::string> DrawLevels(const std::vector<RaidsTable::Stage>& stages, engine::IRandom& random) {
    std::vector<std::string> drawn;
    for (const auto& stage : stages) {
        std::vector<std::string> left;
        for (const auto& level : stage.Levels) {
            if (std::ranges::find(drawn, RowKey(level)) == drawn.end()) left.push_back(RowKey(level));
        }
        if (!left.empty()) drawn.push_back(random.Pick(left));
    }
    return drawn;
}

std::set<std::string> EnemiesIn(const RaidsConfiguration& raids, const std::vector<std::string>& levels) {
    std::set<std::string> enemies;
    const auto add = [&](const std::vector<std::string>& names) {
        for (const auto& name : names) {
            if (const std::string key = RowKey(name); !key.empty() && key != "_") enemies.insert(key);
        }
    };
    for (const auto& name : levels) {
        const auto& level = raids.Levels.at(name);
        if (!level.WaveSpawns.empty()) {
            for (const auto& wave : level.WaveSpawns) add(wave.Enemies);
        } else if (!level.Spawns.empty()) {
            add(level.Spawns.front().Enemies);
        }
    }
    return enemies;
}

int32_t AtMost(const std::vector<MaterialDropSettings>& drops) {
    int32_t sum = 0;
    for (const auto& drop : drops) sum += drop.CountRange.To;
    return sum;
}

}  // namespace

RaidRewardsPreview BuildPreview(const LogicalConfiguration& rules, const std::string& chapter,
                                GameDifficulty difficulty, engine::IRandom& random) {
    const auto& raid = *rules.Raids.RaidsLookup.at(RowKey(chapter));
    const bool normal = difficulty == GameDifficulty::Normal;
    const auto& stages = normal ? raid.StagesNormal : raid.StagesHard;
    const int32_t hidesRaid = HidesRaidOf(raid.Index, difficulty);

    RaidRewardsPreview preview;
    for (const auto& stage : stages) preview.Soft += stage.Score;
    preview.Items = static_cast<int32_t>((normal ? raid.DropItems : raid.DropItemsHard).size());
    preview.Materials = AtMost(raid.DropMaterials);
    preview.Tablets = AtMost(normal ? raid.DropTablets : raid.DropTabletsHard);
    const auto enemies = EnemiesIn(rules.Raids, DrawLevels(stages, random));
    for (const auto& drop : rules.Enemies.HidesDrop) {
        if (drop.Raid == hidesRaid && enemies.contains(RowKey(drop.Enemy)))
            AddOnce(preview.PossibleHides, drop.Hide);
    }
    if (const auto* drops = rules.Raids.RaidsDrop.Find(raid.Name)) {
        for (const auto& [item, weight] : *drops) {
            if (weight > 0) AddOnce(preview.PossibleItems, RowKey(item));
        }
    }
    return preview;
}

}  // namespace game
