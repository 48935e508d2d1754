#pragma once
#include <exception>
#include <memory>
#include <utility>

#include "framework/lifetime/IDisposable.h"

namespace framework {
namespace detail {

struct IPublisher {
    virtual ~IPublisher() = default;
    virtual void Publish() = 0;
};

// Thrown by a derived value's listener, so that a source can tell it from an ordinary subscriber's failure.
struct ConversionFailed {
    std::exception_ptr cause;
};

// True when a batch is open: it will publish the value when it closes, once.
bool PublishLater(const std::shared_ptr<IPublisher>& publisher);
void OpenBatch();
void CloseBatch();

}  // namespace detail

// Publishes several changes as one: the subscribers of every property set inside `change` run after all of
// them are set. Derived values follow at the end, too.
template <class F>
void Batch(F&& change) {
    detail::OpenBatch();
    try {
        change();
    } catch (...) {
        auto error = std::current_exception();
        detail::CloseBatch();
        std::rethrow_exception(error);
    }
    detail::CloseBatch();
}

}  // namespace framework
