#include "profile/items/Item.h"
#include "ui/window/MissingWindow.h"
#include "ui/window/Pages.h"
#include "ui/window/ShopWindows.h"

namespace game {

std::shared_ptr<IPage> ShopPage(IMainScreenCtx&) { return nullptr; }
Window<> ChestWindow(IMainScreenCtx&, std::vector<std::shared_ptr<const Item>>, std::vector<MaterialAward>,
                     configuration::Chest, bool) {
    return Missing{"chest"};
}
Window<> PotionShopWindow(IMainScreenCtx&) { return Missing{"potion-shop"}; }

}  // namespace game
