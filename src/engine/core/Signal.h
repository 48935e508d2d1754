#pragma once
#include <algorithm>
#include <cstddef>
#include <memory>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/Guard.h"
#include "engine/core/RecycledMemory.h"

namespace engine {

// One listener of a signal. Whoever holds it keeps it listening; an empty call ends it at once.
template <class... Args>
struct Slot {
    virtual ~Slot() = default;
    Callback<void(Args...)> call;
};

// Keeps a subscription alive. Dropping the last copy ends it.
using Connection = std::shared_ptr<void>;

// Something that happens, told to listeners in subscription order. Listeners may come, go and raise
// the signal again while it is told; who joins meanwhile hears it from the next time on.
template <class... Args>
class Signal {
public:
    Signal() = default;
    Signal(const Signal&) = delete;
    Signal& operator=(const Signal&) = delete;

    [[nodiscard]] Connection Connect(Callback<void(Args...)> call) {
        auto slot = std::allocate_shared<Slot<Args...>>(RecycledMemory<Slot<Args...>>());
        slot->call = std::move(call);
        Attach(slot);
        return slot;
    }

    void Attach(const std::shared_ptr<Slot<Args...>>& slot) {
        if (_slots.size() == _slots.capacity() && _depth == 0) Sweep();
        _slots.push_back(slot);
    }

    // A failing listener is logged; the others still hear the signal.
    void Raise(Args... args) {
        Visit([&](Slot<Args...>& slot) {
            Guard("signal", [&] { slot.call(args...); });
            return true;
        });
    }

    // Calls each(slot) for the listeners of this moment until it answers false.
    template <class F>
    void Visit(F&& each) {
        struct Walk {
            explicit Walk(Signal& s) : signal(s) { ++signal._depth; }
            ~Walk() {
                if (--signal._depth == 0 && signal._stale) signal.Sweep();
            }
            Signal& signal;
        } walk(*this);
        for (std::size_t i = 0, count = _slots.size(); i < count && i < _slots.size(); ++i) {
            auto slot = _slots[i].lock();
            if (!slot || !slot->call) {
                _stale = true;
            } else if (!each(*slot)) {
                return;
            }
        }
    }

    void Clear() {
        for (auto& weak : _slots) {
            if (auto slot = weak.lock()) slot->call = nullptr;
        }
        _stale = true;
    }

    // How many listeners are alive.
    std::size_t Count() const {
        return static_cast<std::size_t>(std::count_if(_slots.begin(), _slots.end(), [](auto& weak) {
            auto slot = weak.lock();
            return slot && slot->call;
        }));
    }

private:
    void Sweep() {
        std::erase_if(_slots, [](auto& weak) {
            auto slot = weak.lock();
            return !slot || !slot->call;
        });
        // Room for as many again, so that sweeping stays cheap per listener.
        if (_slots.size() * 2 > _slots.capacity())
            _slots.reserve(std::max<std::size_t>(4, _slots.size() * 2));
        _stale = false;
    }

    using WeakSlot = std::weak_ptr<Slot<Args...>>;
    std::vector<WeakSlot, RecycledMemory<WeakSlot>> _slots;
    int _depth = 0;
    bool _stale = false;
};

}  // namespace engine
