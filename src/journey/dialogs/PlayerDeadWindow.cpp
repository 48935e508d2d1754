#include <algorithm>

#include "configuration/application/PauseService.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "engine/core/Numbers.h"
#include "meta/journey/MetaCoreController.h"
#include "profile/battlepass/BattlePassState.h"
#include "profile/items/InventoryState.h"
#include "profile/progress/AdsState.h"
#include "run/RunWindows.h"
#include "services/IRootCtx.h"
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
    void Tick(float seconds);
    // Stops the clock while the answer is on its way; a refusal starts it anew.
    void Ask(const framework::Callback<Promise<bool>()>& pay);
    void TakeFree();
    // False when he is back already, or lost.
    bool Revive();
    void Refuse();

    Handle<PlayerDeadView> _view;
    State _state = State::Counting;
    float _counted = 0;  // real seconds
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
            return Level().EnsureHaveEnoughGems(*this, cost).Then([this](bool enough) {
                return enough && _state == State::Waiting && static_cast<bool>(Meta().Core().ReviveForGems());
            });
        });
    });
    Game().RootCtx().OnRealtimeUpdateEvent.Subscribe(scope, [this](float seconds) {
        // Where the game gets no frames in the background, all that time comes as one long frame.
        const bool isAway = Game().RootCtx().PauseService().ApplicationPause().Get() || seconds > 1;
        if (_state == State::Counting && !isAway) Tick(seconds);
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
    _counted = 0;
    Tick(0);
}

// The 0 stands for a second, too.
void PlayerDeadContext::Tick(float seconds) {
    _counted += seconds;
    const auto whole = static_cast<float>(Rules().Constants.ReviveTimer);
    if (_counted >= whole + 1) return Refuse();
    const float left = std::max(0.0f, whole - _counted);
    _view->Timer->SetText(std::to_string(engine::Ceiling(left)));
    _view->Progress->SetFillAmount(left / std::max(whole, 1.0f));
}

void PlayerDeadContext::Ask(const framework::Callback<Promise<bool>()>& pay) {
    if (_state != State::Counting) return;
    _state = State::Waiting;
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
    Journey().Revive(
        [this] { Level().StartPlayerShieldActivity(Rules().Constants.PlayerDamageCoolDownTime); }, true);
    Close();
    return true;
}

void PlayerDeadContext::Refuse() {
    if (std::exchange(_state, State::Done) == State::Done) return;
    Level().OnPlayerKilled(false);
    Close();
}

}  // namespace

Window<> PlayerDeadWindow(ILevelCtx& level) { return Make<PlayerDeadContext>(level); }

const NamedRunWindow Revive("revive", PlayerDeadWindow);

}  // namespace game
