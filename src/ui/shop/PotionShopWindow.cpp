#include "ui/shop/PotionLots.h"
#include "ui/window/MainWindow.h"
#include "ui/window/ShopWindows.h"

namespace game {
namespace {

struct PotionShopView final : View {
    Handle<ResourcesInfoView> Resources;
    List Potions;
};
COMPONENT(PotionShopView, Resources, Potions)

// The shop's potions, for a player who is just choosing some for a run.
class PotionShopContext final : public MainWindow<PotionShopView> {
public:
    explicit PotionShopContext(IMainScreenCtx& main) : MainWindow(main, "views/shop/potion-shop") {}

private:
    void OnOpen(Handle<PotionShopView> view, Scope& scope) override {
        ResourcesInfoPresenter::Bind(view->Resources, Profile(), scope);
        ShowPotions(scope, Main(), view->Potions);
    }
};

}  // namespace

Window<> PotionShopWindow(IMainScreenCtx& main) { return Make<PotionShopContext>(main); }

const NamedWindow PotionShop("potion-shop", PotionShopWindow);

}  // namespace game
