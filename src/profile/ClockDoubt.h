#pragma once
#include <cstdint>
#include <optional>

namespace game {

// A noted moment that lies in the future: either the device's clock ran ahead when it was noted, or it is
// behind now. Nothing has happened since, then. If the clock stays behind it for a while, the note was wrong,
// and the moment is moved to the present, so that nobody waits for years.
class ClockDoubt {
public:
    // Every second. True when the moment was moved.
    bool Mend(int64_t& noted, int64_t now) {
        constexpr int64_t patience = 600;
        if (noted <= now) {
            _behindSince.reset();
            return false;
        }
        if (!_behindSince || now < *_behindSince) _behindSince = now;
        if (now - *_behindSince < patience) return false;
        noted = *_behindSince;
        _behindSince.reset();
        return true;
    }

private:
    std::optional<int64_t> _behindSince;
};

}  // namespace game
