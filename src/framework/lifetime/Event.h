#pragma once
#include "engine/core/Signal.h"
#include "framework/lifetime/IDisposable.h"

namespace framework {

// One subscriber: the source links to it weakly, its owner holds it.
class EventSlot final : public engine::Slot, public ISubscription {
public:
    void Dispose() override;
    bool IsSpent() const override { return !call; }

    std::shared_ptr<void> source;  // kept alive by who listens to it: derived values need that
    std::uint64_t heard = 0;       // the last change of the source that it had seen when it came
};

std::shared_ptr<EventSlot> Listen(engine::Listeners& listeners, engine::AnyCallback call,
                                  std::shared_ptr<void> source = nullptr, std::uint64_t heard = 0);

// Subscribes to a signal of the engine.
template <class... Args>
[[nodiscard]] Subscription Subscribe(engine::Signal<Args...>& signal,
                                     std::type_identity_t<Callback<void(Args...)>> call) {
    return Listen(signal, std::move(call));
}
template <class... Args>
void Subscribe(engine::Signal<Args...>& signal, IDisposeProvider& owner,
               std::type_identity_t<Callback<void(Args...)>> call) {
    owner.AddDisposable(Subscribe(signal, std::move(call)));
}

// Something that happens, told to its subscribers in subscription order; see engine::Signal.
template <class... Args>
class Event {
public:
    [[nodiscard]] Subscription Subscribe(Callback<void(Args...)> call) {
        return framework::Subscribe(_signal, std::move(call));
    }
    // The usual form: `changed.Subscribe(*this, [this] { … })`. A disposed owner refuses it.
    void Subscribe(IDisposeProvider& owner, Callback<void(Args...)> call) {
        framework::Subscribe(_signal, owner, std::move(call));
    }

    // A failing subscriber is logged; the others still hear the event.
    void Raise(Args... args) { _signal.Raise(args...); }
    void Clear() { _signal.Clear(); }
    std::size_t Count() const { return _signal.Count(); }

private:
    engine::Signal<Args...> _signal;
};

}  // namespace framework
