#pragma once

namespace game {

// What the main menu remembers from one visit to the next, until the program ends.
struct MenuMemory {
    int SelectedTab = 2;  // a MainScreenTab
};

}  // namespace game
