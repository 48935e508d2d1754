#pragma once
#include <exception>
#include <optional>
#include <vector>

#include "engine/core/Guard.h"
#include "framework/lifetime/Event.h"

namespace framework {

struct Unit {
    bool operator==(const Unit&) const = default;
};

template <class T = Unit>
class Promise;
template <class T = Unit>
class Pending;

namespace detail {

void LogUnhandledRejection(const std::exception_ptr& error) noexcept;

// A promise without its value.
struct PromiseState {
    ~PromiseState();
    void Settle();

    bool settled = false;
    bool handled = false;
    std::exception_ptr error;
    std::vector<Callback<void(PromiseState&)>> waiting;
};

template <class T>
struct PromiseCore : PromiseState {
    std::optional<T> value;
};

// Runs the call now or when the promise is settled.
void Await(std::shared_ptr<PromiseState> promise, Callback<void(PromiseState&)> call);
// With its last copy the waiting calls are released.
std::shared_ptr<void> MakeSettler(const std::shared_ptr<PromiseState>& promise);

template <class T>
struct IsPromise : std::false_type {};
template <class T>
struct IsPromise<Promise<T>> : std::true_type {};
template <class T>
struct IsPromise<Pending<T>> : std::true_type {};

template <class T>
struct Settled {
    using Type = T;
};
template <>
struct Settled<void> {
    using Type = Unit;
};
template <class T>
requires IsPromise<T>::value struct Settled<T> {
    using Type = typename T::Value;
};

}  // namespace detail

// A result that may still be on its way. Continuations run synchronously: at once when it is already there,
// else while it is settled. What a continuation returns, a promise included, becomes the next promise's
// result; what it throws rejects it. A rejection that nobody handles is logged.
template <class T>
class Promise {
public:
    using Value = T;

    static Promise Resolved(T value = {}) {
        Promise made;
        made._core->value = std::move(value);
        made._core->settled = true;
        return made;
    }
    static Promise Rejected(std::exception_ptr error) {
        Promise made;
        made._core->error = std::move(error);
        made._core->settled = true;
        return made;
    }

    bool IsPending() const { return !_core->settled; }
    bool IsRejected() const { return _core->error != nullptr; }
    // Null while pending or when rejected.
    const T* Result() const { return _core->value ? &*_core->value : nullptr; }

    // Runs whatever has become of the caller meanwhile: capture `self = Self(this)`.
    template <class F>
    auto Then(F next) const -> Promise<typename detail::Settled<std::invoke_result_t<F&, const T&>>::Type> {
        using R = typename detail::Settled<std::invoke_result_t<F&, const T&>>::Type;
        Pending<R> made;
        On([made, next = std::move(next)](State& core) mutable {
            if (core.error) {
                made.Reject(core.error);
            } else {
                made.Follow([&]() -> decltype(auto) { return next(ValueOf(core)); });
            }
        });
        return made;
    }
    // Runs only as long as `owner` lives: capture `this` of the owner.
    void Then(IDisposeProvider& owner, Callback<void(const T&)> next) const {
        auto slot = std::make_shared<EventSlot>();
        slot->call = std::move(next);
        std::weak_ptr weak = slot;
        owner.AddDisposable(std::move(slot));
        On([weak](State& core) {
            auto held = weak.lock();
            if (!held || !held->call) return;
            if (core.error) return detail::LogUnhandledRejection(core.error);
            auto call = held->call;
            held->Dispose();
            Callback<void(const T&)>::Call(call, ValueOf(core));
        });
    }
    // `recover(std::exception_ptr)` gives the result in place of the failed one.
    template <class F>
    Promise Catch(F recover) const {
        Pending<T> made;
        On([made, recover = std::move(recover)](State& core) mutable {
            if (core.error) {
                made.Follow([&]() -> decltype(auto) { return recover(core.error); });
            } else {
                made.Resolve(ValueOf(core));
            }
        });
        return made;
    }
    // Runs in either case; the result is handed on.
    Promise Finally(Action last) const {
        Pending<T> made;
        On([made, last](State& core) {
            engine::Guard("promise", [&] { last(); });
            core.error ? made.Reject(core.error) : made.Resolve(ValueOf(core));
        });
        return made;
    }

protected:
    template <class>
    friend class Promise;
    template <class>
    friend class Pending;
    using State = detail::PromiseState;
    using Core = detail::PromiseCore<T>;

    Promise() = default;
    void On(Callback<void(State&)> call) const { detail::Await(_core, std::move(call)); }
    static const T& ValueOf(State& core) { return *static_cast<Core&>(core).value; }

    std::shared_ptr<Core> _core = std::make_shared<Core>();
};

// The side that settles a promise. Settling twice does nothing. When the last copy goes with the promise
// still pending, nobody can settle it any more and its continuations are released.
template <class T>
class Pending : public Promise<T> {
public:
    // False when it was settled already.
    bool Resolve(T value = {}) const {
        auto core = this->_core;
        if (core->settled) return false;
        core->value = std::move(value);
        core->Settle();
        return true;
    }
    bool Reject(std::exception_ptr error) const {
        auto core = this->_core;
        if (core->settled) return false;
        core->error = std::move(error);
        core->Settle();
        return true;
    }
    template <class E>
    requires std::derived_from<E, std::exception>
    bool Reject(const E& error) const { return Reject(std::make_exception_ptr(error)); }

private:
    template <class>
    friend class Promise;

    // Settles with what `run` returns or throws.
    template <class F>
    void Follow(F run) const {
        using R = std::invoke_result_t<F&>;
        try {
            if constexpr (detail::IsPromise<std::decay_t<R>>::value) {
                run().On([made = *this](auto& core) {
                    core.error ? made.Reject(core.error) : made.Resolve(Pending::ValueOf(core));
                });
            } else if constexpr (std::is_void_v<R>) {
                run();
                Resolve();
            } else {
                Resolve(run());
            }
        } catch (...) {
            Reject(std::current_exception());
        }
    }

    std::shared_ptr<void> _settler = detail::MakeSettler(this->_core);
};

// All results, in the order of the promises; rejected with the first failure.
template <class T>
Promise<std::vector<T>> All(const std::vector<Promise<T>>& promises) {
    struct State {
        std::vector<std::optional<T>> results;
        std::size_t missing;
    };
    Pending<std::vector<T>> made;
    if (promises.empty()) made.Resolve();
    auto state =
        std::make_shared<State>(State{std::vector<std::optional<T>>(promises.size()), promises.size()});
    for (std::size_t i = 0; i < promises.size(); ++i) {
        promises[i]
            .Then([made, state, i](const T& value) {
                state->results[i] = value;
                if (--state->missing > 0) return;
                std::vector<T> results;
                for (auto& result : state->results) results.push_back(std::move(*result));
                made.Resolve(std::move(results));
            })
            .Catch([made](std::exception_ptr error) {
                made.Reject(std::move(error));
                return Unit{};
            });
    }
    return made;
}

}  // namespace framework
