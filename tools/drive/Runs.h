#pragma once
#include "app/GameCtx.h"
#include "journey/JourneyCtx.h"

class Session;

// Starting runs, for commands.

// Lets the game run until this holds; throws GameError when it takes too long.
void WaitFor(Session& session, const std::string& what, const engine::Callback<bool()>& holds);
// Waits until there is a menu, too.
framework::Ref<game::GameCtx> GameOf(Session& session);
// The menu is there, with no window open, and takes touches.
bool IsMenuAtRest(game::GameCtx& game);
// Returns when the room is there.
void StartRun(Session& session, const game::JourneyStart& start);
