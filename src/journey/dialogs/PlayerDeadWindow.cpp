#include "configuration/rules/LogicalConfiguration.h"
#include "engine/tween/Tween.h"
#include "framework/lifetime/Lent.h"
#include "framework/operations/IOperation.h"
#include "meta/journey/MetaCoreController.h"
#include "profile/battlepass/BattlePassState.h"
#include "profile/items/InventoryState.h"
#include "profile/progress/AdsState.h"
#include "run/RunWindows.h"
#include "ui/window/RunWindow.h"

namespace game {
namespace {

using framework::Promise;

struct PlayerDeadView final : View {
    Text Timer;  // seconds left to decide
    Picture Progress;
    // Ways back: one of the first two, and always the third.
    Button ButtonFree, ButtonAd, ButtonGems;
    Text GemsCost, AdRevives, FreeRevives;  // how many are left
    Widget AdMark, BattlePassMark;          // a film, or none with the pass
};
COMPONENT(PlayerDeadView, Timer, Progress, ButtonFree, ButtonAd, ButtonGems, GemsCost, AdRevives, FreeRevives,
          AdMark, BattlePassMark)

class PlayerDeadContext final : public RunWindow<PlayerDeadView> {
public:
    explicit PlayerDeadContext(ILevelCtx& level) : RunWindow(level, "views/run/player-dead") {}

private:
    // One outcome only, whatever the player taps and the film answers while it is on its way.
    enum class State { Counting, Waiting, Done };

    void OnOpen(Handle<PlayerDeadView> view, Scope& scope) override;
    void OnCloseButton() override { Refuse(); }
    void OnClosed() override { Refuse(); }  // when it couldn't be shown
    void OfferWaysBack(Scope& scope);
    void Count();
    void Tick();
    // Stops the clock while the answer is on its way; a refusal starts it anew.
    void Ask(const framework::Callback<Promise<bool>()>& pay);
    void TakeFree();
    // False when he is back already, or lost.
    bool Revive();
    void Refuse();

    Handle<PlayerDeadView> _view;
    State _state = State::Counting;
    std::int32_t _secondsLeft = 0;
    framework::Lent<framework::IOperation<>> _clock;
    engine::Tween _shrinking;
};

void PlayerDeadContext::OnOpen(Handle<PlayerDeadView> view, Scope& scope) {
    _view = view;
    OfferWaysBack(scope);

    const std::int32_t cost = Rules().Constants.ReviveGemsCost;
    view->GemsCost->SetText(std::to_string(cost));
    const auto succeeded = [](const Result<>& answer) { return static_cast<bool>(answer); };
    Subscribe(view->ButtonFree->Clicked, scope, [this] { TakeFree(); });
    Subscribe(view->ButtonAd->Clicked, scope, [this, succeeded] {
        Ask([this, succeeded] {
            const auto revive = [self = framework::Ref<PlayerDeadContext>(framework::Self(this))] {
                return self && !self->IsDisposed() && self->Revive();
            };
            return Meta().Core().ReviveForAd(revive).Then(succeeded);
        });
    });
    Subscribe(view->ButtonGems->Clicked, scope, [this, cost] {
        Ask([this, cost] {
            return Level().EnsureHaveEnoughGems(cost).Then([&core = Meta().Core()](bool enough) {
                return enough && static_cast<bool>(core.ReviveForGems());
            });
        });
    });
    Count();
}

// A match in the bag hides the film.
void PlayerDeadContext::OfferWaysBack(Scope& scope) {
    const auto& profile = Profile();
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

void PlayerDeadContext::Count() {
    _state = State::Counting;
    _secondsLeft = Rules().Constants.ReviveTimer;
    _view->Timer->SetText(std::to_string(_secondsLeft));
    _shrinking.Kill();
    _shrinking = engine::Tween::Between(1.0f, 0.0f, static_cast<float>(_secondsLeft),
                                        [view = _view](float part) { view->Progress->SetFillAmount(part); })
                     .SetEase(engine::Easing::Linear)
                     .SetRealTime()
                     .LinkTo(_view);
    _clock.Dispose();
    _clock = Add(Game().StartRealtimePulseAct([this] { Tick(); }, 1));
}

void PlayerDeadContext::Tick() {
    if (_secondsLeft == 0) return Refuse();
    _view->Timer->SetText(std::to_string(--_secondsLeft));
}

void PlayerDeadContext::Ask(const framework::Callback<Promise<bool>()>& pay) {
    if (_state != State::Counting) return;
    _state = State::Waiting;
    _clock.Dispose();
    _shrinking.Kill();
    pay().Then(*this, [this](bool paid) {
        if (_state != State::Waiting) return;
        if (paid) {
            Revive();
        } else {
            Count();
        }
    });
}

void PlayerDeadContext::TakeFree() {
    if (_state == State::Counting && Meta().Core().ReviveFree()) Revive();
}

bool PlayerDeadContext::Revive() {
    if (std::exchange(_state, State::Done) == State::Done) return false;
    _clock.Dispose();
    Journey().Revive(
        [this] { Level().StartPlayerShieldActivity(Rules().Constants.PlayerDamageCoolDownTime); }, true);
    Close();
    return true;
}

void PlayerDeadContext::Refuse() {
    if (std::exchange(_state, State::Done) == State::Done) return;
    _clock.Dispose();
    Level().OnPlayerKilled(false);
    Close();
}

}  // namespace

Window<> PlayerDeadWindow(ILevelCtx& level) { return Make<PlayerDeadContext>(level); }

const NamedRunWindow Revive("revive", PlayerDeadWindow);

}  // namespace game
