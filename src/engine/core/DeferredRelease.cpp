#include "engine/core/DeferredRelease.h"

namespace engine {

DeferredRelease& DeferredRelease::Get() {
    // Never destroyed: objects with static lifetime may still end after it would have been.
    static auto* queue = new DeferredRelease;
    return *queue;
}

void DeferredRelease::Keep(std::shared_ptr<void> last) {
    if (last.use_count() > 0) _held.push_back(std::move(last));
}

void DeferredRelease::Bury(void* object, void (*destroy)(void*)) { _dead.push_back({object, destroy}); }

std::size_t DeferredRelease::Drain() {
    if (_draining) return 0;
    _draining = true;
    std::size_t count = 0;
    // In rounds, not by recursion: a destroyed object hands its own children in here.
    // The lists are swapped so that their memory is used again.
    while (!_held.empty() || !_dead.empty()) {
        _releasing.swap(_held);
        count += _releasing.size();
        _releasing.clear();
        _destroying.swap(_dead);
        count += _destroying.size();
        for (auto& dead : _destroying) dead.destroy(dead.object);
        _destroying.clear();
    }
    _draining = false;
    return count;
}

}  // namespace engine
