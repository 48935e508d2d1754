#pragma once
#include "enemies/steps/Step.h"
#include "framework/lifetime/Owned.h"
#include "services/IGameCtx.h"

namespace game {

// Takes one step after the other through its waits.
class StepRunner {
public:
    explicit StepRunner(IGameCtx& game) : _game(game) {}
    StepRunner(const StepRunner&) = delete;
    ~StepRunner() { Stop(); }

    // Not from within a step. Runs to the first wait at once. `onDone` is called a frame later at the
    // earliest, also when the step failed, and not at all when it is stopped.
    void Start(Step step, framework::Action onDone);
    // From within, the step ends at its next co_await.
    void Stop();

    // ---- for what steps wait for ----
    void ResumeAfter(float seconds, std::coroutine_handle<> step);
    void Resume(std::coroutine_handle<> step);

private:
    void Run(std::coroutine_handle<> step);
    void Finish();

    IGameCtx& _game;
    Step _step;
    framework::Action _onDone;
    IGameCtx::Timer<> _timer;
    bool _isRunning = false, _isStopped = true, _isDone = false;
};

// co_await Wait(0.5f): game time, at least to the next frame.
struct Wait {
    explicit Wait(float duration) : seconds(duration) {}
    float seconds;

    bool await_ready() const { return false; }
    void await_suspend(Step::Coroutine step) const { step.promise().runner->ResumeAfter(seconds, step); }
    void await_resume() const {}
};

// Something that somebody else tells of: hand him `Reach`, then co_await the moment. He must not keep it
// longer than the moment lives.
class Moment {
public:
    void Reach() {
        _reached = true;
        if (_runner) std::exchange(_runner, nullptr)->Resume(_step);
    }
    framework::Action ToReach() {
        return [this] { Reach(); };
    }

    bool await_ready() const { return _reached; }
    void await_suspend(Step::Coroutine step) {
        _runner = step.promise().runner;
        _step = step;
    }
    void await_resume() const {}

private:
    StepRunner* _runner = nullptr;
    std::coroutine_handle<> _step;
    bool _reached = false;
};

// Ends an activity with the block that it stands in.
class While {
public:
    explicit While(std::shared_ptr<framework::IDisposable> activity) : _activity(std::move(activity)) {}
    While(const While&) = delete;
    ~While() { _activity.Dispose(); }

private:
    framework::Owned _activity;
};

// Runs a function at the end of the block that it stands in.
class Finally {
public:
    explicit Finally(framework::Action function) : _function(std::move(function)) {}
    Finally(const Finally&) = delete;
    ~Finally() { _function(); }

private:
    framework::Action _function;
};

}  // namespace game
