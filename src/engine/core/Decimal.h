#pragma once
#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// An exact decimal number with 12 places after the point, for prices: 4.99 is 4.99. Results that don't fit
// (beyond 10^25) throw a GameError, and so does dividing by 0.
class Decimal {
public:
    constexpr Decimal() = default;
    constexpr Decimal(std::int64_t value) : _units(static_cast<Units>(value) * one) {}

    // Digits with an optional sign and fraction; further places are cut off.
    static std::optional<Decimal> Parse(std::string_view text);

    Decimal operator+(Decimal other) const;
    Decimal operator-(Decimal other) const;
    Decimal operator*(Decimal other) const;
    Decimal operator/(Decimal other) const;
    auto operator<=>(const Decimal&) const = default;

    bool IsWhole() const { return _units % one == 0; }
    Decimal Ceiling() const;
    Decimal Round(int places) const;  // halves away from 0
    double ToDouble() const;

    // With at least `places` digits after the point, and no closing zeros beyond them.
    std::string ToText(int places = 0) const;

private:
    using Units = __int128;
    static constexpr std::int64_t one = 1'000'000'000'000;
    static constexpr int places = 12;

    static Decimal Of(Units units);

    Units _units = 0;
};

}  // namespace engine
