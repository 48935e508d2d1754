#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/Describe.h"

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

struct ShopSnapshot {
    std::vector<HardLotSnapshot> Hard;
    std::vector<OfferSnapshot> Offers;
    std::vector<std::string> GrantedPurchases;  // transactions of the store, the latest last
};

DESCRIBE(ShopSnapshot, Hard, Offers, GrantedPurchases)

}  // namespace game
