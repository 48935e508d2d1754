#pragma once
#include <array>
#include <span>

namespace engine {

// Keeps a sum of sounds below full scale: it turns loud moments down shortly before they come, and up again
// slowly, so that nothing is cut off. What is quieter passes unchanged, a thousandth of a second later.
class Limiter {
public:
    static constexpr float Highest = 0.89f;  // -1 dB

    // Left and right by turns.
    void Apply(std::span<float> samples);

private:
    static constexpr std::size_t Ahead = 64;  // pairs of samples

    struct Moment {
        float left = 0, right = 0, gain = 1;
    };
    std::array<Moment, Ahead> _coming{};
    std::size_t _at = 0;
    float _gain = 1;     // that the latest moment needs
    float _sum = Ahead;  // of the gains of all that are coming
};

}  // namespace engine
