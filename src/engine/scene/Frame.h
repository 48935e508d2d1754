#pragma once
#include <cstdint>

#include "engine/core/Signal.h"

namespace engine {

// The order in which everything happens, and the clocks that go with it. One exists while the game runs;
// the window's loop, a test or the driver steps it. Its end clears the scene tree, routines and tweens.
class Frame {
public:
    static constexpr float LongestStep = 0.1f;  // seconds of game time, however long the frame took

    Frame();
    Frame(const Frame&) = delete;
    Frame& operator=(const Frame&) = delete;
    ~Frame();
    // Throws GameError when the game isn't running.
    static Frame& Current();

    // Runs one frame; `seconds` have passed since the last one.
    void Step(float seconds);

    // Game time stands still at time scale 0 (pause); real time never does. All in seconds.
    float DeltaTime() const { return _deltaTime; }
    float RealDeltaTime() const { return _realDeltaTime; }
    double Time() const { return _time; }
    double RealTime() const { return _realTime; }
    std::int64_t Count() const { return _count; }
    float TimeScale() const { return _timeScale; }
    // From the next frame on.
    void SetTimeScale(float scale) { _timeScale = scale; }
    // Frames per second that the window's loop aims at.
    int TargetRate() const { return _targetRate; }
    void SetTargetRate(int rate) { _targetRate = rate; }

    // What others do in a frame, in this order. The scene's own work stands between (see Step).
    Signal<> Input;           // pointer, keys, focus and pause
    Signal<> Finished;        // asynchronous work that has ended, such as downloads; then loaded scenes
    Signal<float> Physics;    // seconds of game time; not raised while it stands still
    Signal<> Updated;         // after the components: the root hands on real time, then game time
    Signal<float> Animators;  // seconds of game time
    Signal<> LateUpdate;      // scope switches, then the late update; also while paused
    Signal<> Draw;            // layout first

private:
    float _deltaTime = 0, _realDeltaTime = 0;
    double _time = 0, _realTime = 0;
    std::int64_t _count = 0;
    float _timeScale = 1;
    int _targetRate = 60;
};

}  // namespace engine
