#pragma once
#include <cstddef>
#include <memory>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/Guard.h"

namespace engine {

// One listener of a signal. Whoever holds it keeps it listening; an empty call ends it at once.
struct Slot {
    virtual ~Slot() = default;
    AnyCallback call;  // takes what its signal tells
};

// Keeps a subscription alive. Dropping the last copy ends it.
using Connection = std::shared_ptr<void>;

// The listeners of a signal, whatever it tells them.
class Listeners {
public:
    Listeners() = default;
    Listeners(const Listeners&) = delete;
    Listeners& operator=(const Listeners&) = delete;

    void Attach(const std::shared_ptr<Slot>& slot);
    void Clear();
    // How many are alive.
    std::size_t Count() const;

    // Gives those of this moment one after another, then null.
    class Walk {
    public:
        explicit Walk(Listeners& listeners);
        Walk(const Walk&) = delete;
        Walk& operator=(const Walk&) = delete;
        ~Walk();
        std::shared_ptr<Slot> Next();

    private:
        Listeners& _listeners;
        std::size_t _next = 0;
        std::size_t _count;
    };

private:
    void Sweep();

    std::vector<std::weak_ptr<Slot>, RecycledMemory<std::weak_ptr<Slot>>> _slots;
    int _depth = 0;
    bool _stale = false;
};

// Something that happens, told to listeners in subscription order. Listeners may come, go and raise
// the signal again while it is told; who joins meanwhile hears it from the next time on.
template <class... Args>
class Signal : public Listeners {
public:
    [[nodiscard]] Connection Connect(Callback<void(Args...)> call) {
        auto slot = std::make_shared<Slot>();
        slot->call = std::move(call);
        Attach(slot);
        return slot;
    }

    // A failing listener is logged; the others still hear the signal.
    void Raise(Args... args) {
        Walk walk(*this);
        while (const auto slot = walk.Next()) {
            Guard("signal", [&] { Callback<void(Args...)>::Call(slot->call, args...); });
        }
    }
};

}  // namespace engine
