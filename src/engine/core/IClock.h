#pragma once
#include <cstdint>

namespace engine {

// The device's time. Game time is the frame's business.
class IClock {
public:
    virtual ~IClock() = default;

    // Seconds since 1970-01-01 00:00 UTC. The player may set it forward and back.
    virtual std::int64_t UnixTime() const = 0;

    // Seconds since some start. Never goes back.
    virtual double Monotonic() const = 0;
};

class DeviceClock final : public IClock {
public:
    std::int64_t UnixTime() const override;
    double Monotonic() const override;
};

// Stands still until it is told: for tests and the driver.
class ManualClock final : public IClock {
public:
    explicit ManualClock(std::int64_t unixTime = 0) : _start(unixTime) {}

    std::int64_t UnixTime() const override;
    double Monotonic() const override { return _passed; }

    void Advance(double seconds) { _passed += seconds; }
    void SetUnixTime(std::int64_t unixTime);

private:
    std::int64_t _start;  // the Unix time at which nothing had passed
    double _passed = 0;
};

}  // namespace engine
