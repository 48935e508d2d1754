#pragma once
#include <string>

#include "engine/core/Decimal.h"

namespace game {

// What a product costs, as the store says; until it does, as the rules guess.
struct ProductCostInfo {
    // Drops the ".00" or ".0" at the end of the text.
    ProductCostInfo(engine::Decimal price, std::string currencyCode, std::string localizedPrice);

    // Another price, written as this one.
    std::string Write(engine::Decimal price) const;

    engine::Decimal Price;
    std::string CurrencyCode;
    std::string LocalizedPrice;  // for the player to read
};

}  // namespace game
