#include "configuration/builders/RaidsConfigurationBuilder.h"

#include <algorithm>
#include <utility>

#include "configuration/rules/CellText.h"
#include "configuration/rules/RowKey.h"
#include "engine/core/CopyMembers.h"
#include "engine/core/GameError.h"

namespace configuration {
namespace {

using StageGroups = engine::OrderedMap<std::string, std::vector<RaidsTable::Stage>>;

StageGroups GroupStages(const RaidsTable& source) {
    StageGroups groups;
    for (const auto& stage : source.Stages) {
        if (!stage.Raid.empty()) groups[RowKey(stage.Raid)].push_back(stage);
    }
    return groups;
}

// The sheet has a row per item and a column per raid; the section has the weights of each raid by item.
engine::OrderedMap<std::string, engine::OrderedMap<std::string, float>> BuildDropWeights(
    const RaidsTable& source) {
    engine::OrderedMap<std::string, engine::OrderedMap<std::string, float>> weights;
    if (source.RaidsDrop.empty()) return weights;
    for (const auto& [raid, cell] : source.RaidsDrop.begin()->second) weights.Add(raid, {});
    for (const auto& [item, cells] : source.RaidsDrop) {
        for (const auto& [raid, cell] : cells) {
            const auto weight = cell.empty() ? 0 : ParseDecimal(cell);
            if (!weight) {
                throw engine::GameError("RaidsDrop: " + item + ", " + raid + ": \"" + cell +
                                        "\" is no number");
            }
            if (auto* items = weights.Find(RowKey(raid))) items->Add(RowKey(item), *weight);
        }
    }
    return weights;
}

engine::OrderedMap<int32_t, int32_t> ParseRerollPrices(const RaidsTable::Raid& raid) {
    engine::OrderedMap<int32_t, int32_t> prices;
    for (const std::string_view piece : Pieces(raid.AbilityRerollPriceForLevels, ",")) {
        const auto parts = AllPieces(piece, ':');
        const auto level = ParseInteger(parts[0]);
        const auto price = parts.size() > 1 ? ParseInteger(parts[1]) : std::nullopt;
        if (!level || !price) {
            throw engine::GameError("Raids: " + raid.Name + ", AbilityRerollPriceForLevels: \"" +
                                    std::string(piece) + "\" stands here; allowed: level:gems");
        }
        prices.Add(*level, *price);
    }
    return prices;
}

RaidsConfiguration::Raid BuildRaid(const RaidsTable::Raid& row) {
    RaidsConfiguration::Raid raid;
    engine::CopyMembers(raid, row);  // but for the stages, which are found by their names
    raid.GemsPriceForRerollAbility = ParseRerollPrices(row);
    return raid;
}

// Chapters without stages are left out and take no number.
std::vector<RaidsConfiguration::Raid> BuildRaids(const RaidsTable& source) {
    const StageGroups groups = GroupStages(source);
    std::vector<RaidsConfiguration::Raid> raids;
    int32_t index = 0;
    for (const auto& row : source.Chapters) {
        auto raid = BuildRaid(row);
        const auto* normal = groups.Find(RowKey(row.StagesNormal.empty() ? row.Name : row.StagesNormal));
        const auto* hard = groups.Find(RowKey(row.StagesHard));
        if (!normal) continue;
        raid.StagesNormal = *normal;
        raid.StagesHard = hard ? *hard : *normal;
        raid.Index = row.Debug ? -1 : index++;
        raids.push_back(std::move(raid));
    }
    return raids;
}

engine::OrderedMap<std::string, RaidsConfiguration::RaidReward> BuildRewards(const RaidsTable& source) {
    engine::OrderedMap<std::string, RaidsConfiguration::RaidReward> rewards;
    for (const auto& row : source.Rewards) {
        if (row.Archetype.empty()) throw engine::GameError("RaidRewards: a row has no Archetype");
        auto& reward = rewards[row.Archetype];
        reward.Archetype = row.Archetype;
        reward.Rewards.push_back({row.Stage, row.LinkToReward1, row.LinkToReward2, row.LinkToReward3});
    }
    for (auto& [archetype, reward] : rewards) {
        std::ranges::stable_sort(reward.Rewards, {}, &RaidsConfiguration::StageReward::Stage);
    }
    return rewards;
}

}  // namespace

RaidsConfiguration RaidsConfigurationBuilder::Build(const RaidsTable& source) {
    RaidsConfiguration section;
    section.RaidsDrop = BuildDropWeights(source);
    section.Raids = BuildRaids(source);
    for (const auto& level : source.Levels) section.Levels.Add(RowKey(level.Name), level);
    section.Rewards = BuildRewards(source);
    section.StartingDrop = source.StartDrop;
    section.RaidExtraReward = source.ExtraRewards;
    section.Derive();
    return section;
}

}  // namespace configuration
