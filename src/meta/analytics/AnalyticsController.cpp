/*
 * Reports what happens in runs, in the tutorial and between runs to the analytics service, adding
 * the player's hero, power and counters. Level events go through Track, which sends at once, while
 * events that belong to a profile change are sent through Tell. Some methods first update the
 * counters in the profile's analytics state, so that the report or snapshot that follows can
 * include them. The object itself keeps two things: when the level started, which the level times
 * are measured from, and whether a snapshot is already requested.
 */
#include "meta/analytics/AnalyticsController.h"

#include <array>

#include "configuration/constants/Constants.h"
#include "engine/core/IClock.h"
#include "engine/core/Numbers.h"
#include "engine/services/Platform.h"
#include "meta/MetaContext.h"
#include "meta/achievements/AchievementStorageController.h"
#include "meta/player/PlayerComputeState.h"
#include "profile/MetaState.h"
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

// A place that is neither a chapter nor an event, such as the tutorial, is left out of run and
// level reports.
bool IsReported(const RunPlace& run) { return run.IsChapter() || run.IsEvent(); }

// Difficulties are told apart by hundreds.
int32_t IndexOf(const RunPlace& run) {
    // Chapter 3 at a difficulty with the value 2 becomes 203. Indexes stay distinct as long as
    // chapter numbers are below 100. An event uses its own number, which may equal a chapter's, so
    // reports also carry isEvent.
    return run.IsChapter() ? run.Chapter + 100 * static_cast<int32_t>(run.Difficulty) : run.Event;
}

// Abilities are reported by their enum value as text, so renumbering the enum changes what the
// reports mean.
std::string NumberOf(PlayerAbilityId ability) { return engine::FormatNumber(static_cast<int64_t>(ability)); }

int64_t DeviceTime() { return engine::Platform::Current().Clock->UnixTime(); }

}  // namespace

// ---- what goes with every report

RunReport AnalyticsController::Report(const RunPlace& place, const Abilities& abilities) const {
    const auto& player = Meta.Player();
    const auto hero = Profile.Heroes->SelectedHero().Get();
    const auto weapon = Profile.Equipment->ActualWeapon();
    const auto damage = player.DamageCombined().Get();
    // Without a weapon the reload time is 0, and the test below then gives a dps of 0 instead of
    // dividing by zero.
    const float reload = weapon ? weapon->WeaponShotReloadTime() : 0;
    // Damage 100 with a modifier of 1.5 and a reload of 0.5 seconds gives 300.
    const float dps =
        reload > 0 ? player.DamageWeaponModifier().Get() * static_cast<float>(damage) / reload : 0;
    RunReport run{.isEvent = place.IsEvent(),
                  .index = IndexOf(place),
                  .runId = Profile.Analytics->RunId(),
                  .hero = hero ? hero->Name() : "",
                  .power = {player.HPTotal().Get(), damage, dps},
                  .abilities = abilities};
    // The counters are kept by the same index that OnRunStarted counts starts under. Events leave
    // both at their defaults.
    if (place.IsChapter()) {
        run.starts = Profile.Analytics->GetRaidStarts(run.index);
        run.completions = Profile.Analytics->GetRaidCompletions(run.index);
    }
    return run;
}

LevelReport AnalyticsController::Report(const RunPlace& place, const LevelFacts& level) const {
    LevelReport report;
    // Fills just the base part of the level report with the run's data. The second argument's type
    // picks the other overload, so this doesn't call itself.
    static_cast<RunReport&>(report) = Report(place, level.Abilities);
    report.level = level.LevelIndex;
    report.layout = level.Layout;
    report.hpStarted = level.HpPercentStarted;
    report.hpFinished = level.HpPercentEnded;
    return report;
}

// The event's parameter types and the passed arguments are deduced separately, so an argument may
// convert to what the event expects. The report is built only when the place is reported.
template <class... P, class... A>
void AnalyticsController::Track(void (Analytics::*event)(const LevelReport&, P...), const RunPlace& place,
                                const LevelFacts& level, const A&... more) const {
    if (IsReported(place)) (To().*event)(Report(place, level), more...);
}

WrapperAnalyticsService& AnalyticsController::To() const { return Meta.Game().Analytics(); }

