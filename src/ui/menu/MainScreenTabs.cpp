/*
 * Runs the pages of the main screen around one shared value, the selected tab. The constructor
 * opens the pages, ties the toggles to the tab, publishes the tab kept in MenuMemory and then lets
 * Show follow every change. A toggle only sets the tab; Show does the turning, so a tab set from
 * elsewhere takes the same path. FollowNews reads which pages exist, so it has to run after
 * OpenPages. The startup popups come last, and Loaded turns true only when their chain has ended.
 */
#include "ui/menu/MainScreenTabs.h"

#include "configuration/view/AudioConfiguration.h"
#include "engine/core/Guard.h"
#include "meta/IMetaContext.h"
#include "meta/ReactiveTransforms.h"
#include "meta/common/MetaCommonController.h"
#include "profile/IMetaState.h"
#include "profile/chapters/ChaptersProgressionState.h"
#include "profile/currency/CurrencyState.h"
#include "profile/currency/ExperienceState.h"
#include "profile/events/EventsState.h"
#include "profile/items/EquipmentState.h"
#include "profile/items/InventoryState.h"
#include "profile/progress/AdsState.h"
#include "profile/statistics/PlayerStatsState.h"
#include "profile/talents/TalentsState.h"
#include "services/AudioSystem.h"
#include "services/IRootCtx.h"
#include "ui/parts/Show.h"
#include "ui/screen/Pages.h"
#include "ui/window/Windows.h"

