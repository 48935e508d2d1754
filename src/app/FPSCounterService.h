#pragma once
#include <array>
#include <cstdint>

namespace game {

// The frame rate, averaged over the last frames.
class FPSCounterService {
public:
    // Once a frame; seconds since the last one.
    void Update(float deltaTime);
    std::int32_t AverageFPS() const { return _average; }

private:
    static constexpr std::size_t FRAME_RANGE = 20;

    std::array<std::int32_t, FRAME_RANGE> _rates{};
    std::size_t _next = 0;
    std::int32_t _average = 0;
};

}  // namespace game
