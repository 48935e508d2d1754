/*
 * Hands out gem packs that were paid for outside a waited-for purchase and finishes them with the
 * store. Added purchases go through Take, which grants or skips them by transaction, marks them
 * and keeps their confirm action. Those actions run on the profile's Saved signal, so nothing is
 * confirmed from here before a save.
 */
#include "meta/StandInShopController.h"

#include "meta/ProfileKeeper.h"
#include "profile/MetaState.h"
#include "profile/currency/CurrencyState.h"
#include "profile/shop/ShopState.h"
#include "services/IShopService.h"

namespace game {

StandInShopController::StandInShopController(IShopService& shop, ProfileKeeper& profile) : _profile(profile) {
    // Only now may the store forget what the player has paid for.
    profile.Saved.Subscribe(*this, [this] {
        // The list is emptied before the first call, so a save caused by a confirmation can't run
        // the same action twice.
        for (const auto& confirm : std::exchange(_unconfirmed, {})) confirm();
    });
    shop.PendingPurchases().Follow(*this, [this](const framework::CollectionChange<PendingPurchase>& change) {
        if (change.kind == framework::ChangeKind::Add) Take(change.value);
    });
}

void StandInShopController::Take(const PendingPurchase& purchase) {
    ShopState& shop = *_profile.State().Shop;
    // A transaction already marked isn't paid out again, but it is still confirmed.
    const bool isGranted = purchase.IsAwaited || shop.WasGranted(purchase.TransactionId);
    if (!isGranted && !Grant(purchase.ProductId)) return;
    shop.MarkGranted(purchase.TransactionId);
    _unconfirmed.push_back(purchase.Confirm);
    // What is awaited is granted only after this, and saved by who does it.
    if (!purchase.IsAwaited) _profile.Save();
}

bool StandInShopController::Grant(const std::string& productId) {
    const MetaState& state = _profile.State();
    const auto sold = state.Shop->GetPurchasableByProductId(productId);
    const auto* lot = std::get_if<std::shared_ptr<HardCurrencyLot>>(&sold);
    if (!lot) return false;
    const int32_t gems = (*lot)->Configuration().Value;
    state.Currency->AddHard(gems);
    // With X2 shown, a pack of 100 gems adds 100 twice, 200 in all.
    if ((*lot)->ShowX2().Get()) state.Currency->AddHard(gems);
    state.Shop->PurchaseHardLot(**lot);
    return true;
}

}  // namespace game
