/*
 * Carries a purchase for money from the wish to the goods. Buy saves a note, then asks the store;
 * the delivery reaches Take, which finds the note, runs the grant registered for its operation and
 * marks the transaction as granted. The store's confirmation waits in _unconfirmed until the
 * profile reports a save. While the player waits, the awards pass through _delivered to OnAnswer;
 * otherwise they go to Meta.Arrive. Goods that can't be given yet are owed in the profile and
 * tried again in Start.
 */
#include "meta/shop/StorePurchases.h"

#include <algorithm>

#include "configuration/rules/GoalKinds.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "meta/MetaContext.h"
#include "meta/ProfileKeeper.h"
#include "meta/analytics/AnalyticsController.h"
#include "meta/common/MetaCommonController.h"
#include "meta/heroes/MetaHeroesController.h"
#include "meta/quests/DailyQuestsController.h"
#include "meta/shop/MetaShopController.h"
#include "profile/MetaState.h"
#include "profile/shop/ShopState.h"
#include "services/IGameCtx.h"
#include "services/IShopService.h"

namespace game {

using configuration::RowKey;

void StorePurchases::Register(const std::string& operation, Grant grant) {
    _grants.Add(operation, std::move(grant));
}

void StorePurchases::Start() {
    // The list is emptied before the first call, so a confirmation that leads to another delivery
    // can add to it without disturbing this loop. Confirming before the save could lose the goods:
    // the store would forget a purchase that the disk doesn't know.
    Meta.Keeper().Saved.Subscribe(*this, [this] {
        for (const auto& confirm : std::exchange(_unconfirmed, {})) confirm();
    });
    engine::Guard("owed goods", [this] { GiveOwed(); });
    IShopService& store = Meta.Game().ShopService();
    store.SetGrantedHandle([shop = Profile.Shop](auto& id) { return shop && shop->WasGranted(id); });
    store.RefusedLater.Subscribe(*this, [this](const std::string& product) { Drop(product, false); });
    store.PendingPurchases().Follow(*this,
                                    [this](const framework::CollectionChange<PendingPurchase>& change) {
                                        if (change.kind == framework::ChangeKind::Add) Take(change.value);
                                    });
}

Later<Awards> StorePurchases::Buy(PurchaseNote note) {
    const std::string product = RowKey(note.ProductId);
    if (product.empty()) return Now<Awards>(Refusal::Unavailable);
    // One purchase at a time: _asked and _delivered have room for a single product.
    if (!_asked.empty()) return Now<Awards>(Refusal::StoreBusy);
    if (!Meta.Common().CanGive(RestoreAwards(note.Goods))) return Now<Awards>(Refusal::Unavailable);
    // Kept in the note because FindNote later matches a delivery by its store id as well as by its
    // product.
    note.StoreId = Meta.Game().ShopService().GetStoreId(product);
    Profile.Shop->Note(std::move(note));
    // A disk that can't take the note can't take the goods either.
    if (!Meta.Keeper().Save()) {
        Profile.Shop->DropNote(product, true);
        return Now<Awards>(Refusal::Unavailable);
    }
    // Set after the save has succeeded, since an early return with _asked filled would leave every
    // later Buy refused as busy.
    _asked = product;
    _delivered.reset();
    const auto self = framework::Self(this);
    return Meta.Game().ShopService().PurchaseProduct(product).Then(
        [self](PurchaseAnswer answer) { return self->OnAnswer(answer); });
}

// Goods that Take has left in _delivered win over whatever the store answers. Bought or Later
// without them keeps the note, as the delivery is still to come; with other answers the note is
// dropped.
Result<Awards> StorePurchases::OnAnswer(PurchaseAnswer answer) {
    const std::string product = std::exchange(_asked, {});
    if (const auto delivered = std::exchange(_delivered, std::nullopt)) return *delivered;
    if (answer == PurchaseAnswer::Bought || answer == PurchaseAnswer::Later) return Refusal::PaidLater;
    Drop(product, true);
    return answer == PurchaseAnswer::Busy ? Refusal::StoreBusy : Refusal::Cancelled;
}

void StorePurchases::Drop(const std::string& product, bool isLatest) {
    Profile.Shop->DropNote(product, isLatest);
    Meta.Door().Save();
}

// An end of 0 means no end. The end itself is already too late: with OfferEnds 1000, a time of 999
// holds and 1000 doesn't.
bool StorePurchases::IsStillOffered(const PurchaseNote& note) const {
    return note.OfferEnds == 0 || Meta.Time().Get().Timestamp() < note.OfferEnds;
}

void StorePurchases::Take(const PendingPurchase& purchase) {
    ShopState& shop = *Profile.Shop;
    // Delivered again after it was granted: no goods this time, but the confirmation is queued
    // once more, and the save lets it go out.
    if (shop.WasGranted(purchase.TransactionId)) {
        _unconfirmed.push_back(purchase.Confirm);
        Meta.Door().Save();
        return;
    }
    const bool isAsked = purchase.IsAwaited && _asked == RowKey(purchase.ProductId);
    if (purchase.IsAwaited && !isAsked) return;  // whoever asked for it grants it, or else the next start
    // Of some payments the store never says that they won't come, so the latest wish counts. While it is only
    // being asked for that one, an earlier one is meant.
    const bool isLatest = isAsked || _asked != RowKey(purchase.ProductId);
    const auto note = NoteFor(purchase, isLatest);
    // Without a note or a grant the transaction is neither marked nor confirmed, so the store
    // isn't told to forget it.
    if (!note) {
        engine::Log::Error("Could not detected purchasable by productId " + purchase.ProductId);
        return;
    }
    const Grant* grant = _grants.Find(note->Operation);
    if (!grant) {
        engine::Log::Error("Pending purchase could not handled - " + note->Operation);
        return;
    }
    const Awards given = Do([&] {
        // Unknown goods are set aside first, then heroes already owned are replaced, so the grant
        // gets what can be given now.
        const Awards goods = OweUnknown(RestoreAwards(note->Goods));
        Awards awards = (*grant)(*note, Meta.Heroes().InPlaceOfOwned(goods));
        shop.MarkGranted(purchase.TransactionId);
        // `note` is a copy, so the stored one is looked up again to be marked. There is none when
        // NoteFor built it from the shop.
        if (auto* noted = shop.FindNote(purchase.ProductId, isLatest, purchase.StoreId))
            shop.MarkGranted(*noted);
        Count(purchase.ProductId);
        if (!isAsked)
            Tell([&store = Meta.Game().ShopService(), product = purchase.ProductId](auto&) {
                store.ReportDelivered(product);
            });
        _unconfirmed.push_back(purchase.Confirm);
        return awards;
    });
    // OnAnswer hands these to the caller of Buy; sending them to Arrive as well would report them
    // twice.
    if (isAsked) {
        _delivered = given;
    } else {
        Meta.Arrive(given);
    }
}

// Splits the goods: what can be given is returned, the rest goes to the profile's debts. An award
// kept as unread text is first read anew, as the rules may know it by now.
Awards StorePurchases::OweUnknown(const Awards& goods) {
    Awards known;
    for (Award award : goods) {
        if (!award.Unread.empty()) award = Meta.Common().GetAward(award.Unread);
        if (Meta.Common().CanGive({award})) {
            known.push_back(std::move(award));
        } else {
            Profile.Shop->Owe(std::move(award));
        }
    }
    return known;
}

void StorePurchases::GiveOwed() {
    if (!Profile.Shop->OwesGoods()) return;
    Meta.Arrive(Do([&] {
        // TakeOwed hands over the debts before OweUnknown runs, and what is still unknown is owed
        // again.
        const Awards known = OweUnknown(Profile.Shop->TakeOwed());
        return Meta.Common().ProcessAwards(Meta.Heroes().InPlaceOfOwned(known), "SHOP");
    }));
}

// Prefers the saved note, since it holds what was promised at the time of the purchase. Otherwise
// a note is made from the lot or offer that the shop has for this product now.
std::optional<PurchaseNote> StorePurchases::NoteFor(const PendingPurchase& purchase, bool isLatest) const {
    const std::string& productId = purchase.ProductId;
    if (const auto* note = Profile.Shop->FindNote(productId, isLatest, purchase.StoreId)) return *note;
    // Bought before this device knew the profile.
    const auto sold = Profile.Shop->GetPurchasableByProductId(productId);
    if (const auto* lot = std::get_if<std::shared_ptr<HardCurrencyLot>>(&sold))
        return MetaShopController::NoteOf(**lot);
    if (const auto* offer = std::get_if<std::shared_ptr<ShopOffer>>(&sold))
        return MetaShopController::NoteOf(**offer, Meta);
    return std::nullopt;
}

// The quest counts each granted purchase, even when the product has no row in the rules. Spending
// is tracked just for products with a row, as 0 when the price can't be read.
void StorePurchases::Count(const std::string& productId) {
    Meta.DailyQuests().IncrementParameter(configuration::DQParameterAmount::INNAPPS);
    const auto& products = Rules.Shop.Products;
    const auto product =
        std::ranges::find_if(products, [&](auto& row) { return RowKey(row.ProductId) == RowKey(productId); });
    if (product == products.end()) return;
    Meta.Analytics().TrackSpends(engine::ParseNumber<float>(product->DebugPrice).value_or(0));
}

}  // namespace game
