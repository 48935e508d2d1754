/*
 * Keeps a table from short names to functions that make one window with sample data and open it.
 * The data comes from the configuration, from the profile or from fixed numbers, and it is looked
 * up when an entry is called, not when the table is built. Each entry ends in the local Open,
 * whose answer tells whether the game has the window.
 */
#include "app/menu/OpenByName.h"

#include "configuration/GameConfiguration.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "meta/IMetaContext.h"
#include "meta/journey/IMetaCoreController.h"
#include "profile/IMetaState.h"
#include "profile/JourneyProgressState.h"
#include "profile/chapters/UnlockedRaidsInfo.h"
#include "profile/items/IInventoryState.h"
#include "ui/adventure/PotionPickerWindow.h"
#include "ui/shell/IMainScreenCtx.h"

namespace game {
namespace {

using Main = IMainScreenCtx;
using Owner = framework::IDisposeProvider;

// A template because windows differ in their answer type. The promise of the window is dropped, so
// true means that it was opened, not that the player has answered.
template <class TWindow>
bool Open(const std::shared_ptr<TWindow>& window, Owner& owner) {
    // Asked first, since opening a placeholder would log a warning and look like success.
    if (window->IsMissing()) return false;
    window->Open(owner);
    return true;
}

const IInventoryState& Inventory(Main& main) { return main.GameCtx().MetaContext().State().Inventory(); }

// Nine awards, each of a different type. The ids are the first ones in the configuration's tables,
// so they exist there whatever it contains, but none of the three tables may be empty.
Awards SampleAwards(Main& main) {
    const auto& items = main.GameCtx().GameConfig().Logic().Items;
    return {SoftCurrencyAward{2500},
            HardCurrencyAward{80},
            EnergyAward{5},
            GoldenKeyAward{1},
            ItemAward{items.Items.begin()->first, configuration::ItemRarity::Epic},
            MaterialAward{items.Materials.begin()->first, 12},
            PotionAward{items.Potions.begin()->first, 2},
            RandomItemAward{1, configuration::ItemRarity::Rare, {}},
            TokenAward{3}};
}

}  // namespace

// The first of the rules' raids is the tutorial.
const std::vector<NamedWindow>& NamedWindows() {
    // Built on the first call and then shared, so the reference stays good for the rest of the
    // program. The lambdas capture nothing, as only then do they convert to the plain function
    // pointer in NamedWindow; what they need must come from `main` or `owner`. The entries are
    // sorted by name.
    static const std::vector<NamedWindow> all = {
        {"awards",
         [](Main& main, Owner& owner) {
             return Open(main.CreateDialogAwardsUIContext(SampleAwards(main)), owner);
         }},
        {"chapter",
         [](Main& main, Owner& owner) {
             const auto& raids = main.GameCtx().GameConfig().Logic().Raids.Raids;
             // Index 0 is the tutorial, so this shows the second raid after it as unlocked, along
             // with the hard difficulty of the first. The rules must have at least three raids.
             const UnlockedRaidsInfo unlocks{raids[2].Name,
                                             {{raids[1].Name, configuration::GameDifficulty::Hard}}};
             return Open(main.CreateDialogAvailableRaidUIContext(unlocks), owner);
         }},
        {"chapters", [](Main& main, Owner& owner) { return Open(main.CreateSelectRaidDialog(), owner); }},
        {"continue",
         [](Main& main, Owner& owner) {
             // A made-up run with three fields set and the others at their defaults; the run saved
             // in the profile isn't read here.
             JourneyProgressState run;
             run.Raid = main.GameCtx().GameConfig().Logic().Raids.Raids[1].Name;
             run.LevelIndex = 7;
             run.RewardState.SoftCurrency = 340;
             return Open(main.CreateContinueJourneyUIContext(run), owner);
         }},
        {"energy", [](Main& main, Owner& owner) { return Open(main.CreateDialogEnergyUIContext(), owner); }},
        {"event",
         [](Main& main, Owner& owner) {
             // The first event of the rules will do, but there has to be one.
             const auto& events = main.GameCtx().GameConfig().Logic().EventsRework.EventsRework;
             return Open(main.CreateDialogEventSplashUIContext(events.begin()->first), owner);
         }},
        {"hard-mode",
         [](Main& main, Owner& owner) {
             const auto& raids = main.GameCtx().GameConfig().Logic().Raids.Raids;
             // The first field stays empty, so that only a new difficulty is told of; "chapter"
             // fills both.
             const UnlockedRaidsInfo unlocks{{}, {{raids[1].Name, configuration::GameDifficulty::Hard}}};
             return Open(main.CreateDialogHardmodeSplashUIContext(unlocks), owner);
         }},
        {"insufficient-coins",
         [](Main& main, Owner& owner) {
             // Goes straight to the dialog, past the balance check of EnsureHaveEnoughSoft, so it
             // opens even for a profile with more coins than this.
             return Open(main.CreateDialogInsufficientSoftUIContext(1'000'000), owner);
         }},
        {"insufficient-gems",
         [](Main& main, Owner& owner) { return Open(main.CreateDialogInsufficientGemsUIContext(), owner); }},
        {"language",
         [](Main& main, Owner& owner) { return Open(main.CreateDialogLanguageUIContext(), owner); }},
        {"level-up",
         [](Main& main, Owner& owner) { return Open(main.CreateDialogLevelAdventureUIContext(2), owner); }},
        {"material",
         [](Main& main, Owner& owner) {
             const auto& materials = Inventory(main).Materials();
             // Comes from the profile and not from the rules, so the inventory must hold at least
             // one entry. The same is true of "potion".
             return Open(main.CreateDialogMaterialUIContext(*materials.begin()->second), owner);
         }},
        {"migration",
         [](Main& main, Owner& owner) {
             return Open(main.CreateDialogMigrationTalentsV2UIContext(1200), owner);
         }},
        {"potion",
         [](Main& main, Owner& owner) {
             return Open(main.CreateDialogPotion(*Inventory(main).Potions().begin()->second), owner);
         }},
        {"potions",
         [](Main& main, Owner& owner) {
             // The one entry that makes its window directly and not through IMainScreenCtx. The
             // selection is new for each call.
             const auto selection = framework::Make<PotionSelection>(main.GameCtx());
             return Open(framework::Make<PotionPickerWindow>(main, selection), owner);
         }},
        {"raid-preview",
         [](Main& main, Owner& owner) {
             auto& core = main.GameCtx().MetaContext().Core();
             const auto& raids = main.GameCtx().GameConfig().Logic().Raids.Raids;
             // The rewards are worked out by the core controller for the first raid after the
             // tutorial, not made up here.
             return Open(main.CreateDialogRaidStartPreview(
                             core.BuildRewardsPreview(raids[1].Name, configuration::GameDifficulty::Normal)),
                         owner);
         }},
        {"raid-start", [](Main& main, Owner& owner) { return Open(main.CreateDialogRaidStart(), owner); }},
        {"rate-us", [](Main& main, Owner& owner) { return Open(main.CreateDialogRateUs(), owner); }},
        {"settings",
         [](Main& main, Owner& owner) { return Open(main.CreateDialogSettingsUIContext(), owner); }},
        {"stage-rewards",
         [](Main& main, Owner& owner) {
             return Open(main.CreateDialogStageRewardsUIContext(configuration::GameDifficulty::Normal),
                         owner);
         }},
        {"tablets",
         [](Main& main, Owner& owner) { return Open(main.CreateDialogTabletsUIContext(), owner); }},
        {"talent",
         [](Main& main, Owner& owner) {
             // A rise from 1 to 2, with 5 as the maximum.
             return Open(main.CreateDialogTalentUIContext(configuration::Talent::Power_1, 1, 2, 5), owner);
         }},
    };
    return all;
}

}  // namespace game
