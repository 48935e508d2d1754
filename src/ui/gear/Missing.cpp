/*
 * Defines the equip page as a null pointer and the item and fuse windows as Missing, each with its
 * own name, whatever arguments come in.
 */
#include "profile/items/Item.h"
#include "ui/window/GearWindows.h"
#include "ui/window/MissingWindow.h"
#include "ui/window/Pages.h"

namespace game {

std::shared_ptr<IPage> EquipPage(IMainScreenCtx&) { return nullptr; }
Window<> ItemWindow(IMainScreenCtx&, std::shared_ptr<const Item>, EquipmentSlot, ItemMode, ItemEvents) {
    return Missing{"item"};
}
Window<> FuseWindow(IMainScreenCtx&) { return Missing{"fuse"}; }
Window<> FuseResultWindow(IMainScreenCtx&, std::string, configuration::ItemRarity, configuration::ItemRarity,
                          std::int32_t) {
    return Missing{"fuse-result"};
}

}  // namespace game
