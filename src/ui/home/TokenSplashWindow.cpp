#include "profile/statistics/PlayerStatsState.h"
#include "ui/screen/HomeWindows.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

struct TokenSplashView final : View {
    Button Start;
};
COMPONENT(TokenSplashView, Start)

// Tells once what tokens are for.
class TokenSplashContext final : public MainWindow<TokenSplashView> {
public:
    explicit TokenSplashContext(IMainScreenCtx& main) : MainWindow(main, "views/home/token-splash") {}

private:
    void OnOpen(Handle<TokenSplashView> view, Scope& scope) override {
        Subscribe(view->Start->Clicked, scope, [this] { Close(); });
    }
    void OnClosed() override { Profile().PlayerStats().SetTokenSplashWasShown(); }
};

}  // namespace

Window<> TokenSplashWindow(IMainScreenCtx& main) { return Make<TokenSplashContext>(main); }

const NamedWindow TokenSplash("token-splash", TokenSplashWindow);

}  // namespace game