// A level started at 1000 and read at 1045 gives 45. OnLevelStarted must have run before, or the
// result is the whole Unix time.
int64_t AnalyticsController::SecondsInLevel() const { return DeviceTime() - _levelStartedTimestamp; }

// ---- runs

void AnalyticsController::OnRunStarted(const RunPlace& run) {
    if (!IsReported(run)) return;
    DoUnsaved([&] {
        // The new id and the raised start count come before Tell, so the report of this run
        // carries them.
        Profile.Analytics->ResetRunId();
        if (run.IsChapter()) Profile.Analytics->AddRaidStart(IndexOf(run));
        Tell([=, this](Analytics& to) { to.TrackRunStarted(Report(run, Abilities())); });
    });
}

void AnalyticsController::OnRunEnded(const RunPlace& run, int32_t stagesCompleted, bool completed,
                                     const Abilities& abilities, float duration) {
    if (!IsReported(run)) return;
    DoUnsaved([&] {
        // Nightmare is left out of this record only; its time and its report still go through
        // below.
        if (run.IsChapter() && run.Difficulty != GameDifficulty::Nightmare)
            Profile.Analytics->AddRaidEnd(run.Chapter, completed, stagesCompleted, run.Difficulty);
        // The time is stored under the combined index, so each difficulty of a chapter has its own
        // best. Events are tracked by name instead of number.
        if (completed && run.IsChapter())
            Meta.AchievementStorage().TrackRaidDurationCompleted(IndexOf(run), duration);
        if (completed && run.IsEvent()) Meta.AchievementStorage().TrackEventCompleted(run.EventName);
        // The report is built here, after the end is recorded, and moves into the callback
        // ready-made. It doesn't depend on the caller's abilities afterwards.
        Tell([=, report = Report(run, abilities)](Analytics& to) {
            to.TrackRunEnded(report, stagesCompleted, false, completed);
        });
    });
}

void AnalyticsController::OnRunExited(const RunPlace& run, int32_t stagesCompleted,
                                      const Abilities& abilities) {
    // The last two flags say "left" and "completed": here true and false, in OnRunEnded false and
    // the outcome. The profile isn't touched, so leaving a run records no end, time or
    // achievement.
    if (IsReported(run)) To().TrackRunEnded(Report(run, abilities), stagesCompleted, true, false);
}

void AnalyticsController::OnLevelStarted(const RunPlace& run, const LevelFacts& level) {
    // Set for unreported places too. Clean and completed both measure from here and don't reset
    // it, so a level cleaned after 30 seconds and completed after 45 reports 30 and 45.
    _levelStartedTimestamp = DeviceTime();
    Track(&Analytics::TrackLevelStarted, run, level);
}

void AnalyticsController::OnLevelClean(const RunPlace& run, const LevelFacts& level, bool wasKilled) {
    Track(&Analytics::TrackLevelClean, run, level, wasKilled, SecondsInLevel());
}

void AnalyticsController::OnLevelCompleted(const RunPlace& run, const LevelFacts& level, bool wasKilled) {
    Track(&Analytics::TrackLevelCompleted, run, level, wasKilled, SecondsInLevel());
}

void AnalyticsController::OnDead(const RunPlace& run, const LevelFacts& level) {
    Track(&Analytics::TrackDead, run, level);
}

void AnalyticsController::OnFPS(const RunPlace& run, const LevelFacts& level, int32_t fps) {
    Track(&Analytics::TrackFPS, run, level, fps);
}

void AnalyticsController::OnAbilityRoll(const RunPlace& run, const LevelFacts& level,
                                        const Abilities& rerolled, const Abilities& selection, Text source) {
    // The rerolled abilities go before the new selection. Both have the same type, so the compiler
    // won't notice if they are swapped.
    Track(&Analytics::TrackAbilityRoll, run, level, rerolled, selection, source);
}

void AnalyticsController::OnAbilitySelected(const RunPlace& run, const LevelFacts& level,
                                            const Abilities& selection, PlayerAbilityId selected,
                                            Text source) {
    Track(&Analytics::TrackAbilitySelected, run, level, selection, NumberOf(selected), source);
}

