#include "meta/analytics/AnalyticsController.h"

#include <array>

#include "configuration/constants/Constants.h"
#include "engine/core/IClock.h"
#include "engine/core/Numbers.h"
#include "engine/services/Platform.h"
#include "meta/achievements/IAchievementStorageController.h"
#include "meta/player/IPlayerComputeState.h"
#include "profile/currency/CurrencyState.h"
#include "profile/currency/ExperienceState.h"
#include "profile/heroes/HeroesState.h"
#include "profile/items/EquipmentState.h"
#include "profile/items/InventoryState.h"
#include "profile/statistics/AnalyticsState.h"
#include "profile/talents/TalentsState.h"
#include "services/IGameCtx.h"
#include "services/analytics/WrapperAnalyticsService.h"

namespace game {
namespace {

using Analytics = WrapperAnalyticsService;
using configuration::GameDifficulty;
using configuration::ItemType;
using configuration::PlayerAbilityId;

int32_t IndexOf(int32_t raid, GameDifficulty difficulty) {
    return raid + 100 * static_cast<int32_t>(difficulty);
}

std::string NumberOf(PlayerAbilityId ability) { return engine::FormatNumber(static_cast<int64_t>(ability)); }

int64_t DeviceTime() { return engine::Platform::Current().Clock->UnixTime(); }

}  // namespace

// ---- what goes with every report

RunReport AnalyticsController::RunOf(int32_t index, const Abilities& abilities) const {
    const auto& player = Meta.Player();
    const auto hero = Profile.Heroes->SelectedHero().Get();
    const auto weapon = Profile.Equipment->ActualWeapon();
    const auto damage = player.DamageCombined().Get();
    const float reload = weapon ? weapon->WeaponShotReloadTime() : 0;
    const float dps =
        reload > 0 ? player.DamageWeaponModifier().Get() * static_cast<float>(damage) / reload : 0;
    return {.index = index,
            .runId = Profile.Analytics->RunId(),
            .hero = hero ? hero->Name() : "",
            .power = {player.HPTotal().Get(), damage, dps},
            .abilities = abilities};
}

RunReport AnalyticsController::RaidOf(int32_t raid, Difficulty difficulty, const Abilities& abilities) const {
    RunReport run = RunOf(IndexOf(raid, difficulty), abilities);
    run.starts = Profile.Analytics->GetRaidStarts(run.index);
    run.completions = Profile.Analytics->GetRaidCompletions(run.index);
    return run;
}

LevelReport AnalyticsController::In(RunReport run, const LevelFacts& level) const {
    LevelReport report;
    static_cast<RunReport&>(report) = std::move(run);
    report.level = level.LevelIndex;
    report.layout = level.Layout;
    report.hpStarted = level.HpPercentStarted;
    report.hpFinished = level.HpPercentEnded;
    return report;
}

LevelReport AnalyticsController::In(int32_t raid, Difficulty difficulty, const LevelFacts& level) const {
    return In(RaidOf(raid, difficulty, level.Abilities), level);
}

LevelReport AnalyticsController::In(int32_t event, const LevelFacts& level) const {
    return In(RunOf(event, level.Abilities), level);
}

WrapperAnalyticsService& AnalyticsController::To() const { return Meta.Game().Analytics(); }

void AnalyticsController::StartLevel() { _levelStartedTimestamp = DeviceTime(); }

int64_t AnalyticsController::SecondsInLevel() const { return DeviceTime() - _levelStartedTimestamp; }

// ---- runs through a chapter

void AnalyticsController::OnRaidStarted(int32_t raid, Difficulty difficulty) {
    Do([&] {
        Profile.Analytics->ResetRunId();
        Profile.Analytics->AddRaidStart(IndexOf(raid, difficulty));
        Tell([=, this](Analytics& to) { to.TrackRaidStarted(RaidOf(raid, difficulty, {})); });
    });
}

void AnalyticsController::OnRaidFPS(int32_t raid, Difficulty difficulty, const LevelFacts& level,
                                    int32_t fps) {
    To().TrackRaidFPS(In(raid, difficulty, level), fps);
}

void AnalyticsController::OnRaidDead(int32_t raid, Difficulty difficulty, const LevelFacts& level) {
    To().TrackRaidDead(In(raid, difficulty, level));
}

void AnalyticsController::OnRaidEnded(int32_t raid, Difficulty difficulty, int32_t stagesCompleted,
                                      bool completed, const Abilities& abilities, float duration) {
    DoUnsaved([&] {
        if (difficulty != GameDifficulty::Nightmare)
            Profile.Analytics->AddRaidEnd(raid, completed, stagesCompleted, difficulty);
        if (completed)
            Meta.AchievementStorage().TrackRaidDurationCompleted(IndexOf(raid, difficulty), duration);
        Tell([=, run = RaidOf(raid, difficulty, abilities)](Analytics& to) {
            to.TrackRaidEnded(run, stagesCompleted, false, completed);
        });
    });
}

void AnalyticsController::OnRaidExited(int32_t raid, Difficulty difficulty, int32_t stagesCompleted,
                                       const Abilities& abilities) {
    To().TrackRaidEnded(RaidOf(raid, difficulty, abilities), stagesCompleted, true, false);
}

void AnalyticsController::OnRaidLevelStarted(int32_t raid, Difficulty difficulty, const LevelFacts& level) {
    StartLevel();
    To().TrackRaidLevelStarted(In(raid, difficulty, level));
}

void AnalyticsController::OnRaidLevelClean(int32_t raid, Difficulty difficulty, const LevelFacts& level,
                                           bool wasKilled) {
    To().TrackRaidLevelClean(In(raid, difficulty, level), wasKilled, SecondsInLevel());
}

void AnalyticsController::OnRaidLevelCompleted(int32_t raid, Difficulty difficulty, const LevelFacts& level,
                                               bool wasKilled) {
    To().TrackRaidLevelCompleted(In(raid, difficulty, level), wasKilled, SecondsInLevel());
}

void AnalyticsController::OnRaidAbilitySelected(int32_t raid, Difficulty difficulty, const LevelFacts& level,
                                                const Abilities& selection, PlayerAbilityId selected,
                                                Text source) {
    To().TrackRaidAbilitySelected(In(raid, difficulty, level), selection, NumberOf(selected), source);
}

void AnalyticsController::OnRaidAbilityRoll(int32_t raid, Difficulty difficulty, const LevelFacts& level,
                                            const Abilities& rerolled, const Abilities& selection,
                                            Text source) {
    To().TrackRaidAbilityRoll(In(raid, difficulty, level), rerolled, selection, source);
}

void AnalyticsController::OnRaidAngel(int32_t raid, Difficulty difficulty, const LevelFacts& level,
                                      PlayerAbilityId ability, bool accepted) {
    To().TrackRaidAngel(In(raid, difficulty, level), NumberOf(ability), accepted);
}

void AnalyticsController::OnRaidDevil(int32_t raid, Difficulty difficulty, const LevelFacts& level,
                                      PlayerAbilityId ability, bool accepted) {
    To().TrackRaidDevil(In(raid, difficulty, level), NumberOf(ability), accepted);
}

void AnalyticsController::OnRaidRoulette(int32_t raid, Difficulty difficulty, const LevelFacts& level,
                                         Text spinType, int32_t spinNumber, Text reward) {
    To().TrackRaidRoulette(In(raid, difficulty, level), spinType, spinNumber, reward);
}

// ---- runs through a timed event

void AnalyticsController::OnEventStarted(int32_t event) {
    Do([&] {
        Profile.Analytics->ResetRunId();
        Tell([=, this](Analytics& to) { to.TrackEventStarted(RunOf(event, {})); });
    });
}

void AnalyticsController::OnEventFPS(int32_t event, const LevelFacts& level, int32_t fps) {
    To().TrackEventFPS(In(event, level), fps);
}

void AnalyticsController::OnEventDead(int32_t event, const LevelFacts& level) {
    To().TrackEventDead(In(event, level));
}

void AnalyticsController::OnEventEnded(int32_t event, int32_t stagesCompleted, bool completed,
                                       const Abilities& abilities, Text name) {
    DoUnsaved([&] {
        if (completed) Meta.AchievementStorage().TrackEventCompleted(name);
        Tell([=, run = RunOf(event, abilities)](Analytics& to) {
            to.TrackEventEnded(run, stagesCompleted, false, completed);
        });
    });
}

void AnalyticsController::OnEventExited(int32_t event, int32_t stagesCompleted, const Abilities& abilities) {
    To().TrackEventEnded(RunOf(event, abilities), stagesCompleted, true, false);
}

void AnalyticsController::OnEventLevelStarted(int32_t event, const LevelFacts& level) {
    StartLevel();
    To().TrackEventLevelStarted(In(event, level));
}

void AnalyticsController::OnEventLevelClean(int32_t event, const LevelFacts& level, bool wasKilled) {
    To().TrackEventLevelClean(In(event, level), wasKilled, SecondsInLevel());
}

void AnalyticsController::OnEventLevelCompleted(int32_t event, const LevelFacts& level, bool wasKilled) {
    To().TrackEventLevelCompleted(In(event, level), wasKilled, SecondsInLevel());
}

void AnalyticsController::OnEventAbilitySelected(int32_t event, const LevelFacts& level,
                                                 const Abilities& selection, PlayerAbilityId selected,
                                                 Text source) {
    To().TrackEventAbilitySelected(In(event, level), selection, NumberOf(selected), source);
}

void AnalyticsController::OnEventAbilityRoll(int32_t event, const LevelFacts& level,
                                             const Abilities& rerolled, const Abilities& selection,
                                             Text source) {
    To().TrackEventAbilityRoll(In(event, level), rerolled, selection, source);
}

void AnalyticsController::OnEventAngel(int32_t event, const LevelFacts& level, PlayerAbilityId ability,
                                       bool accepted) {
    To().TrackEventAngel(In(event, level), NumberOf(ability), accepted);
}

void AnalyticsController::OnEventDevil(int32_t event, const LevelFacts& level, PlayerAbilityId ability,
                                       bool accepted) {
    To().TrackEventDevil(In(event, level), NumberOf(ability), accepted);
}

void AnalyticsController::OnEventRoulette(int32_t event, const LevelFacts& level, Text spinType,
                                          int32_t spinNumber, Text reward) {
    To().TrackEventRoulette(In(event, level), spinType, spinNumber, reward);
}

// ---- the tutorial

void AnalyticsController::OnTutorialBegin(int32_t step) { To().TrackTutorialCoreStepBegin(step); }

void AnalyticsController::OnTutorialCompleted(int32_t step) { To().TrackTutorialCoreStepComplete(step); }

void AnalyticsController::OnTutorialEnd(int32_t step) { To().TrackTutorialCoreStepEnd(step); }

// ---- between runs

void AnalyticsController::OnTalentReceived(configuration::Talent talent) {
    Tell([=, obtained = Profile.Talents->Obtained().Get()](Analytics& to) {
        to.TrackTalent(talent, obtained);
    });
    TrackSnapshot();
}

void AnalyticsController::OnItemUpgraded(IItemState& item) {
    const auto& row = item.Configuration();
    Profile.Analytics->AddUpgrade(row.Type);
    Tell([&row, rarity = item.Rarity().Get(), level = item.Level().Get()](Analytics& to) {
        to.TrackItemUpgraded(row.Type, row.Name, rarity, level);
    });
    TrackSnapshot();
}

void AnalyticsController::OnItemFused(IItemState& item) {
    const auto& row = item.Configuration();
    Profile.Analytics->IncrementFuses();
    Tell([&row, rarity = item.Rarity().Get(), level = item.Level().Get()](Analytics& to) {
        to.TrackFuse(row.Type, row.Name, rarity, level);
    });
    TrackSnapshot();
}

void AnalyticsController::OnHeroExpeditionStart(Text hero) {
    Tell([=](Analytics& to) { to.TrackExpeditionStart(hero); });
}

void AnalyticsController::OnHeroExpeditionComplete(Text hero, bool isCanceled) {
    Tell([=](Analytics& to) { to.OnHeroExpeditionComplete(hero, isCanceled); });
}

void AnalyticsController::OnCommonRewardReceived(int32_t current, int32_t max) {
    Tell([=](Analytics& to) { to.OnCommonRewardReceived(current, max); });
}

// Once for each operation, however many parts of it ask.
void AnalyticsController::TrackSnapshot() {
    if (std::exchange(_snapshotWaits, true)) return;
    Tell([this](Analytics& to) {
        _snapshotWaits = false;
        to.TrackSnapshot(GetSnapshot());
    });
}

void AnalyticsController::TrackSpends(float amount) {
    DoUnsaved([&] { Profile.Analytics->AddSpends(amount); });
}

AnalyticsController::Snapshot AnalyticsController::GetSnapshot() const {
    std::array<int32_t, 7> items{};  // by rarity
    for (const auto& item : Profile.Equipment->Enumerate()) {
        if (item) ++items[static_cast<std::size_t>(item->Rarity().Get())];
    }
    for (const auto& item : Profile.Inventory->Items())
        ++items[static_cast<std::size_t>(item->Rarity().Get())];
    const auto& counted = *Profile.Analytics;
    return {{"soft", Profile.Currency->Soft().Get()},
            {"hard", Profile.Currency->Hard().Get()},
            {"tablets", Profile.Inventory->Tablets().Get()},
            {"level", Profile.Experience->Level().Get()},
            {"talents", Profile.Talents->Obtained().Get()},
            {"items_common", items[0]},
            {"items_great", items[1]},
            {"items_rare", items[2]},
            {"items_epic", items[3]},
            {"items_perfect_epic", items[4]},
            {"items_legendary", items[5]},
            {"upgrades_weapon", counted.Upgrades(ItemType::Weapon)},
            {"upgrades_armor", counted.Upgrades(ItemType::Armor)},
            {"upgrades_rings", counted.Upgrades(ItemType::Ring)},
            {"upgrades_pets", counted.Upgrades(ItemType::Pet)},
            {"upgrades_bracelets", counted.Upgrades(ItemType::Bracelet)},
            {"upgrades_lockets", counted.Upgrades(ItemType::Locket)},
            {"upgrades_fuses", counted.Fuses().Get()}};
}

}  // namespace game
