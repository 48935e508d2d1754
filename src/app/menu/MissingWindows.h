/*
 * Answers requests for windows that can't be shown with a placeholder, so callers get a window
 * object and not null. A method returns a Missing with a name, and its conversion makes a
 * MissingWindow for the answer type which that method declares. Opening the placeholder logs a
 * warning and resolves at once, while IsMissing lets a caller find out beforehand. The arguments
 * play no part, which is why the parameters have no names.
 */
#pragma once
#include "configuration/rules/GameDifficulty.h"
#include "engine/core/Log.h"
#include "framework/lifetime/Make.h"
#include "ui/shell/IMainScreenCtx.h"

namespace game {

// What the main menu doesn't have yet. This file is the whole list: when a window exists, its line moves to
// MainScreenCtx. Buttons of missing windows are hidden.

template <class T>
class MissingWindow final : public virtual IWindow<T> {
public:
    // Only the pointer is kept, so the text must outlive the window. The names given below are
    // literals, which last as long as the program.
    explicit MissingWindow(const char* name) : _name(name) {}

    framework::Promise<T> Open(framework::IDisposeProvider&) override {
        engine::Log::Warning(std::string("There is no window yet: ") + _name);
        // Resolved rather than left open, so code that waits for the window to finish goes on.
        return framework::Promise<T>::Resolved();
    }
    // To be asked before Open, for instance to hide a button or to skip the warning.
    bool IsMissing() const override { return true; }
    // Nothing is held, so there is nothing to let go, however often this is called.
    void Dispose() override {}

private:
    const char* _name;
};

// The base is virtual so that a class which also reaches the interface by another path still has a
// single IMainScreenCtx.
class MissingWindows : public virtual IMainScreenCtx {
    // Carries the name from a return statement to the placeholder; the name ends up only in the
    // log.
    struct Missing {
        const char* name;
        // T comes from the return type of the method: `return Missing{"event attempts"}` in a
        // method that gives Window<bool> makes a MissingWindow<bool>. Each conversion makes a new
        // window.
        template <class T>
        operator std::shared_ptr<IWindow<T>>() const {
            return framework::Make<MissingWindow<T>>(name);
        }
    };
    template <class T>
    using Shared = std::shared_ptr<T>;

public:
    Window<> CreateDialogItemUIContext(ItemPtr, EquipmentSlot, ItemMode, ItemEvents) override {
        return Missing{"item"};
    }
    Window<> CreateDialogFuseUIContext() override { return Missing{"fuse"}; }
    Window<> CreateDialogFuseResultUIContext(Text, configuration::ItemRarity, configuration::ItemRarity,
                                             std::int32_t) override {
        return Missing{"fuse result"};
    }
    Window<> CreateDialogTimeRewardsUIContext() override { return Missing{"time rewards"}; }

    Window<> CreateDialogTokenSplashUIContext() override { return Missing{"tokens"}; }

    Window<bool> CreateDialogBuyEventAttempts() override { return Missing{"event attempts"}; }
    Window<> CreateDialogChestOpen(std::vector<ItemPtr>, std::vector<MaterialAward>, configuration::Chest,
                                   bool) override {
        return Missing{"chest"};
    }
    Window<> CreateDialogHeroSelectionUIContext(HeroPtr) override { return Missing{"heroes"}; }
    Window<> CreateDialogHeroDescription(HeroPtr) override { return Missing{"hero"}; }
    Window<> CreateBattlePassDialog() override { return Missing{"battle pass"}; }
    Window<> CreateOffersShopDialog() override { return Missing{"daily packs"}; }
    Window<> CreateOffersShopNewDialog() override { return Missing{"ladder"}; }
    Window<> CreateBattlePassPurchaseDialog() override { return Missing{"battle pass purchase"}; }
    Window<> CreateBattlePassUpgradeDialog() override { return Missing{"battle pass upgrade"}; }
    Window<> CreateBattlePassNextSeasonsDialog() override { return Missing{"next seasons"}; }
    Window<> CreateDialogWanderingVendor() override { return Missing{"vendor"}; }
    Window<> CreateDialogWishReward() override { return Missing{"wish"}; }

    Window<> CreateDialogDailyQuests(bool) override { return Missing{"daily quests"}; }
    Window<> CreateDialogAchievements(bool) override { return Missing{"achievements"}; }
    Window<> CreateDialogTavern() override { return Missing{"tavern"}; }
    Window<> CreateDialogInnkeeper() override { return Missing{"innkeeper"}; }
    Window<> CreateDialogInnkeeperOrders() override { return Missing{"orders"}; }
    Window<> CreateDialogInnkeeperOrderReroll(Shared<InnkeeperOrderState>) override {
        return Missing{"order reroll"};
    }
    Window<> CreateDialogSplash(DialogSplashType) override { return Missing{"introduction"}; }
    Window<> CreateDialogExpeditions() override { return Missing{"expeditions"}; }
    Window<> CreateDialogExpeditionsInfo(HeroPtr) override { return Missing{"expedition"}; }
    Window<> CreateDialogWitch() override { return Missing{"witch"}; }
    // The answer type is itself a shared pointer here; the conversion takes it as T like any
    // other.
    Window<Shared<WitchRecipeState>> CreateDialogWitchRecipes() override { return Missing{"recipes"}; }

    // The action is dropped without being called, so nothing that hangs on it will happen.
    // CreateTokenDialog does the same.
    Window<> UseTokenUIContextDialog(framework::Action) override { return Missing{"use a token"}; }
    Window<> CreateTokenDialog(const JourneyCompletionReward&, framework::Action) override {
        return Missing{"token result"};
    }
    Window<> CreateDialogPotionShop() override { return Missing{"potion shop"}; }
    Window<> CreateDialogPromotionUIContext(Shared<PromotionEntryState>) override {
        return Missing{"promotion"};
    }
    Window<> CreateDialogLeaderboards() override { return Missing{"leagues"}; }
    Window<> CreateDialogLeaderboardsCompletion(const LeagueOutcome&) override {
        return Missing{"league result"};
    }
};

}  // namespace game
