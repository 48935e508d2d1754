#pragma once
#include "profile/Enumerations.h"
#include "profile/items/Pocket.h"
#include "ui/window/IMainScreenCtx.h"
#include "ui/window/IWindow.h"

namespace game {

class Item;

enum class ItemMode { Inventory, Equipment, Information };
struct ItemEvents {
    using ItemPtr = std::shared_ptr<const Item>;
    framework::Callback<void(ItemPtr worn, ItemPtr before, EquipmentSlot)> OnEquipped;
    framework::Callback<void(ItemPtr, EquipmentSlot)> OnUnequipped;
};
Window<> ItemWindow(IMainScreenCtx& main, std::shared_ptr<const Item> item, EquipmentSlot slot, ItemMode mode,
                    ItemEvents events);
Window<> FuseWindow(IMainScreenCtx& main);
Window<> FuseResultWindow(IMainScreenCtx& main, std::string item, configuration::ItemRarity previous,
                          configuration::ItemRarity next, std::int32_t level);

// What something is good for, and how much of it the player has or gets.
Window<> MaterialWindow(IMainScreenCtx& main, const MaterialPocket& pocket);
// Name and description are keys of texts; the sprite is one of the materials.
Window<> MaterialWindow(IMainScreenCtx& main, std::string name, std::int32_t quantity,
                        std::string description, std::string sprite);
Window<> TabletsWindow(IMainScreenCtx& main);
Window<> PotionWindow(IMainScreenCtx& main, const PotionPocket& pocket);

}  // namespace game
