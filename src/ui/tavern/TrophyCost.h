#pragma once
#include "configuration/rules/Tavern.h"
#include "ui/window/MainWindow.h"

namespace game {

// A trophy that something costs: how many the player has of those it takes and, while some are missing,
// where they fall. `<use part="trophy-cost"/>`
struct TrophyCostView final : View {
    Picture Rarity, Icon;
    Text Count, Place;
};
COMPONENT(TrophyCostView, Rarity, Icon, Count, Place)

void ShowTrophyCost(Scope& scope, const IGameCtx& game,
                    const std::vector<configuration::TavernTable::HideCost>& cost, List list);

}  // namespace game
