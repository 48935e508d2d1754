#pragma once

namespace game {

// What the main menu remembers from one visit to the next, until the program ends.
struct MenuMemory {
    int SelectedTab = 2;            // a MainScreenTab
    bool ShowAchievements = false;  // they were looked at after the daily quests, which share a button
    int BattlePassOffers = 0;       // chances to offer the pass, taken or not
};

}  // namespace game
