#pragma once
#include <memory>
#include <vector>

#include "profile/shop/ShopLots.h"

namespace game {

// What the shop offers this player.
class IShopState {
public:
    using OfferList = std::vector<std::shared_ptr<ShopOffer>>;
    using HardLotList = std::vector<std::shared_ptr<HardCurrencyLot>>;
    using PotionSlot = framework::ReadOnlyProperty<std::shared_ptr<const PotionLot>>;

    virtual ~IShopState() = default;

    // Coins for a gem, by the smallest lot; 0 when none are sold.
    virtual const framework::ReadOnlyProperty<float>& HardToSoftConversionRate() const = 0;
    // All in the order of the rules.
    virtual const OfferList& Offers() const = 0;
    virtual const HardLotList& HardCurrencyLots() const = 0;
    virtual const std::vector<SoftCurrencyLot>& SoftCurrencyLots() const = 0;
    virtual const framework::ReadOnlyProperty<bool>& AnyPotionAvailable() const = 0;
    // Six places; empty ones hold null.
    virtual const std::vector<PotionSlot>& Potions() const = 0;
};

}  // namespace game
