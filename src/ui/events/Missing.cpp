/*
 * Answers a request for the events page with null and one for its attempts window with a Missing
 * labelled event-attempts.
 */
#include "ui/window/EventsWindows.h"
#include "ui/window/MissingWindow.h"
#include "ui/window/Pages.h"

namespace game {

std::shared_ptr<IPage> EventsPage(IMainScreenCtx&) { return nullptr; }
Window<bool> EventAttemptsWindow(IMainScreenCtx&) { return Missing{"event-attempts"}; }

}  // namespace game
