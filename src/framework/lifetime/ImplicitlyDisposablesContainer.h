#pragma once
#include <unordered_map>

#include "framework/lifetime/ADisposable.h"

namespace framework {

// An owner of things that mostly end by themselves: whatever is disposed by anybody leaves it at once.
class ImplicitlyDisposablesContainer final : public ADisposable {
public:
    template <std::derived_from<IBaseDisposableEx> T>
    Ref<T> Add(std::shared_ptr<T> child) {
        auto link = ADisposable::Add(child);
        if (link) Watch(*child);
        return link;
    }
    template <std::derived_from<IBaseDisposableEx> T>
    Lent<T> Add(const Lent<T>& loan) {
        if (T* child = loan.Get(); child && ADisposable::Add(loan)) Watch(*child);
        return IsDisposed() ? nullptr : loan;
    }

private:
    void Watch(IBaseDisposableEx& child) {
        IDisposable* key = &child;
        _endings[key] = child.OnDisposeEvent([this, key] {
            Remove(key);
            _endings.erase(key);
        });
    }

    std::unordered_map<IDisposable*, Subscription> _endings;
};

}  // namespace framework
