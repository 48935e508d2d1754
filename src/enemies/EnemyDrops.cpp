/*
 * Rolls what a dying enemy leaves behind and hands it to the level in one call. SpawnRewards draws
 * the two kinds of hearts first, then lets three sources append to one shared list: the hide, the
 * room's reward and the event's award. The last two start from an award text and go through
 * AddAward, which books soft currency with the level at once and turns what can lie on the floor
 * into reward definitions. Both ask whether the level is cleared, so the death must be registered
 * there beforehand.
 */
#include "enemies/EnemyDrops.h"

#include "configuration/GameConfiguration.h"
#include "enemies/EnemyCtx.h"
#include "engine/core/GameError.h"
#include "engine/core/Guard.h"
#include "engine/core/TypeName.h"
#include "engine/services/Platform.h"
#include "meta/IMetaContext.h"
#include "meta/common/MetaCommonController.h"
#include "meta/items/ItemGeneratorService.h"
#include "meta/journey/HideDrop.h"
#include "run/IJourneyCtx.h"
#include "run/level/ILevelCtx.h"
#include "services/IGameCtx.h"

namespace game {
namespace {

using configuration::GameDifficulty;

// The rate scales the chance, not the count. A Probability of 0.2 with a rate of 1.5 gives 0.3, so
// a roll of 0.29 drops hearts and 0.3 doesn't. A product of 0 drops nothing, as even a roll of 0
// reaches it, and one above 1 drops every time.
std::int32_t RollHearts(const std::optional<configuration::HeartsRewardSettings>& hearts, float rate) {
    if (!hearts || engine::Platform::Chance().Range(0.0f, 1.0f) >= hearts->Probability * rate) return 0;
    return configuration::PeekRandom(hearts->Count, engine::Platform::Chance());
}

std::int32_t RaidIndexOf(const IJourneyCtx& journey) {
    // A negative chapter index means that the run belongs to an event, which brings its own raid
    // index. The difficulty counts for chapters alone.
    const std::int32_t chapter = journey.CurrentChapterConfig().Index;
    return chapter < 0 ? journey.EventIndex() : HidesRaidOf(chapter, journey.GameDifficulty());
}

// A trophy of his kind.
void AddHide(const EnemyCtx& enemy, RewardDefinitions& drops) {
    const std::int32_t raid = RaidIndexOf(enemy.LevelCtx().JourneyCtx());
    const auto& rules = enemy.Game().GameConfig().Logic();
    if (const auto hide = DrawHide(rules, raid, enemy.EnemyConfig().Name, engine::Platform::Chance()))
        drops.push_back(*hide);
}

void AddAward(const EnemyCtx& enemy, const std::string& text, RewardDefinitions& drops) {
    // A local copy, so the pointers that get_if returns below stay valid until the end.
    const Award award = enemy.Game().MetaContext().Common().GetAward(text);
    if (const auto* soft = std::get_if<SoftCurrencyAward>(&award)) {
        // Soft currency never enters the list; the level keeps its own sum of it.
        enemy.LevelCtx().AddDroppedSoft(soft->Count);
    } else if (const auto* any = std::get_if<RandomMaterialAward>(&award)) {
        // One random award can become several drops, one for each generated material with its
        // count.
        for (const auto& [name, count] : enemy.Game().ItemGeneratorService().GenerateMaterials(any->Count)) {
            drops.push_back(MaterialRewardDefinition{name, count});
        }
    } else if (!std::holds_alternative<ExperienceAward>(award)) {
        // Experience is passed over without a drop or an error. Whatever else is left must have an
        // overload in ToReward, or this throws.
        drops.push_back(GetRewardDefinitionFromAward(award));
    }
}

// What a chapter has hidden in this room, for the last one to die there.
void AddStageReward(const EnemyCtx& enemy, RewardDefinitions& drops) {
    ILevelCtx& level = enemy.LevelCtx();
    // The order matters: the key is asked for after the room is cleared, so earlier deaths don't
    // use it up. It is asked for before the roll below, so a failed roll isn't repeated.
    if (!level.IsCleared() || !level.EnsureOnce("stage_drop")) return;
    const IJourneyCtx& journey = level.JourneyCtx();
    const auto& rows = enemy.Game().GameConfig().Logic().Raids.RaidExtraReward;
    // Chapter, level and difficulty must all match; of several such rows the first one counts.
    const auto row = std::find_if(rows.begin(), rows.end(), [&](const auto& reward) {
        return reward.RaidName == journey.CurrentChapterConfig().Name &&
               reward.LevelIndex == level.LevelIdx() && reward.Difficulty == journey.GameDifficulty();
    });
    // The roll starts at 1, so 0 percent never gives the reward and 100 always does. With 30,
    // rolls from 1 to 30 pass.
    if (row != rows.end() && row->PropPercent >= engine::Platform::Chance().Range(1, 100))
        AddAward(enemy, row->Reward, drops);
}

// What the player chose for this stretch of an event's way, in its last room.
void AddEventReward(const EnemyCtx& enemy, RewardDefinitions& drops) {
    ILevelCtx& level = enemy.LevelCtx();
    IJourneyCtx& journey = level.JourneyCtx();
    const EventTilesets& way = journey.Tilesets();
    const auto* event = journey.EventConfig();
    // Outside an event there is no config, and without a chosen tileset there is no chosen award.
    // More than one level before the change means that the stretch goes on after this room.
    if (!event || event->Tilesets.empty() || way.SelectedTileSet.empty() || !level.IsCleared() ||
        way.LevelsBeforeChange > 1)
        return;
    // Comes after all the other conditions, so that a room which doesn't qualify leaves the key
    // untouched.
    if (level.EnsureOnce("event_drop")) AddAward(enemy, way.SelectedAward, drops);
}

// For rewards that need nothing but a count; their other fields keep the defaults.
template <class Reward>
RewardDefinition Counted(std::int32_t count) {
    Reward reward;
    reward.Count = count;
    return reward;
}

// Visitor with one overload for each award that can lie on the floor. A new one of these needs its
// own overload here.
struct ToReward {
    RewardDefinition operator()(const ItemAward& award) {
        return ItemRewardDefinition{award.Item, award.Rarity};
    }
    RewardDefinition operator()(const MaterialAward& award) {
        return MaterialRewardDefinition{award.Material, award.Count};
    }
    RewardDefinition operator()(const HideAward& award) {
        return HideRewardDefinition{award.Hide, award.Count};
    }
    RewardDefinition operator()(const HardCurrencyAward& award) {
        return HardCurrencyRewardDefinition{award.Count};
    }
    RewardDefinition operator()(const TabletAward& award) {
        return Counted<TabletRewardDefinition>(award.Count);
    }
    RewardDefinition operator()(const GoldenKeyAward& award) {
        return Counted<GoldenKeyRewardDefinition>(award.Count);
    }
    RewardDefinition operator()(const ObsidianKeyAward& award) {
        return Counted<ObsidianKeyRewardDefinition>(award.Count);
    }
    RewardDefinition operator()(const SilverKeyAward& award) {
        return Counted<SilverKeyRewardDefinition>(award.Count);
    }
    RewardDefinition operator()(const MaterialsKeyAward& award) {
        return Counted<MaterialsKeyRewardDefinition>(award.Count);
    }
    RewardDefinition operator()(const EnergyAward& award) {
        return Counted<EnergyRewardDefinition>(award.Count);
    }
    RewardDefinition operator()(const TicketAward& award) {
        return Counted<TicketRewardDefinition>(award.Count);
    }
    RewardDefinition operator()(const TokenAward& award) {
        return Counted<TokenRewardDefinition>(award.Count);
    }
    // An exact overload wins over this template, so it catches just the types not named above. A
    // forgotten type therefore compiles and fails only when such an award turns up. Soft currency,
    // random materials and experience end here too if they come without passing AddAward.
    template <class Other>
    RewardDefinition operator()(const Other&) {
        throw engine::GameError("Award type " + engine::TypeName<Other>() + " is not supported");
    }
};

}  // namespace

RewardDefinition GetRewardDefinitionFromAward(const Award& award) { return std::visit(ToReward(), award); }

void SpawnRewards(EnemyCtx& enemy) {
    ILevelCtx& level = enemy.LevelCtx();
    // One rate for both kinds of hearts, but each has its own roll, so an enemy can drop both.
    const float rate = level.JourneyCtx().HeartsDropRateMultiplier();
    const std::int32_t hearts = RollHearts(enemy.EnemyConfig().HeartsReward, rate);
    const std::int32_t bigHearts = RollHearts(enemy.EnemyConfig().BigHeartsReward, rate);
    RewardDefinitions drops;
    // A mistake in one table must not cost the player the other rewards.
    for (const auto add : {AddHide, AddStageReward, AddEventReward}) {
        // The sources share the list, so what an earlier one has added stays when a later one
        // fails.
        engine::Guard("drop", [&] { add(enemy, drops); });
    }
    level.SpawnRewards(enemy.Pivot()->Position(), hearts, bigHearts, enemy.GetSettings().CountLoot, drops);
}

}  // namespace game
