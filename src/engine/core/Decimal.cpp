#include "engine/core/Decimal.h"

#include <algorithm>

#include "engine/core/GameError.h"

namespace engine {
namespace {

[[noreturn]] void FailOverflow() { throw GameError("Decimal overflow"); }

}  // namespace

Decimal Decimal::Of(Units units) {
    Decimal decimal;
    decimal._units = units;
    return decimal;
}

std::optional<Decimal> Decimal::Parse(std::string_view text) {
    const bool negative = text.starts_with('-');
    if (negative || text.starts_with('+')) text.remove_prefix(1);
    const std::size_t point = std::min(text.find('.'), text.size());
    const std::string_view whole = text.substr(0, point);
    const std::string_view fraction = text.substr(std::min(point + 1, text.size()));
    if ((whole.empty() && fraction.empty()) || whole.size() > 24) return std::nullopt;
    Units units = 0;
    for (const char c : whole) {
        if (c < '0' || c > '9') return std::nullopt;
        units = units * 10 + (c - '0');
    }
    units *= one;
    Units place = one;
    for (const char c : fraction) {
        if (c < '0' || c > '9') return std::nullopt;
        place /= 10;
        units += place * (c - '0');
    }
    return Of(negative ? -units : units);
}

Decimal Decimal::operator+(Decimal other) const {
    Units sum;
    if (__builtin_add_overflow(_units, other._units, &sum)) FailOverflow();
    return Of(sum);
}

Decimal Decimal::operator-(Decimal other) const {
    Units difference;
    if (__builtin_sub_overflow(_units, other._units, &difference)) FailOverflow();
    return Of(difference);
}

Decimal Decimal::operator*(Decimal other) const {
    // In two halves, so that the product needs no more room than its result.
    Units whole, part;
    if (__builtin_mul_overflow(_units / one, other._units, &whole)) FailOverflow();
    if (__builtin_mul_overflow(_units % one, other._units, &part)) FailOverflow();
    return Of(whole) + Of(part / one);
}

Decimal Decimal::operator/(Decimal other) const {
    if (other._units == 0) throw GameError("Division by zero");
    Units scaled;
    if (__builtin_mul_overflow(_units, static_cast<Units>(one), &scaled)) FailOverflow();
    return Of(scaled / other._units);
}

Decimal Decimal::Ceiling() const {
    const Units rest = _units % one;
    return Of(_units - rest + (rest > 0 ? one : 0));
}

Decimal Decimal::Round(int digits) const {
    Units step = one;
    for (int i = 0; i < digits && step > 1; ++i) step /= 10;
    const Units half = _units < 0 ? -step / 2 : step / 2;
    return Of((_units + half) / step * step);
}

double Decimal::ToDouble() const { return static_cast<double>(_units) / static_cast<double>(one); }

std::string Decimal::ToText(int minimumPlaces) const {
    std::string digits;
    for (Units rest = _units < 0 ? -_units : _units; rest > 0 || digits.size() <= places; rest /= 10) {
        digits.insert(digits.begin(), static_cast<char>('0' + static_cast<int>(rest % 10)));
    }
    const std::size_t point = digits.size() - places;
    std::size_t end = std::max(digits.find_last_not_of('0') + 1, point);
    end = std::max(end, point + static_cast<std::size_t>(std::clamp(minimumPlaces, 0, places)));
    std::string text = _units < 0 ? "-" : "";
    text.append(digits, 0, point);
    if (end > point) text.append(".").append(digits, point, end - point);
    return text;
}

}  // namespace engine
