#pragma once
#include "configuration/rules/Shop.h"
#include "framework/reactive/ReactiveProperty.h"

// What the shop sells. Only the shop state changes these.
namespace game {

// Gems for money.
class HardCurrencyLot {
public:
    using Row = configuration::ShopTable::HardEntry;

    explicit HardCurrencyLot(const Row& row) : _row(row) {}
    HardCurrencyLot(const HardCurrencyLot&) = delete;
    HardCurrencyLot& operator=(const HardCurrencyLot&) = delete;

    const Row& Configuration() const { return _row; }
    int32_t TimesPurchased() const { return _timesPurchased; }
    const framework::ReadOnlyProperty<bool>& ShowX2() const { return _showX2; }  // the next one counts twice

private:
    friend class ShopState;

    const Row& _row;
    int32_t _timesPurchased = 0;
    framework::ReactiveProperty<bool> _showX2;
};

// Coins for gems.
struct SoftCurrencyLot {
    const configuration::ShopTable::SoftEntry& Configuration;
    int32_t Hours;                               // of idle time that the coins are worth
    framework::ReadOnlyProperty<int32_t> Value;  // coins
};

// Potions, for whatever the row asks.
struct PotionLot {
    const configuration::ShopTable::PotionEntry& Configuration;
    std::string Potion;  // as the inventory names it
};

// A bundle that is bought once.
class ShopOffer {
public:
    using Row = configuration::ShopTable::OfferEntry;

    explicit ShopOffer(const Row& row)
        : _row(row),
          _available(
              Derive([](bool open, bool purchased) { return open && !purchased; }, _open, _purchased)) {}
    ShopOffer(const ShopOffer&) = delete;
    ShopOffer& operator=(const ShopOffer&) = delete;

    const Row& Configuration() const { return _row; }
    const std::string& CostInApp() const { return _row.ProductId; }
    bool IsFree() const { return _row.ProductId.empty(); }

    const framework::ReadOnlyProperty<bool>& Available() const { return _available; }
    const framework::ReadOnlyProperty<bool>& Purchased() const { return _purchased; }
    // Has been available before: it keeps the other offers of its group out.
    const framework::ReadOnlyProperty<bool>& Activated() const { return _activated; }

private:
    friend class ShopState;

    const Row& _row;
    framework::ReadOnlyProperty<bool> _reached = framework::ReactiveProperty<bool>();  // by the chapters
    framework::ReactiveProperty<bool> _open;
    framework::ReactiveProperty<bool> _purchased;
    framework::ReactiveProperty<bool> _activated;
    framework::ReadOnlyProperty<bool> _available;
};

}  // namespace game
