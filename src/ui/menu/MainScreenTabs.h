#pragma once
#include <array>

#include "framework/lifetime/ADisposable.h"
#include "ui/menu/MainScreenView.h"
#include "ui/menu/StartupPopups.h"
#include "ui/screen/IMainScreenCtx.h"
#include "ui/screen/IPage.h"

namespace game {

// The pages of the main screen. Keeps the selected one, its button and its place in step, marks the buttons
// of pages that have news, and tells the player what is new.
class MainScreenTabs final : public framework::ADisposable {
public:
    MainScreenTabs(IMainScreenCtx& main, engine::Handle<MainScreenTabsView> view);

private:
    void OpenPages();
    void FollowButtons();
    void Show(MainScreenTab tab);
    void FollowNews();
    void FollowTokens();

    IMainScreenCtx& _main;
    engine::Handle<MainScreenTabsView> _view;
    std::array<framework::Ref<IPage>, MainScreenTabCount> _pages;  // null: it doesn't exist or is broken
    framework::Ref<IPage> _shown;
    framework::Ref<StartupPopups> _popups;
};

}  // namespace game
