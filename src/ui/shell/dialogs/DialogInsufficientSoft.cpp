/*
 * Sells the missing coins for gems. The shortage and its price are worked out once on opening, and
 * Buy first makes sure of the gems, then converts.
 */
#include "ui/shell/dialogs/DialogInsufficientSoft.h"

#include "meta/IMetaContext.h"
#include "meta/shop/IMetaShopController.h"
#include "profile/IMetaState.h"
#include "profile/currency/ICurrencyState.h"
#include "ui/shell/parts/Purchase.h"

namespace game {

void DialogInsufficientSoft::OnOpen(engine::Handle<DialogInsufficientSoftUIView> view,
                                    framework::IDisposeProvider& scope) {
    const IMetaContext& meta = Context().GameCtx().MetaContext();
    // Needing 500 with 320 in hand leaves 180 to buy.
    const std::int32_t missing = _required - meta.State().Currency().Soft().Get();
    if (missing <= 0) return Close(true);  // they have come meanwhile
    const auto gems = meta.Shop().GetHardToSoftConversionCost(missing);
    if (!gems) return Close();  // the shop sells none
    view->Amount->SetText(std::to_string(missing));
    view->Cost->SetText(std::to_string(*gems));
    ResourcesInfoPresenter::Bind(view->ResourceView, meta.State(), scope);
    // Amount and price are captured by value, so Buy uses the numbers on the labels.
    OnPurchase(view->ButtonBuy, scope, [this, missing, price = *gems] { return Buy(missing, price); });
}

framework::Promise<> DialogInsufficientSoft::Buy(std::int32_t coins, std::int32_t gems) {
    return Context().EnsureHaveEnoughGems(gems).Then([self = framework::Self(this), coins](bool) {
        // Getting gems takes time, and the window may have closed meanwhile; then nothing is
        // converted.
        if (self->IsDisposed() || self->IsClosing()) return;
        if (self->Context().GameCtx().MetaContext().Shop().ConvertHardToSoft(coins)) self->Close(true);
    });
}

}  // namespace game
