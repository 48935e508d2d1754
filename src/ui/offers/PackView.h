#pragma once
#include "engine/ui/Greyscale.h"
#include "ui/window/MainWindow.h"

namespace game {

// Some rewards that are sold together: `<use part="pack"/>`.
struct PackView final : View {
    Text Name;
    List Awards;
    Handle<PriceButton> Buy;
    Handle<engine::Greyscale> Goods;
    Widget Sold;
    engine::Handle<engine::Button> Locked;  // in place of the price while others come first
};
COMPONENT(PackView, Name, Awards, Buy, Goods, Sold, Locked)

}  // namespace game
