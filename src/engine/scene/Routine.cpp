/*
 * Runs coroutines for components: Start stores one and resumes it to its first wait, Update
 * resumes those whose wait is over, and EndFrame those that wait for the end of the frame.
 * Stopping only sets a flag; entries stay in _running until EndFrame or Clear removes them, so
 * indices hold during a pass. Ids grow and entries are appended, which keeps the list sorted for
 * the binary search in Find.
 */
#include "engine/scene/Routine.h"

#include <algorithm>

#include "engine/core/Guard.h"

namespace engine {

bool RoutineHandle::IsRunning() const { return RoutineSystem::Get().Find(_id) != nullptr; }

void RoutineHandle::Stop() const {
    if (auto* running = RoutineSystem::Get().Find(_id)) running->stopped = true;
}

RoutineHandle StartRoutine(Component& host, Routine routine) {
    return RoutineSystem::Get().Start(host, std::move(routine));
}

RoutineSystem& RoutineSystem::Get() {
    static auto* system = new RoutineSystem;
    return *system;
}

RoutineHandle RoutineSystem::Start(Component& host, Routine routine) {
    RoutineHandle handle;
    handle._id = ++_lastId;
    _running.push_back(
        std::make_unique<Running>(Running{handle._id, Handle<Component>(&host), std::move(routine)}));
    // The routine may start others, which can move the vector's pointers but not the Running
    // objects they own, so the reference holds.
    Resume(*_running.back());
    return handle;
}

RoutineSystem::Running* RoutineSystem::Find(std::uint64_t id) {
    auto at = std::lower_bound(_running.begin(), _running.end(), id,
                               [](auto& running, std::uint64_t wanted) { return running->id < wanted; });
    const bool found = at != _running.end() && (*at)->id == id && !(*at)->stopped && (*at)->host;
    return found ? at->get() : nullptr;
}

void RoutineSystem::Resume(Running& running) {
    if (running.stopped || !running.host) return;
    auto& coroutine = running.routine._coroutine;
    const bool good = Guard("routine", [&] { coroutine.resume(); });
    // A coroutine at its end must not be resumed again; the flag makes later passes skip it.
    if (!good || coroutine.done()) running.stopped = true;
}

void RoutineSystem::Update(float deltaTime, float realDeltaTime) {
    // What is started meanwhile has already run to its first wait.
    for (std::size_t i = 0, count = _running.size(); i < count; ++i) {
        Running& running = *_running[i];
        if (running.stopped) continue;
        RoutineWait& wait = running.routine._coroutine.promise().wait;
        bool due = false;
        switch (wait.kind) {
            case RoutineWait::Kind::Frame: due = true; break;
            case RoutineWait::Kind::EndOfFrame: break;
            // With steps of 0.02 s, a wait of 0.05 s falls to 0.03, 0.01 and -0.01, so it is due
            // in the third update; the overshoot isn't credited to the next wait.
            case RoutineWait::Kind::Seconds: due = (wait.seconds -= deltaTime) <= 0; break;
            case RoutineWait::Kind::RealSeconds: due = (wait.seconds -= realDeltaTime) <= 0; break;
            case RoutineWait::Kind::Until:
                if (running.host && !Guard("routine", [&] { due = wait.until(); })) running.stopped = true;
                break;
        }
        if (due) Resume(running);
    }
}

void RoutineSystem::EndFrame() {
    // A routine started during this pass lies beyond count, so its own wait for the end of the
    // frame lasts until the next one.
    for (std::size_t i = 0, count = _running.size(); i < count; ++i) {
        Running& running = *_running[i];
        if (running.stopped) continue;
        if (running.routine._coroutine.promise().wait.kind == RoutineWait::Kind::EndOfFrame) Resume(running);
    }
    DropStopped();
}

void RoutineSystem::DropStopped() {
    std::erase_if(_running, [](auto& running) { return running->stopped || !running->host; });
}

void RoutineSystem::Clear() { _running.clear(); }

}  // namespace engine
