/*
 * Works out from the rules what a chapter may bring, for showing it before it is played or
 * skipped. BuildPreview adds up and averages the amounts, and draws one level for each stage to
 * find which enemies, and so which hides, may turn up. DescribeSkippedRun starts from rewards
 * already drawn and hides the exact materials, hides and items behind general entries. Both share
 * ItemsOf for the items.
 */
#include "meta/journey/RewardsPreviewBuilder.h"

#include <algorithm>
#include <set>

#include "configuration/ConfigurationExtensions.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "engine/core/GameError.h"
#include "engine/core/IRandom.h"
#include "engine/core/Numbers.h"
#include "meta/journey/HideDrop.h"
#include "run/RunAwards.h"

namespace game {
namespace {

using namespace configuration;

// A linear search instead of a set keeps the names in the order of the rules.
void AddOnce(std::vector<std::string>& names, const std::string& name) {
    if (std::ranges::find(names, name) == names.end()) names.push_back(name);
}

// One of each stage that isn't there yet.
std::vector<std::string> DrawLevels(const std::vector<RaidsTable::Stage>& stages, engine::IRandom& random) {
    std::vector<std::string> drawn;
    for (const auto& stage : stages) {
        std::vector<std::string> left;
        for (const auto& level : stage.Levels) {
            // Compares with what earlier stages drew, so no level comes twice. A stage whose
            // levels are all taken adds none, and the result is then shorter than the list of
            // stages.
            if (std::ranges::find(drawn, RowKey(level)) == drawn.end()) left.push_back(RowKey(level));
        }
        if (!left.empty()) drawn.push_back(random.Pick(left));
    }
    return drawn;
}

// Empty names and "_" stand for no enemy. A level that the rules lack throws.
std::set<std::string> EnemiesIn(const RaidsConfiguration& raids, const std::vector<std::string>& levels) {
    std::set<std::string> enemies;
    const auto add = [&](const std::vector<std::string>& names) {
        for (const auto& name : names) {
            if (const std::string key = RowKey(name); !key.empty() && key != "_") enemies.insert(key);
        }
    };
    for (const auto& name : levels) {
        const auto& level = raids.Levels.at(name);
        // Waves win over spawns if a level has both; of the spawns only the first is looked at.
        if (!level.WaveSpawns.empty()) {
            for (const auto& wave : level.WaveSpawns) add(wave.Enemies);
        } else if (!level.Spawns.empty()) {
            add(level.Spawns.front().Enemies);
        }
    }
    return enemies;
}

// The upper end of a range is never drawn.
int32_t OnAverage(const std::vector<MaterialDropSettings>& drops) {
    // From 2 to 5 draws 2, 3 or 4, on average 3; from 3 to 3 gives 3, thanks to the max. Rounding
    // comes after the sum, so two averages of 1.5 make 3.
    float sum = 0;
    for (const auto& [kills, count] : drops)
        sum += static_cast<float>(count.From + std::max(count.From, count.To - 1)) / 2;
    return engine::Round(sum);
}

// That the chapter may drop.
std::vector<std::string> ItemsOf(const LogicalConfiguration& rules, const RaidsConfiguration::Raid& raid) {
    std::vector<std::string> items;
    const auto* drops = rules.Raids.RaidsDrop.Find(RowKey(raid.Name));
    if (!drops) return items;
    for (const auto& [item, weight] : *drops) {
        // Items with no weight can't be drawn and aren't promised.
        if (weight > 0) AddOnce(items, RowKey(item));
    }
    return items;
}

}  // namespace

RaidRewardsPreview BuildPreview(const LogicalConfiguration& rules, const std::string& chapter,
                                GameDifficulty difficulty, engine::IRandom& random) {
    // The chapter must be known, as the lookup throws otherwise.
    const auto& raid = *rules.Raids.RaidsLookup.at(RowKey(chapter));
    const bool normal = difficulty == GameDifficulty::Normal;
    const auto& stages = StagesOf(raid, difficulty);
    const int32_t hidesRaid = HidesRaidOf(raid.Index, difficulty);

    RaidRewardsPreview preview;
    for (const auto& stage : stages) preview.Soft += stage.Score;
    preview.Items = static_cast<int32_t>((normal ? raid.DropItems : raid.DropItemsHard).size());
    preview.Materials = OnAverage(normal ? raid.DropMaterials : raid.DropMaterialsHard);
    preview.Tablets = OnAverage(normal ? raid.DropTablets : raid.DropTabletsHard);
    const auto enemies = EnemiesIn(rules.Raids, DrawLevels(stages, random));
    // A hide is listed if its row belongs to this chapter and difficulty and its enemy is in the
    // drawn levels.
    for (const auto& drop : rules.Enemies.HidesDrop) {
        if (drop.Raid == hidesRaid && enemies.contains(RowKey(drop.Enemy)))
            AddOnce(preview.PossibleHides, drop.Hide);
    }
    preview.PossibleItems = ItemsOf(rules, raid);
    return preview;
}

Awards DescribeSkippedRun(const LogicalConfiguration& rules, const std::string& chapter,
                          GameDifficulty difficulty, const JourneyRewardState& rewards) {
    const auto& raid = *rules.Raids.RaidsLookup.at(RowKey(chapter));
    Awards shown, all = AwardsOf(rewards);
    int32_t materials = 0;
    for (const Award& award : all) {
        if (const auto* material = std::get_if<MaterialAward>(&award)) {
            // Materials of all kinds become one number, shown below as a single random award.
            materials = engine::AddSaturated(materials, material->Count);
        } else if (!std::holds_alternative<HideAward>(award) && !std::holds_alternative<ItemAward>(award) &&
                   !std::holds_alternative<TokenAward>(award) &&
                   !std::holds_alternative<TicketAward>(award)) {
            shown.push_back(award);
        }
    }
    if (raid.Experience > 0) shown.push_back(ExperienceAward{raid.Experience});
    if (materials > 0) shown.push_back(RandomMaterialAward{materials});
    std::vector<std::string> hides;
    for (const auto& drop : rules.Enemies.HidesDrop) {
        // Unlike BuildPreview, this takes the hides of all the chapter's enemies and draws no
        // levels, so the list is the same on each call.
        if (drop.Raid == HidesRaidOf(raid.Index, difficulty)) AddOnce(hides, RowKey(drop.Hide));
    }
    for (const auto& hide : hides) shown.push_back(HideAward{hide, 1});
    // Shown as Common whatever may drop, since the rarity isn't known from the chapter's list.
    for (const auto& item : ItemsOf(rules, raid)) shown.push_back(ItemAward{item, ItemRarity::Common});
    return shown;
}

}  // namespace game
