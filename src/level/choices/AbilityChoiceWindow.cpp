/*
 * Runs the window in which the player picks one of three abilities from spinning reels. OnOpen
 * blanks the reels and, after a short wait, calls Draw, which picks an offer and has Run spin each
 * reel. OnDrawn then reveals the levels, enables the buttons and shows the rerolls. Choose gives
 * the ability to the hero and closes, while a reroll for a film or gems leads back to Draw. These
 * steps share _offer and _source, which describe the offer that is on the reels now.
 */
#include "abilities/AbilitiesService.h"
#include "configuration/ConfigurationExtensions.h"
#include "configuration/constants/Constants.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "engine/ui/CanvasStyle.h"
#include "engine/ui/UiTweens.h"
#include "framework/lifetime/CompositeDisposable.h"
#include "level/LevelCtx.h"
#include "level/choices/AbilityCellView.h"
#include "level/choices/ChoiceWindows.h"
#include "meta/journey/MetaCoreController.h"
#include "meta/journey/RaidAbilityModController.h"
#include "profile/battlepass/BattlePassState.h"
#include "profile/currency/CurrencyState.h"
#include "ui/window/RunWindow.h"

namespace game {
namespace {

// Seconds of real time.
constexpr float BeforeDraw = 0.1f, SpinTime = 0.5f, BetweenReels = 1 / 6.0f;

// Hides what lies outside of its rectangle: the rest of a reel's strip.
class ReelSlit final : public engine::Widget {
    // Intersects with the clip that is already there, so a clip set further out still holds.
    void Style(engine::CanvasStyle& style) const override {
        style.clip = style.clip.Intersection(Transform().CanvasRect());
    }
};
COMPONENT(ReelSlit)

// One of the reels: a strip with the offered ability and two others that run past.
struct AbilityReelView final : View {
    Handle<engine::Button> Button;
    Handle<AbilityCellView> Cell;  // its icon is the last of the strip
    Handle<engine::RectTransform> Strip;
    Picture Stub1, Stub2;
    Widget Selector;  // shown when it is chosen
};
COMPONENT(AbilityReelView, Button, Cell, Strip, Stub1, Stub2, Selector)

struct AbilityChoiceView final : View {
    Text Caption;
    // Run and OnDrawn index these by the offer, so there must be at least as many reels as offered
    // abilities. A further reel would stay disabled.
    std::vector<Handle<AbilityReelView>> Reels;  // three
    Widget Rerolls;
    Button ForAds, ForAdsFree, ForGems;
    Text Cost, Gems;
};
COMPONENT(AbilityChoiceView, Caption, Reels, Rerolls, ForAds, ForAdsFree, ForGems, Cost, Gems)

class AbilityChoiceContext final : public RunWindow<AbilityChoiceView, framework::Unit, LevelCtx> {
public:
    using PlayerAbilityId = configuration::PlayerAbilityId;

    // The offer is filled with three placeholders. They fix its size before the first draw, and
    // that draw reports them as the offer before it.
    AbilityChoiceContext(LevelCtx& level, std::int32_t heroLevel, bool isStarting)
        : RunWindow(level, "views/run/ability-choice"),
          _heroLevel(heroLevel),
          _isStarting(isStarting),
          _offer(3, PlayerAbilityId::ForwardShot),
          _adTries(Rules().Constants.AbilitiesForAdReroll),
          _gemTries(Rules().Constants.AbilitiesForHardReroll) {}

private:
    using Offer = std::vector<PlayerAbilityId>;

    void OnOpen(Handle<AbilityChoiceView> view, Scope& scope) override;
    void ShowRerolls();
    Offer Pick() const;
    void Draw(const std::string& source);
    void Run(std::size_t reel, PlayerAbilityId ability, PlayerAbilityId first, PlayerAbilityId second);
    void OnDrawn();
    void Choose(std::size_t reel);
    void RerollForAd();
    void RerollForGems();
    std::int32_t GemsPrice() const;

