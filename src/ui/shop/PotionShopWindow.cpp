#include "ui/screen/ShopWindows.h"
#include "ui/shop/PotionLots.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

struct PotionShopView final : View {
    Handle<ResourcesInfoView> Resources;
    List Potions;
};
COMPONENT(PotionShopView, Resources, Potions)

// The shop's potions, for a player who is just choosing some for a run.
class PotionShopContext final : public AWindow<PotionShopView, Unit, IShopContext> {
public:
    explicit PotionShopContext(IShopContext& shop) : AWindow(shop, "views/shop/potion-shop") {}

private:
    void OnOpen(Handle<PotionShopView> view, Scope& scope) override {
        Show::Balances(scope, Context().GameCtx().MetaContext().State(), view->Resources);
        ShowPotions(scope, Context(), view->Potions);
    }
};

}  // namespace

Window<> PotionShopWindow(IShopContext& shop) { return Make<PotionShopContext>(shop); }

const NamedWindow PotionShop("potion-shop", PotionShopWindow);

}  // namespace game
