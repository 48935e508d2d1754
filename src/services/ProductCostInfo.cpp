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

}  // namespace game
