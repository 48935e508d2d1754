#include "engine/tween/SceneTweens.h"
#include "framework/lifetime/DeferredDisposable.h"
#include "ui/screen/MenuWindows.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

struct RateUsView final : View {
    Button ButtonAccept, ButtonReject, ButtonLater;
    std::vector<Widget> Stars;
};
COMPONENT(RateUsView, ButtonAccept, ButtonReject, ButtonLater, Stars)

// The stars stand up one after the other, then a wave goes through them over and over.
engine::Tween Twinkle(const std::vector<Widget>& stars) {
    const engine::Sequence rising, waving;
    for (const auto& star : stars) {
        star->SetLocalScale({1, 0, 1});
        rising.Append(engine::ScaleTo(*star, glm::vec3(1), 0.2f));
        waving.Append(engine::ScaleTo(*star, {1, 1.2f, 1}, 0.2f));
        waving.Append(engine::ScaleTo(*star, glm::vec3(1), 0.1f));
    }
    waving.AppendInterval(0.5f);
    const engine::Sequence all;
    all.AppendInterval(0.5f).Append(rising).Append(waving.SetLoops(-1));
    return all.SetRealTime();
}

// Asks the player to rate the game; true when they do. Whoever opens it has asked CanShowRateUs.
class RateUsContext final : public MainWindow<RateUsView, bool> {
public:
    explicit RateUsContext(IMainScreenCtx& main) : MainWindow(main, "views/menu/rate-us") {}

private:
    void OnOpen(Handle<RateUsView> view, Scope& scope) override {
        IGameCtx& game = Game();
        game.UpdateRateUsTimestamp();  // whatever the answer, the player isn't asked again for a while
        Subscribe(view->ButtonAccept->Clicked, scope, [this, &game] {
            Close(true);
            game.OpenRateUsWindow();
        });
        Subscribe(view->ButtonReject->Clicked, scope, [this, &game] {
            Close(false);
            game.UpdateRateUsTimestamp();
        });
        Subscribe(view->ButtonLater->Clicked, scope, [this] { Close(false); });
        scope.AddDisposable(
            Make<framework::DeferredDisposable>([stars = Twinkle(view->Stars)] { stars.Kill(); }));
    }
};

}  // namespace

Window<bool> RateUsWindow(IMainScreenCtx& main) { return Make<RateUsContext>(main); }

const NamedWindow RateUs("rate-us", RateUsWindow);

}  // namespace game
