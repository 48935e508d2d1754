#pragma once
#include "engine/ui/Button.h"
#include "framework/promises/Promise.h"

namespace game {

// A button that buys, watches a film or opens something that answers later. Until the promise that `start`
// returns has been settled further taps do nothing, so that nobody pays twice:
//
//     OnPurchase(view->Buy, scope, [this] { return meta.Shop().PurchaseOfferPack(offer); })
template <class F>
void OnPurchase(engine::Handle<engine::Button> button, framework::IDisposeProvider& scope, F start) {
    Subscribe(button->Clicked, scope,
              [start = std::move(start), busy = std::make_shared<bool>(false)]() mutable {
                  if (std::exchange(*busy, true)) return;
                  // Free again when the promise lets go of it, answered or not.
                  const std::shared_ptr<void> done(nullptr, [busy](void*) { *busy = false; });
                  start().Finally([done] {});
              });
}

}  // namespace game
