#pragma once
#include "Content.h"

// Finds what the game can't do without: each of these rules stands for a dialog that fails to open, a room
// that can't be left or a profile that isn't loaded.
void CheckRules(Content& content);
