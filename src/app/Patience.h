#pragma once
#include <algorithm>

namespace game {

// Waits for an answer from outside the game, but not for ever.
class Patience {
public:
    void Start() { _left = 40; }
    void Stop() { _left = 0; }
    // Every frame, with real seconds. True once, when it is over.
    bool RunsOut(float seconds) {
        if (_left <= 0) return false;
        // Films and payments cover the game. When the player is back, the answer is due.
        _left = seconds > 1 ? std::min(_left, 10.0f) : _left - seconds;
        return _left <= 0;
    }

private:
    float _left = 0;
};

}  // namespace game
