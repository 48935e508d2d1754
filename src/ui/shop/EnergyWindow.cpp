/*
 * Offers a pack of energy for gems and another for watching a film. OnOpen fills in the sizes,
 * prices and remaining films, and ties each button to its own call of the common controller. Both
 * calls go through CloseAfter, which links the end of the purchase to the closing of the window.
 */
#include "configuration/constants/Localization.h"
#include "meta/common/MetaCommonController.h"
#include "profile/progress/AdsState.h"
#include "ui/screen/ShopWindows.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

struct EnergyView final : View {
    Handle<ResourcesInfoView> Resources;
    Text PackSize, FilmPackSize, FilmsLeft;
    Widget FilmPack;
    Handle<PriceButton> Buy, Watch;
};
COMPONENT(EnergyView, Resources, PackSize, FilmPackSize, FilmsLeft, FilmPack, Buy, Watch)

// Energy for gems or a film.
class EnergyContext final : public MainWindow<EnergyView> {
public:
    explicit EnergyContext(IMainScreenCtx& main) : MainWindow(main, "views/shop/energy") {}

private:
    void OnOpen(Handle<EnergyView> view, Scope& scope) override {
        const auto& rules = Rules().Constants;
        // Read once on opening, so the number shown and the visibility of the film pack don't
        // change while the window is open.
        const std::int32_t films = Profile().Ads().AvailableAdEnergyPacks();
        Show::Balances(scope, Profile(), view->Resources);
        view->PackSize->SetText("x" + std::to_string(rules.HardEnergyPackSize));
        view->FilmPackSize->SetText("x" + std::to_string(rules.AdEnergyPackSize));
        // With no films left the film pack is hidden, though its button is still set up below.
        view->FilmPack->SetActive(films > 0);
        framework::Localize(*view->FilmsLeft, configuration::Constants::Localization::ENERGY_AD_PACKS_COUNT,
                            films);
        Sell(scope, Main(), view->Buy, Price::Gems(rules.HardEnergyPackCost),
             [this] { return CloseAfter(Meta().Common().PurchaseEnergyPack()); });
        Sell(scope, Main(), view->Watch, Price::Film(),
             [this] { return CloseAfter(Meta().Common().WatchAdForEnergyPack()); });
    }
};

}  // namespace

Window<> EnergyWindow(IMainScreenCtx& main) { return Make<EnergyContext>(main); }

const NamedWindow Energy("energy", EnergyWindow);

}  // namespace game
