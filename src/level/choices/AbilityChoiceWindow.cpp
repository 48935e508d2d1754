#include "level/choices/AbilityChoiceWindow.h"

#include "abilities/AbilitiesService.h"
#include "configuration/ConfigurationExtensions.h"
#include "configuration/GameConfiguration.h"
#include "configuration/constants/Constants.h"
#include "engine/ui/UiTweens.h"
#include "framework/ui/LocalizedText.h"
#include "meta/IMetaContext.h"
#include "meta/journey/MetaCoreController.h"
#include "meta/journey/RaidAbilityModController.h"
#include "profile/IMetaState.h"
#include "profile/battlepass/BattlePassState.h"
#include "profile/currency/CurrencyState.h"
#include "run/IJourneyCtx.h"
#include "run/level/ILevelHud.h"
#include "services/IGameCtx.h"

namespace game {

using framework::Subscribe;

namespace {

// Seconds of real time.
constexpr float BeforeDraw = 0.1f, SpinTime = 0.5f, BetweenReels = 1 / 6.0f;

}  // namespace

AbilityChoiceWindow::AbilityChoiceWindow(ILevelCtx& level, LevelAnalytics& analytics, std::int32_t heroLevel,
                                         bool isStarting)
    : AWindow(level, "views/run/ability-choice"),
      _game(level.JourneyCtx().GameCtx()),
      _analytics(analytics),
      _heroLevel(heroLevel),
      _isStarting(isStarting),
      _offer(3, PlayerAbilityId::ForwardShot),
      _adTries(_game.GameConfig().Logic().Constants.AbilitiesForAdReroll),
      _gemTries(_game.GameConfig().Logic().Constants.AbilitiesForHardReroll) {}

void AbilityChoiceWindow::OnOpen(engine::Handle<AbilityChoiceView> view, framework::IDisposeProvider& scope) {
    _view = view;
    scope.AddDisposable(Context().Hud().HoldPause());
    framework::Localize(*view->Caption, "player-xp-level", _heroLevel);
    _game.MetaContext().State().Currency().Hard().Subscribe(
        scope, [view](std::int32_t gems) { view->Gems->SetText(engine::Format("{0}", gems)); });
    view->Cost->SetText(engine::Format("{0}", GemsPrice()));

    for (std::size_t i = 0; i < view->Reels.size(); ++i) {
        const auto& reel = view->Reels[i];
        Subscribe(reel->Button->Clicked, scope, [this, i] { Choose(i); });
        reel->Selector->SetActive(false);
        reel->Button->SetInteractable(false);
        reel->Cell->Name->SetText("");
        reel->Cell->HideLevel(Context());
    }
    view->Rerolls->SetActive(false);
    Subscribe(view->ForAds->Clicked, scope, [this] { RerollForAd(); });
    Subscribe(view->ForAdsFree->Clicked, scope, [this] { RerollForAd(); });
    Subscribe(view->ForGems->Clicked, scope, [this] { RerollForGems(); });
    scope.AddDisposable(_game.StartRealtimeWaitAct([this] { Draw(_source); }, BeforeDraw));
}

// ---- the offer ----

AbilityChoiceWindow::Offer AbilityChoiceWindow::Pick() const {
    // Whoever learns to play sees at once what his choice does.
    if (Context().IsTutorial()) {
        return {PlayerAbilityId::FireCircle, PlayerAbilityId::ForwardShot, PlayerAbilityId::Freeze};
    }
    const IJourneyCtx& journey = Context().JourneyCtx();
    const std::int32_t modifier = journey.Event().empty() ? _game.MetaContext().RaidAbilityMod().GetModifier(
                                                                journey.CurrentChapterConfig().Index,
                                                                configuration::GameDifficulty::Normal)
                                                          : 0;
    const auto& abilities = _game.AbilitiesService();
    return _isStarting ? abilities.PickStartAbilities(journey.Abilities(), 3, modifier)
                       : abilities.PickLevelUpAbilities(journey.Abilities(), 3, modifier);
}

void AbilityChoiceWindow::Draw(const std::string& source) {
    _source = source;
    _view->Rerolls->SetActive(false);
    const Offer before = std::exchange(_offer, Pick());
    const Offer first = Pick(), second = Pick();  // only seen running past
    _analytics.TrackAbilityRolled(before, _offer, source);
    for (std::size_t i = 0; i < _offer.size(); ++i) Run(i, _offer[i], first[i], second[i]);
    Add(_game.StartRealtimeWaitAct([this] { OnDrawn(); },
                                   SpinTime + BetweenReels * static_cast<float>(_offer.size() - 1)));
}

void AbilityChoiceWindow::Run(std::size_t index, PlayerAbilityId ability, PlayerAbilityId first,
                              PlayerAbilityId second) {
    AbilityReelView& reel = *_view->Reels[index];
    const auto& configuration = _game.GameConfig();
    reel.Button->SetInteractable(false);
    reel.Cell->HideLevel(Context());
    reel.Cell->Name->SetText("");
    reel.Cell->Icon->SetSprite(configuration::GetAbilityIcon(configuration, ability));
    reel.Stub1->SetSprite(configuration::GetAbilityIcon(configuration, first));
    reel.Stub2->SetSprite(configuration::GetAbilityIcon(configuration, second));

    engine::RectTransform& strip = *reel.Strip;
    const float height = reel.Cell->Icon->Transform().Size().y;
    strip.SetAnchoredPosition({0, 0});
    const auto name = [this, label = reel.Cell->Name](PlayerAbilityId shown) {
        return
            [this, label, shown] { label->SetText(_game.AbilitiesService().GetAbilityLocalizedName(shown)); };
    };
    const engine::Sequence spin;
    spin.Append(engine::MoveAnchoredTo(strip, {0, -3 * height}, SpinTime).SetEase(engine::Easing::OutBack));
    spin.InsertCallback(SpinTime / 3, name(second));
    spin.InsertCallback(SpinTime * 2 / 3, name(first));
    spin.AppendCallback(name(ability));
    spin.SetDelay(BetweenReels * static_cast<float>(index)).SetRealTime().LinkTo(_view);
}

void AbilityChoiceWindow::OnDrawn() {
    for (std::size_t i = 0; i < _offer.size(); ++i) {
        _view->Reels[i]->Cell->ShowLevel(Context(), _offer[i]);
        _view->Reels[i]->Button->SetInteractable(true);
    }
    ShowRerolls();
}

void AbilityChoiceWindow::Choose(std::size_t reel) {
    if (IsClosing()) return;
    _view->Reels[reel]->Selector->SetActive(true);
    const PlayerAbilityId chosen = _offer[reel];
    Context().JourneyCtx().IncreaseAbility(chosen);
    _analytics.TrackAbilitySelected(_offer, chosen, _source);
    Close();
}

// ---- another offer ----

void AbilityChoiceWindow::ShowRerolls() {
    const bool free = _game.MetaContext().State().BattlePass().AdsDisabled().Get();
    _view->Rerolls->SetActive(!_isStarting);
    _view->ForAds->Owner().SetActive(_adTries > 0 && !free);
    _view->ForAdsFree->Owner().SetActive(_adTries > 0 && free);
    _view->ForGems->Owner().SetActive(_gemTries > 0);
}

void AbilityChoiceWindow::RerollForAd() {
    _game.ShowAd(framework::Bound(this,
                                  [this](bool watched) {
                                      if (!watched || IsClosing()) return;
                                      --_adTries;
                                      Draw("REROLL_AD");
                                  }),
                 configuration::Constants::AdPlacements::REROLL_ABILITIES);
}

void AbilityChoiceWindow::RerollForGems() {
    const std::int32_t price = GemsPrice();
    Context().Hud().EnsureHaveEnoughGems(price).Then(*this, [this, price](bool enough) {
        if (!enough || IsClosing() || _gemTries <= 0) return;
        --_gemTries;
        const auto paid = _game.MetaContext().Core().PayInRun(
            price, configuration::Constants::HardCurrencyConsumers::REROLL_ABILITIES);
        if (paid) Draw("REROLL_HARD");
    });
}

std::int32_t AbilityChoiceWindow::GemsPrice() const {
    std::int32_t price = _game.GameConfig().Logic().Constants.AbilitiesForHardRerollPrice;
    std::int32_t from = -1;
    for (const auto& [level, gems] :
         Context().JourneyCtx().CurrentChapterConfig().GemsPriceForRerollAbility) {
        if (level > Context().LevelIdx() || level <= from) continue;
        from = level;
        price = gems;
    }
    return price;
}

}  // namespace game
