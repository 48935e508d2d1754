/*
 * Shows all heroes in a row and lets the player choose, train or buy the one he looks at. That
 * hero is kept in _watched: arrows, drags and portraits all end in setting it, and a subscription
 * in OnOpen then has ShowHero fill in the details. The chosen hero is a different thing, a
 * property of the profile that changes through SelectHero. The figures are drawn by the main
 * screen's CharacterRenderer, which the hero window uses too, so Train sets them up again
 * afterwards.
 */
#include "abilities/AbilitiesService.h"
#include "configuration/ConfigurationExtensions.h"
#include "engine/ui/TextureView.h"
#include "framework/services/ILocalizationService.h"
#include "meta/ReactiveTransforms.h"
#include "meta/heroes/MetaHeroesController.h"
#include "profile/heroes/HeroesState.h"
#include "services/AudioSystem.h"
#include "services/analytics/WrapperAnalyticsService.h"
#include "ui/heroes/HeroRow.h"
#include "ui/parts/CharacterRenderer.h"
#include "ui/screen/HeroesWindows.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

struct HeroPortraitView final : View {
    // Selection marks the chosen hero and Watched the one looked at, so they can lie on different
    // portraits.
    Widget Selection, Watched;
    Picture Portrait, Face;
    Text Level;
    Button Choose;
    Widget Upgrade, Lock;
};
COMPONENT(HeroPortraitView, Selection, Watched, Portrait, Face, Level, Choose, Upgrade, Lock)

struct HeroesView final : View {
    Handle<ResourcesInfoView> Resources;
    Handle<engine::TextureView> Figures;
    Handle<HeroRow> Row;
    Button Previous, Next;
    Text Name, Description, Attack, Health, HeroLevel;
    Picture Progress;
    Widget Ability;
    Picture AbilityIcon;
    Text AbilityName, AbilityDescription;
    Widget Chosen;
    Button Choose, Train;
    Widget TrainNews;
    Handle<PriceButton> Buy;
    Widget Offer;  // he costs less for some time
    Text OfferTimer, Was;
    List Portraits;
};
COMPONENT(HeroesView, Resources, Figures, Row, Previous, Next, Name, Description, Attack, Health, HeroLevel,
          Progress, Ability, AbilityIcon, AbilityName, AbilityDescription, Chosen, Choose, Train, TrainNews,
          Buy, Offer, OfferTimer, Was, Portraits)

constexpr Show::TimeTexts OfferTime{"offer-timer-days", "offer-timer-hours"};

// All heroes in a row: who they are, and the one thing that can be done with each.
class HeroesContext final : public MainWindow<HeroesView> {
public:
    using Hero = std::shared_ptr<IHeroState>;

    // Without a hero to begin with, the chosen one is watched. The base class is built by then, so
    // Chosen() can already reach the profile. If that is null too, OnOpen closes the window.
    HeroesContext(IMainScreenCtx& main, Hero first)
        : MainWindow(main, "views/heroes/heroes"), _watched(first ? std::move(first) : Chosen().Get()) {}

private:
    const framework::ReadOnlyProperty<Hero>& Chosen() const { return Profile().Heroes().SelectedHero(); }
    CharacterRenderer& Figures() const { return Main().CharacterRenderer(); }