void AnalyticsController::OnAngel(const RunPlace& run, const LevelFacts& level, PlayerAbilityId ability,
                                  bool accepted) {
    Track(&Analytics::TrackAngel, run, level, NumberOf(ability), accepted);
}

void AnalyticsController::OnDevil(const RunPlace& run, const LevelFacts& level, PlayerAbilityId ability,
                                  bool accepted) {
    Track(&Analytics::TrackDevil, run, level, NumberOf(ability), accepted);
}

void AnalyticsController::OnRoulette(const RunPlace& run, const LevelFacts& level, Text spinType,
                                     int32_t spinNumber, Text reward) {
    Track(&Analytics::TrackRoulette, run, level, spinType, spinNumber, reward);
}

// ---- the tutorial

void AnalyticsController::OnTutorialBegin(int32_t step) { To().TrackTutorialCoreStepBegin(step); }

// Tutorial steps go straight to the service, past the check in Track that would drop them, and
// carry no hero or power.
void AnalyticsController::OnTutorialCompleted(int32_t step) { To().TrackTutorialCoreStepComplete(step); }

void AnalyticsController::OnTutorialEnd(int32_t step) { To().TrackTutorialCoreStepEnd(step); }

// ---- between runs

void AnalyticsController::OnTalentReceived(configuration::Talent talent) {
    // The number of talents is read now, so the report shows it as it was when this talent came.
    Tell([=, obtained = Profile.Talents->Obtained().Get()](Analytics& to) {
        to.TrackTalent(talent, obtained);
    });
    TrackSnapshot();
}

void AnalyticsController::OnItemUpgraded(IItemState& item) {
    const auto& row = item.Configuration();
    // Counted before the snapshot is requested, so the snapshot includes this upgrade.
    Profile.Analytics->AddUpgrade(row.Type);
    // Rarity and level are copied as they are now, but the row is held by reference and must last
    // until the callback runs.
    Tell([&row, rarity = item.Rarity().Get(), level = item.Level().Get()](Analytics& to) {
        to.TrackItemUpgraded(row.Type, row.Name, rarity, level);
    });
    TrackSnapshot();
}

void AnalyticsController::OnItemFused(IItemState& item) {
    const auto& row = item.Configuration();
    // As with upgrades, the count rises before the snapshot that reports it.
    Profile.Analytics->IncrementFuses();
    Tell([&row, rarity = item.Rarity().Get(), level = item.Level().Get()](Analytics& to) {
        to.TrackFuse(row.Type, row.Name, rarity, level);
    });
    TrackSnapshot();
}

void AnalyticsController::OnHeroExpeditionStart(Text hero) {
    // Capturing by value copies the string behind the reference, so the callback doesn't need the
    // caller's text to stay alive.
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
    // The first request finds false, sets true and goes on; further ones return here until the
    // callback has run. Two upgrades in one operation thus give one snapshot.
    if (std::exchange(_snapshotWaits, true)) return;
    Tell([this](Analytics& to) {
        // Cleared before sending, so a later request starts a new snapshot. The figures are taken
        // here and not at the request, to include changes made in between.
        _snapshotWaits = false;
        to.TrackSnapshot(GetSnapshot());
    });
}

void AnalyticsController::TrackSpends(float amount) {
    // Only raises the stored total; no report is sent from here.
    DoUnsaved([&] { Profile.Analytics->AddSpends(amount); });
}

AnalyticsController::Snapshot AnalyticsController::GetSnapshot() const {
    // The rarity's enum value is the index, so it has to stay within 0 to 6. Reordering that enum
    // would put counts under the wrong names below.
    std::array<int32_t, 7> items{};  // by rarity
    for (const auto& item : Profile.Equipment->Enumerate()) {
        // An equipment slot may be empty.
        if (item) ++items[static_cast<std::size_t>(item->Rarity().Get())];
    }
    // Worn and stored items share the same counts: two common ones worn and three stored give 5.
    for (const auto& item : Profile.Inventory->Items())
        ++items[static_cast<std::size_t>(item->Rarity().Get())];
    const auto& counted = *Profile.Analytics;
    // Balances, level and item counts are the current state, while upgrades and fuses are running
    // counts. The keys are sent along with the values, so renaming one changes the report.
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
