#pragma once
#include "Content.h"

// Finds what the game can't do without: each of these rules stands for a dialog that fails to open, a room
// that can't be left or a profile that isn't loaded.
void CheckConstants(Content& content);
void CheckHeroes(Content& content);  // and what they have
void CheckEnemies(Content& content);
void CheckChapters(Content& content);  // and events
void CheckGoals(Content& content);     // what there is to do between the runs
void CheckShops(Content& content);