    void OnOpen(Handle<HeroesView> view, Scope& scope) override {
        if (!_watched.Get()) return Close();
        Show::Balances(scope, Profile(), view->Resources);
        Figures().ShowAll();
        Figures().SetToHero(*_watched.Get());
        // Kept as well, because Train has to hand the same place back to the renderer.
        Figures().ShowIn(_figures = view->Figures);
        Show::List<HeroPortraitView>(
            scope, Profile().Heroes().Heroes(), view->Portraits,
            [this](const Hero& hero, auto cell, auto& ofCell) { BindPortrait(hero, *cell, ofCell); });

        // The renderer knows the order of the figures and answers with the hero it rolls to.
        Subscribe(view->Previous->Clicked, scope, [this] { _watched.Set(Figures().RollPrev()); });
        Subscribe(view->Next->Clicked, scope, [this] { _watched.Set(Figures().RollNext()); });
        // A drag moves only the figures; the details wait for the drop, when Settle tells which
        // hero it ended at. The row reports in heroes: at a Distance of 640, a finger going 320 to
        // the left gives 0.5.
        Subscribe(view->Row->Dragged, scope, [this](float heroes) { Figures().Drag(heroes); });
        Subscribe(view->Row->Dropped, scope, [this] { _watched.Set(Figures().Settle()); });
        Subscribe(view->Choose->Clicked, scope, [this] { Choose(); });
        Subscribe(view->Train->Clicked, scope, [this] { Train(); });

        Chosen().SubscribeChanges(scope, [this](auto&) { Figures().MarkChosen(); });
        // Holds what is subscribed for the watched hero. It is emptied before the next one is
        // shown, or the former hero's level and price would still write into the same view.
        const auto ofHero = DisposeWith(Make<framework::CompositeDisposable>(), scope);
        _watched.Subscribe(scope, [this, view, ofHero](const Hero& hero) {
            ofHero->Dispose();
            ShowHero(*hero, view, *ofHero);
        });
        Game().Analytics().TrackHeroDialogOpened();
        // The request is cleared as it is read, so it opens the training once. This comes last
        // because Train needs the watched hero and the place of the figures.
        if (std::exchange(Main().Requests().OpenHeroUpgradeWindow, false)) Train();
    }

    void BindPortrait(const Hero& hero, const HeroPortraitView& cell, Scope& scope) {
        cell.Face->SetSprite(
            GetHeroPortraitThumb(Game().GameConfig().View().UI, hero->Configuration().PortraitThumb));
        Chosen().Subscribe(
            scope, [cell = cell.Selection, hero](const Hero& chosen) { cell->SetActive(chosen == hero); });
        _watched.Subscribe(
            scope, [cell = cell.Watched, hero](const Hero& watched) { cell->SetActive(watched == hero); });
        hero->Owned().Subscribe(scope, [face = cell.Face, level = cell.Level, lock = cell.Lock](bool owned) {
            face->SetTint(owned ? engine::Colour(1, 1, 1, 1) : engine::Colour(0.35f, 0.38f, 0.55f, 1));
            level->Owner().SetActive(owned);
            lock->SetActive(!owned);
        });
        Show::Number(scope, hero->Level(), cell.Level);
        Show::Visible(scope, Meta().Transforms().BuildHeroUpgradeAvailable(*hero), cell.Upgrade);
        // The figures don't follow _watched by themselves, so the roll has to be asked for here.
        Subscribe(cell.Choose->Clicked, scope, [this, hero] {
            Figures().RollToHero(*hero);
            _watched.Set(hero);
        });
    }

    // Fills the details for one hero and ties all that can change to the given scope. The
    // callbacks hold him by reference, so he must live as long as that scope.
    void ShowHero(IHeroState& hero, Handle<HeroesView> view, Scope& scope) {
        const auto& row = hero.Configuration();
        framework::Localize(*view->Name, row.NameKey);
        framework::Localize(*view->Description, row.DescKey);
        Show::Number(scope, hero.Attack(), view->Attack);
        Show::Number(scope, hero.HP(), view->Health);
        hero.Level().Subscribe(scope, [&hero, view](std::int32_t level) {
            framework::Localize(*view->HeroLevel, "heroes-level", level, hero.MaximumLevel());
            view->Progress->SetFillAmount(static_cast<float>(level) /
                                          static_cast<float>(std::max(hero.MaximumLevel(), 1)));
        });
        ShowAbility(hero, *view);
        const auto isChosen = Derive([&hero](const Hero& chosen) { return chosen.get() == &hero; }, Chosen());
        // Ignores the value it is called with and reads both properties, so it can serve either
        // subscription. An owned hero shows Train with either Chosen or Choose; one not owned
        // shows only Buy.
        const auto show = [&hero, isChosen, view](auto&&) {
            const bool owned = hero.Owned().Get(), chosen = isChosen.Get();
            view->Chosen->SetActive(owned && chosen);
            view->Choose->Owner().SetActive(owned && !chosen);
            view->Train->Owner().SetActive(owned);
            view->Buy->SetActive(!owned);
        };
        hero.Owned().Subscribe(scope, show);
        isChosen.Subscribe(scope, show);
        Show::Visible(scope, Meta().Transforms().BuildHeroUpgradeAvailable(hero), view->TrainNews);
        const auto offerEndsIn = Meta().Transforms().BuildHeroOfferEndsIn(hero);
        // An offer lasts while seconds are left: at 90 it is on, at 0 it is over, and the badge
        // and the price below change with it.
        const auto isOffered = Derive([](std::int64_t seconds) { return seconds > 0; }, offerEndsIn);
        Show::Visible(scope, isOffered, view->Offer);
        Show::TimeLeft(scope, offerEndsIn, OfferTime, view->OfferTimer);
        view->Was->SetText(std::to_string(row.CostSoft));
        const auto price =
            Derive([&row](bool offered) { return offered ? Price::Coins(row.CostSoftOffer) : PriceOf(row); },
                   isOffered);
        // Whether the offer still holds is asked at the time of the purchase, not when the hero
        // was shown. PurchaseHeroOffer answers at once, so its result is wrapped to give both
        // branches the same type. The answer may come after the window has closed: self is
        // captured to keep the context for it, and a disposed one doesn't celebrate. The result is
        // passed on in either case.
        Sell(scope, Main(), view->Buy, price, [this, &hero, isOffered] {
            auto& heroes = Meta().Heroes();
            const auto answer = isOffered.Get() ? Later<>::Resolved(heroes.PurchaseHeroOffer(hero))
                                                : heroes.PurchaseHero(hero);
            return answer.Then([this, self = framework::Self(this)](const Result<>& bought) {
                if (bought && !IsDisposed()) Celebrate();
                return bought;
            });
        });
    }

