/*
 * Takes the store's text for a price as the pattern for writing other prices.
 */
#include "services/ProductCostInfo.h"

namespace game {
namespace {

std::string WithoutZeros(std::string price) {
    for (const std::string_view zeros : {".00", ".0"}) {
        if (price.ends_with(zeros)) {
            price.resize(price.size() - zeros.size());
            break;
        }
    }
    return price;
}

}  // namespace

ProductCostInfo::ProductCostInfo(engine::Decimal price, std::string currencyCode, std::string localizedPrice)
    : Price(price),
      CurrencyCode(std::move(currencyCode)),
      LocalizedPrice(WithoutZeros(std::move(localizedPrice))) {}

std::string ProductCostInfo::Write(engine::Decimal price) const {
    // A whole price is sought without decimals, since the constructor dropped them from the text.
    const int places = Price.IsWhole() ? 0 : 2;
    const std::string own = Price.ToText(places), other = price.ToText(places);
    // With a Price of 4.99 shown as "$4.99", 9.99 becomes "$9.99"; where the text holds no "4.99",
    // as with a decimal comma, it becomes "9.99 USD", given that code.
    const std::size_t at = LocalizedPrice.find(own);
    if (at == std::string::npos) return other + " " + CurrencyCode;
    return std::string(LocalizedPrice).replace(at, own.size(), other);
}

}  // namespace game
