#pragma once
#include <condition_variable>
#include <deque>
#include <functional>
#include <future>
#include <memory>
#include <mutex>
#include <thread>

namespace engine {

// Does one task after the other beside the main thread. A task sees nothing but what it was given: neither
// the game nor the log. When the worker ends, tasks that haven't begun are dropped.
class Worker {
public:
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
    std::deque<std::function<void()>> _tasks;  // the first is being done
    bool _ends = false;
    std::thread _thread;  // from the first task on
};

}  // namespace engine
