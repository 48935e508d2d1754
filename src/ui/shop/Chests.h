#pragma once
#include "configuration/rules/ItemKinds.h"
#include "ui/parts/Sell.h"

namespace game {

class ChestEntryState;
class IGameCtx;
class IMainScreenCtx;

// What the page and the window of chests both know of them.

// Null for the pack of obsidian chests, which only costs gems.
const ChestEntryState* FindChestState(const IGameCtx& game, configuration::Chest chest);
// What the next one costs now: a key, a film, gems or nothing.
PriceProperty PriceOf(const IGameCtx& game, configuration::Chest chest);
// Gems before a discount; 0 while there is none.
framework::ReadOnlyProperty<std::int32_t> PriceBefore(const IGameCtx& game, configuration::Chest chest);
// Sells the next one, and hands `opened` what was in it.
void SellChest(framework::IDisposeProvider& scope, IMainScreenCtx& main, engine::Handle<PriceButton> button,
               configuration::Chest chest, framework::Callback<void(const Awards&)> opened);

}  // namespace game
