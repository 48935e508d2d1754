/*
 * Shows one hero in detail: his figure, his attack and health, the first of his abilities, and the
 * button that trains him. OnOpen binds the view to the hero's properties, so a training that
 * succeeds reaches the texts through their subscriptions. BindTraining weighs the cost against the
 * tablets in the bag. BindGrades fills the ability cells and keeps in _watched which ability is
 * described; the cells write it, and the description and the cells' marks read it.
 */
#include "abilities/AbilitiesService.h"
#include "configuration/ConfigurationExtensions.h"
#include "engine/ui/TextureView.h"
#include "meta/ReactiveTransforms.h"
#include "meta/heroes/MetaHeroesController.h"
#include "profile/currency/CurrencyState.h"
#include "profile/heroes/HeroesState.h"
#include "profile/items/InventoryState.h"
#include "services/AudioSystem.h"
#include "ui/parts/CharacterRenderer.h"
#include "ui/parts/ObservableIntegerScroll.h"
#include "ui/screen/GearWindows.h"
#include "ui/screen/HeroesWindows.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

// An ability that the hero learns on his way.
struct HeroGradeView final : View {
    Picture Icon;
    Text Level, Value;
    // Lock goes away once the ability is unlocked, Shared marks a common one, and Watched marks
    // the cell whose ability is described.
    Widget Lock, Shared, Watched;
    Button Tell;
};
COMPONENT(HeroGradeView, Icon, Level, Value, Lock, Shared, Watched, Tell)

struct HeroView final : View {
    Handle<ResourcesInfoView> Resources;
    Handle<engine::TextureView> Figure;
    Text Name, Level, Attack, AttackMore, Health, HealthMore;
    Picture Progress;
    List Grades;
    Text AbilityName, AbilityDescription, AbilityState;
    // Just one of these three is on at a time. A hero at his highest level counts as trained even
    // when he is not owned.
    Widget Training, Trained, NotOwned;
    Text Tablets;
    Handle<PriceButton> Train;
    Button NoTablets;  // lies on it: nobody buys coins in vain
};
COMPONENT(HeroView, Resources, Figure, Name, Level, Attack, AttackMore, Health, HealthMore, Progress, Grades,
          AbilityName, AbilityDescription, AbilityState, Training, Trained, NotOwned, Tablets, Train,
          NoTablets)

// One hero: what he has learned, and what the next level brings.
class HeroContext final : public MainWindow<HeroView> {
public:
    using Hero = std::shared_ptr<IHeroState>;

    HeroContext(IMainScreenCtx& main, Hero hero)
        : MainWindow(main, "views/heroes/hero"), _hero(std::move(hero)) {}

private:
    // Cells have the places 0 to 4 at most, so 5 can't be the place of a cell and is free to mean
    // the hero's own ability.
    static constexpr std::size_t Shown = 5;    // abilities
    static constexpr std::size_t Own = Shown;  // in place of one of them: what only this hero can do

    void OnOpen(Handle<HeroView> view, Scope& scope) override {
        // The hero may be null. Everything below dereferences him, so this has to stay first.
        if (!_hero) return Close();
        Show::Balances(scope, Profile(), view->Resources);
        Main().CharacterRenderer().Show({.Hero = _hero, .HasRing = true});
        Main().CharacterRenderer().ShowIn(view->Figure);
        framework::Localize(*view->Name, _hero->Configuration().NameKey);
        const auto count = [&scope](const framework::ReadOnlyProperty<std::int32_t>& value, Text label) {
            DisposeWith(Make<ObservableIntegerScroll>(value, label, 0.4f, true), scope);
        };
        count(_hero->Attack(), view->Attack);
        count(_hero->HP(), view->Health);
        view->AttackMore->SetText("+" + std::to_string(_hero->AttackUpgrade()));
        view->HealthMore->SetText("+" + std::to_string(_hero->HPUpgrade()));
        // Runs for each level, so the bar and the three states change right after a training.
        // Ownership is only read here, not followed.
        _hero->Level().Subscribe(scope, [this, view](std::int32_t level) {
            const std::int32_t most = _hero->MaximumLevel();
            framework::Localize(*view->Level, "heroes-level", level, most);
            // Level 3 of 10 fills 0.3 of the bar. The lower bound of 1 keeps a maximum of 0 from
            // dividing by zero.
            view->Progress->SetFillAmount(static_cast<float>(level) / static_cast<float>(std::max(most, 1)));
            const bool canGrow = level < most, owned = _hero->Owned().Get();
            view->Training->SetActive(canGrow && owned);
            view->Trained->SetActive(!canGrow);
            view->NotOwned->SetActive(canGrow && !owned);
            view->AttackMore->Owner().SetActive(canGrow);
            view->HealthMore->Owner().SetActive(canGrow);
        });
        BindTraining(view, scope);
        BindGrades(view, scope);
    }

