#pragma once
#include "configuration/rules/Tavern.h"
#include "profile/tavern/HidesCostState.h"
#include "ui/window/MainWindow.h"

namespace game {

// A trophy that something costs: its name, how many the player has of those it takes and, while some are
// missing, where they fall. `<use part="trophy-cost"/>`
struct TrophyCostView final : View {
    Picture Rarity, Icon;
    Text Count, Name, Place;
};
COMPONENT(TrophyCostView, Rarity, Icon, Count, Name, Place)

// The text of the furthest chapter that the player can enter for it, or of the first that will have it.
std::string PlaceOf(const std::string& hide, const IGameCtx& game);

void ShowTrophyCost(Scope& scope, const IGameCtx& game,
                    const std::vector<configuration::TavernTable::HideCost>& cost, List list);
// How much of all that the player has: "3/7", and a bar.
void ShowTrophyProgress(Scope& scope, const Show::Value<HidesCostState>& cost, Text text, Picture bar);

}  // namespace game
