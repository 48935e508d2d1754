/*
 * Runs queued tasks on threads that Add starts on demand, up to `_mostAtOnce`. The mutex guards
 * `_tasks`, `_busy` and `_ends`, but not `_threads`, so Add and the destructor belong to one
 * thread.
 */
#include "engine/core/Worker.h"

#include <algorithm>

namespace engine {

Worker::~Worker() {
    {
        const std::lock_guard lock(_mutex);
        _ends = true;
    }
    // Wakes all waiting threads; join still waits for tasks under way.
    _changed.notify_all();
    for (std::thread& thread : _threads) thread.join();
}

bool Worker::IsIdle() const {
    const std::lock_guard lock(_mutex);
    return _tasks.empty() && _busy == 0;
}

void Worker::Add(std::function<void()> task) {
    std::size_t wanted = 0;
    {
        const std::lock_guard lock(_mutex);
        _tasks.push_back(std::move(task));
        wanted = _tasks.size() + _busy;
    }
    if (_threads.size() < std::min(wanted, _mostAtOnce)) _threads.emplace_back(&Worker::Work, this);
    _changed.notify_one();
}

void Worker::Work() {
    for (std::unique_lock lock(_mutex);;) {
        _changed.wait(lock, [this] { return _ends || !_tasks.empty(); });
        if (_ends) return;
        std::function<void()> task = std::move(_tasks.front());
        _tasks.pop_front();
        ++_busy;
        lock.unlock();
        task();
        // Frees what the task captured while unlocked and before it stops counting as busy.
        task = nullptr;
        lock.lock();
        --_busy;
    }
}

}  // namespace engine
