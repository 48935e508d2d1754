#pragma once
#include "services/IWindow.h"

namespace game {

class IJourneyCtx;
class ILevelCtx;
class IWindowContext;

// The hero is dead, and the player may bring him back, once in a run: for a film, a match or gems. Whoever
// lets the time run out or goes away has lost the run.
Window<> PlayerDeadWindow(ILevelCtx& level);
// The moment that the player has worked for: how far he came, what it brought, and the button to take it.
Window<> JourneyEndWindow(ILevelCtx& level, bool completed);
// Between the parts of an event's run: the ways that lie ahead, each through another country and to another
// reward. One has to be taken. It opens over a room, or where there is none yet.
Window<> EventWayWindow(IWindowContext& context, IJourneyCtx& journey);

// Opens the pause menu by the HUD's button, and when the player looks elsewhere during a fight, until the
// result is disposed.
std::shared_ptr<framework::IDisposable> StartPauseMenu(ILevelCtx& level);

}  // namespace game
