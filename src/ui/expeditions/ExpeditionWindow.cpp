/*
 * Builds the window about one hero: portrait, stats, ability, and a row of goods for each of his
 * expedition tiers. OnOpen fills in the fixed parts once and ties subscriptions to the window's
 * scope, so level, attack and health redraw while it is open. The tier rows depend on the level
 * and are rebuilt whenever it changes. The hero is set at construction, is used without a null
 * check, and so must not be null.
 */
#include <algorithm>

#include "abilities/AbilitiesService.h"
#include "configuration/ConfigurationExtensions.h"
#include "engine/ui/Greyscale.h"
#include "meta/ReactiveTransforms.h"
#include "profile/expeditions/ExpeditionsState.h"
#include "profile/heroes/HeroesState.h"
#include "ui/expeditions/ExpeditionGoods.h"
#include "ui/screen/ExpeditionsWindows.h"
#include "ui/screen/HeroesWindows.h"

namespace game {
namespace {

struct ExpeditionTierView final : View {
    Text Level;
    List Goods;
    // At most one of the two is on in a row; a tier still out of reach shows neither.
    Widget Now, Reached;
};
COMPONENT(ExpeditionTierView, Level, Goods, Now, Reached)

struct ExpeditionView final : View {
    Handle<engine::Greyscale> Grey;  // who isn't owned
    Picture Face, Progress;
    Text Name, Description, Level, Attack, Health, Away;
    Widget Ability;
    Picture AbilityIcon;
    Text AbilityDescription;
    List Tiers;
    Widget Training, TrainNews;
    Button Train;
};
COMPONENT(ExpeditionView, Grey, Face, Progress, Name, Description, Level, Attack, Health, Away, Ability,
          AbilityIcon, AbilityDescription, Tiers, Training, TrainNews, Train)

// Who this hero is, and what he brings home at which level.
class ExpeditionContext final : public MainWindow<ExpeditionView> {
public:
    using Hero = std::shared_ptr<const HeroState>;

    ExpeditionContext(IMainScreenCtx& main, Hero hero)
        : MainWindow(main, "views/expeditions/expedition"), _hero(std::move(hero)) {}

private:
    using Tier = ExpeditionsState::Tier;

    void OnOpen(Handle<ExpeditionView> view, Scope& scope) override {
        ShowHero(view, scope);
        view->Training->SetActive(_hero->Owned().Get());
        Show::Visible(scope, Meta().Transforms().BuildHeroUpgradeAvailable(*_hero), view->TrainNews);
        Subscribe(view->Train->Clicked, scope, [this] { HeroWindow(Main(), _hero)->Open(*this); });
        // Holds what the current tier rows subscribe to. It is emptied before each rebuild, so old
        // rows stop listening, and it is tied to the window's scope, so the last rows are released
        // with the window.
        const auto ofLevel = DisposeWith(Make<framework::CompositeDisposable>(), scope);
        _hero->Level().Subscribe(scope, [this, view, ofLevel](std::int32_t level) {
            ofLevel->Dispose();
            // Compared by address with the entries of TiersFor below, so both must point into the
            // same tiers. If it is null, no row is marked as the current one.
            const Tier* now = Profile().Expeditions().TierNow(*_hero);
            Show::List<ExpeditionTierView>(
                *ofLevel, Profile().Expeditions().TiersFor(*_hero), view->Tiers,
                [this, now, level](const Tier* tier, auto row, auto& ofRow) {
                    framework::Localize(*row->Level, "expeditions-available-since", tier->HeroLevel);
                    // With tiers at levels 1, 10 and 20, level 12 and the second as the current
                    // tier: 1 is Reached, 10 is Now, and 20 has neither mark.
                    const bool isReached = tier->HeroLevel <= level;
                    row->Now->SetActive(isReached && tier == now);
                    row->Reached->SetActive(isReached && tier != now);
                    ShowGoods(ofRow, *tier, Game().GameConfig().View().UI, row->Goods);
                });
        });
    }

    void ShowHero(Handle<ExpeditionView> view, Scope& scope) const {
        const auto& row = _hero->Configuration();
        view->Face->SetSprite(GetHeroPortrait(Game().GameConfig().View().UI, row.Portrait));
        _hero->Owned().Subscribe(
            scope, [view](bool owned) { view->Grey->SetValues(owned ? 0 : 0.85f, owned ? 1 : 0.8f); });
        framework::Localize(*view->Name, row.NameKey);
        framework::Localize(*view->Description, row.DescKey);
        // Whole hours, rounded down: 9000 seconds give 2.
        framework::Localize(*view->Away, "expeditions-for-time", row.ExpeditionTime / 3600);
        _hero->Level().Subscribe(scope, [this, view](std::int32_t level) {
            // The floor of 1 keeps the division below from dividing by zero. Level 5 of 20 fills
            // the bar to 0.25.
            const std::int32_t most = std::max(_hero->MaximumLevel(), 1);
            framework::Localize(*view->Level, "heroes-level", level, most);
            view->Progress->SetFillAmount(static_cast<float>(level) / static_cast<float>(most));
        });
        // The upgrade amount is read inside the callback, so its text is refreshed when the attack
        // itself changes. Health below works the same way.
        _hero->Attack().Subscribe(scope, [this, view](std::int32_t attack) {
            framework::Localize(*view->Attack, "hero-description-attack", attack, _hero->AttackUpgrade());
        });
        _hero->HP().Subscribe(scope, [this, view](std::int32_t health) {
            framework::Localize(*view->Health, "hero-description-maxhp", health, _hero->HPUpgrade());
        });
        // A hero without an ability hides the block and leaves here, so anything that must be
        // shown for every hero has to come before this return.
        view->Ability->SetActive(!row.Ability.empty());
        if (row.Ability.empty()) return;
        view->AbilityIcon->SetSprite(GetAbilityIcon(Game().GameConfig(), _hero->SpecialAbility()));
        view->AbilityDescription->SetText(
            Game().AbilitiesService().GetAbilityLocalizedDescription(_hero->SpecialAbility(), 1));
    }

    Hero _hero;
};

}  // namespace

Window<> ExpeditionWindow(IMainScreenCtx& main, std::shared_ptr<const HeroState> hero) {
    return Make<ExpeditionContext>(main, std::move(hero));
}

// Opened by name, the window has no hero passed in, so it takes the one who is selected at that
// moment.
const NamedWindow ExpeditionOfHero("expedition", [](auto& main) {
    return ExpeditionWindow(main, main.GameCtx().MetaContext().State().Heroes().SelectedHero().Get());
});

}  // namespace game
