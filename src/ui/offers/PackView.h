#pragma once
#include "ui/parts/Lot.h"
#include "ui/window/MainWindow.h"

namespace game {

// Some rewards that are sold together: `<use part="pack"/>`.
struct PackView final : View {
    Text Name;
    List Awards;
    Handle<LotView> Lot;
};
COMPONENT(PackView, Name, Awards, Lot)

}  // namespace game
