#pragma once
#include <optional>

#include "configuration/rules/TalentKinds.h"
#include "framework/lifetime/DeferredDisposable.h"
#include "framework/reactive/ReactiveProperty.h"
#include "profile/Award.h"
#include "profile/Enumerations.h"
#include "profile/items/Pocket.h"
#include "run/JourneyCompletionReward.h"
#include "services/IWindowContext.h"
#include "ui/shell/IMainMenuCtx.h"
#include "ui/shell/IWindow.h"

namespace game {

class HeroState;
class InnkeeperOrderState;
class IPage;
class Item;
class PromotionEntryState;
class WitchRecipeState;
struct JourneyProgressState;
struct LeagueOutcome;
struct RaidRewardsPreview;
struct UnlockedRaidsInfo;

enum class MainScreenTab { Shop, Equip, Adventure, Talents, Events };
inline constexpr int MainScreenTabCount = 5;

enum class ShopTabElement { Undefined, Gems, Coins, Tokens };
enum class DialogSplashType { Innkeeper, Witch, Leaderboards };

// What somebody wants of a page that they are about to select. The page takes it when it is shown.
struct MainScreenRequests {
    ShopTabElement SelectedShopTabElement = ShopTabElement::Undefined;  // to scroll to
    bool OpenHeroSelection = false;
    std::shared_ptr<const HeroState> OpenHeroTarget;  // whom the selection shows first
    bool OpenHeroUpgradeWindow = false;
};

// The main screen, for its pages and for all windows that open on it. Each Create… gives a window that is
// still to be opened:
//
//     main.CreateDialogAwardsUIContext(awards)->Open(*this).Then(*this, [this](Unit) { … });
class IMainScreenCtx : public virtual IWindowContext {
public:
    template <class T = framework::Unit>
    using Window = std::shared_ptr<IWindow<T>>;
    using Text = const std::string&;
    using ItemPtr = std::shared_ptr<const Item>;
    using HeroPtr = std::shared_ptr<const HeroState>;

    virtual IMainMenuCtx& MainMenuCtx() const = 0;
    IGameCtx& GameCtx() const { return MainMenuCtx().GameCtx(); }

    // Setting it turns the page; publishing it shows the present page anew, with what was requested.
    virtual framework::ReactiveProperty<MainScreenTab>& SelectedTab() = 0;
    virtual MainScreenRequests& Requests() = 0;
    // The player has seen all that is new, and the menu is theirs.
    virtual framework::ReactiveProperty<bool>& Loaded() = 0;
    // Null while there is no such page.
    virtual std::shared_ptr<IPage> CreatePage(MainScreenTab tab) = 0;

    // True at once, or when the player has bought what was missing. Nothing is paid.
    virtual framework::Promise<bool> EnsureHaveEnoughGems(std::int32_t gems) = 0;
    virtual framework::Promise<bool> EnsureHaveEnoughSoft(std::int32_t soft) = 0;
    // A question with two answers, by the keys of its texts. True: accepted.
    virtual framework::Promise<bool> OpenPopup(Text title, Text description, Text accept, Text reject) = 0;

    // Keeps all fingers off while something moves. Not counted: one UnblockInput is enough.
    virtual void BlockInput() = 0;
    // The same, but no longer than `owner` lasts: an animation that is cut short must not leave the screen
    // dead.
    void BlockInputFor(framework::IDisposeProvider& owner);
    virtual void UnblockInput() = 0;
    virtual bool CheckInputBlocked() const = 0;

    // ---- items and talents ----
    enum class ItemMode { Inventory, Equipment, Information };
    struct ItemEvents {
        framework::Callback<void(ItemPtr worn, ItemPtr before, EquipmentSlot)> OnEquipped;
        framework::Callback<void(ItemPtr, EquipmentSlot)> OnUnequipped;
    };
    virtual Window<> CreateDialogItemUIContext(ItemPtr source, EquipmentSlot slot, ItemMode mode,
                                               ItemEvents events) = 0;
    virtual Window<> CreateDialogMaterialUIContext(const MaterialPocket& pocket) = 0;
    virtual Window<> CreateDialogTabletsUIContext() = 0;
    virtual Window<> CreateDialogAwardsUIContext(Awards awards) = 0;
    // Levels before and after; `maximum` is the highest.
    virtual Window<> CreateDialogTalentUIContext(configuration::Talent talent, std::int32_t from,
                                                 std::int32_t to, std::int32_t maximum) = 0;
    virtual Window<> CreateDialogFuseUIContext() = 0;
    virtual Window<> CreateDialogFuseResultUIContext(Text item, configuration::ItemRarity previous,
                                                     configuration::ItemRarity next, std::int32_t level) = 0;