    // His own; one without any shows what he learns first.
    void ShowAbility(IHeroState& hero, const HeroesView& view) const {
        const bool hasOwn = !hero.Configuration().Ability.empty();
        view.Ability->SetActive(hasOwn || !hero.Abilities().empty());
        // With no ability at all, the block stays hidden, and front() below is not reached on an
        // empty list.
        if (!view.Ability->ActiveSelf()) return;
        const auto ability = hasOwn ? hero.SpecialAbility() : hero.Abilities().front().Ability;
        const auto& abilities = Game().AbilitiesService();
        view.AbilityIcon->SetSprite(GetAbilityIcon(Game().GameConfig(), ability));
        view.AbilityName->SetText(abilities.GetAbilityLocalizedName(ability));
        std::string text = abilities.GetAbilityLocalizedDescription(ability, 1);
        // An ability learned on the way is preceded by the level that unlocks it and a colon.
        if (!hasOwn) {
            text = Game().LocalizationService().Localize("hero-description-ability-level",
                                                         hero.Abilities().front().UnlocksAtLevel) +
                   ": " + text;
        }
        view.AbilityDescription->SetText(text);
    }

    // The first cost of at least 1 wins, gems before coins: a row with 20 gems and 500 coins sells
    // for 20 gems. Real money comes last, and a row with none of the three gives an empty price.
    static Price PriceOf(const configuration::HeroesTable::Hero& row) {
        if (row.CostHard >= 1) return Price::Gems(row.CostHard);
        if (row.CostSoft >= 1) return Price::Coins(row.CostSoft);
        return row.LotInAppName.empty() ? Price() : Price::Money(row.LotInAppName);
    }

    // A refusal is explained to the player, and nothing is celebrated. On success the marks change
    // through the subscriptions to Chosen().
    void Choose() {
        const auto chosen = Meta().Heroes().SelectHero(*_watched.Get());
        if (!chosen) return Main().Explain(chosen.Why());
        Celebrate();
    }
    void Celebrate() {
        Figures().TriggerGlory();
        Game().Audio().PlaySound("level_up_meta");
    }

    // The same place shows the hero there, larger.
    void Train() {
        // The hero window has the renderer show a single hero in its own view. Once it is done,
        // the whole row, the watched hero and this window's place are set again.
        HeroWindow(Main(), _watched.Get())->Open(*this).Then(*this, [this](Unit) {
            Figures().ShowAll();
            Figures().SetToHero(*_watched.Get());
            Figures().ShowIn(_figures);
        });
    }

    // The hero looked at. Whoever sets it has to bring the figures to him as well.
    framework::ReactiveProperty<Hero> _watched;
    Handle<engine::TextureView> _figures;
};

}  // namespace

Window<> HeroesWindow(IMainScreenCtx& main, std::shared_ptr<const HeroState> first) {
    return Make<HeroesContext>(main, std::move(first));
}

// No hero is given, so the row opens at the chosen one.
const NamedWindow Heroes("heroes", [](auto& main) { return HeroesWindow(main, nullptr); });

}  // namespace game
