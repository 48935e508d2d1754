/*
 * Sells what the vendor's racks hold, slot by slot or as a whole. A slot is paid with gems or by
 * watching a film, and both ways end in Take, which marks it and gives the award. A whole rack
 * goes through StorePurchases, which calls back the grant registered in the constructor when the
 * store delivers.
 */
#include "meta/shop/WanderingVendorController.h"

#include <algorithm>

#include "configuration/constants/Constants.h"
#include "configuration/rules/GoalKinds.h"
#include "engine/core/Numbers.h"
#include "meta/MetaContext.h"
#include "meta/common/MetaCommonController.h"
#include "meta/quests/DailyQuestsController.h"
#include "meta/shop/StorePurchases.h"
#include "profile/MetaState.h"
#include "profile/vendor/WanderingVendorStateNew.h"

namespace game {

using namespace configuration::Constants;
using configuration::DQParameterAmount;

WanderingVendorController::WanderingVendorController(MetaContext& meta, StorePurchases& purchases)
    : AMetaController(meta), _purchases(purchases) {
    // Registered on construction, so that it is there before StorePurchases starts and deliveries
    // of earlier runs come in. The goods come from the note and are given even if no rack matches
    // any more.
    purchases.Register("vendor-rack", [this](const PurchaseNote& note, const Awards& goods) {
        // Other goods may stand there by now.
        for (const auto& rack : Profile.WanderingVendorNew->Racks()) {
            // Both name and reward must match, or a restocked rack of the same name would be
            // marked as sold.
            if (rack->Configuration().Name != note.Row || rack->GetReward() != goods) continue;
            Profile.WanderingVendorNew->MarkPurchasedRack(*rack);
        }
        Meta.DailyQuests().IncrementParameter(DQParameterAmount::TRADER_BUY);
        return Meta.Common().ProcessAwards(goods, AssetSource::WANDERING_VENDOR);
    });
}

int32_t WanderingVendorController::CalcCostWithSale(const VendorSlot& slot) const {
    if (slot.IsFixedPrice()) return slot.GemsCost();
    const auto cost = static_cast<float>(slot.GemsCost());
    // The 0.25 rounds up a fraction of 0.75 or more and lets smaller ones fall. 5 gems with a sale
    // of 25 are 3.75 + 0.25, so 4; 10 gems are 7.5 + 0.25, so 7.
    return engine::Floor(cost + static_cast<float>(slot.Sale()) / -100.0f * cost + 0.25f);
}

// For a fixed price the sale is already in GemsCost, so it is worked back: 75 with a sale of 25
// gives 7500 / 75 = 100. Fractions are cut off. A sale of 100 or more gives 0, which avoids
// dividing by zero, and the product is taken in 64 bits so that it can't overflow.
int32_t WanderingVendorController::CalcCostWithoutSale(const VendorSlot& slot) const {
    if (!slot.IsFixedPrice()) return slot.GemsCost();
    return slot.Sale() >= 100 ? 0
                              : static_cast<int32_t>(int64_t{slot.GemsCost()} * 100 / (100 - slot.Sale()));
}

Later<Awards> WanderingVendorController::PurchaseSlot(VendorSlot& slot) {
    // The film may last longer than the goods stand there: who has watched it gets them.
    std::shared_ptr<VendorSlot> kept;
    for (const auto& rack : Profile.WanderingVendorNew->Racks()) {
        for (const auto& offered : rack->Slots()) {
            if (offered.get() == &slot) kept = offered;
        }
    }
    // A slot that stands on no current rack is refused too.
    if (!kept || slot.IsSoldWithRack()) return Now<Awards>(Refusal::Unavailable);
    if (slot.Purchased().Get()) return Now<Awards>(Refusal::AlreadyDone);
    if (!Meta.Common().CanGive({slot.Award()})) return Now<Awards>(Refusal::Unavailable);
    // Looks at the price before the sale: a slot whose sale brings it down to 0 still goes the way
    // of gems, not of the film.
    const bool forGems = slot.GemsCost() > 0 && slot.LotType() != WanderingVendorLotType::FOR_ADS;
    if (!forGems) return AfterAd(AdPlacements::WANDERING_VENDOR, [this, kept] { return Take(kept); });
    return Now(Do([&]() -> Result<Awards> {
        // Payment comes first, so a refused withdrawal leaves the slot unsold and its reason is
        // passed on.
        const auto paid =
            Meta.Common().WithdrawHard(CalcCostWithSale(slot), HardCurrencyConsumers::WANDERING_VENDOR);
        return paid ? Take(kept) : paid.Why();
    }));
}

Result<Awards> WanderingVendorController::Take(const std::shared_ptr<VendorSlot>& slot) {
    // Checked again because the slot may have been bought while the film ran.
    if (slot->Purchased().Get()) return Refusal::AlreadyDone;
    Profile.WanderingVendorNew->MarkPurchasedSlot(*slot);
    Meta.DailyQuests().IncrementParameter(DQParameterAmount::TRADER_BUY);
    return Meta.Common().ProcessAwards({slot->Award()}, AssetSource::WANDERING_VENDOR);
}

Later<Awards> WanderingVendorController::PurchaseRack(VendorRack& rack) {
    const std::string& product = rack.Configuration().RackLot;
    if (rack.Purchased().Get()) return Now<Awards>(Refusal::AlreadyDone);
    if (product.empty()) return Now<Awards>(Refusal::Unavailable);
    // The note keeps the rack's name and its reward as they are now; the grant compares both with
    // the racks at delivery.
    return _purchases.Buy({product, "vendor-rack", rack.Configuration().Name, StoreAwards(rack.GetReward())});
}

}  // namespace game
