#pragma once
#include <coroutine>
#include <exception>
#include <utility>

#include "engine/core/RecycledMemory.h"

namespace game {

class StepRunner;

// What an enemy does, told from its beginning to its end:
//
//     Step Shout::Run(float duration) {
//         const While looking(StartLookAtPlayerAct());   // to the end of the block
//         co_await Wait(duration / 2);
//         Strike();
//         co_await OtherStep();                          // all of it, as a part of this one
//     }
//
// It may be ended at each co_await: what the blocks hold then ends in reverse order. Everything that a
// co_await is given must be a plain value or a reference to a local: GCC 12 destroys other temporaries twice.
class [[nodiscard]] Step {
public:
    struct promise_type {
        StepRunner* runner = nullptr;
        std::coroutine_handle<> outer;  // goes on when this one is done
        std::exception_ptr error;

        Step get_return_object() { return Step(Coroutine::from_promise(*this)); }
        std::suspend_always initial_suspend() { return {}; }
        auto final_suspend() noexcept {
            struct Leave {
                bool await_ready() noexcept { return false; }
                std::coroutine_handle<> await_suspend(std::coroutine_handle<promise_type> step) noexcept {
                    const auto outer = step.promise().outer;
                    return outer ? outer : std::noop_coroutine();
                }
                void await_resume() noexcept {}
            };
            return Leave{};
        }
        void return_void() {}
        void unhandled_exception() { error = std::current_exception(); }

        void* operator new(std::size_t size) { return engine::TakeBlock(size); }
        void operator delete(void* step, std::size_t size) { engine::GiveBlock(step, size); }
    };
    using Coroutine = std::coroutine_handle<promise_type>;

    Step() = default;
    Step(Step&& other) noexcept : _step(std::exchange(other._step, nullptr)) {}
    Step& operator=(Step&& other) noexcept {
        std::swap(_step, other._step);
        return *this;
    }
    ~Step() {
        if (_step) _step.destroy();
    }

    // A step within a step.
    bool await_ready() const { return !_step; }
    Coroutine await_suspend(Coroutine outer) const {
        _step.promise().runner = outer.promise().runner;
        _step.promise().outer = outer;
        return _step;
    }
    void await_resume() const {
        if (_step && _step.promise().error) std::rethrow_exception(_step.promise().error);
    }

private:
    friend class StepRunner;
    explicit Step(Coroutine step) : _step(step) {}
    Coroutine _step;
};

}  // namespace game
