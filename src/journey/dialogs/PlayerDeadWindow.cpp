#include "journey/dialogs/PlayerDeadWindow.h"

#include "configuration/GameConfiguration.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "framework/lifetime/Event.h"
#include "meta/IMetaContext.h"
#include "meta/journey/MetaCoreController.h"
#include "profile/IMetaState.h"
#include "profile/battlepass/BattlePassState.h"
#include "profile/items/InventoryState.h"
#include "profile/progress/AdsState.h"
#include "run/IJourneyCtx.h"
#include "run/level/ILevelHud.h"
#include "services/IGameCtx.h"

namespace game {

using framework::Promise;

namespace {

const configuration::ConstantsTable& Rules(ILevelCtx& level) {
    return level.JourneyCtx().GameCtx().GameConfig().Logic().Constants;
}

}  // namespace

IMetaContext& PlayerDeadWindow::Meta() const { return Context().JourneyCtx().GameCtx().MetaContext(); }

void PlayerDeadWindow::OnOpen(engine::Handle<PlayerDeadView> view, framework::IDisposeProvider& scope) {
    _view = view;
    scope.AddDisposable(Context().Hud().HoldPause());
    OfferWaysBack(scope);

    const std::int32_t cost = Rules(Context()).ReviveGemsCost;
    view->GemsCost->SetText(std::to_string(cost));
    const auto succeeded = [](const Result<>& answer) { return static_cast<bool>(answer); };
    Subscribe(view->ButtonFree->Clicked, scope, [this] { TakeFree(); });
    Subscribe(view->ButtonAd->Clicked, scope, [this, succeeded] {
        Ask([this, succeeded] { return Meta().Core().ReviveForAd().Then(succeeded); });
    });
    Subscribe(view->ButtonGems->Clicked, scope, [this, cost] {
        Ask([this, cost] {
            return Context().Hud().EnsureHaveEnoughGems(cost).Then([&core = Meta().Core()](bool enough) {
                return enough && static_cast<bool>(core.ReviveForGems());
            });
        });
    });
    Count();
}

// A match in the bag hides the film.
void PlayerDeadWindow::OfferWaysBack(framework::IDisposeProvider& scope) {
    const auto& profile = Meta().State();
    const std::int32_t films = profile.Ads().AvailableAdsForRevive();
    const std::int32_t matches = profile.Inventory().Revives().Get();
    _view->AdRevives->SetText(std::to_string(films));
    _view->FreeRevives->SetText("x" + std::to_string(matches));
    _view->ButtonFree->Owner().SetActive(matches > 0);
    _view->ButtonAd->Owner().SetActive(matches < 1 && films > 0);
    profile.BattlePass().AdsDisabled().Subscribe(scope, [view = _view](bool disabled) {
        view->BattlePassMark->SetActive(disabled);
        view->AdMark->SetActive(!disabled);
    });
}

void PlayerDeadWindow::Count() {
    _state = State::Counting;
    _secondsLeft = Rules(Context()).ReviveTimer;
    _view->Timer->SetText(std::to_string(_secondsLeft));
    _shrinking.Kill();
    _shrinking = engine::Tween::Between(1.0f, 0.0f, static_cast<float>(_secondsLeft),
                                        [view = _view](float part) { view->Progress->SetFillAmount(part); })
                     .SetEase(engine::Easing::Linear)
                     .SetRealTime()
                     .LinkTo(_view);
    _clock.Dispose();
    _clock = Add(Context().JourneyCtx().GameCtx().StartRealtimePulseAct([this] { Tick(); }, 1));
}

void PlayerDeadWindow::Tick() {
    if (_secondsLeft == 0) return Refuse();
    _view->Timer->SetText(std::to_string(--_secondsLeft));
}

void PlayerDeadWindow::Ask(const framework::Callback<Promise<bool>()>& pay) {
    if (_state != State::Counting) return;
    _state = State::Waiting;
    _clock.Dispose();
    _shrinking.Kill();
    pay().Then(*this, [this](bool paid) {
        if (_state == State::Waiting) paid ? Revive() : Count();
    });
}

void PlayerDeadWindow::TakeFree() {
    if (_state == State::Counting && Meta().Core().ReviveFree()) Revive();
}

void PlayerDeadWindow::Revive() {
    _state = State::Done;
    _clock.Dispose();
    auto& level = Context();
    level.JourneyCtx().Revive(
        [&level] { level.StartPlayerShieldActivity(Rules(level).PlayerDamageCoolDownTime); }, true);
    Close();
}

void PlayerDeadWindow::Refuse() {
    if (std::exchange(_state, State::Done) == State::Done) return;
    _clock.Dispose();
    Context().OnPlayerKilled(false);
    Close();
}

}  // namespace game
