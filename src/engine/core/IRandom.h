#pragma once
#include <cstddef>
#include <cstdint>
#include <glm/vec2.hpp>
#include <string>
#include <utility>

namespace engine {

// A source of random numbers. Everything is made from Fraction, so a test may script the draws.
class IRandom {
public:
    virtual ~IRandom() = default;

    virtual double Fraction() = 0;  // from 0 up to but excluding 1

    float Range(float from, float to);                       // both ends included
    std::int32_t Range(std::int32_t from, std::int32_t to);  // `to` excluded; `from` when they are equal

    // Evenly spread over the area of radius 1.
    glm::vec2 InUnitDisc();

    // An element of a list; an empty one throws a GameError.
    template <class List>
    auto& Pick(List& list) {
        return list[PickIndex(list.size())];
    }

    template <class List>
    void Shuffle(List& list) {
        for (std::size_t i = list.size(); i > 1; --i) std::swap(list[i - 1], list[PickIndex(i)]);
    }

private:
    std::size_t PickIndex(std::size_t count);
};

// The same seed gives the same numbers on every machine and in every build.
class Random final : public IRandom {
public:
    explicit Random(std::uint64_t seed) : _state(seed) {}

    static std::uint64_t NewSeed();  // different each time

    double Fraction() override;

private:
    std::uint64_t _state;
};

// A new identifier as text: version 4, lower case, "xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx".
std::string NewUuid(IRandom& random);

}  // namespace engine
