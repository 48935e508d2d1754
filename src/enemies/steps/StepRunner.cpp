#include "enemies/steps/StepRunner.h"

#include "engine/core/GameError.h"
#include "engine/core/Guard.h"

namespace game {

void StepRunner::Start(Step step, framework::Action onDone) {
    if (_isRunning) throw engine::GameError("A step can't be exchanged while it runs");
    Stop();
    _step = std::move(step);
    _onDone = std::move(onDone);
    _isStopped = false;
    _step._step.promise().runner = this;
    Run(_step._step);
    if (_isDone) _timer = _game.StartWaitAct([this] { Finish(); }, 0);
}

void StepRunner::Stop() {
    _timer.Dispose();
    _onDone = nullptr;
    _isStopped = true;
    if (!_isRunning) _step = {};
}

void StepRunner::ResumeAfter(float seconds, std::coroutine_handle<> step) {
    if (!_isStopped) _timer = _game.StartWaitAct([this, step] { Resume(step); }, seconds);
}

void StepRunner::Resume(std::coroutine_handle<> step) {
    if (_isStopped) return;
    Run(step);
    if (_isDone) Finish();
}

void StepRunner::Run(std::coroutine_handle<> step) {
    _isRunning = true;
    step.resume();
    _isRunning = false;
    _isDone = !_isStopped && _step._step.done();
    if (_isStopped) _step = {};
}

void StepRunner::Finish() {
    const Step step = std::move(_step);
    const framework::Action onDone = std::exchange(_onDone, nullptr);
    _isDone = false;
    _isStopped = true;
    engine::Guard("what an enemy does", [&] { step.await_resume(); });
    if (onDone) onDone();
}

}  // namespace game
