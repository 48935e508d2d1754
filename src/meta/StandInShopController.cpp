#include "meta/StandInShopController.h"

#include "app/IShopService.h"
#include "meta/ProfileKeeper.h"
#include "profile/MetaState.h"
#include "profile/currency/CurrencyState.h"
#include "profile/shop/ShopState.h"

namespace game {

StandInShopController::StandInShopController(IShopService& shop, ProfileKeeper& profile) : _profile(profile) {
    // Only now may the store forget what the player has paid for.
    profile.Saved.Subscribe(*this, [this] {
        for (const auto& confirm : std::exchange(_unconfirmed, {})) confirm();
    });
    shop.PendingPurchases().Follow(*this, [this](const framework::CollectionChange<PendingPurchase>& change) {
        if (change.kind == framework::ChangeKind::Add) Grant(change.value);
    });
}

void StandInShopController::Grant(const PendingPurchase& purchase) {
    const MetaState& state = _profile.State();
    const auto sold = state.Shop->GetPurchasableByProductId(purchase.ProductId);
    const auto* lot = std::get_if<std::shared_ptr<HardCurrencyLot>>(&sold);
    if (!lot) return;
    const int32_t gems = (*lot)->Configuration().Value;
    state.Currency->AddHard(gems);
    if ((*lot)->ShowX2().Get()) state.Currency->AddHard(gems);
    state.Shop->PurchaseHardLot(**lot);
    _unconfirmed.push_back(purchase.Confirm);
    _profile.Save();
}

}  // namespace game
