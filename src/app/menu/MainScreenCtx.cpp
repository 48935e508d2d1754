/*
 * Builds the pages and windows of the main screen and answers its questions about money and input.
 * Most Create methods make a new window around this context and return it without opening it, so
 * the caller chooses when to call Open. OpenPopup opens its window itself, and the two
 * EnsureHaveEnough methods do so only when the balance falls short; all three answer through a
 * promise. Balances and tablets are read from the profile behind the game context, while the view
 * and the input block are objects of the menu's scene.
 */
#include "app/menu/MainScreenCtx.h"

#include "configuration/constants/Localization.h"
#include "framework/nodes/NodeFactories.h"
#include "meta/IMetaContext.h"
#include "profile/IMetaState.h"
#include "profile/currency/ICurrencyState.h"
#include "profile/items/IInventoryState.h"
#include "ui/adventure/AdventurePage.h"
#include "ui/adventure/ContinueJourneyWindow.h"
#include "ui/adventure/HardmodeSplashWindow.h"
#include "ui/adventure/LevelUpWindow.h"
#include "ui/adventure/RaidAvailableWindow.h"
#include "ui/adventure/RaidPreviewWindow.h"
#include "ui/adventure/RaidStartWindow.h"
#include "ui/adventure/SelectRaidWindow.h"
#include "ui/adventure/StageRewardsWindow.h"
#include "ui/shell/IPage.h"
#include "ui/shell/MainMenuSceneView.h"
#include "ui/shell/dialogs/DialogAwards.h"
#include "ui/shell/dialogs/DialogEnergy.h"
#include "ui/shell/dialogs/DialogEventSplash.h"
#include "ui/shell/dialogs/DialogInsufficientGems.h"
#include "ui/shell/dialogs/DialogInsufficientSoft.h"
#include "ui/shell/dialogs/DialogLanguage.h"
#include "ui/shell/dialogs/DialogMaterial.h"
#include "ui/shell/dialogs/DialogMigrationTalentsV2.h"
#include "ui/shell/dialogs/DialogPopup.h"
#include "ui/shell/dialogs/DialogPotion.h"
#include "ui/shell/dialogs/DialogRateUs.h"
#include "ui/shell/dialogs/DialogSettings.h"
#include "ui/shell/dialogs/DialogTalent.h"
#include "ui/shell/menu/MainScreenNodeScope.h"

