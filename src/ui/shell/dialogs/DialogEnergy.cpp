/*
 * Sells packs of energy for gems or for a film. OnOpen fills in sizes and prices from the
 * constants and hands each button a method that returns a promise. Both methods close the window
 * only after the meta controller reports success, so a failed attempt leaves it open.
 */
#include "ui/shell/dialogs/DialogEnergy.h"

#include "configuration/GameConfiguration.h"
#include "configuration/constants/Localization.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/view/ViewConfiguration.h"
#include "framework/ui/LocalizedText.h"
#include "meta/IMetaContext.h"
#include "meta/common/IMetaCommonController.h"
#include "profile/IMetaState.h"
#include "profile/battlepass/IBattlePassState.h"
#include "profile/currency/ICurrencyState.h"
#include "profile/progress/IAdsState.h"
#include "ui/shell/parts/Purchase.h"
#include "ui/shell/parts/Show.h"

namespace game {

void DialogEnergy::OnOpen(engine::Handle<DialogEnergyUIView> view, framework::IDisposeProvider& scope) {
    const auto& configuration = Context().GameCtx().GameConfig();
    const auto& constants = configuration.Logic().Constants;
    const IMetaState& state = Context().GameCtx().MetaContext().State();

    view->GemsPackSize->SetText("x" + std::to_string(constants.HardEnergyPackSize));
    view->GemsPackCost->SetText(std::to_string(constants.HardEnergyPackCost));
    view->AdPackSize->SetText("x" + std::to_string(constants.AdEnergyPackSize));
    // Read once on opening: the count doesn't change while the window is up. With 0 packs left the
    // whole block is hidden, with 2 it shows and the text gets 2.
    const std::int32_t films = state.Ads().AvailableAdEnergyPacks();
    view->AdBlock->SetActive(films > 0);
    framework::Localize(*view->AdAvailableCount,
                        configuration::Constants::Localization::ENERGY_AD_PACKS_COUNT, films);
    ResourcesInfoPresenter::Bind(view->ResourceView, state, scope);
    // The battle pass may switch films off while the window is open, so the cost and the button's
    // sprite follow the flag instead of being set once.
    state.BattlePass().AdsDisabled().Subscribe(scope, [view](bool disabled) {
        view->AdCost->SetActive(!disabled);
        view->AdCostBattlePass->SetActive(disabled);
        view->AdPackButton->Owner().GetComponent<engine::Picture>()->SetSprite(disabled ? view->GreenButton
                                                                                        : view->YellowButton);
    });
    OnPurchase(view->GemsPackButton, scope, [this] { return BuyForGems(); });
    OnPurchase(view->AdPackButton, scope, [this] { return WatchAd(); });
}

framework::Promise<> DialogEnergy::BuyForGems() {
    const auto& constants = Context().GameCtx().GameConfig().Logic().Constants;
    return Context()
        .EnsureHaveEnoughGems(constants.HardEnergyPackCost)
        .Then([self = framework::Self(this)](bool) {
            // The window may be gone by the time the gems are settled, hence the check before
            // buying. The bool isn't read; the purchase's own result decides whether to close.
            if (!self->IsDisposed() && self->Context().GameCtx().MetaContext().Common().PurchaseEnergyPack())
                self->Close();
        });
}

framework::Promise<> DialogEnergy::WatchAd() {
    return Context().GameCtx().MetaContext().Common().WatchAdForEnergyPack().Then(
        [self = framework::Self(this)](const Result<>& watched) {
            if (watched) self->Close();
        });
}

}  // namespace game
