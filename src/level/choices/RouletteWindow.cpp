/*
 * Runs the merchant's wheel from its opening to its closing. A button leads to Roll at once, after
 * a payment or after an ad; Roll draws the sector first and only then turns the wheel to it,
 * OnStopped lights it, ShowReward shows it large and Give hands it over. _spinning stays true
 * along this whole chain and holds off other spins and the close button. _won both prevents
 * repeats and tells Roll where the wheel stands.
 */
#include "configuration/constants/Constants.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/view/AudioConfiguration.h"
#include "engine/core/Format.h"
#include "engine/services/Platform.h"
#include "engine/tween/SceneTweens.h"
#include "engine/ui/UiTweens.h"
#include "framework/scene/TweenExtensions.h"
#include "level/LevelCtx.h"
#include "level/choices/ChoiceWindows.h"
#include "level/choices/RouletteSector.h"
#include "meta/journey/MetaCoreController.h"
#include "profile/TimeInfo.h"
#include "profile/battlepass/BattlePassState.h"
#include "profile/currency/CurrencyState.h"
#include "services/AudioSystem.h"
#include "ui/window/RunWindow.h"

namespace game {
namespace {

// Seconds of real time.
constexpr float TurnTime = 6, AFTER_ROLL_DELAY = 1.25f, RewardTime = 1;
// Whole turns added to each spin, so they change the show but not the sector on top.
constexpr int FullTurns = 8;

// Old wins have to be forgotten before the sectors are made, because MakeRouletteSectors reckons
// the weight of the gems from the wins that remain.
RouletteSectors PrepareSectors(LevelCtx& level) {
    level.JourneyCtx().GameCtx().MetaContext().Core().ForgetOldGemWins();
    return MakeRouletteSectors(level);
}

struct RouletteSectorView final : View {
    Picture Icon;
    Text Amount;
    Widget Selected, Disabled;  // just won, and won before
};
COMPONENT(RouletteSectorView, Icon, Amount, Selected, Disabled)

struct RouletteView final : View {
    Handle<engine::RectTransform> Wheel;
    std::vector<Handle<RouletteSectorView>> Sectors;  // against the clock, the first one on top
    Widget Lamps;                                     // alight after a spin
    Widget Buttons;
    Button Spin, SpinForGems, SpinForAd, SpinForAdFree, Leave, Skip;
    Text FreeSpins, Cost, Gems;
    Widget Reward;  // what was won, large
    Picture RewardIcon;
    Text RewardAmount;
};
COMPONENT(RouletteView, Wheel, Sectors, Lamps, Buttons, Spin, SpinForGems, SpinForAd, SpinForAdFree, Leave,
          Skip, FreeSpins, Cost, Gems, Reward, RewardIcon, RewardAmount)

class RouletteContext final : public RunWindow<RouletteView, framework::Unit, LevelCtx> {
public:
    explicit RouletteContext(LevelCtx& level)
        : RunWindow(level, "views/run/roulette"),
          _sectors(PrepareSectors(level)),
          _freeSpins(Rules().Constants.RouletteFreeSpins) {}

private:
    // The values index the Types array in Give, so both must keep the same order.
    enum class SpinType { Free, Ad, Hard };

    void OnOpen(Handle<RouletteView> view, Scope& scope) override;
    void OnCloseButton() override;
    void ShowButtons();
    void BuySpin();
    void SpinForAd();
    void Roll(SpinType type);
    void OnStopped(std::size_t sector, SpinType type);
    void ShowReward(std::size_t sector, SpinType type);
    void Give(std::size_t sector, SpinType type);
    // The price doubles with each spin paid in gems: 10, 20, 40 and so on. Free spins and those
    // for an ad leave it alone.
    std::int32_t GetPriceInGems() const { return 10 << _paidSpins; }

