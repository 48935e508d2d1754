#include "run/JourneyCompletionReward.h"
#include "ui/window/HomeWindows.h"
#include "ui/window/MissingWindow.h"

namespace game {

Window<> UseTokenWindow(IMainScreenCtx&, framework::Action) { return Missing{"use-token"}; }
Window<> TokenResultWindow(IMainScreenCtx&, const JourneyCompletionReward&, framework::Action) {
    return Missing{"token-result"};
}
Window<> TokenSplashWindow(IMainScreenCtx&) { return Missing{"token-splash"}; }

}  // namespace game