namespace game {

// The tab is published before Show subscribes, so Show starts from the remembered page and doesn't
// write another one over it.
MainScreenTabs::MainScreenTabs(IMainScreenCtx& main, engine::Handle<MainScreenTabsView> view)
    : _main(main), _view(view) {
    OpenPages();
    FollowButtons();
    _main.SelectedTab().SetAndPublish(
        static_cast<MainScreenTab>(_main.GameCtx().RootCtx().MenuMemory.SelectedTab));
    _main.SelectedTab().Subscribe(*this, [this](MainScreenTab tab) { Show(tab); });
    FollowNews();
    // A window that opens belongs to this page.
    _main.Windows().AreClosed().Subscribe(*this, [this](bool areClosed) {
        if (!areClosed) _view->Pages->LetGo();
    });

    // The unlocks are read before the popups run, since WelcomeUnlocks is called during or after
    // them.
    IMetaContext& meta = _main.GameCtx().MetaContext();
    const auto unlocks = meta.State().ChaptersProgression().UnlockedRaids().Get();
    _popups = Add(framework::Make<StartupPopups>(_main, unlocks));
    _popups->Run().Then(*this, [this, &meta](framework::Unit) {
        meta.Common().WelcomeUnlocks({});  // unless one of the windows did it
        _main.Loaded().Set(true);
        // Tokens are followed only from here on. A change while the startup windows are still
        // coming would open the token window out of turn.
        FollowTokens();
    });
}

// What one page can't read doesn't cost the others.
void MainScreenTabs::OpenPages() {
    // The order is that of MainScreenTab: the same index picks the factory, the place among the
    // children and the slot in _pages.
    constexpr std::shared_ptr<IPage> (*pages[])(IMainScreenCtx&) = {ShopPage, EquipPage, HomePage,
                                                                    TalentsPage, EventsPage};
    for (int i = 0; i < MainScreenTabCount; ++i) {
        engine::SceneObject& place = *_view->Pages->Pages->Children()[i];
        const auto page = pages[i](_main);
        // A factory may give null, and Open may fail inside the guard. Both leave the slot null,
        // and the rest of the class tests for that.
        const bool isOpen = page && engine::Guard("page of the main screen", [&] { page->Open(place); });
        // Only a page that has opened is handed to Add and hides the title of its place. One that
        // failed has no owner yet and is disposed of right here.
        if (isOpen) {
            _pages[i] = Add(page);
            if (auto* title = place.Find("Title")) title->SetActive(false);
        } else if (page) {
            page->Dispose();
        }
    }
}

void MainScreenTabs::FollowButtons() {
    // In the order of MainScreenTab too, because the index is cast to the tab.
    const engine::Handle<engine::Toggle> toggles[] = {_view->ShopToggle, _view->EquipToggle,
                                                      _view->AdventureToggle, _view->TalentsToggle,
                                                      _view->EventsToggle};
    for (int i = 0; i < MainScreenTabCount; ++i) {
        const auto tab = static_cast<MainScreenTab>(i);
        const auto toggle = toggles[i];
        Subscribe(toggle->Changed, *this, [this, tab](bool on) {
            // Toggles also report being switched off, and SetIsOn below may switch on the one
            // whose tab is already selected. Neither may play the sound or set the tab again.
            if (!on || _main.SelectedTab().Get() == tab) return;
            AudioSystem& audio = _main.GameCtx().Audio();
            audio.PlaySound(audio.Configuration().MainMenuToggle);
            _main.SelectedTab().Set(tab);
        });
        _main.SelectedTab().Subscribe(*this, [tab, toggle](MainScreenTab selected) {
            if (selected == tab) toggle->SetIsOn(true);
        });
    }
}

// Windows of the old page end before it is left. _shown changes before Select is called, so a page
// that fails there still gets its Leave at the next turn. For a tab without a page _shown becomes
// null, and there is nothing to leave later.
void MainScreenTabs::Show(MainScreenTab tab) {
    _main.GameCtx().RootCtx().MenuMemory.SelectedTab = static_cast<int>(tab);
    _main.Windows().EndAll();
    if (_shown) _shown->Leave();
    _shown = _pages.at(static_cast<std::size_t>(tab));
    if (_shown) engine::Guard("page of the main screen", [&] { _shown->Select(); });
}

// Each mark is a condition derived from the profile and the tutorial hints, so it changes without
// being asked. On one button the marks exclude each other: the pointing finger goes before the
// others, fusing before upgrading, chests before coins.
void MainScreenTabs::FollowNews() {
    const IMetaContext& meta = _main.GameCtx().MetaContext();
    const IMetaState& state = meta.State();
    const ReactiveTransforms& hints = meta.Transforms();
    const auto any = [](auto... values) { return (values || ...); };
    // Nothing calls to a page that isn't there.
    const auto mark = [this](MainScreenTab tab, const framework::ReadOnlyProperty<bool>& news, auto object) {
        // Decided once. A page missing now has its mark switched off for good, with no
        // subscription.
        const bool exists = !!_pages[static_cast<std::size_t>(tab)];
        exists ? Show::Visible(*this, news, object) : object->SetActive(false);
    };

    // Where a finger points there is no need for a mark.
    const auto butNot = [](const framework::ReadOnlyProperty<bool>& news,
                           const framework::ReadOnlyProperty<bool>& pointed) {
        // With news and a finger both true the result is false: only the finger shows.
        return Derive([](bool now, bool unless) { return now && !unless; }, news, pointed);
    };
    const auto pointsAtGear = Derive(any, hints.TutorialFuseAvailable(), hints.TutorialItemToEquipAvailable(),
                                     hints.TutorialItemToUpgradeAvailable());

    const EquipmentState& equipment = state.Equipment();
    const auto canImprove = Derive(any, equipment.CanAnyItemBeEquipped(), equipment.CanAnyItemBeUpgraded(),
                                   hints.HeroUpgradeAvailable());
    // If an item can be fused and another upgraded, only the fuse mark shows; the upgrade mark
    // needs fuse to be false.
    mark(MainScreenTab::Equip, butNot(equipment.CanAnyItemBeFused(), pointsAtGear), _view->EquipNotifyFuse);
    mark(MainScreenTab::Equip,
         Derive([](bool fuse, bool improve, bool pointed) { return !fuse && improve && !pointed; },
                equipment.CanAnyItemBeFused(), canImprove, pointsAtGear),
         _view->EquipNotifyUpgrade);

    const TalentsState& talents = state.Talents();
    // Equality is enough: level 5 with 5 required and 100 coins at a cost of 100 shows the mark.
    mark(MainScreenTab::Talents,
         Derive([](bool available, std::int32_t required, std::int32_t level, std::int32_t cost,
                   std::int32_t coins,
                   bool pointed) { return !pointed && available && level >= required && coins >= cost; },
                talents.IncreaseAvailable(), talents.LevelRequired(), state.Experience().Level(),
                talents.Cost(), state.Currency().Soft(), hints.TutorialTalentAvailable()),
         _view->TalentsNotify);

    mark(MainScreenTab::Events,
         butNot(state.Events().NotifyEventsAvailable(), hints.TutorialEventsAvailable()),
         _view->EventsNotify);
    // Doesn't go through mark, so the lock shows even when the events page failed to open.
    Show::Visible(*this, Derive(std::logical_not<bool>(), hints.EventsAvailable()), _view->EventsLock);

    // Zero counts as a chest here; only a negative number means there is none.
    const auto hasChest = Derive([](std::int32_t keys) { return keys >= 0; }, hints.ChestsNotification());
    mark(MainScreenTab::Shop, butNot(hasChest, hints.TutorialSilverChestAvailable()),
         &_view->ShopNotifyCounter->Owner());
    // Asks hasChest itself and not the mark above, so while the finger points at a chest the coins
    // stay hidden as well.
    mark(MainScreenTab::Shop,
         Derive([](bool chest, std::int32_t films, bool seen) { return !chest && films > 0 && !seen; },
                hasChest, state.Ads().AvailableAdsForSoft(), state.Ads().AdForSoftViewed()),
         _view->ShopNotifyCoins);

    mark(MainScreenTab::Talents, hints.TutorialTalentAvailable(), _view->TutorialTalent);
    mark(MainScreenTab::Shop, hints.TutorialSilverChestAvailable(), _view->TutorialShop);
    mark(MainScreenTab::Equip, pointsAtGear, _view->TutorialEquipment);
    mark(MainScreenTab::Events, hints.TutorialEventsAvailable(), _view->TutorialEvents);
}

// ShowTokenTaken decides by itself whether a change is news, so each change may be passed on.
void MainScreenTabs::FollowTokens() {
    _main.GameCtx().MetaContext().State().Inventory().Tokens().SubscribeChanges(
        *this, [this](std::int32_t) { _popups->ShowTokenTaken(); });
}

}  // namespace game