    // ---- energy, time, stages, top-ups ----
    virtual Window<> CreateDialogEnergyUIContext() = 0;
    virtual Window<> CreateDialogTimeRewardsUIContext() = 0;
    virtual Window<> CreateDialogStageRewardsUIContext(configuration::GameDifficulty difficulty) = 0;
    virtual Window<bool> CreateDialogInsufficientSoftUIContext(std::int32_t amount) = 0;
    virtual Window<bool> CreateDialogInsufficientGemsUIContext() = 0;

    // ---- news of the last run ----
    virtual Window<> CreateContinueJourneyUIContext(const JourneyProgressState& savedState) = 0;
    virtual Window<> CreateDialogAvailableRaidUIContext(const UnlockedRaidsInfo& unlocks) = 0;
    virtual Window<> CreateDialogEventSplashUIContext(Text eventName) = 0;
    virtual Window<> CreateDialogTokenSplashUIContext() = 0;
    virtual Window<> CreateDialogHardmodeSplashUIContext(const UnlockedRaidsInfo& unlocks) = 0;

    // ---- settings ----
    virtual Window<> CreateDialogSettingsUIContext() = 0;
    virtual Window<bool> CreateDialogLanguageUIContext() = 0;  // true: another language

    // ---- chests, heroes, battle pass, offers ----
    virtual Window<> CreateDialogLevelAdventureUIContext(std::int32_t level) = 0;
    virtual Window<bool> CreateDialogBuyEventAttempts() = 0;
    virtual Window<> CreateDialogChestOpen(std::vector<ItemPtr> items, std::vector<MaterialAward> materials,
                                           configuration::Chest chestToOpen, bool showButton) = 0;
    virtual Window<> CreateDialogHeroSelectionUIContext(HeroPtr hero) = 0;
    virtual Window<> CreateDialogHeroDescription(HeroPtr hero) = 0;
    virtual Window<> CreateBattlePassDialog() = 0;
    virtual Window<> CreateOffersShopDialog() = 0;
    virtual Window<> CreateOffersShopNewDialog() = 0;
    virtual Window<> CreateBattlePassPurchaseDialog() = 0;
    virtual Window<> CreateBattlePassUpgradeDialog() = 0;
    virtual Window<> CreateBattlePassNextSeasonsDialog() = 0;
    virtual Window<> CreateDialogMigrationTalentsV2UIContext(std::int32_t compensation) = 0;
    virtual Window<> CreateDialogWanderingVendor() = 0;
    virtual Window<bool> CreateDialogRateUs() = 0;
    virtual Window<> CreateDialogWishReward() = 0;

    // ---- quests, chapters, tavern, leagues ----
    virtual Window<> CreateDialogDailyQuests(bool animate) = 0;
    virtual Window<> CreateDialogAchievements(bool animate) = 0;
    virtual Window<> CreateSelectRaidDialog() = 0;
    virtual Window<> CreateDialogTavern() = 0;
    virtual Window<> CreateDialogInnkeeper() = 0;
    virtual Window<> CreateDialogInnkeeperOrders() = 0;
    virtual Window<> CreateDialogInnkeeperOrderReroll(std::shared_ptr<InnkeeperOrderState> order) = 0;
    virtual Window<> CreateDialogSplash(DialogSplashType type) = 0;
    virtual Window<> CreateDialogExpeditions() = 0;
    virtual Window<> CreateDialogExpeditionsInfo(HeroPtr hero) = 0;
    // Name and description are keys of texts; the sprite is one of the materials.
    virtual Window<> CreateDialogAbstractMaterialUIContext(Text name, std::int32_t quantity, Text description,
                                                           Text sprite) = 0;
    virtual Window<> CreateDialogWitch() = 0;
    virtual Window<std::shared_ptr<WitchRecipeState>> CreateDialogWitchRecipes() = 0;  // null: none chosen
    virtual Window<> CreateDialogPotion(const PotionPocket& pocket) = 0;

    // ---- the way into a run ----
    virtual Window<> UseTokenUIContextDialog(framework::Action closeRaidStart) = 0;
    virtual Window<> CreateTokenDialog(const JourneyCompletionReward& awards,
                                       framework::Action closeRaidStart) = 0;
    virtual Window<> CreateDialogRaidStartPreview(const RaidRewardsPreview& preview) = 0;
    virtual Window<> CreateDialogPotionShop() = 0;
    virtual Window<> CreateDialogPromotionUIContext(std::shared_ptr<PromotionEntryState> promotion) = 0;
    virtual Window<> CreateDialogLeaderboards() = 0;
    virtual Window<> CreateDialogLeaderboardsCompletion(const LeagueOutcome& outcome) = 0;
    virtual Window<> CreateDialogRaidStart() = 0;
};

inline void IMainScreenCtx::BlockInputFor(framework::IDisposeProvider& owner) {
    BlockInput();
    owner.AddDisposable(framework::Make<framework::DeferredDisposable>(
        [self = framework::Self(this)] { self->UnblockInput(); }));
}

}  // namespace game
