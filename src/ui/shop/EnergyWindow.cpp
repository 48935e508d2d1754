#include "configuration/constants/Localization.h"
#include "meta/common/IMetaCommonController.h"
#include "profile/battlepass/IBattlePassState.h"
#include "profile/currency/ICurrencyState.h"
#include "profile/progress/IAdsState.h"
#include "ui/parts/Purchase.h"
#include "ui/window/MainWindow.h"
#include "ui/window/ShopWindows.h"

namespace game {
namespace {

struct EnergyView final : View {
    Text GemsPackSize, GemsPackCost;
    Widget AdBlock;
    Text AdPackSize, AdAvailableCount;
    Button GemsPackButton, AdPackButton;
    Widget AdCost, AdCostBattlePass;
    Handle<ResourcesInfoView> ResourceView;
    std::string YellowButton, GreenButton;  // sprites of the button with the film
};
COMPONENT(EnergyView, GemsPackSize, GemsPackCost, AdBlock, AdPackSize, AdAvailableCount, GemsPackButton,
          AdPackButton, AdCost, AdCostBattlePass, ResourceView, YellowButton, GreenButton)

// Energy for gems or a film.
class EnergyContext final : public MainWindow<EnergyView> {
public:
    explicit EnergyContext(IMainScreenCtx& main) : MainWindow(main, "views/shop/energy") {}

private:
    void OnOpen(Handle<EnergyView> view, Scope& scope) override;
    framework::Promise<> BuyForGems();
    framework::Promise<> WatchAd();
};

void EnergyContext::OnOpen(Handle<EnergyView> view, Scope& scope) {
    const auto& configuration = Game().GameConfig();
    const auto& constants = configuration.Logic().Constants;
    const IMetaState& state = Profile();

    view->GemsPackSize->SetText("x" + std::to_string(constants.HardEnergyPackSize));
    view->GemsPackCost->SetText(std::to_string(constants.HardEnergyPackCost));
    view->AdPackSize->SetText("x" + std::to_string(constants.AdEnergyPackSize));
    const std::int32_t films = state.Ads().AvailableAdEnergyPacks();
    view->AdBlock->SetActive(films > 0);
    framework::Localize(*view->AdAvailableCount,
                        configuration::Constants::Localization::ENERGY_AD_PACKS_COUNT, films);
    ResourcesInfoPresenter::Bind(view->ResourceView, state, scope);
    state.BattlePass().AdsDisabled().Subscribe(scope, [view](bool disabled) {
        view->AdCost->SetActive(!disabled);
        view->AdCostBattlePass->SetActive(disabled);
        view->AdPackButton->Owner().GetComponent<engine::Picture>()->SetSprite(disabled ? view->GreenButton
                                                                                        : view->YellowButton);
    });
    OnPurchase(view->GemsPackButton, scope, [this] { return BuyForGems(); });
    OnPurchase(view->AdPackButton, scope, [this] { return WatchAd(); });
}

framework::Promise<> EnergyContext::BuyForGems() {
    const auto& constants = Game().GameConfig().Logic().Constants;
    return Main()
        .EnsureHaveEnoughGems(constants.HardEnergyPackCost)
        .Then([self = framework::Self(this)](bool) {
            if (!self->IsDisposed() && self->Meta().Common().PurchaseEnergyPack()) self->Close();
        });
}

framework::Promise<> EnergyContext::WatchAd() {
    return Meta().Common().WatchAdForEnergyPack().Then(
        [self = framework::Self(this)](const Result<>& watched) {
            if (watched) self->Close();
        });
}

}  // namespace

Window<> EnergyWindow(IMainScreenCtx& main) { return Make<EnergyContext>(main); }

const NamedWindow Energy("energy", EnergyWindow);

}  // namespace game
