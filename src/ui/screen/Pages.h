#pragma once
#include "ui/screen/IMainScreenCtx.h"
#include "ui/screen/IPage.h"

namespace game {

// The pages of the main screen, in the order of MainScreenTab. Null: there is no such page yet.
std::shared_ptr<IPage> ShopPage(IMainScreenCtx& main);
std::shared_ptr<IPage> EquipPage(IMainScreenCtx& main);
std::shared_ptr<IPage> HomePage(IMainScreenCtx& main);
std::shared_ptr<IPage> TalentsPage(IMainScreenCtx& main);
std::shared_ptr<IPage> EventsPage(IMainScreenCtx& main);

}  // namespace game
