/*
 * Holds publishers back while a batch is open and publishes each of them once when the outermost
 * batch closes. The nesting depth and the waiting list are shared by all callers.
 */
#include "framework/reactive/Batch.h"

#include <algorithm>
#include <exception>
#include <vector>

namespace framework::detail {
namespace {

int depth = 0;

std::vector<std::shared_ptr<IPublisher>>& Waiting() {
    static std::vector<std::shared_ptr<IPublisher>> waiting;
    return waiting;
}

}  // namespace

bool PublishLater(const std::shared_ptr<IPublisher>& publisher) {
    if (depth == 0) return false;
    auto& waiting = Waiting();
    if (std::ranges::find(waiting, publisher) == waiting.end()) waiting.push_back(publisher);
    return true;
}

void OpenBatch() { ++depth; }

void CloseBatch() {
    if (--depth > 0) return;
    std::exception_ptr failure;
    // The list is emptied before the first call, and with the depth back at zero a publisher
    // reached from here isn't queued again.
    for (auto& publisher : std::exchange(Waiting(), {})) {
        try {
            publisher->Publish();
        } catch (...) {
            if (!failure) failure = std::current_exception();
        }
    }
    if (failure) std::rethrow_exception(failure);
}

}  // namespace framework::detail
