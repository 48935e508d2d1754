#pragma once
#include <coroutine>
#include <cstdint>
#include <memory>
#include <type_traits>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/scene/Component.h"

namespace engine {

// What a routine waits for: co_await WaitSeconds(2);
struct RoutineWait {
    enum class Kind { Frame, EndOfFrame, Seconds, RealSeconds, Until };
    Kind kind = Kind::Frame;
    float seconds = 0;
    Callback<bool()> until = {};

    bool await_ready() const { return false; }
    void await_resume() const {}
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> routine) const {
        routine.promise().wait = *this;
    }
};

inline RoutineWait WaitFrame() { return {}; }
inline RoutineWait WaitEndOfFrame() { return {RoutineWait::Kind::EndOfFrame}; }
// Game time, which stands still while paused.
inline RoutineWait WaitSeconds(float seconds) { return {RoutineWait::Kind::Seconds, seconds}; }
inline RoutineWait WaitRealSeconds(float seconds) { return {RoutineWait::Kind::RealSeconds, seconds}; }
// Asked once a frame, first in the next one. Capture the routine's own variables by reference: GCC 12
// destroys twice what a lambda inside a co_await holds itself.
template <class F>
RoutineWait WaitUntil(F done) {
    static_assert(std::is_trivially_destructible_v<F>, "capture by reference");
    return {RoutineWait::Kind::Until, 0, std::move(done)};
}

// Work spread over frames, written as a coroutine of a component:
//     Routine FadeLater() { co_await WaitSeconds(2); Fade(); }      StartRoutine(*this, FadeLater());
// It runs to its first wait at once and ends with its component. A coroutine that is a lambda loses its
// captures before it runs on: use member functions, or parameters taken by value.
class [[nodiscard]] Routine {
public:
    struct promise_type {
        RoutineWait wait;

        Routine get_return_object() { return Routine(Coroutine::from_promise(*this)); }
        std::suspend_always initial_suspend() { return {}; }
        std::suspend_always final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() { throw; }  // to the guard of whoever resumed it
    };
    using Coroutine = std::coroutine_handle<promise_type>;

    Routine(Routine&& other) noexcept : _coroutine(std::exchange(other._coroutine, nullptr)) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(_coroutine, other._coroutine);
        return *this;
    }
    ~Routine() {
        if (_coroutine) _coroutine.destroy();
    }

private:
    friend class RoutineSystem;
    explicit Routine(Coroutine coroutine) : _coroutine(coroutine) {}
    Coroutine _coroutine;
};

// A started routine; copies mean the same one. Dropping it doesn't end the routine.
class RoutineHandle {
public:
    bool IsRunning() const;
    // Also from inside the routine, which then ends at its next wait.
    void Stop() const;

private:
    friend class RoutineSystem;
    std::uint64_t _id = 0;
};

RoutineHandle StartRoutine(Component& host, Routine routine);

// Runs the routines, in the order they were started. The frame drives it.
class RoutineSystem {
public:
    static RoutineSystem& Get();

    RoutineHandle Start(Component& host, Routine routine);
    void Update(float deltaTime, float realDeltaTime);
    void EndFrame();
    void Clear();

private:
    friend class RoutineHandle;
    struct Running {
        std::uint64_t id;
        Handle<Component> host;
        Routine routine;
        bool stopped = false;
    };
    Running* Find(std::uint64_t id);
    void Resume(Running& running);
    void DropStopped();

    std::vector<std::unique_ptr<Running>> _running;
    std::uint64_t _lastId = 0;
};

}  // namespace engine
