#include "framework/lifetime/CompositeDisposable.h"

namespace framework {

void CompositeDisposable::AddDisposable(std::shared_ptr<IDisposable> child) {
    if (_next == 0) DropSpent(_children);
    _children.emplace_back(std::move(child));
}

void CompositeDisposable::Dispose() {
    // A call from inside a child's disposal finishes the rest; the outer one then finds nothing left.
    while (_next < _children.size()) {
        Owned child = std::move(_children[_next++]);
        try {
            child.Dispose();
        } catch (...) {
            if (_next > 0) {
                _children[--_next] = std::move(child);
            } else {
                _children.insert(_children.begin(), std::move(child));
            }
            throw;
        }
        child.Release();
    }
    _children.clear();
    _next = 0;
}

}  // namespace framework
