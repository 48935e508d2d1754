/*
 * Switches a lot between for sale, locked and sold as its state changes; the price stays active
 * under the lock, whose taps explain the refusal instead of buying.
 */
#include "ui/parts/Lot.h"

#include "ui/screen/IMainScreenCtx.h"

namespace game {

void LotView::Show(LotState state) {
    Buy->SetActive(state != LotState::Sold);
    Sold->SetActive(state == LotState::Sold);
    Locked->Owner().SetActive(state == LotState::Locked);
    // For sale is 0 and 1; locked and sold share the greyed pair.
    Goods->SetValues(state == LotState::ForSale ? 0 : 0.7f, state == LotState::ForSale ? 1 : 0.75f);
}

void detail::ShowState(framework::IDisposeProvider& scope, IMainScreenCtx& main, engine::Handle<LotView> lot,
                       const framework::ReadOnlyProperty<LotState>& state) {
    state.Subscribe(scope, [lot](LotState now) { lot->Show(now); });
    Subscribe(lot->Locked->Clicked, scope, [&main] { main.Explain(Refusal::Unavailable); });
}

}  // namespace game
