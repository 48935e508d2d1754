#include "profile/expeditions/ExpeditionsState.h"
#include "profile/heroes/HeroesState.h"
#include "ui/expeditions/ExpeditionGoods.h"
#include "ui/window/ExpeditionsWindows.h"
#include "ui/window/HeroesWindows.h"

namespace game {
namespace {

struct ExpeditionTierView final : View {
    Text Level;
    List Goods;
    Widget Now, Reached;
};
COMPONENT(ExpeditionTierView, Level, Goods, Now, Reached)

struct ExpeditionView final : View {
    Text Name;
    List Tiers;
    Button Train;
};
COMPONENT(ExpeditionView, Name, Tiers, Train)

// What this hero brings home at which level.
class ExpeditionContext final : public MainWindow<ExpeditionView> {
public:
    using Hero = std::shared_ptr<const HeroState>;

    ExpeditionContext(IMainScreenCtx& main, Hero hero)
        : MainWindow(main, "views/expeditions/expedition"), _hero(std::move(hero)) {}

private:
    using Tier = ExpeditionsState::Tier;

    void OnOpen(Handle<ExpeditionView> view, Scope& scope) override {
        framework::Localize(*view->Name, _hero->Configuration().NameKey);
        view->Train->SetInteractable(_hero->Owned().Get());
        Subscribe(view->Train->Clicked, scope, [this] { HeroWindow(Main(), _hero)->Open(*this); });
        const auto ofLevel = DisposeWith(Make<framework::CompositeDisposable>(), scope);
        _hero->Level().Subscribe(scope, [this, view, ofLevel](std::int32_t level) {
            ofLevel->Dispose();
            const Tier* now = Profile().Expeditions().TierNow(*_hero);
            Show::List<ExpeditionTierView>(
                *ofLevel, Profile().Expeditions().TiersFor(*_hero), view->Tiers,
                [this, now, level](const Tier* tier, auto row, auto& ofRow) {
                    framework::Localize(*row->Level, "hero-description-ability-level", tier->HeroLevel);
                    row->Now->SetActive(tier == now);
                    row->Reached->SetActive(tier != now && tier->HeroLevel <= level);
                    ShowGoods(ofRow, *tier, Game().GameConfig().View().UI, row->Goods);
                });
        });
    }

    Hero _hero;
};

}  // namespace

Window<> ExpeditionWindow(IMainScreenCtx& main, std::shared_ptr<const HeroState> hero) {
    return Make<ExpeditionContext>(main, std::move(hero));
}

const NamedWindow ExpeditionOfHero("expedition", [](auto& main) {
    return ExpeditionWindow(main, main.GameCtx().MetaContext().State().Heroes().SelectedHero().Get());
});

}  // namespace game