namespace game {

using framework::Make;
using framework::Promise;
template <class T = framework::Unit>
using Window = IMainScreenCtx::Window<T>;

// The scene view must be there already, because both objects are switched here. Clearing the block
// lets the screen start with input on, whatever state the scene was in.
MainScreenCtx::MainScreenCtx(IMainMenuCtx& menu) : ASimpleNodeCtx(menu), _menu(menu) {
    menu.MainMenuSceneView().MainScreenView->SetActive(true);
    menu.MainMenuSceneView().UIBlock->SetActive(false);
}

// The lambda holds a bare `this`, so this context must still exist whenever the node calls it.
std::shared_ptr<framework::INode> MainScreenCtx::CreateCtxNode() {
    return NodeFactories().CreateNode([this] { return Make<MainScreenNodeScope>(*this); });
}

game::Windows& MainScreenCtx::Windows() const { return *_menu.MainMenuSceneView().Windows; }

// Pages that don't exist yet show their title.
std::shared_ptr<IPage> MainScreenCtx::CreatePage(MainScreenTab tab) {
    // Null tells the caller that the tab has no page, so the result has to be tested before use.
    if (tab == MainScreenTab::Adventure) return Make<AdventurePage>(*this);
    return nullptr;
}

// ---- spending ----

Promise<bool> MainScreenCtx::Ensure(const framework::ReadOnlyProperty<std::int32_t>& balance,
                                    std::int32_t amount, const framework::Callback<Window<bool>()>& topUp) {
    // A balance equal to the amount is enough: 80 gems pay for 80. No window is made in this case,
    // since `topUp` is called only further down.
    if (balance.Get() >= amount) return Promise<bool>::Resolved(true);
    // The window's own answer is ignored and the balance is read again once it comes. With 50 of
    // 80, a top-up of 20 gives 70 and so false, one of 30 gives true. The property is captured by
    // copy, as the reference parameter may be gone by then.
    return topUp()->Open(*this).Then([balance, amount](bool) { return balance.Get() >= amount; });
}

// Unlike the dialog for soft currency, this one isn't told how much is needed.
Promise<bool> MainScreenCtx::EnsureHaveEnoughGems(std::int32_t gems) {
    return Ensure(_menu.GameCtx().MetaContext().State().Currency().Hard(), gems,
                  [this] { return CreateDialogInsufficientGemsUIContext(); });
}

// The dialog gets the whole price and not the gap: with 300 of 1000 it is given 1000.
Promise<bool> MainScreenCtx::EnsureHaveEnoughSoft(std::int32_t soft) {
    return Ensure(_menu.GameCtx().MetaContext().State().Currency().Soft(), soft,
                  [this, soft] { return CreateDialogInsufficientSoftUIContext(soft); });
}

// No pointer to the window is kept here; the caller gets only the promise.
Promise<bool> MainScreenCtx::OpenPopup(Text title, Text description, Text accept, Text reject) {
    return Make<DialogPopup>(*this, title, description, accept, reject)->Open(*this);
}

// ---- input ----

void MainScreenCtx::BlockInput() { _menu.MainMenuSceneView().UIBlock->SetActive(true); }
// Blocks aren't counted: one call ends the block, however many times BlockInput was called before.
void MainScreenCtx::UnblockInput() { _menu.MainMenuSceneView().UIBlock->SetActive(false); }
// The scene object is the only record of the block, so a switch made elsewhere shows here, too.
bool MainScreenCtx::CheckInputBlocked() const { return _menu.MainMenuSceneView().UIBlock->ActiveSelf(); }

// ---- windows ----

Window<> MainScreenCtx::CreateDialogMaterialUIContext(const MaterialPocket& pocket) {
    return Make<DialogMaterial>(*this, pocket);
}

Window<> MainScreenCtx::CreateDialogTabletsUIContext() {
    using namespace configuration::Constants::Localization;
    // Read once, when the window is made; a later change of the balance doesn't reach this number.
    const auto tablets = _menu.GameCtx().MetaContext().State().Inventory().Tablets().Get();
    return CreateDialogAbstractMaterialUIContext(AWARD_TABLET_NAME, tablets, AWARD_TABLET_DESCRIPTION,
                                                 "tablet");
}

Window<> MainScreenCtx::CreateDialogAwardsUIContext(Awards awards) {
    // The list was taken by value, so it can be moved on without touching the caller's own.
    return Make<DialogAwards>(*this, _menu.GameCtx(), std::move(awards));
}

Window<> MainScreenCtx::CreateDialogTalentUIContext(configuration::Talent talent, std::int32_t from,
                                                    std::int32_t to, std::int32_t maximum) {
    return Make<DialogTalent>(*this, talent, from, to, maximum);
}

Window<bool> MainScreenCtx::CreateDialogInsufficientSoftUIContext(std::int32_t amount) {
    return Make<DialogInsufficientSoft>(*this, amount);
}

Window<> MainScreenCtx::CreateDialogEnergyUIContext() { return Make<DialogEnergy>(*this); }

Window<bool> MainScreenCtx::CreateDialogInsufficientGemsUIContext() {
    return Make<DialogInsufficientGems>(*this, _menu.GameCtx());
}

Window<> MainScreenCtx::CreateDialogEventSplashUIContext(Text eventName) {
    return Make<DialogEventSplash>(*this, eventName);
}

Window<> MainScreenCtx::CreateDialogSettingsUIContext() { return Make<DialogSettings>(*this); }
Window<bool> MainScreenCtx::CreateDialogLanguageUIContext() { return Make<DialogLanguage>(*this); }

Window<> MainScreenCtx::CreateDialogMigrationTalentsV2UIContext(std::int32_t compensation) {
    return Make<DialogMigrationTalentsV2>(*this, compensation);
}

Window<bool> MainScreenCtx::CreateDialogRateUs() { return Make<DialogRateUs>(*this); }

Window<> MainScreenCtx::CreateDialogAbstractMaterialUIContext(Text name, std::int32_t quantity,
                                                              Text description, Text sprite) {
    // The fields of Information go name, description, quantity, sprite, which isn't the order of
    // this method's parameters. Three of them accept a Text, so a mix-up among those would still
    // compile.
    return Make<DialogMaterial>(*this, DialogMaterial::Information{name, description, quantity, sprite});
}

Window<> MainScreenCtx::CreateDialogPotion(const PotionPocket& pocket) {
    return Make<DialogPotion>(*this, pocket);
}

// ---- the way into a run, and what it brought ----

Window<> MainScreenCtx::CreateDialogRaidStart() { return Make<RaidStartWindow>(*this); }
Window<> MainScreenCtx::CreateDialogRaidStartPreview(const RaidRewardsPreview& preview) {
    return Make<RaidPreviewWindow>(*this, preview);
}
Window<> MainScreenCtx::CreateContinueJourneyUIContext(const JourneyProgressState& savedState) {
    return Make<ContinueJourneyWindow>(*this, savedState);
}
Window<> MainScreenCtx::CreateSelectRaidDialog() { return Make<SelectRaidWindow>(*this); }
Window<> MainScreenCtx::CreateDialogStageRewardsUIContext(configuration::GameDifficulty difficulty) {
    return Make<StageRewardsWindow>(*this, difficulty);
}
Window<> MainScreenCtx::CreateDialogAvailableRaidUIContext(const UnlockedRaidsInfo& unlocks) {
    return Make<RaidAvailableWindow>(*this, unlocks);
}
// Takes the same data as the window above; which of the two fits is up to the caller, as nothing
// here looks into it.
Window<> MainScreenCtx::CreateDialogHardmodeSplashUIContext(const UnlockedRaidsInfo& unlocks) {
    return Make<HardmodeSplashWindow>(*this, unlocks);
}
Window<> MainScreenCtx::CreateDialogLevelAdventureUIContext(std::int32_t level) {
    return Make<LevelUpWindow>(*this, level);
}

}  // namespace game