    RouletteSectors _sectors;
    Handle<RouletteView> _view;
    // Indices into _sectors in the order they were won, the latest at the back.
    std::vector<std::size_t> _won;
    std::int32_t _freeSpins, _paidSpins = 0;
    bool _adSpinLeft = true, _spinning = false;
    engine::Tween _turn;
};

void RouletteContext::OnOpen(Handle<RouletteView> view, Scope& scope) {
    _view = view;
    Profile().Currency().Hard().Subscribe(
        scope, [view](std::int32_t gems) { view->Gems->SetText(engine::Format("{0}", gems)); });
    for (std::size_t i = 0; i < _sectors.size(); ++i) {
        const auto& shown = view->Sectors[i];
        shown->Icon->SetSprite(_sectors[i].Icon);
        shown->Amount->SetText(_sectors[i].Amount > 0 ? engine::Format("x{0}", _sectors[i].Amount) : "");
        shown->Selected->SetActive(false);
        shown->Disabled->SetActive(false);
    }
    // Without rotation sector 0 is on top, which is the angle that Roll starts from while nothing
    // has been won.
    view->Wheel->Owner().SetLocalRotation(glm::quat(1, 0, 0, 0));
    view->Lamps->SetActive(false);
    view->Reward->SetActive(false);
    ShowButtons();

    Subscribe(view->Spin->Clicked, scope, [this] {
        if (_spinning || _freeSpins <= 0) return;
        // Counted off before Roll, whose call of ShowButtons already prints what remains.
        --_freeSpins;
        Roll(SpinType::Free);
    });
    Subscribe(view->SpinForGems->Clicked, scope, [this] { BuySpin(); });
    Subscribe(view->SpinForAd->Clicked, scope, [this] { SpinForAd(); });
    Subscribe(view->SpinForAdFree->Clicked, scope, [this] { SpinForAd(); });
    Subscribe(view->Leave->Clicked, scope, [this] { OnCloseButton(); });
    // The sector is drawn before the wheel turns, so skipping shortens the wait and can't change
    // the prize.
    Subscribe(view->Skip->Clicked, scope, [this] { _turn.Complete(); });

    // Draws the eye to what is free.
    const engine::Tween shake = engine::ShakeScale(view->Spin->Owner(), 1, {glm::vec3(0.2f), 4});
    shake.SetDelay(1).SetLoops(-1).SetRealTime();
    // The shaking repeats without end, so the scope has to stop it when the window goes.
    scope.AddDisposable(framework::AsDisposable(shake));
}

void RouletteContext::OnCloseButton() {
    // A prize is handed over only at the end of the chain, so leaving in the middle of a spin
    // would lose it.
    if (!_spinning) Close();
}

void RouletteContext::ShowButtons() {
    // While a free spin is left, the paid spin, the ad spin and Leave are all hidden. After that
    // the ad spin shows one of its two buttons, until it is used.
    const bool hasFree = _freeSpins > 0, noAds = Profile().BattlePass().AdsDisabled().Get();
    _view->Buttons->SetActive(!_spinning);
    _view->Skip->Owner().SetActive(_spinning);
    _view->Spin->Owner().SetActive(hasFree);
    _view->SpinForGems->Owner().SetActive(!hasFree);
    _view->SpinForAd->Owner().SetActive(!hasFree && _adSpinLeft && !noAds);
    _view->SpinForAdFree->Owner().SetActive(!hasFree && _adSpinLeft && noAds);
    _view->Leave->Owner().SetActive(!hasFree && !_spinning);
    _view->FreeSpins->SetText(engine::Format("x{0}", _freeSpins));
    _view->Cost->SetText(engine::Format("{0}", GetPriceInGems()));
}

// ---- spins ----

void RouletteContext::BuySpin() {
    const std::int32_t price = GetPriceInGems();
    Level().EnsureHaveEnoughGems(*this, price).Then(*this, [this, price](bool enough) {
        // The answer may come late, so everything is checked again. If he agreed to 10 gems and
        // another paid spin has raised the price to 20 meanwhile, the old answer is dropped rather
        // than charged.
        if (!enough || _spinning || IsClosing() || price != GetPriceInGems()) return;
        if (!Meta().Core().PayInRun(price, configuration::Constants::HardCurrencyConsumers::ROULETTE)) {
            return;
        }
        // Raised only once the payment went through, and before Roll, so that the button shows the
        // next price.
        ++_paidSpins;
        Roll(SpinType::Hard);
    });
}

void RouletteContext::SpinForAd() {
    Game().ShowAd(
        framework::Bound(this,
                         [this](bool watched) {
                             // The exchange stands last on purpose: the only ad spin is used up
                             // just when all other conditions hold. An ad that wasn't watched to
                             // the end leaves it for another attempt.
                             if (!watched || _spinning || IsClosing() || !std::exchange(_adSpinLeft, false))
                                 return;
                             Roll(SpinType::Ad);
                         }),
        configuration::Constants::AdPlacements::ROULETTE_CORE);
}

void RouletteContext::Roll(SpinType type) {
    _spinning = true;
    // Runs before the new sector joins _won, so only earlier prizes are greyed out.
    for (const std::size_t sector : _won) {
        _view->Sectors[sector]->Selected->SetActive(false);
        _view->Sectors[sector]->Disabled->SetActive(true);
    }
    const float width = 360.0f / static_cast<float>(_sectors.size());
    // The angle at which the last spin ended, less its full turns, so the wheel goes on from where
    // it stands without a jump.
    const float from = _won.empty() ? 0 : -width * static_cast<float>(_won.back());
    const std::size_t sector = DrawRouletteSector(_sectors, _won, *engine::Platform::Current().Random);
    // With eight sectors each is 45 degrees wide. Going from sector 1 to sector 3 runs from -45 to
    // -135 - 2880 = -3015 degrees.
    const float to = -width * static_cast<float>(sector) - 360.0f * FullTurns;
    _won.push_back(sector);
    _view->Lamps->SetActive(false);
    ShowButtons();

    // A tick with each sector that passes the pointer.
    const auto turn = [wheel = _view->Wheel, width, &audio = Game().Audio(),
                       passed = 0](float degrees) mutable {
        wheel->Owner().SetLocalRotation(glm::angleAxis(glm::radians(degrees), glm::vec3(0, 0, 1)));
        // The half moves the tick to the border between two sectors: at -22.5 degrees 0.5 + 0.5
        // gives 1. Several borders passed within one step make a single tick, since only a change
        // is noticed.
        const int now = static_cast<int>(-degrees / width + 0.5f);
        if (std::exchange(passed, now) != now) audio.PlaySound(&configuration::AudioConfiguration::Roulette);
    };
    _turn = engine::Tween::Between<float>(from, to, TurnTime, turn);
    _turn.SetEase(engine::Easing::OutCubic)
        .SetRealTime()
        .LinkTo(_view)
        .OnComplete(framework::Bound(this, [this, sector, type] { OnStopped(sector, type); }));
}

void RouletteContext::OnStopped(std::size_t sector, SpinType type) {
    _view->Lamps->SetActive(true);
    _view->Skip->Owner().SetActive(false);
    _view->Sectors[sector]->Selected->SetActive(true);
    Add(Game().StartRealtimeWaitAct([this, sector, type] { ShowReward(sector, type); }, AFTER_ROLL_DELAY));
}

void RouletteContext::ShowReward(std::size_t sector, SpinType type) {
    _view->RewardIcon->SetSprite(_sectors[sector].Icon);
    _view->RewardAmount->SetText(_sectors[sector].Amount > 0 ? engine::Format("x{0}", _sectors[sector].Amount)
                                                             : "");
    engine::SceneObject& reward = *_view->Reward;
    reward.SetActive(true);
    reward.SetLocalScale(glm::vec3(0.2f));
    engine::ScaleTo(reward, glm::vec3(1), 0.3f).SetEase(engine::Easing::OutBack).SetRealTime();
    Add(Game().StartRealtimeWaitAct(
        [this, sector, type] {
            _view->Reward->SetActive(false);
            Give(sector, type);
        },
        RewardTime));
}

void RouletteContext::Give(std::size_t sector, SpinType type) {
    // The weights in _sectors were fixed when the window was made, so this win doesn't alter the
    // present wheel.
    if (sector == GemsSector) Meta().Core().CountGemWin();
    _sectors[sector].Give();
    constexpr const char* Types[] = {"Free", "Ad", "Hard"};
    Level().Analytics().TrackRouletteRoll(Types[static_cast<int>(type)],
                                          static_cast<std::int32_t>(_won.size()),
                                          _sectors[sector].AnalyticsReward);
    // After the seventh of eight prizes just one is left, so it is given without a turn.
    // ShowReward leads back here with eight in _won, the condition fails and the chain ends.
    // _spinning stays true until then, so nobody can close the window before the last prize is
    // given.
    if (_won.size() + 1 == _sectors.size()) {  // the last one comes on top
        _won.push_back(DrawRouletteSector(_sectors, _won, *engine::Platform::Current().Random));
        return ShowReward(_won.back(), type);
    }
    _spinning = false;
    ShowButtons();
    if (_won.size() == _sectors.size()) Close();
}

}  // namespace

Window<> RouletteWindow(LevelCtx& level) { return Make<RouletteContext>(level); }

}  // namespace game
