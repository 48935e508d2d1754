#include "engine/core/Signal.h"

#include <algorithm>

namespace engine {

namespace {

bool Listens(const std::weak_ptr<Slot>& weak) {
    const auto slot = weak.lock();
    return slot && slot->call;
}

}  // namespace

void Listeners::Attach(const std::shared_ptr<Slot>& slot) {
    if (_slots.size() == _slots.capacity() && _depth == 0) Sweep();
    _slots.push_back(slot);
}

void Listeners::Clear() {
    for (auto& weak : _slots) {
        if (auto slot = weak.lock()) slot->call = nullptr;
    }
    _stale = true;
}

std::size_t Listeners::Count() const {
    return static_cast<std::size_t>(std::count_if(_slots.begin(), _slots.end(), Listens));
}

void Listeners::Sweep() {
    std::erase_if(_slots, [](auto& weak) { return !Listens(weak); });
    // Room for as many again, so that sweeping stays cheap per listener.
    if (_slots.size() * 2 > _slots.capacity()) _slots.reserve(std::max<std::size_t>(4, _slots.size() * 2));
    _stale = false;
}

Listeners::Walk::Walk(Listeners& listeners) : _listeners(listeners), _count(listeners._slots.size()) {
    ++_listeners._depth;
}

Listeners::Walk::~Walk() {
    if (--_listeners._depth == 0 && _listeners._stale) _listeners.Sweep();
}

std::shared_ptr<Slot> Listeners::Walk::Next() {
    while (_next < _count && _next < _listeners._slots.size()) {
        auto slot = _listeners._slots[_next++].lock();
        if (slot && slot->call) return slot;
        _listeners._stale = true;
    }
    return nullptr;
}

}  // namespace engine
