#pragma once
#include "configuration/rules/ItemKinds.h"
#include "framework/reactive/ReactiveProperty.h"
#include "services/IShopContext.h"
#include "ui/screen/IMainMenuCtx.h"

namespace game {

class CharacterRenderer;
class UICoinsAnimator;

enum class MainScreenTab { Shop, Equip, Adventure, Talents, Events };
inline constexpr int MainScreenTabCount = 5;

enum class ShopTabElement { Undefined, Gems, Coins, Tokens, Chests };

// What somebody wants of a page that they are about to select. The page takes it when it is shown.
struct MainScreenRequests {
    ShopTabElement SelectedShopTabElement = ShopTabElement::Undefined;  // to scroll to
    std::optional<configuration::Chest> PointedChest;  // by a hand, as the button is by the next
    bool PointsAtPlay = false;
    bool OffersWait = false;  // the player has just been told enough
    bool OpenHeroSelection = false;
    bool OpenHeroUpgradeWindow = false;
};

// The main screen, for its pages and for all windows that open on it. It owns windows that outlive whoever
// opens them. The windows themselves are functions, declared beside this file: ShopWindows.h, GearWindows.h …
class IMainScreenCtx : public virtual IShopContext {
public:
    virtual IMainMenuCtx& MainMenuCtx() const = 0;
    IGameCtx& GameCtx() const override { return MainMenuCtx().GameCtx(); }

    // Setting it turns the page; publishing it shows the present page anew, with what was requested.
    virtual framework::ReactiveProperty<MainScreenTab>& SelectedTab() = 0;
    virtual MainScreenRequests& Requests() = 0;
    void GoTo(MainScreenTab tab) { SelectedTab().SetAndPublish(tab); }
    void GoToShop(ShopTabElement element) {
        Requests().SelectedShopTabElement = element;
        GoTo(MainScreenTab::Shop);
    }
    void GoToChest(configuration::Chest chest) {
        Requests().PointedChest = chest;
        GoToShop(ShopTabElement::Chests);
    }
    // The player has seen all that is new, and the menu is theirs.
    virtual framework::ReactiveProperty<bool>& Loaded() = 0;

    // As Explain, with any text, by its key; `what` fills its "{0}".
    virtual void Refuse(const std::string& key, const std::string& what = "") = 0;
    // News in the same line, without the sound of a refusal.
    virtual void Say(const std::string& key) = 0;

    // Keeps all fingers off while something moves: until the same owner lifts it, and no longer than that
    // owner lasts. Others may block meanwhile; blocking twice counts once.
    virtual void BlockInput(framework::IDisposeProvider& owner) = 0;
    virtual void UnblockInput(framework::IDisposeProvider& owner) = 0;
    virtual bool CheckInputBlocked() const = 0;

    // Figures of the heroes to be shown in a `<texture/>`; coins and gems that fly to their counters.
    virtual game::CharacterRenderer& CharacterRenderer() const = 0;
    virtual UICoinsAnimator& CoinsAnimator() const = 0;
};

}  // namespace game
