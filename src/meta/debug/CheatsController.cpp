/*
 * Changes a profile directly for testing: hands out awards, takes things away, completes chapters
 * and replaces whole profiles. Awards and completed runs go through MetaCommonController, so the
 * same code counts them as in play. Removals and added scores go straight to the states, past the
 * checks and reports of its payments. ApplyPreset builds on the rest: it resets the profile, fills
 * the equipment slots, and then sets level, talents and hero.
 */
#include "meta/debug/CheatsController.h"

#include <algorithm>

#include "configuration/constants/Constants.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "engine/services/Platform.h"
#include "meta/MetaContext.h"
#include "meta/ProfileKeeper.h"
#include "meta/common/MetaCommonController.h"
#include "meta/heroes/MetaHeroesController.h"
#include "meta/journey/CompletedJourney.h"
#include "meta/journey/JourneyCompletionResults.h"
#include "meta/statistics/MetaStatisticsProvider.h"
#include "profile/MetaState.h"
#include "profile/battlepass/BattlePassState.h"
#include "profile/chapters/ChaptersProgressionState.h"
#include "profile/currency/CurrencyState.h"
#include "profile/currency/ExperienceState.h"
#include "profile/heroes/HeroesState.h"
#include "profile/items/EquipmentState.h"
#include "profile/items/InventoryState.h"
#include "profile/progress/JourneysState.h"
#include "profile/progress/TutorialState.h"
#include "profile/quests/DailyQuestsState.h"
#include "profile/talents/TalentsState.h"

