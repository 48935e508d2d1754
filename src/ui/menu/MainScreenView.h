/*
 * Holds the handles through which the main screen reaches its scene objects: one view for the top
 * panel, one for the pages with their buttons, and one that joins the two. The views have no
 * logic; presenters and tabs fill and switch what they point to. Each COMPONENT list names every
 * field of its class, so a new field belongs in both places.
 */
#pragma once
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Toggle.h"
#include "framework/ui/AUIView.h"
#include "ui/parts/NotifyCounter.h"
#include "ui/parts/TabScrollView.h"

namespace game {

// Level, energy, coins and gems above the pages.
class MainScreenTopPanelView final : public framework::AUIView {
public:
    engine::Handle<engine::Label> LevelText;
    // Filled with the progress to the next level.
    engine::Handle<engine::Picture> XpProgress;
    engine::Handle<engine::Button> AddEnergyBtn;
    engine::Handle<engine::Label> EnergyText;
    engine::Handle<engine::Picture> EnergyProgress;
    // Its owner is switched off while the energy is full or no time is left.
    engine::Handle<engine::Label> EnergyTimer;
    engine::Handle<engine::Button> AddCoinsBtn;
    engine::Handle<engine::Label> CoinsText;
    engine::Handle<engine::Button> AddGemsBtn;
    engine::Handle<engine::Label> GemsText;
    engine::Handle<engine::Button> TicketButton;
    engine::Handle<engine::Label> TicketText;
    // TicketBar on the events page, XpBar on the others.
    engine::Handle<engine::SceneObject> TicketBar, XpBar;  // one of them is shown
};
COMPONENT(MainScreenTopPanelView, LevelText, XpProgress, AddEnergyBtn, EnergyText, EnergyProgress,
          EnergyTimer, AddCoinsBtn, CoinsText, AddGemsBtn, GemsText, TicketButton, TicketText, TicketBar,
          XpBar)

// The pages and their buttons, with the marks on them.
class MainScreenTabsView final : public framework::AUIView {
public:
    // The child with index i is the place of the tab with value i.
    engine::Handle<TabScrollView> Pages;  // one place for each MainScreenTab
    // One for each tab; AdventureToggle belongs to the home page.
    engine::Handle<engine::Toggle> ShopToggle, EquipToggle, AdventureToggle, TalentsToggle, EventsToggle;
    // Its whole owner is shown or hidden.
    engine::Handle<NotifyCounter> ShopNotifyCounter;
    // ShopNotifyCoins gives way to the chest counter, EquipNotifyUpgrade to EquipNotifyFuse.
    engine::Handle<engine::SceneObject> ShopNotifyCoins, EquipNotifyFuse, EquipNotifyUpgrade, TalentsNotify,
        EventsNotify;
    // Shown while events aren't available.
    engine::Handle<engine::SceneObject> EventsLock;
    // Point at what can be learned there.
    engine::Handle<engine::SceneObject> TutorialTalent, TutorialShop, TutorialEquipment, TutorialEvents;
};
COMPONENT(MainScreenTabsView, Pages, ShopToggle, EquipToggle, AdventureToggle, TalentsToggle, EventsToggle,
          ShopNotifyCounter, ShopNotifyCoins, EquipNotifyFuse, EquipNotifyUpgrade, TalentsNotify,
          EventsNotify, EventsLock, TutorialTalent, TutorialShop, TutorialEquipment, TutorialEvents)

class MainScreenView final : public framework::AUIView {
public:
    engine::Handle<MainScreenTopPanelView> TopPanelView;
    engine::Handle<MainScreenTabsView> TabsView;
};
COMPONENT(MainScreenView, TopPanelView, TabsView)

}  // namespace game
