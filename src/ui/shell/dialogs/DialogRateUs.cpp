#include "ui/shell/dialogs/DialogRateUs.h"

#include "engine/tween/SceneTweens.h"
#include "framework/lifetime/DeferredDisposable.h"

namespace game {
namespace {

// The stars stand up one after the other, then a wave goes through them over and over.
engine::Tween Twinkle(const std::vector<engine::Handle<engine::SceneObject>>& stars) {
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

}  // namespace

void DialogRateUs::OnOpen(engine::Handle<RateUsDlgUIView> view, framework::IDisposeProvider& scope) {
    IGameCtx& game = Context().GameCtx();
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
        framework::Make<framework::DeferredDisposable>([stars = Twinkle(view->Stars)] { stars.Kill(); }));
}

}  // namespace game
