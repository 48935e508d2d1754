#include "engine/core/Worker.h"

namespace engine {

Worker::~Worker() {
    {
        const std::lock_guard lock(_mutex);
        _ends = true;
    }
    _changed.notify_one();
    if (_thread.joinable()) _thread.join();
}

bool Worker::IsIdle() const {
    const std::lock_guard lock(_mutex);
    return _tasks.empty();
}

void Worker::Add(std::function<void()> task) {
    {
        const std::lock_guard lock(_mutex);
        _tasks.push_back(std::move(task));
    }
    if (!_thread.joinable()) _thread = std::thread(&Worker::Work, this);
    _changed.notify_one();
}

void Worker::Work() {
    for (std::unique_lock lock(_mutex);;) {
        _changed.wait(lock, [this] { return _ends || !_tasks.empty(); });
        if (_ends) return;
        const std::function<void()>& task = _tasks.front();  // additions leave it where it is
        lock.unlock();
        task();
        lock.lock();
        _tasks.pop_front();
    }
}

}  // namespace engine
