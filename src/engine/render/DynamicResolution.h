#pragma once
#include <algorithm>

namespace engine {

// Draws scenes coarser while the device can't keep up, and finer again when it can. Text and buttons are not
// scenes: they stay sharp.
//
//     renderer.LimitScenes(resolution.Next(secondsOfLastFrame, secondsAllowed), quality);
class DynamicResolution {
public:
    explicit DynamicResolution(float finest) : _finest(finest), _now(finest) {}

    // Once a frame. Returns the pixels drawn for a pixel shown, in each direction.
    float Next(float seconds, float allowed) {
        if (seconds > Interruption) return _now;
        _load += (seconds / allowed - _load) * 0.05f;
        _unchanged += seconds;
        _strained = _load > 1.07f ? _strained + seconds : 0;
        if (_strained > 1 && _now > Coarsest) {
            if (_now == _finest) _loadOfFinest = _load;
            // What was too much a moment ago isn't tried again so soon: the picture must not flicker.
            if (_wasRaised) _patience = std::min(_patience * 2, 300.0f);
            Change(-Step);
        } else if (_strained > 1 && _load > 0.9f * _loadOfFinest) {
            // It isn't the pixels that take the time: they stay for a minute, or until there was ease.
            const float load = _load;
            Change(_finest - _now);
            _load = load;
            _strained = -60;
        } else if (_load < 1.05f && _unchanged > _patience && _now < _finest) {
            Change(Step);
        }
        return _now;
    }

private:
    static constexpr float Coarsest = 0.5f, Step = 0.125f;
    static constexpr float Interruption = 0.25f;  // seconds: something was loaded, or the player was away

    void Change(float by) {
        _now = std::clamp(_now + by, Coarsest, _finest);
        _wasRaised = by > 0;
        _load = 1;
        _unchanged = _strained = 0;
    }

    float _finest, _now;
    float _load = 1;  // share of the allowed time that frames take, smoothed
    float _loadOfFinest = 0;
    float _unchanged = 0;  // seconds
    float _strained = 0;   // seconds in which it was too much
    float _patience = 5;   // seconds of ease before it is drawn finer
    bool _wasRaised = false;
};

}  // namespace engine
