#pragma once

namespace game {

// What the main menu remembers from one visit to the next, until the program ends.
struct MenuMemory {
    int SelectedTab = 2;            // a MainScreenTab
    bool ShowAchievements = false;  // they were looked at after the daily quests, which share a button
    bool LeftInPeace = false;       // once, when there was something to sell
};

}  // namespace game
