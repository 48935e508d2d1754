#include <algorithm>

#include "framework/lifetime/DeferredDisposable.h"
#include "meta/heroes/MetaHeroesController.h"
#include "profile/heroes/HeroesState.h"
#include "ui/parts/PopIn.h"
#include "ui/parts/UIFXSpawner.h"
#include "ui/screen/MenuWindows.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

struct AwardsView final : View {
    List Collection;
    Widget PassBought;
    Handle<UIFXSpawner> Stars;
};
COMPONENT(AwardsView, Collection, PassBought, Stars)

// What the player has just received, in the menu or in a run. Heroes are celebrated elsewhere; without
// anything else it doesn't open.
class AwardsContext final : public AWindow<AwardsView> {
public:
    AwardsContext(IWindowContext& context, const IGameCtx& game, Awards awards)
        : AWindow(context, "views/menu/awards"), _game(game), _awards(std::move(awards)) {}

private:
    void OnOpen(Handle<AwardsView> view, Scope& scope) override {
        std::erase_if(_awards, [](const Award& award) { return std::holds_alternative<HeroAward>(award); });
        if (_awards.empty()) return Close();
        Show::Awards(scope, _game, _awards, view->Collection);
        view->PassBought->SetActive(std::ranges::any_of(
            _awards, [](const Award& award) { return std::holds_alternative<PassAward>(award); }));

        std::vector<AwardEntryUIView*> cells;
        view->Owner().GetComponentsInChildren(cells);
        std::vector<Widget> objects;
        for (const auto* cell : cells) objects.push_back(&cell->Owner());
        PopIn(objects, scope);
        view->Stars->Emit();
        scope.AddDisposable(Make<framework::DeferredDisposable>([view] { view->Stars->Stop(); }));
    }

    const IGameCtx& _game;
    Awards _awards;
};

}  // namespace

Window<> AwardsWindow(IShopContext& shop, Awards awards) {
    shop.StopSaying();  // why there was nothing a moment ago
    return Make<AwardsContext>(shop, shop.GameCtx(), std::move(awards));
}

framework::Promise<> Celebrate(IMainScreenCtx& main, const Awards& awards) {
    return AwardsWindow(main, awards)->Open(main).Then([main = framework::Self(&main), awards](Unit) {
        IMetaContext& meta = main->GameCtx().MetaContext();
        for (const auto& award : awards) {
            const auto* given = std::get_if<HeroAward>(&award);
            auto* hero = given ? meta.State().Heroes().Find(given->Hero) : nullptr;
            if (!hero || !meta.Heroes().SelectHero(*hero)) continue;
            main->Requests().OpenHeroSelection = true;
            main->GoTo(MainScreenTab::Equip);
        }
    });
}

void ShowReceived(IShopContext& shop, const Result<Awards>& awards) {
    if (!awards) return shop.Explain(awards.Why());
    if (!awards->empty()) AwardsWindow(shop, *awards)->Open(shop);
}

}  // namespace game
