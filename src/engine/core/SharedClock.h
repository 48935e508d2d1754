#pragma once
#include "engine/core/IClock.h"

namespace engine {

// Hands on another clock, which must outlive it: for one that goes on while the game is closed and opened
// again.
class SharedClock final : public IClock {
public:
    explicit SharedClock(const IClock& clock) : _clock(clock) {}
    std::int64_t UnixTime() const override { return _clock.UnixTime(); }
    double Monotonic() const override { return _clock.Monotonic(); }

private:
    const IClock& _clock;
};

}  // namespace engine