    std::int32_t _heroLevel;
    bool _isStarting;
    Handle<AbilityChoiceView> _view;
    Offer _offer;
    std::string _source = "LEVEL_UP";  // of the offer, for analytics
    // What is left for this window; ShowRerolls hides the button of a kind that has run out.
    std::int32_t _adTries, _gemTries;
    // What is on its way to replace this offer, a film or more gems: it has no say about the next one.
    framework::Ref<framework::CompositeDisposable> _ofOffer = Add(Make<framework::CompositeDisposable>());
};

// Buttons stay disabled and rerolls hidden until OnDrawn, since _offer holds only placeholders
// until the first Draw.
void AbilityChoiceContext::OnOpen(Handle<AbilityChoiceView> view, Scope& scope) {
    _view = view;
    framework::Localize(*view->Caption, "player-xp-level", _heroLevel);
    // Follows the balance, as gems can be bought and spent while the window is open.
    Profile().Currency().Hard().Subscribe(
        scope, [view](std::int32_t gems) { view->Gems->SetText(engine::Format("{0}", gems)); });
    view->Cost->SetText(engine::Format("{0}", GemsPrice()));

    for (std::size_t i = 0; i < view->Reels.size(); ++i) {
        const auto& reel = view->Reels[i];
        // The index is captured by value; Choose uses it for both the reel and its place in
        // _offer.
        Subscribe(reel->Button->Clicked, scope, [this, i] { Choose(i); });
        reel->Selector->SetActive(false);
        reel->Button->SetInteractable(false);
        reel->Cell->Name->SetText("");
        reel->Cell->HideLevel(Level());
    }
    view->Rerolls->SetActive(false);
    Subscribe(view->ForAds->Clicked, scope, [this] { RerollForAd(); });
    Subscribe(view->ForAdsFree->Clicked, scope, [this] { RerollForAd(); });
    Subscribe(view->ForGems->Clicked, scope, [this] { RerollForGems(); });
    scope.AddDisposable(Game().StartRealtimeWaitAct([this] { Draw(_source); }, BeforeDraw));
}

// ---- the offer ----

AbilityChoiceContext::Offer AbilityChoiceContext::Pick() const {
    // Whoever learns to play sees at once what his choice does.
    if (Level().IsTutorial()) {
        // Draw calls Pick three times, so here the passing icons equal the offered one: the first
        // reel shows FireCircle throughout.
        return {PlayerAbilityId::FireCircle, PlayerAbilityId::ForwardShot, PlayerAbilityId::Freeze};
    }
    const IJourneyCtx& journey = Journey();
    // Whoever has lost here often sees rare ones sooner, on Hard, too.
    const std::int32_t modifier =
        journey.Event().empty() ? Meta().RaidAbilityMod().GetModifier(journey.CurrentChapterConfig().Index,
                                                                      configuration::GameDifficulty::Normal)
                                : 0;
    const auto& abilities = Game().AbilitiesService();
    return _isStarting ? abilities.PickStartAbilities(journey.Abilities(), 3, modifier)
                       : abilities.PickLevelUpAbilities(journey.Abilities(), 3, modifier);
}

void AbilityChoiceContext::Draw(const std::string& source) {
    // Comes first, so that a second film or gem request still pending for the old offer can't
    // replace the one drawn now.
    _ofOffer->Dispose();
    _source = source;
    _view->Rerolls->SetActive(false);
    // The old offer is kept for analytics, which take both. _offer is final from here on: the spin
    // only displays it.
    const Offer before = std::exchange(_offer, Pick());
    const Offer first = Pick(), second = Pick();  // only seen running past
    Level().Analytics().TrackAbilityRolled(before, _offer, source);
    for (std::size_t i = 0; i < _offer.size(); ++i) Run(i, _offer[i], first[i], second[i]);
    // Waits for the last reel: with three, it starts after 2/6 s and spins for 0.5 s, so OnDrawn
    // comes after about 0.83 s. A change to the timing in Run must be made here too.
    Add(Game().StartRealtimeWaitAct([this] { OnDrawn(); },
                                    SpinTime + BetweenReels * static_cast<float>(_offer.size() - 1)));
}

// Prepares one reel and spins it. The icon of the result is set before the spin, as it is part of
// the strip, but level and description stay hidden until OnDrawn so that they don't give it away.
void AbilityChoiceContext::Run(std::size_t index, PlayerAbilityId ability, PlayerAbilityId first,
                               PlayerAbilityId second) {
    AbilityReelView& reel = *_view->Reels[index];
    const auto& configuration = Game().GameConfig();
    reel.Button->SetInteractable(false);
    reel.Cell->HideLevel(Level());
    reel.Cell->Name->SetText("");
    reel.Cell->Icon->SetSprite(configuration::GetAbilityIcon(configuration, ability));
    reel.Stub1->SetSprite(configuration::GetAbilityIcon(configuration, first));
    reel.Stub2->SetSprite(configuration::GetAbilityIcon(configuration, second));

    engine::RectTransform& strip = *reel.Strip;
    const float height = reel.Cell->Icon->Transform().Size().y;
    // The previous spin left the strip three icons down, so a reroll has to put it back to the
    // start.
    strip.SetAnchoredPosition({0, 0});
    // Makes a callback that writes one name. Label and ability are captured by value, because the
    // callbacks run after this method has returned.
    const auto name = [this, label = reel.Cell->Name](PlayerAbilityId shown) {
        return [this, label, shown] {
            label->SetText(Game().AbilitiesService().GetAbilityLocalizedName(shown));
        };
    };
    const engine::Sequence spin;
    // Three icon heights bring the cell's own icon into the slit, which relies on the strip's
    // icons being spaced by exactly their height. The easing overshoots a little and settles back.
    spin.Append(engine::MoveAnchoredTo(strip, {0, -3 * height}, SpinTime).SetEase(engine::Easing::OutBack));
    // Names change at each third of the spin, about 0.17 s and 0.33 s, in the order second, first,
    // then the offered ability at the end.
    spin.InsertCallback(SpinTime / 3, name(second));
    spin.InsertCallback(SpinTime * 2 / 3, name(first));
    spin.AppendCallback(name(ability));
    // Each reel starts 1/6 s after the one before. Real time matches the wait in Draw, and the
    // link ties the spin to the view whose label the callbacks write to.
    spin.SetDelay(BetweenReels * static_cast<float>(index)).SetRealTime().LinkTo(_view);
}

// Uses ShowLevel and not Show, as Run has already set the icon and the spin sets the name.
void AbilityChoiceContext::OnDrawn() {
    for (std::size_t i = 0; i < _offer.size(); ++i) {
        _view->Reels[i]->Cell->ShowLevel(Level(), _offer[i]);
        _view->Reels[i]->Button->SetInteractable(true);
    }
    ShowRerolls();
}

// Without the check, a click on another reel while the window closes would give the hero a second
// ability.
void AbilityChoiceContext::Choose(std::size_t reel) {
    if (IsClosing()) return;
    _view->Reels[reel]->Selector->SetActive(true);
    const PlayerAbilityId chosen = _offer[reel];
    Journey().IncreaseAbility(chosen);
    Level().Analytics().TrackAbilitySelected(_offer, chosen, _source);
    Close();
}

// ---- another offer ----

void AbilityChoiceContext::ShowRerolls() {
    // Decides which of the two film buttons appears: at most one of them, and neither once the
    // tries are used up. A starting choice has no rerolls at all.
    const bool free = Profile().BattlePass().AdsDisabled().Get();
    _view->Rerolls->SetActive(!_isStarting);
    _view->ForAds->Owner().SetActive(_adTries > 0 && !free);
    _view->ForAdsFree->Owner().SetActive(_adTries > 0 && free);
    _view->ForGems->Owner().SetActive(_gemTries > 0);
}

// The film's callback holds only the pending result, and what follows is bound to _ofOffer. A film
// that ends after the offer was replaced therefore changes nothing. One that isn't watched to the
// end resolves nothing and costs no try.
void AbilityChoiceContext::RerollForAd() {
    const framework::Pending<> watched;
    watched.Then(*_ofOffer, [this](Unit) {
        if (IsClosing()) return;
        --_adTries;
        Draw("REROLL_AD");
    });
    Game().ShowAd(
        [watched](bool isWatched) {
            if (isWatched) watched.Resolve();
        },
        configuration::Constants::AdPlacements::REROLL_ABILITIES);
}

// The price is read once, so the sum that is checked is also the sum that is paid. The answer may
// come later, hence the second look at closing and tries. A new offer is drawn only when the
// payment went through.
void AbilityChoiceContext::RerollForGems() {
    const std::int32_t price = GemsPrice();
    Level().EnsureHaveEnoughGems(*_ofOffer, price).Then(*this, [this, price](bool enough) {
        if (!enough || IsClosing() || _gemTries <= 0) return;
        --_gemTries;
        const auto paid =
            Meta().Core().PayInRun(price, configuration::Constants::HardCurrencyConsumers::REROLL_ABILITIES);
        if (paid) Draw("REROLL_HARD");
    });
}

// Takes the price of the highest threshold that the level has reached, whatever the order of the
// entries. With 1: 10, 5: 20 and 10: 30, level 7 gives 20. The general price stands when no
// threshold is reached.
std::int32_t AbilityChoiceContext::GemsPrice() const {
    std::int32_t price = Rules().Constants.AbilitiesForHardRerollPrice;
    // Below any valid level, so that an entry for level 0 counts as well.
    std::int32_t from = -1;
    for (const auto& [level, gems] : Journey().CurrentChapterConfig().GemsPriceForRerollAbility) {
        if (level > Level().LevelIdx() || level <= from) continue;
        from = level;
        price = gems;
    }
    return price;
}

}  // namespace

Window<> AbilityChoiceWindow(LevelCtx& level, std::int32_t heroLevel, bool isStarting) {
    return Make<AbilityChoiceContext>(level, heroLevel, isStarting);
}

}  // namespace game