    // Nests two subscriptions: the outer one follows the cost, the inner one compares the tablets
    // with that cost. Each new cost first empties ofCost, which ends the former comparison and the
    // former sale. Without that, old ones would go on writing to the same label and button with an
    // outdated price.
    void BindTraining(Handle<HeroView> view, Scope& scope) {
        OpenOnClick(view->NoTablets, scope, *this, [this] { return TabletsWindow(Main()); });
        const auto& tablets = Profile().Inventory().Tablets();
        const auto ofCost = DisposeWith(Make<framework::CompositeDisposable>(), scope);
        _hero->UpgradeCost().Subscribe(scope, [this, view, ofCost, &tablets](const HeroUpgradeCost& cost) {
            ofCost->Dispose();
            tablets.Subscribe(*ofCost, [this, view, cost](std::int32_t owned) {
                const auto& colours = Game().GameConfig().View().UI.Colors;
                // With 10 needed, 7 owned is short: the text turns to the negative colour and
                // NoTablets covers the price button, so a click leads to the tablets. Exactly 10
                // is enough.
                const bool isShort = owned < cost.Materials;
                framework::Localize(*view->Tablets, "needed-of-owned",
                                    isShort ? colours.RTFNegative : colours.RTFNeutral, cost.Materials,
                                    owned);
                view->NoTablets->Owner().SetActive(isShort);
            });
            // The price names the coins only. The result of the upgrade goes back to Sell, and
            // glory and sound come only when it succeeded.
            Sell(*ofCost, Main(), view->Train, Price::Coins(cost.Coins), [this] {
                const auto trained = Meta().Heroes().UpgradeHero(*_hero);
                if (trained) {
                    Main().CharacterRenderer().TriggerGlory();
                    Game().Audio().PlaySound("level_up_meta");
                }
                return trained;
            });
        });
    }

    void BindGrades(Handle<HeroView> view, Scope& scope) {
        const auto& all = _hero->Abilities();
        // A copy of the first five abilities, or of all when there are fewer. The callbacks below
        // run after this method has returned, so they capture it by value.
        const std::vector<HeroAbility> shown(all.begin(),
                                             all.begin() + static_cast<long>(std::min(all.size(), Shown)));
        const bool hasOwn = !_hero->Configuration().Ability.empty();
        // With neither cells nor an ability of his own, there is nothing to describe, and place 0
        // would not exist.
        if (shown.empty() && !hasOwn) return;
        // Has to come before the subscription. For a hero with an ability of his own but no
        // others, a start at 0 would make shown.at throw.
        _watched.Set(hasOwn ? Own : 0);
        _watched.Subscribe(scope, [this, view, shown](std::size_t index) {
            index == Own ? Tell(_hero->SpecialAbility(), false, view)
                         : Tell(shown.at(index).Ability, shown.at(index).IsCommon, view);
        });
        // The list is made of places, not abilities, so that each cell can compare its own with
        // _watched.
        std::vector<std::size_t> places(shown.size());
        for (std::size_t i = 0; i < places.size(); ++i) places[i] = i;
        Show::List<HeroGradeView>(
            scope, places, view->Grades, [this, hasOwn, shown](std::size_t index, auto cell, auto& ofCell) {
                const HeroAbility& ability = shown.at(index);
                cell->Icon->SetSprite(GetAbilityIcon(Game().GameConfig(), ability.Ability));
                framework::Localize(*cell->Level, "hero-description-ability-level", ability.UnlocksAtLevel);
                // The value at level 1. An ability without one gets no lone plus sign.
                const std::string value = Game().AbilitiesService().GetMainParameterValue(ability.Ability, 1);
                cell->Value->SetText(value.empty() ? "" : "+" + value);
                cell->Shared->SetActive(ability.IsCommon);
                ability.Unlocked.Subscribe(ofCell, [cell](bool open) {
                    cell->Lock->SetActive(!open);
                    cell->Icon->SetTint(open ? engine::Colour(1, 1, 1, 1)
                                             : engine::Colour(0.45f, 0.5f, 0.7f, 1));
                });
                _watched.Subscribe(
                    ofCell, [cell, index](std::size_t now) { cell->Watched->SetActive(now == index); });
                // A second click on the same cell goes back to the hero's own ability: with one,
                // clicking cell 2 twice sets 2 and then 5. Without one, it stays at 2.
                Subscribe(cell->Tell->Clicked, ofCell, [this, hasOwn, index] {
                    _watched.Set(hasOwn && _watched.Get() == index ? Own : index);
                });
            });
    }

    // A hero has one level of each.
    void Tell(configuration::PlayerAbilityId ability, bool isCommon, Handle<HeroView> view) const {
        const auto& abilities = Game().AbilitiesService();
        view->AbilityName->SetText(abilities.GetAbilityLocalizedName(ability));
        view->AbilityDescription->SetText(abilities.GetAbilityLocalizedDescription(ability, 1));
        if (isCommon) {
            framework::Localize(*view->AbilityState, "hero-shared");
        } else {
            view->AbilityState->SetText("");
        }
    }

    Hero _hero;
    // A place in the shown abilities, or Own.
    framework::ReactiveProperty<std::size_t> _watched;
};

}  // namespace

Window<> HeroWindow(IMainScreenCtx& main, std::shared_ptr<const HeroState> hero) {
    return Make<HeroContext>(main, std::move(hero));
}

const NamedWindow Hero("hero", [](auto& main) {
    return HeroWindow(main, main.GameCtx().MetaContext().State().Heroes().SelectedHero().Get());
});

}  // namespace game
