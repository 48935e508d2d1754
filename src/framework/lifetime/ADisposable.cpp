#include "framework/lifetime/ADisposable.h"

#include <algorithm>

#include "engine/core/Guard.h"
#include "framework/lifetime/Latch.h"

namespace framework {

Subscription ADisposable::OnDisposeEvent(Action call) {
    if (_disposed) return std::make_shared<EventSlot>();
    return _onDispose.Subscribe(std::move(call));
}

bool ADisposable::Own(std::shared_ptr<IDisposable> child) {
    if (!child || _disposed) return false;
    // Only what somebody else holds, too, can be in the list already. A loan may stand there twice.
    const bool isNew = child.use_count() == 1 || child->Lease() > 0;
    if (!isNew && std::ranges::find(_children, child.get(), &Owned::Get) != _children.end()) return true;
    if (!_disposing) DropSpent(_children);
    _children.emplace_back(std::move(child));
    return true;
}

bool ADisposable::Remove(const IDisposable* child) {
    auto at = std::ranges::find(_children, child, &Owned::Get);
    if (at == _children.end()) return false;
    at->Release();
    _children.erase(at);
    return true;
}

void ADisposable::Dispose() {
    if (_disposed || _disposing) return;
    Latch latch(_disposing);
    _onDispose.Raise();
    _onDispose.Clear();
    DisposeChildren();
    OnDispose();
    DisposeChildren();  // what OnDispose added
    _disposed = true;
}

void ADisposable::DisposeChildren() {
    while (!_children.empty()) {
        Owned child = std::move(_children.back());
        _children.pop_back();
        engine::Guard("end of a child", [&] { child.Dispose(); });  // its siblings end all the same
        child.Release();
    }
}

}  // namespace framework
