#pragma once
#include "ui/window/MainWindow.h"

namespace game {

class InnkeeperOrderState;

// What an order asks for and what it pays: `<use part="order"/>`.
struct OrderView final : View {
    Picture Image;
    Text Name;
    List Trophies, Awards;
};
COMPONENT(OrderView, Image, Name, Trophies, Awards)

void ShowOrder(Scope& scope, IMainScreenCtx& main, const InnkeeperOrderState& order, const OrderView& view);

}  // namespace game
