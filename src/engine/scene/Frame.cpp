/*
 * Keeps the clocks of the one running frame object and drives the other systems through a fixed
 * sequence in each step. The scene's update comes before routines and tweens, while
 * FinishDestroyed and the deferred releases wait until these and the late update have run, just
 * before drawing.
 */
#include "engine/scene/Frame.h"

#include <algorithm>
#include <utility>

#include "engine/core/DeferredRelease.h"
#include "engine/core/GameError.h"
#include "engine/scene/Routine.h"
#include "engine/scene/SceneLoader.h"
#include "engine/scene/SceneSystem.h"
#include "engine/tween/TweenSystem.h"

namespace engine {
namespace {

Frame* runningFrame = nullptr;

}  // namespace

Frame::Frame() {
    if (runningFrame) throw GameError("The game is already running");
    runningFrame = this;
}

Frame::~Frame() {
    TweenSystem::Get().Clear();
    RoutineSystem::Get().Clear();
    SceneLoader::Get().Clear();
    SceneSystem::Get().Clear();
    runningFrame = nullptr;
}

Frame& Frame::Current() {
    if (!runningFrame) throw GameError("The game isn't running");
    return *runningFrame;
}

void Frame::Step(float seconds) {
    _realDeltaTime = seconds;
    // The cap applies before the scale: a frame of 0.5 s at time scale 2 gives 0.1 * 2 = 0.2 s of
    // game time, while real time takes the whole 0.5 s.
    _deltaTime = std::min(seconds, LongestStep) * _timeScale;
    _realTime += _realDeltaTime;
    _time += _deltaTime;
    ++_count;

    Input.Raise();
    Finished.Raise();
    SceneLoader::Get().Update();
    if (_deltaTime > 0) Physics.Raise(_deltaTime);
    SceneSystem::Get().Update(_deltaTime);
    Updated.Raise();
    Animators.Raise(_deltaTime);
    RoutineSystem::Get().Update(_deltaTime, _realDeltaTime);
    TweenSystem::Get().Update(_deltaTime, _realDeltaTime);
    RoutineSystem::Get().EndFrame();
    LateUpdate.Raise();
    SceneSystem::Get().FinishDestroyed();
    DeferredRelease::Get().Drain();
    Draw.Raise();
}

}  // namespace engine
