/*
 * Answers the request for a token result with a fixed Missing.
 */
#include "ui/window/HomeWindows.h"
#include "ui/window/MissingWindow.h"

namespace game {

Window<> TokenResultWindow(IMainScreenCtx&, JourneyCompletionResults, framework::Action) {
    return Missing{"token-result"};
}

}  // namespace game
