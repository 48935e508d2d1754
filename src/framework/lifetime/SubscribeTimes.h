#pragma once
#include <algorithm>

#include "framework/lifetime/Event.h"

namespace framework {

// Hears an event the first few times only, at least once; then `finished` runs, unless it was disposed
// before.
template <class... Args>
[[nodiscard]] Subscription SubscribeTimes(int times, Event<Args...>& event,
                                          std::type_identity_t<Callback<void(Args...)>> action,
                                          Action finished = nullptr) {
    const auto self = std::make_shared<std::weak_ptr<ISubscription>>();
    auto subscription = event.Subscribe([=, left = std::max(times, 1)](Args... args) mutable {
        if (left <= 0) return;  // raised again from inside its last call
        const bool isLast = --left == 0;
        action(args...);
        if (!isLast) return;
        if (finished) finished();
        if (const auto held = self->lock()) held->Dispose();
    });
    *self = subscription;
    return subscription;
}

}  // namespace framework
