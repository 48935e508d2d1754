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

std::string ProductCostInfo::Write(engine::Decimal amount) const {
    constexpr std::string_view Digits = "0123456789";
    std::string number = amount.ToText(Price.IsWhole() ? 0 : 2);
    const auto begin = LocalizedPrice.find_first_of(Digits), end = LocalizedPrice.find_last_of(Digits);
    if (begin == std::string::npos) return number + " " + CurrencyCode;
    const std::string_view shown = std::string_view(LocalizedPrice).substr(begin, end + 1 - begin);
    if (!Price.IsWhole() && shown.size() > 3 && shown[shown.size() - 3] == ',')
        number[number.size() - 3] = ',';
    return LocalizedPrice.substr(0, begin) + number + LocalizedPrice.substr(end + 1);
}

}  // namespace game
