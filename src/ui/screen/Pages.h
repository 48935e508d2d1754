#pragma once
#include <array>

#include "ui/screen/IMainScreenCtx.h"
#include "ui/screen/IPage.h"

namespace game {

// The pages of the main screen, in the order of MainScreenTab. Null: there is no such page yet.
std::shared_ptr<IPage> ShopPage(IMainScreenCtx& main);
std::shared_ptr<IPage> EquipPage(IMainScreenCtx& main);
std::shared_ptr<IPage> HomePage(IMainScreenCtx& main);
std::shared_ptr<IPage> TalentsPage(IMainScreenCtx& main);
std::shared_ptr<IPage> EventsPage(IMainScreenCtx& main);

// What they look like. Read before the menu opens, so that no frame has to do it all.
constexpr std::array<const char*, MainScreenTabCount> PageLayouts{
    "views/shop/shop", "views/gear/equip", "views/home/home", "views/talents/talents", "views/events/events"};
constexpr const char* LayoutOf(MainScreenTab page) { return PageLayouts.at(static_cast<std::size_t>(page)); }

}  // namespace game
