#pragma once
#include "ui/window/MainWindow.h"

namespace game {

// One kind of thing that a hero brings home, and how much of it: `<use part="expedition-goods"/>`.
struct ExpeditionGoodsView final : View {
    Picture Icon;
    Text Count;
};
COMPONENT(ExpeditionGoodsView, Icon, Count)

// What an expedition brings, without what it doesn't.
void ShowGoods(Scope& scope, const configuration::HeroesTable::HeroExpedition& tier,
               const configuration::UIViewConfiguration& ui, List list);

}  // namespace game
