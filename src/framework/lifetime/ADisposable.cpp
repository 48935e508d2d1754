#include "framework/lifetime/ADisposable.h"

#include <algorithm>

#include "framework/lifetime/DropSpent.h"
#include "framework/lifetime/Latch.h"

namespace framework {

Subscription ADisposable::OnDisposeEvent(Action call) {
    if (_disposed) return std::make_shared<EventSlot<>>();
    return _onDispose.Subscribe(std::move(call));
}

bool ADisposable::Own(std::shared_ptr<IDisposable> child) {
    if (!child || _disposed) return false;
    const bool isNew = child.use_count() == 1;  // nobody else holds it: it can't be in the list
    if (!isNew && std::ranges::find(_children, child) != _children.end()) return true;
    if (!_disposing) DropSpent(_children);
    _children.push_back(std::move(child));
    return true;
}

bool ADisposable::Remove(const IDisposable* child) {
    auto at = std::ranges::find(_children, child, &std::shared_ptr<IDisposable>::get);
    if (at == _children.end()) return false;
    engine::DeferredRelease::Get().Keep(std::move(*at));
    _children.erase(at);
    return true;
}

void ADisposable::Dispose() {
    if (_disposed || _disposing) return;
    Latch latch(_disposing);
    _onDispose.RaiseUnguarded();
    _onDispose.Clear();
    DisposeChildren();
    OnDispose();
    DisposeChildren();  // what OnDispose added
    _disposed = true;
}

void ADisposable::DisposeChildren() {
    while (!_children.empty()) {
        auto child = std::move(_children.back());
        _children.pop_back();
        try {
            child->Dispose();
        } catch (...) {
            // One child's failure must not keep its siblings alive.
        }
        engine::DeferredRelease::Get().Keep(std::move(child));
    }
}

}  // namespace framework
