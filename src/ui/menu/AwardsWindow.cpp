#include "framework/lifetime/DeferredDisposable.h"
#include "ui/parts/PopIn.h"
#include "ui/parts/UIFXSpawner.h"
#include "ui/screen/MenuWindows.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

struct AwardsView final : View {
    List Collection;
    Handle<UIFXSpawner> Stars;
};
COMPONENT(AwardsView, Collection, Stars)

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

void ShowReceived(IShopContext& shop, const Result<Awards>& awards) {
    if (!awards) return shop.Explain(awards.Why());
    if (!awards->empty()) AwardsWindow(shop, *awards)->Open(shop);
}

}  // namespace game
