#pragma once
#include <cstdint>
#include <exception>
#include <vector>

#include "framework/lifetime/Event.h"
#include "framework/reactive/Batch.h"

namespace framework {

template <class T>
class ReactiveProperty;

// A value that tells its changes, as others see it. Copies are views of the same value and keep it alive.
template <class T>
class ReadOnlyProperty {
public:
    using Value = T;

    const T& Get() const { return _core->value; }

    // Tells the current value at once, afterwards each change.
    [[nodiscard]] Subscription Subscribe(Callback<void(const T&)> call) const {
        auto slot = Listen(std::move(call));
        TellNow(*slot);
        return slot;
    }
    // The usual form: `gems.Subscribe(*this, [this](int now) { … })`. The owner holds the subscription before
    // the first call, which may already dispose it; a disposed owner refuses and nothing is called.
    void Subscribe(IDisposeProvider& owner, Callback<void(const T&)> call) const {
        auto slot = Listen(std::move(call));
        std::weak_ptr owned = slot;
        owner.AddDisposable(std::move(slot));
        if (auto held = owned.lock()) TellNow(*held);
    }
    // Only changes from now on.
    [[nodiscard]] Subscription SubscribeChanges(Callback<void(const T&)> call) const {
        return Listen(std::move(call));
    }
    void SubscribeChanges(IDisposeProvider& owner, Callback<void(const T&)> call) const {
        owner.AddDisposable(Listen(std::move(call)));
    }

    // True when both are views of the same value.
    bool operator==(const ReadOnlyProperty& other) const { return _core == other._core; }

protected:
    using Slot = EventSlot<const T&>;

    struct Core final : detail::IPublisher {
        explicit Core(T start) : value(std::move(start)) {}

        void Publish() override {
            const T now = value;  // a subscriber may set the property while it reads its argument
            const auto version = ++_version;
            std::exception_ptr failure;
            subscribers.Visit([&](engine::Slot<const T&>& slot) {
                try {
                    slot.call(now);
                } catch (const detail::ConversionFailed& failed) {
                    if (!failure) failure = failed.cause;
                } catch (...) {
                    engine::LogCurrentException("reactive property");
                }
                return _version == version;  // a newer value was delivered inside: the rest has it already
            });
            if (failure) std::rethrow_exception(failure);
        }

        T value;
        engine::Signal<const T&> subscribers;
        std::vector<Subscription> upstream;  // what a derived value listens to

    private:
        std::uint64_t _version = 0;
    };

    explicit ReadOnlyProperty(std::shared_ptr<Core> core) : _core(std::move(core)) {}

    std::shared_ptr<Core> _core;

private:
    std::shared_ptr<Slot> Listen(Callback<void(const T&)> call) const {
        auto slot = std::make_shared<Slot>();
        slot->call = std::move(call);
        slot->source = _core;
        _core->subscribers.Attach(slot);
        return slot;
    }
    void TellNow(Slot& slot) const {
        if (!slot.call) return;
        const T now = _core->value;
        engine::Guard("reactive property", [&] { slot.call(now); });
    }
};

// A value that tells its changes, as its owner holds it. Delivery is synchronous, in subscription order.
// A value set during a delivery is delivered fully, and the outer delivery doesn't hand out the older one.
template <class T>
class ReactiveProperty : public ReadOnlyProperty<T> {
public:
    explicit ReactiveProperty(T start = {}) : ReadOnlyProperty<T>(std::make_shared<Core>(std::move(start))) {}

    void Set(T value) {
        if (this->_core->value == value) return;
        SetAndPublish(std::move(value));
    }
    // Tells the value even if it is the old one.
    void SetAndPublish(T value) {
        this->_core->value = std::move(value);
        Publish();
    }
    void Publish() {
        auto core = this->_core;
        if (!detail::PublishLater(core)) core->Publish();
    }

private:
    using Core = typename ReadOnlyProperty<T>::Core;
    explicit ReactiveProperty(std::shared_ptr<Core> core) : ReadOnlyProperty<T>(std::move(core)) {}

    template <class F, class... S>
    friend auto Derive(F compute, const ReadOnlyProperty<S>&... sources)
        -> ReadOnlyProperty<std::decay_t<std::invoke_result_t<F&, const S&...>>>;
    template <class F, class S>
    friend auto DeriveFromAll(F compute, std::vector<ReadOnlyProperty<S>> sources)
        -> ReadOnlyProperty<std::decay_t<std::invoke_result_t<F&, const std::vector<ReadOnlyProperty<S>>&>>>;

    template <class F>
    static Callback<void()> Follow(const std::shared_ptr<Core>& core, F compute) {
        return [weak = std::weak_ptr(core), compute = std::move(compute)]() mutable {
            auto alive = weak.lock();
            if (!alive) return;
            try {
                ReactiveProperty(alive).Set(compute());
            } catch (...) {
                throw detail::ConversionFailed{std::current_exception()};
            }
        };
    }
};

// A value computed from others and kept in step with them; it lives as long as somebody reads or listens to
// it. `compute` sees the latest value of each source. Its failure reaches whoever set the source, after the
// other subscribers have been told.
template <class F, class... S>
auto Derive(F compute, const ReadOnlyProperty<S>&... sources)
    -> ReadOnlyProperty<std::decay_t<std::invoke_result_t<F&, const S&...>>> {
    using T = std::decay_t<std::invoke_result_t<F&, const S&...>>;
    ReactiveProperty<T> made(compute(sources.Get()...));
    auto update = ReactiveProperty<T>::Follow(
        made._core, [compute, sources...]() mutable { return compute(sources.Get()...); });
    (made._core->upstream.push_back(sources.SubscribeChanges([update](const S&) { update(); })), ...);
    return made;
}

// The same for a list of sources; `compute` gets the list, which may be empty.
template <class F, class S>
auto DeriveFromAll(F compute, std::vector<ReadOnlyProperty<S>> sources)
    -> ReadOnlyProperty<std::decay_t<std::invoke_result_t<F&, const std::vector<ReadOnlyProperty<S>>&>>> {
    using T = std::decay_t<std::invoke_result_t<F&, const std::vector<ReadOnlyProperty<S>>&>>;
    ReactiveProperty<T> made(compute(sources));
    auto update =
        ReactiveProperty<T>::Follow(made._core, [compute, sources]() mutable { return compute(sources); });
    for (auto& source : sources) {
        made._core->upstream.push_back(source.SubscribeChanges([update](const S&) { update(); }));
    }
    return made;
}

}  // namespace framework
