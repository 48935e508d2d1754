#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/Describe.h"
#include "profile/snapshots/AwardSnapshot.h"

namespace game {

struct HardLotSnapshot {
    std::string Id;
    int32_t TimesPurchased = 0;
};
DESCRIBE(HardLotSnapshot, Id, TimesPurchased)

struct OfferSnapshot {
    std::string Offer;
    bool Purchased = false;
    bool Activated = false;
};
DESCRIBE(OfferSnapshot, Offer, Purchased, Activated)

// What the player wanted when the store was asked for a product, which may stand for several things.
struct PurchaseNote {
    std::string ProductId;
    std::string Operation;
    std::string Row;                   // of the rules, or whatever the operation knows it by
    std::vector<AwardSnapshot> Goods;  // where they can't be found again
    int64_t OfferEnds = 0;             // a moment, where the same is offered anew afterwards
    bool Granted = false;
    std::string StoreId;  // of the product, whatever later rules call it; older files lack it
};
DESCRIBE(PurchaseNote, ProductId, Operation, Row, Goods, OfferEnds, Granted, StoreId)

struct ShopSnapshot {
    std::vector<HardLotSnapshot> Hard;
    std::vector<OfferSnapshot> Offers;
    std::vector<std::string> GrantedPurchases;  // transactions of the store, the latest last
    std::vector<PurchaseNote> Noted;            // oldest first
    std::vector<AwardSnapshot> Owed;            // paid for, and unknown to the rules
};

DESCRIBE(ShopSnapshot, Hard, Offers, GrantedPurchases, Noted, Owed)

}  // namespace game
