#pragma once
#include "profile/Enumerations.h"
#include "profile/items/Pocket.h"
#include "services/IWindow.h"
#include "ui/screen/IMainScreenCtx.h"

namespace game {

class Item;

// An item as it is and as it can become. The player's own can be improved there. `wear` puts it on or takes
// it off, in the moment of the tap; without it there is no such button.
Window<> ItemWindow(IMainScreenCtx& main, std::shared_ptr<const Item> item, framework::Action wear = nullptr);
enum class FuseTab { Forge, Fuse };
Window<> FuseWindow(IMainScreenCtx& main, FuseTab tab = FuseTab::Fuse);
// What has just been fused, with the rarity that it had and at its level.
Window<> FuseResultWindow(IMainScreenCtx& main, std::shared_ptr<const Item> item,
                          configuration::ItemRarity previous);
// Asks whether an item is to be taken apart, and does so. True: it was.
Window<bool> DismantleWindow(IMainScreenCtx& main, std::shared_ptr<const Item> item);

// What something is good for, how much of it the player has or gets, and the way to more.
// Name and description are keys of texts; the sprite is one of the materials.
Window<> MaterialWindow(IMainScreenCtx& main, std::string name, std::int32_t quantity,
                        std::string description, std::string sprite, framework::Action getMore);
Window<> TabletsWindow(IMainScreenCtx& main);
Window<> PotionWindow(IMainScreenCtx& main, const PotionPocket& pocket);

}  // namespace game
