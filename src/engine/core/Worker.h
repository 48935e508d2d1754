#pragma once
#include <condition_variable>
#include <deque>
#include <functional>
#include <future>
#include <memory>
#include <mutex>
#include <thread>
#include <vector>

namespace engine {

// Does tasks beside the main thread, as they come, at most so many at once. A task sees nothing but what it
// was given: neither the game nor the log. When the worker ends, tasks that haven't begun are dropped.
class Worker {
public:
    explicit Worker(std::size_t mostAtOnce = 1) : _mostAtOnce(mostAtOnce) {}
    ~Worker();

    template <class Result>
    std::shared_future<Result> Do(std::function<Result()> task) {
        const auto packaged = std::make_shared<std::packaged_task<Result()>>(std::move(task));
        Add([packaged] { (*packaged)(); });
        return packaged->get_future().share();
    }
    bool IsIdle() const;

private:
    void Add(std::function<void()> task);
    void Work();

    mutable std::mutex _mutex;
    std::condition_variable _changed;
    std::deque<std::function<void()>> _tasks;  // not begun
    std::size_t _mostAtOnce, _busy = 0;
    bool _ends = false;
    std::vector<std::thread> _threads;  // made when they are needed
};

}  // namespace engine
