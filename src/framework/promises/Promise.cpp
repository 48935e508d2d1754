/*
 * Holds the part of promises that doesn't depend on the value type: continuations wait in a list
 * until Settle runs them in the order they were added, or run at once if the promise is settled
 * already. Each runs under a guard.
 */
#include "framework/promises/Promise.h"

namespace framework::detail {

void LogUnhandledRejection(const std::exception_ptr& error) noexcept {
    try {
        std::rethrow_exception(error);
    } catch (...) {
        engine::LogCurrentException("unhandled promise rejection");
    }
}

PromiseState::~PromiseState() {
    // Await sets handled, so this logs only a rejection to which no continuation was ever
    // attached.
    if (error && !handled) LogUnhandledRejection(error);
}

void PromiseState::Settle() {
    // Set before the calls, so that a continuation attached by one of them runs at once instead of
    // waiting in a list already taken.
    settled = true;
    for (auto& call : std::exchange(waiting, {})) engine::Guard("promise", [&] { call(*this); });
}

void Await(std::shared_ptr<PromiseState> promise, Callback<void(PromiseState&)> call) {
    promise->handled = true;
    if (promise->settled) {
        engine::Guard("promise", [&] { call(*promise); });
    } else {
        promise->waiting.push_back(std::move(call));
    }
}

std::shared_ptr<void> MakeSettler(const std::shared_ptr<PromiseState>& promise) {
    struct Settler {
        explicit Settler(std::weak_ptr<PromiseState> promise) : promise(std::move(promise)) {}
        ~Settler() {
            const auto alive = promise.lock();
            // The calls are destroyed from a local list, after the promise's own has been emptied.
            if (alive && !alive->settled) const auto dropped = std::exchange(alive->waiting, {});
        }
        std::weak_ptr<PromiseState> promise;
    };
    return std::make_shared<Settler>(promise);
}

}  // namespace framework::detail
