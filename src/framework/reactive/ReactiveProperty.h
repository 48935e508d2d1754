#pragma once
#include <cstdint>
#include <vector>

#include "framework/lifetime/Event.h"
#include "framework/reactive/Batch.h"
#include "framework/reactive/Dependency.h"

namespace framework {

namespace detail {
struct Deriving;
}

// A value that tells its changes, as others see it. Copies are views of the same value and keep it alive.
template <class T>
class ReadOnlyProperty {
public:
    using Value = T;

    const T& Get() const {
        _core->BringUpToDate();
        return _core->value;
    }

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
    struct Core : detail::Dependency {
        explicit Core(T start) : value(std::move(start)) {}

        void Change(T now) {
            value = std::move(now);
            ++changes;
        }

        void Tell() override {
            this->_untold = false;
            const T now = value;  // a subscriber may set the property while it reads its argument
            const auto change = changes;
            const auto telling = ++_tellings;
            engine::Listeners::Walk walk(subscribers);
            while (const auto slot = walk.Next()) {
                if (static_cast<EventSlot&>(*slot).heard != change) Call(*slot, now);
                if (_tellings != telling)
                    break;  // a newer value was delivered inside: the rest has it already
            }
        }

        T value;
        std::uint64_t changes = 1;
        engine::Listeners subscribers;

    private:
        std::uint64_t _tellings = 0;
    };

    explicit ReadOnlyProperty(std::shared_ptr<Core> core) : _core(std::move(core)) {}

    std::shared_ptr<Core> _core;

private:
    friend detail::Deriving;

    std::shared_ptr<EventSlot> Listen(Callback<void(const T&)> call) const {
        _core->BringUpToDate();
        return framework::Listen(_core->subscribers, std::move(call), _core, _core->changes);
    }
    void TellNow(EventSlot& slot) const {
        if (!slot.call) return;
        const T now = _core->value;
        Call(slot, now);
    }
    static void Call(engine::Slot& slot, const T& now) {
        engine::Guard("reactive property", [&] { Callback<void(const T&)>::Call(slot.call, now); });
    }
};

// A value that tells its changes, as its owner holds it. Delivery is synchronous, in subscription order.
// A value set during a delivery is delivered fully, and the outer delivery doesn't hand out the older one.
template <class T>
class ReactiveProperty : public ReadOnlyProperty<T> {
public:
    explicit ReactiveProperty(T start = {})
        : ReadOnlyProperty<T>(std::make_shared<typename ReadOnlyProperty<T>::Core>(std::move(start))) {}

    void Set(T value) {
        if (this->_core->value == value) return;
        SetAndPublish(std::move(value));
    }
    // Tells the value even if it is the old one.
    void SetAndPublish(T value) {
        auto core = this->_core;  // a subscriber may drop the last other reference
        core->Change(std::move(value));
        core->Publish();
    }
    void Publish() {
        auto core = this->_core;
        ++core->changes;
        core->Publish();
    }
};

namespace detail {

struct Deriving {
    template <class F>
    using Result = std::decay_t<std::invoke_result_t<F&>>;

    template <class F>
    struct Core final : ReadOnlyProperty<Result<F>>::Core {
        Core(F f, std::vector<std::shared_ptr<Dependency>> sources)
            : ReadOnlyProperty<Result<F>>::Core(f()), compute(std::move(f)) {
            for (auto& source : sources) this->DependOn(std::move(source));
        }

        bool Compute() override {
            auto now = compute();
            if (now == this->value) return false;
            this->Change(std::move(now));
            return this->_untold = true;
        }

        F compute;
    };

    template <class F>
    static ReadOnlyProperty<Result<F>> Make(F compute, std::vector<std::shared_ptr<Dependency>> sources) {
        return ReadOnlyProperty<Result<F>>(std::make_shared<Core<F>>(std::move(compute), std::move(sources)));
    }
    template <class S>
    static std::shared_ptr<Dependency> Of(const ReadOnlyProperty<S>& source) {
        return source._core;
    }
};

}  // namespace detail

// A value computed from others and kept in step with them; it lives as long as somebody reads or listens to
// it. `compute` sees the latest value of each source. Its failure reaches whoever set the source, after all
// subscribers have been told; until the next change the value stays the old one.
template <class F, class... S>
auto Derive(F compute, const ReadOnlyProperty<S>&... sources) {
    return detail::Deriving::Make([compute, sources...]() mutable { return compute(sources.Get()...); },
                                  {detail::Deriving::Of(sources)...});
}

// The same for a list of sources; `compute` gets the list, which may be empty.
template <class F, class S>
auto DeriveFromAll(F compute, std::vector<ReadOnlyProperty<S>> sources) {
    std::vector<std::shared_ptr<detail::Dependency>> dependencies;
    for (auto& source : sources) dependencies.push_back(detail::Deriving::Of(source));
    return detail::Deriving::Make([compute, sources]() mutable { return compute(sources); },
                                  std::move(dependencies));
}

}  // namespace framework