namespace game {

using configuration::GameDifficulty;
using configuration::RowKey;
using configuration::Constants::AssetSource::CHEATS;

// ---- what the player owns

void CheatsController::Give(const std::string& award) {
    // The text is read by the same parser as the award texts of the rules, and the tag marks the
    // gift as a cheat.
    Meta.Common().ProcessAwards({Meta.Common().GetAward(award)}, CHEATS);
}

void CheatsController::RemoveSoftCurrency(int32_t count) {
    DoUnsaved([&] { Profile.Currency->RemoveSoft(count); });
}
void CheatsController::RemoveHardCurrency(int32_t count) {
    DoUnsaved([&] { Profile.Currency->RemoveHard(count); });
}
void CheatsController::ResetMaterial(const std::string& material) {
    // Asks for the largest count there is, to empty the pocket whatever it holds.
    // MetaCommonController::WithdrawMaterials wouldn't do, as it refuses a cost above the count.
    DoUnsaved([&] { Profile.Inventory->WithdrawMaterial(RowKey(material), INT32_MAX); });
}
void CheatsController::RemoveTablets(int32_t count) {
    DoUnsaved([&] { Profile.Inventory->RemoveTablets(count); });
}
void CheatsController::RemoveTickets(int32_t count) {
    DoUnsaved([&] { Profile.Inventory->RemoveTickets(count); });
}
void CheatsController::RemoveTokens(int32_t count) {
    DoUnsaved([&] { Profile.Inventory->RemoveTokens(count); });
}

// ---- progress

void CheatsController::Complete(const ChapterState& chapter, GameDifficulty difficulty) {
    CompletedJourney run;
    // A fresh identifier for each run: one that was committed before would be refused as
    // AlreadyDone.
    run.RunId = engine::NewUuid(*engine::Platform::Current().Random);
    run.Chapter = chapter.Configuration().Name;
    run.LevelIndex = chapter.LevelsTotal();
    run.Completed = true;
    run.Difficulty = difficulty;
    run.FirstDeathLevelIndex = 0;
    // Committed without StartJourney, so no energy is taken and Nightmare, which StartJourney
    // refuses, can be completed too.
    Meta.Common().CommitCompletedJourney(run);
}

void CheatsController::CompleteNextRaid() {
    for (const auto& [name, chapter] : Profile.ChaptersProgression->Chapters()) {
        // Only the first unfinished chapter is completed, and the return ends the walk right after
        // the commit. When all are completed, nothing happens.
        if (chapter->Completed().Get()) continue;
        return Complete(*chapter, GameDifficulty::Normal);
    }
}

void CheatsController::OpenNextHardModeInCurrentRaid() {
    for (const auto& [name, held] : Profile.ChaptersProgression->Chapters()) {
        const auto& chapter = *held;
        if (!chapter.Completed().Get()) continue;
        const auto& raid = chapter.Configuration();
        // A harder mode is left when the rules list conditions for it and it isn't completed yet.
        // Missing or empty conditions mean that the chapter has no such mode.
        const auto isLeft = [&](const auto& conditions, GameDifficulty difficulty) {
            return conditions && !conditions->empty() && !chapter.Completed(difficulty).Get();
        };
        // Hard goes before Nightmare, and both before the next chapter. If the first chapter has
        // Hard completed and no conditions for Nightmare, the second chapter's Hard is next.
        if (isLeft(raid.HardConditions, GameDifficulty::Hard)) return Complete(chapter, GameDifficulty::Hard);
        if (isLeft(raid.NightmareConditions, GameDifficulty::Nightmare))
            return Complete(chapter, GameDifficulty::Nightmare);
    }
}

void CheatsController::AddMobsKilled(int32_t mobs) {
    Do([&] { Profile.BattlePass->AddMobsKilled(mobs); });
}
void CheatsController::AddDailyQuestsScores(int32_t score) {
    DoUnsaved([&] { Profile.DailyQuests->AddScores(score); });
}
void CheatsController::SkipStartingDrop() {
    // Adds to the kills counted so far and doesn't replace them.
    DoUnsaved([&] { Profile.ChaptersProgression->AddKilledMobs(1000); });
}

// ---- whole profiles

void CheatsController::Reset() {
    Do([&] {
        Meta.Keeper().Reset();
        // This key sits in the platform's memory, so it is deleted separately from the keeper's
        // reset.
        engine::Platform::Current().Memory.Delete("AB_KEY");
        Meta.MetaStatisticsProvider().Reset();
    });
}

void CheatsController::ResetToLevel(int32_t level) {
    DoUnsaved([&] {
        const auto& levels = Rules.Constants.PlayerLevels;
        // Without levels the range for clamp would run from 1 to 0, which std::clamp doesn't
        // allow.
        if (levels.empty()) return;
        // Level 1 is row 0. With 10 levels, 25 is cut to 10 and gives row 9, while 0 or less is
        // raised to 1 and gives row 0.
        const auto row =
            static_cast<std::size_t>(std::clamp(level, 1, static_cast<int32_t>(levels.size()))) - 1;
        // Adds the difference to the level's total, which is negative on the way down: with 800
        // owned and 500 wanted, it adds -300.
        Profile.Experience->AddExperience(levels[row].Experience - Profile.Experience->Experience().Get());
        Profile.Journeys->OnLevelRewarded();
    });
}

bool CheatsController::ApplyPreset(const std::string& name) {
    const auto* found = Rules.DebugPresets.DebugPresets.Find(name);
    if (!found) return false;
    Do([&, &preset = *found] {
        // Comes first, so that the preset is laid over a new profile. `preset` belongs to the
        // rules and not to the profile that is reset.
        Reset();
        const auto wear = [&](EquipmentSlot slot, const std::string& item, configuration::ItemRarity rarity,
                              int32_t level) {
            const auto* row = Rules.Items.Items.Find(RowKey(item));
            // An item that the rules don't know leaves its slot as it is; the preset still counts
            // as applied.
            if (!row) return;
            Profile.Equipment->EquipInSlot(
                slot, std::make_shared<Item>(*row, Rules.Items,
                                             Profile.Tutorial->Reached(TutorialStep::TutorialItemUpgraded),
                                             rarity, std::max(1, level)));
        };
        wear(EquipmentSlot::Weapon, preset.Weapon, preset.WeaponRarity, preset.WeaponLevel);
        wear(EquipmentSlot::Armor, preset.Armor, preset.ArmorRarity, preset.ArmorLevel);
        wear(EquipmentSlot::Ring1, preset.Ring1, preset.Ring1Rarity, preset.Ring1Level);
        wear(EquipmentSlot::Ring2, preset.Ring2, preset.Ring2Rarity, preset.Ring2Level);
        wear(EquipmentSlot::Bracelet, preset.Bracelet, preset.BraceletRarity, preset.BraceletLevel);
        wear(EquipmentSlot::Locket, preset.Locket, preset.LocketRarity, preset.LocketLevel);
        wear(EquipmentSlot::Pet1, preset.Pet1, preset.Pet1Rarity, preset.Pet1Level);
        wear(EquipmentSlot::Pet2, preset.Pet2, preset.Pet2Rarity, preset.Pet2Level);
        // A negative level in the preset means that the level is left alone.
        if (preset.PlayerLevel >= 0) ResetToLevel(preset.PlayerLevel);
        // Raised directly on the state, without the cost and level checks of BuyTalent.
        for (int32_t i = 0; i < preset.Talents; ++i) Profile.Talents->IncreaseTalent();
        HeroState* hero = Profile.Heroes->Find(preset.Hero);
        // The hero is handled last, so an unknown one skips nothing but its own steps.
        if (!hero) return;
        if (!hero->Owned().Get()) Meta.Heroes().ReceiveHero(*hero);
        Meta.Heroes().SelectHero(*hero);
        // Counts up from level 1: a HeroLevel of 5 makes four raises, and 1 or less makes none.
        for (int32_t level = 1; level < preset.HeroLevel; ++level) Profile.Heroes->IncreaseHeroLevel(*hero);
    });
    return true;
}

}  // namespace game
