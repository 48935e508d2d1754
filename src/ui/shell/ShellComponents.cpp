/*
 * Ties the component classes of the shell to the names by which scenes and layouts know them. It
 * is a single flat function: each line hands one class and one string to ComponentTypes, and no
 * line uses the result of another. The strings here equal the class names, but nothing in this
 * function enforces that.
 */
#include "ui/shell/ShellComponents.h"

#include "engine/scene/ComponentTypes.h"
#include "ui/shell/AppearDialogAnimator.h"
#include "ui/shell/ClosesWindow.h"
#include "ui/shell/MainMenuSceneView.h"
#include "ui/shell/Spin.h"
#include "ui/shell/Windows.h"
#include "ui/shell/awards/JourneyAwardEntry.h"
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
#include "ui/shell/parts/ClickSounds.h"
#include "ui/shell/parts/GlowFX.h"
#include "ui/shell/parts/UIFXSpawner.h"

namespace game {

// Has to run before anything looks up one of these names. The string doesn't follow when a class
// is renamed: scenes and layouts that use the old name need either the old string or a change of
// their own. A new component needs its header above and a line here.
void RegisterShellComponents() {
    using engine::ComponentTypes;
    ComponentTypes::Add<AppearDialogAnimator>("AppearDialogAnimator");
    ComponentTypes::Add<AwardEntryUIView>("AwardEntryUIView");
    ComponentTypes::Add<ButtonClickSound>("ButtonClickSound");
    // Its header isn't included here directly: it comes in through MainMenuSceneView.h, as do
    // those of MainScreenView and UICoinsAnimator.
    ComponentTypes::Add<CharacterRenderer>("CharacterRenderer");
    ComponentTypes::Add<ChestItemEntryView>("ChestItemEntryView");
    // The class has no fields or code of its own, so it works purely as a mark that other code
    // finds on an object.
    ComponentTypes::Add<ClosesWindow>("ClosesWindow");
    ComponentTypes::Add<DialogAwardsUIView>("DialogAwardsUIView");
    ComponentTypes::Add<DialogEnergyUIView>("DialogEnergyUIView");
    ComponentTypes::Add<DialogEventSplashUIView>("DialogEventSplashUIView");
    ComponentTypes::Add<DialogInsufficientGemsUIView>("DialogInsufficientGemsUIView");
    ComponentTypes::Add<DialogLanguageUIView>("DialogLanguageUIView");
    ComponentTypes::Add<DialogMaterialUIView>("DialogMaterialUIView");
    ComponentTypes::Add<DialogMigrationTalentsV2UIView>("DialogMigrationTalentsV2UIView");
    ComponentTypes::Add<DialogPopupUIView>("DialogPopupUIView");
    ComponentTypes::Add<DialogPotionUIView>("DialogPotionUIView");
    ComponentTypes::Add<DialogSettingsUIView>("DialogSettingsUIView");
    ComponentTypes::Add<DialogInsufficientSoftUIView>("DialogInsufficientSoftUIView");
    ComponentTypes::Add<DialogTalentChangeUIView>("DialogTalentChangeUIView");
    ComponentTypes::Add<DialogTalentUIView>("DialogTalentUIView");
    ComponentTypes::Add<GlowFX>("GlowFX");
    ComponentTypes::Add<JourneyAwardEntryUIView>("JourneyAwardEntryUIView");
    ComponentTypes::Add<LanguageEntryUIView>("LanguageEntryUIView");
    // The types behind four of its handles are added in this function too: MainScreenView,
    // Windows, CharacterRenderer and UICoinsAnimator. SceneObject and Button belong to the engine
    // and are not added here.
    ComponentTypes::Add<MainMenuSceneView>("MainMenuSceneView");
    ComponentTypes::Add<MainScreenTabsView>("MainScreenTabsView");
    ComponentTypes::Add<MainScreenTopPanelView>("MainScreenTopPanelView");
    ComponentTypes::Add<MainScreenView>("MainScreenView");
    ComponentTypes::Add<NotifyCounter>("NotifyCounter");
    ComponentTypes::Add<RateUsDlgUIView>("RateUsDlgUIView");
    ComponentTypes::Add<ResourcesInfoView>("ResourcesInfoView");
    ComponentTypes::Add<ShopGemsEntryUIView>("ShopGemsEntryUIView");
    // Speed is the one field that it describes. Left at its default of 90 degrees a second, a full
    // turn takes 360 / 90 = 4 seconds.
    ComponentTypes::Add<Spin>("Spin");
    ComponentTypes::Add<TabScrollView>("TabScrollView");
    ComponentTypes::Add<TabToggle>("TabToggle");
    ComponentTypes::Add<ToggleClickSound>("ToggleClickSound");
    ComponentTypes::Add<UICoinsAnimator>("UICoinsAnimator");
    ComponentTypes::Add<UIFXSpawner>("UIFXSpawner");
    ComponentTypes::Add<Windows>("Windows");
}

}  // namespace game
