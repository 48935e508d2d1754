#pragma once

namespace game {

// A beat that all targets of a state share. What is left of a long frame counts for the next.
class Tick {
public:
    explicit Tick(float seconds) : _period(seconds) {}

    // True when the beat falls into this frame; once at most.
    bool Passes(float deltaTime) {
        _time += deltaTime;
        if (_time < _period) return false;
        _time -= _period;
        return true;
    }

private:
    float _period;
    float _time = 0;
};

}  // namespace game
