/*
 * Implements the main screen's interface on top of one IMainMenuCtx. Pages and windows get this
 * object as their context and reach each other through it, and it holds what they share: the
 * selected tab, the requests and the loaded flag. The overrides here and those inherited from
 * MissingWindows must together cover the whole interface, or the class stays abstract and can't be
 * made.
 */
#pragma once
#include "app/menu/MissingWindows.h"
#include "configuration/rules/TalentKinds.h"
#include "framework/nodes/ASimpleNodeCtx.h"

namespace game {

// Puts the main screen together: makes its pages and windows, which know each other only by IMainScreenCtx.
class MainScreenCtx : public framework::ASimpleNodeCtx, public MissingWindows {
public:
    explicit MainScreenCtx(IMainMenuCtx& menu);

    std::shared_ptr<framework::INode> CreateCtxNode() override;

    // The `game::` is needed because the method hides the type of the same name inside the class.
    game::Windows& Windows() const override;
    IMainMenuCtx& MainMenuCtx() const override { return _menu; }
    // Gives out the property itself, so all who ask read and change the same one. The reference is
    // good only as long as this context lives; the same goes for Requests and Loaded.
    framework::ReactiveProperty<MainScreenTab>& SelectedTab() override { return _selectedTab; }
    MainScreenRequests& Requests() override { return _requests; }
    framework::ReactiveProperty<bool>& Loaded() override { return _loaded; }
    std::shared_ptr<IPage> CreatePage(MainScreenTab tab) override;

    // True means that the balance covers the sum at that moment. Nothing is spent or set aside, so
    // the caller still has to pay.
    framework::Promise<bool> EnsureHaveEnoughGems(std::int32_t gems) override;
    framework::Promise<bool> EnsureHaveEnoughSoft(std::int32_t soft) override;
    framework::Promise<bool> OpenPopup(Text title, Text description, Text accept, Text reject) override;
    void BlockInput() override;
    void UnblockInput() override;
    bool CheckInputBlocked() const override;

    Window<> CreateDialogMaterialUIContext(const MaterialPocket& pocket) override;
    Window<> CreateDialogTabletsUIContext() override;
    Window<> CreateDialogAwardsUIContext(Awards awards) override;
    Window<> CreateDialogTalentUIContext(configuration::Talent talent, std::int32_t from, std::int32_t to,
                                         std::int32_t maximum) override;
    Window<> CreateDialogEnergyUIContext() override;
    Window<bool> CreateDialogInsufficientSoftUIContext(std::int32_t amount) override;
    Window<bool> CreateDialogInsufficientGemsUIContext() override;
    Window<> CreateDialogEventSplashUIContext(Text eventName) override;
    Window<> CreateDialogSettingsUIContext() override;
    Window<bool> CreateDialogLanguageUIContext() override;
    Window<> CreateDialogMigrationTalentsV2UIContext(std::int32_t compensation) override;
    Window<bool> CreateDialogRateUs() override;
    // For things that have no pocket of their own; the tablets are shown through it.
    Window<> CreateDialogAbstractMaterialUIContext(Text name, std::int32_t quantity, Text description,
                                                   Text sprite) override;
    Window<> CreateDialogPotion(const PotionPocket& pocket) override;

    Window<> CreateDialogRaidStart() override;
    Window<> CreateDialogRaidStartPreview(const RaidRewardsPreview& preview) override;
    Window<> CreateContinueJourneyUIContext(const JourneyProgressState& savedState) override;
    Window<> CreateSelectRaidDialog() override;
    Window<> CreateDialogStageRewardsUIContext(configuration::GameDifficulty difficulty) override;
    Window<> CreateDialogAvailableRaidUIContext(const UnlockedRaidsInfo& unlocks) override;
    Window<> CreateDialogHardmodeSplashUIContext(const UnlockedRaidsInfo& unlocks) override;
    Window<> CreateDialogLevelAdventureUIContext(std::int32_t level) override;

private:
    // Asks for more of a currency when there isn't enough of it.
    framework::Promise<bool> Ensure(const framework::ReadOnlyProperty<std::int32_t>& balance,
                                    std::int32_t amount, const framework::Callback<Window<bool>()>& topUp);

    // Not owned; the menu must outlive this context.
    IMainMenuCtx& _menu;
    // Starts on the one tab that CreatePage has a page for.
    framework::ReactiveProperty<MainScreenTab> _selectedTab{MainScreenTab::Adventure};
    MainScreenRequests _requests;
    framework::ReactiveProperty<bool> _loaded;
};

}  // namespace game
