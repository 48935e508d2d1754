#include "journey/StageLayouts.h"

#include <algorithm>

#include "configuration/ConfigurationExtensions.h"
#include "configuration/rules/CellText.h"
#include "configuration/rules/RowKey.h"
#include "engine/core/IRandom.h"

namespace game {

using configuration::RowKey;
using Names = std::vector<std::string>;

namespace {

Names LayoutsOf(const configuration::RaidsTable::Stage& stage) {
    Names names;
    for (const auto& name : stage.Levels) names.push_back(RowKey(name));
    return names;
}

bool Contains(const Names& names, const std::string& name) {
    return std::find(names.begin(), names.end(), name) != names.end();
}

// The rewards of the part that follows this level; those of the last part count for all after it.
std::vector<std::string_view> RewardsAfter(std::string_view groups, std::int32_t levelIdx,
                                           std::int32_t levelsPerPart) {
    const auto all = configuration::Pieces(groups, "|");
    if (all.empty()) return {};
    const std::size_t part =
        levelIdx < 2 ? 0 : static_cast<std::size_t>((levelIdx - 2) / std::max(1, levelsPerPart) + 1);
    return configuration::Pieces(all[std::min(part, all.size() - 1)], ",");
}

}  // namespace

std::string PickLayout(const configuration::RaidsTable::Stage& stage, const LayoutRows& rows,
                       const Names& played, const std::string& wished, engine::IRandom& random) {
    const Names all = LayoutsOf(stage);
    if (const auto name = RowKey(wished); !name.empty() && Contains(all, name)) return name;
    Names fresh;
    std::copy_if(all.begin(), all.end(), std::back_inserter(fresh),
                 [&](const std::string& name) { return !Contains(played, name); });
    if (fresh.empty()) return all.empty() ? std::string() : random.Pick(all);

    const auto roomOf = [&](const std::string& name) {
        const auto* row = rows.Find(name);
        return row ? row->LevelObjectsConfig : name;
    };
    const auto fightsAgo = [&](const std::string& name) {
        return std::ranges::find(played.rbegin(), played.rend(), roomOf(name), roomOf) - played.rbegin();
    };
    std::ptrdiff_t longest = 0;
    for (const auto& name : fresh) longest = std::max(longest, fightsAgo(name));
    std::erase_if(fresh, [&](const std::string& name) { return fightsAgo(name) < longest; });
    return random.Pick(fresh);
}

TilesetBlock::TilesetBlock(const Events& events, const configuration::EventsReworkTable::EventsRework& event,
                           const std::string& tileset)
    : _stagesPerChoice(std::max(1, event.RandomLevelsPerTileset)) {
    if (const auto* stages = configuration::FindStages(events, event)) {
        _layoutsPerTileset = static_cast<std::size_t>(std::max(0, stages->StagesInTileSet));
    }
    const auto tilesets = configuration::Pieces(event.Tilesets, ",");
    const auto chosen = std::ranges::find(tilesets, tileset);
    if (chosen != tilesets.end()) _tileset = static_cast<std::size_t>(chosen - tilesets.begin());
}

std::int32_t TilesetBlock::LevelsLeft(std::int32_t levelIndex) const {
    // The choices are made after stages P, 2 × P …, the first one being 0.
    if (levelIndex == 0) return _stagesPerChoice + 1;
    return _stagesPerChoice - (levelIndex - 1) % _stagesPerChoice;
}

std::string TilesetBlock::PickLayout(const configuration::RaidsTable::Stage& stage,
                                     engine::IRandom& random) const {
    Names all = LayoutsOf(stage);
    if (all.empty()) return {};
    const std::size_t from = std::min(_tileset * _layoutsPerTileset, all.size());
    const std::size_t to = std::min(from + _layoutsPerTileset, all.size());
    if (from == to) return random.Pick(all);
    Names block(all.begin() + static_cast<std::ptrdiff_t>(from),
                all.begin() + static_cast<std::ptrdiff_t>(to));
    return random.Pick(block);
}

std::vector<EventWay> DrawWays(const TilesetBlock::Events& events,
                               const configuration::EventsReworkTable::EventsRework& event,
                               std::int32_t levelIndex, engine::IRandom& random) {
    constexpr std::size_t Count = 3;
    const auto* stages = configuration::FindStages(events, event);
    if (!stages) return {};
    auto tilesets = configuration::Pieces(event.Tilesets, ",");
    auto awards = RewardsAfter(stages->Rewards, levelIndex, event.RandomLevelsPerTileset);
    if (tilesets.empty() || awards.empty()) return {};
    random.Shuffle(tilesets);
    random.Shuffle(awards);
    std::vector<EventWay> ways;
    for (std::size_t at = 0; at < Count; ++at) {
        ways.push_back(
            {std::string(tilesets[at % tilesets.size()]), std::string(awards[at % awards.size()])});
    }
    return ways;
}

}  // namespace game
