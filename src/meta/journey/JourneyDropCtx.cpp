/*
 * Decides ahead of time which kill of a run drops what, and hands the drops out as enemies die.
 * The constructor only chooses the chapter's tables and item weights; Reset draws a new plan, or
 * Restore brings back a stored one. The plan maps kill numbers, counted from 1 within the run, to
 * rewards. GetDropForKilledEnemy advances the count and takes out what is due, so Store writes
 * only what hasn't dropped yet.
 */
#include "meta/journey/JourneyDropCtx.h"

#include <algorithm>

#include "configuration/GameConfiguration.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "engine/core/Numbers.h"
#include "engine/services/Platform.h"
#include "meta/IMetaContext.h"
#include "meta/items/ItemGeneratorService.h"
#include "profile/IMetaState.h"
#include "profile/chapters/ChaptersProgressionState.h"
#include "profile/items/Item.h"
#include "services/IGameCtx.h"

namespace game {

using configuration::GameDifficulty;
using configuration::RowKey;

namespace {

// A chapter without a row of its own borrows the weights of the first row. Items is set only when
// some item has a positive weight; otherwise the request carries the rarities alone.
ItemGeneratorRequest ItemsOf(const JourneyDropCtx::Raid& chapter, const IGameCtx& game) {
    const auto& rules = game.GameConfig().Logic();
    ItemGeneratorRequest request{game.ItemGeneratorService().Rarities(rules.Constants.DropRarityWeights), {}};
    const auto& drops = rules.Raids.RaidsDrop;
    const auto* weights = drops.Find(RowKey(chapter.Name));
    if (!weights && !drops.empty()) weights = &drops.begin()->second;
    if (!weights) return request;
    framework::WeightedCollection<std::string> items;
    for (const auto& [name, item] : rules.Items.Items) {
        const float* weight = weights->Find(RowKey(name));
        if (weight && *weight > 0) items.Add(name, *weight);
    }
    if (!items.Entries().empty()) request.Items = std::move(items);
    return request;
}

// Only name and rarity are kept of a generated item, which is also all that Store has to write.
RewardDefinition Definition(const Item& item) {
    return ItemRewardDefinition{item.Configuration().Name, item.Rarity().Get()};
}

}  // namespace

JourneyDropCtx::JourneyDropCtx(const Raid& chapter, GameDifficulty difficulty, IGameCtx& game,
                               float amountFactor, bool ignoreStarting)
    : _game(game),
      _tables(TablesOf(chapter, difficulty)),
      _amountFactor(amountFactor),
      _ignoreStarting(ignoreStarting),
      _items(ItemsOf(chapter, game)) {}

JourneyDropCtx::Tables JourneyDropCtx::TablesOf(const Raid& chapter, GameDifficulty difficulty) {
    switch (difficulty) {
        case GameDifficulty::Hard:
            return {chapter.DropItemsHard, chapter.DropMaterialsHard, chapter.DropTabletsHard};
        case GameDifficulty::Nightmare:
            return {chapter.DropItemsNightmare, chapter.DropMaterialsNightmare, chapter.DropTabletsNightmare};
        default: return {chapter.DropItems, chapter.DropMaterials, chapter.DropTablets};
    }
}

// `from` is where the starting drops end. Ranges that lie wholly before it are skipped: with
// `from` at 10, a range of 3 to 8 yields nothing, while 5 to 15 stays and may still land on 6.
void JourneyDropCtx::Reset() {
    _plan.clear();
    _enemiesKilled = _currentLevelEnemiesKilled = 0;
    const std::int32_t from = _ignoreStarting ? 0 : PlanStartingDrops();
    for (const auto& kills : _tables.Items) {
        if (kills.To >= from) Plan(PeekRandom(kills, engine::Platform::Chance()), RandomItem());
    }
    const auto planAmounts = [&](const auto& drops, const auto& reward) {
        for (const auto& drop : drops) {
            if (drop.EnemiesRange.To < from) continue;
            const auto kill = PeekRandom(drop.EnemiesRange, engine::Platform::Chance());
            const auto amount = engine::Round(
                _amountFactor * static_cast<float>(PeekRandom(drop.CountRange, engine::Platform::Chance())));
            // A small factor can round an amount away: 0.1 of 3 is 0.3, which becomes 0 and plans
            // nothing.
            if (amount >= 1) Plan(kill, reward(amount));
        }
    };
    planAmounts(_tables.Materials, [this](std::int32_t amount) { return RandomMaterial(amount); });
    planAmounts(_tables.Tablets, [](std::int32_t amount) { return TabletRewardDefinition{{amount}}; });
}

// Starting drops are set by the player's total kills, so the ranges are shifted to this run's
// numbers. With 20 kills so far, a range of 25 to 30 makes `first` 5 and `from` 10. The result
// comes from the last row that wasn't skipped, not from the highest one, so the order of the rows
// matters; it is 0 when every row is past.
std::int32_t JourneyDropCtx::PlanStartingDrops() {
    const auto killed = _game.MetaContext().State().ChaptersProgression().TotalMobsKilled().Get();
    std::int32_t from = 0;
    for (const auto& drop : _game.GameConfig().Logic().Raids.StartingDrop) {
        if (drop.Mob.To < killed) continue;
        // The first kill is number 1.
        const auto first = std::max(1, drop.Mob.From - killed);
        from = std::max(1, drop.Mob.To - killed);
        // When both ends fall on the same kill there is nothing to draw, and `first` is used as it
        // is.
        Plan(first < from ? engine::Platform::Chance().Range(first, from) : first, StartingDrop(drop));
    }
    return from;
}

// An empty pool means a draw from all materials or from the chapter's items. A result of nothing
// is fine, since Plan ignores it.
std::optional<RewardDefinition> JourneyDropCtx::StartingDrop(
    const configuration::RaidsTable::Drop& drop) const {
    using configuration::DropType;
    // This holds for items too, although their count is otherwise not used: an item drop gives a
    // single item.
    if (drop.Count.From == 0 && drop.Count.To == 0) return std::nullopt;
    std::vector<std::string> pool;
    for (const auto& name : drop.Pool) pool.push_back(RowKey(name));
    const auto& generator = _game.ItemGeneratorService();
    switch (drop.Type) {
        case DropType::Tablet:
            return TabletRewardDefinition{{PeekRandom(drop.Count, engine::Platform::Chance())}};
        case DropType::Material: {
            if (pool.empty()) return RandomMaterial(PeekRandom(drop.Count, engine::Platform::Chance()));
            const auto material = generator.GenerateMaterialFromPool(pool);
            if (material.empty()) return std::nullopt;
            return MaterialRewardDefinition{material, PeekRandom(drop.Count, engine::Platform::Chance())};
        }
        case DropType::Item: {
            if (pool.empty()) return RandomItem();
            const auto item = generator.GenerateItemFromPool(pool);
            if (!item) return std::nullopt;
            return Definition(*item);
        }
    }
    return std::nullopt;
}

std::optional<RewardDefinition> JourneyDropCtx::RandomItem() const {
    const auto item = _game.ItemGeneratorService().GenerateItem(_items);
    if (!item) return std::nullopt;
    return Definition(*item);
}

std::optional<RewardDefinition> JourneyDropCtx::RandomMaterial(std::int32_t amount) const {
    const auto& materials = _game.GameConfig().Logic().Items.Materials;
    if (materials.empty()) return std::nullopt;
    // The index has to stay below the size: with 4 materials it runs from 0 to 3, each drawn
    // without any weights.
    const auto at = engine::Platform::Chance().Range(0, static_cast<std::int32_t>(materials.size()));
    return MaterialRewardDefinition{(materials.begin() + at)->second.Name, amount};
}

// Rewards for the same kill pile up. Numbers below 1 are moved to 1, because the count is raised
// before the lookup and an entry at 0 would never be found.
void JourneyDropCtx::Plan(std::int32_t kill, std::optional<RewardDefinition> reward) {
    if (reward) _plan[std::max(1, kill)].push_back(std::move(*reward));
}

RewardDefinitions JourneyDropCtx::GetDropForKilledEnemy() {
    ++_enemiesKilled;
    ++_currentLevelEnemiesKilled;
    // Extracting removes the entry, so a reward drops once. For a kill without an entry the handle
    // is empty and so is the list.
    auto planned = _plan.extract(_enemiesKilled);
    return planned ? std::move(planned.mapped()) : RewardDefinitions();
}

// Covers the three kinds of reward that this class plans; a new kind needs a branch here and a
// loop in Restore, or it is lost when the run is resumed.
JourneyDropState JourneyDropCtx::Store() const {
    JourneyDropState state;
    state.EnemiesKilled = _enemiesKilled;
    for (const auto& [kill, rewards] : _plan) {
        for (const auto& reward : rewards) {
            if (const auto* material = std::get_if<MaterialRewardDefinition>(&reward)) {
                state.Materials.push_back({kill, material->Material, material->Count});
            } else if (const auto* item = std::get_if<ItemRewardDefinition>(&reward)) {
                state.Items.push_back({kill, item->Item, item->Rarity});
            } else if (const auto* tablets = std::get_if<TabletRewardDefinition>(&reward)) {
                state.Tablets.push_back({kill, tablets->Count});
            }
        }
    }
    return state;
}

// Replaces the current plan and draws nothing anew, so a resumed run keeps its drops. The entries
// hold kill numbers of the whole run and fit only together with the stored count: after 12 kills
// the next one looks up 13.
void JourneyDropCtx::Restore(const JourneyDropState& state) {
    _enemiesKilled = state.EnemiesKilled;
    _plan.clear();
    for (const auto& entry : state.Items) Plan(entry.Enemy, ItemRewardDefinition{entry.Item, entry.Rarity});
    for (const auto& entry : state.Materials) {
        Plan(entry.Enemy, MaterialRewardDefinition{entry.Material, entry.Count});
    }
    for (const auto& entry : state.Tablets) Plan(entry.Enemy, TabletRewardDefinition{{entry.Count}});
}

}  // namespace game
