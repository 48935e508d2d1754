#pragma once
#include <vector>

#include "framework/lifetime/Event.h"
#include "framework/lifetime/Lent.h"
#include "framework/lifetime/Make.h"
#include "framework/lifetime/Owned.h"
#include "framework/lifetime/Ref.h"

namespace framework {

// Base of every object that owns others. It disposes its children, newest first, before its own clean-up:
//
//     class Shop : public ADisposable {
//     public:
//         Shop(Wallet& wallet) : _offers(Add(Make<Offers>())) {
//             wallet.Gems().Subscribe(*this, [this](int gems) { Refresh(gems); });
//         }
//     private:
//         Ref<Offers> _offers;
//     };
class ADisposable : public virtual IBaseDisposableEx, public virtual IDisposeProvider {
public:
    bool IsDisposed() const override { return _disposed; }
    [[nodiscard]] Subscription OnDisposeEvent(Action call) override;

    // Takes ownership and returns the link to keep. A disposed owner refuses: the result is null and the
    // child stays as it is. Adding a child twice owns it once.
    template <class T>
    Ref<T> Add(std::shared_ptr<T> child) {
        Ref<T> link = child;
        return Own(std::move(child)) ? link : nullptr;
    }
    // The same for a pooled object: its pool keeps it, this owner ends the loan.
    template <class T>
    Lent<T> Add(const Lent<T>& loan) {
        return Own(loan) ? loan : nullptr;
    }
    void AddDisposable(std::shared_ptr<IDisposable> child) override { Own(std::move(child)); }

    // Gives up a child without disposing it. False when it isn't held.
    bool Remove(const IDisposable* child);

    // Further calls do nothing, also those made while it runs. An exception from OnDispose leaves the object
    // undisposed, so that a later call can finish the work; children's are swallowed.
    void Dispose() override;

protected:
    // The subclass's own clean-up; its children are disposed by then, IsDisposed is still false.
    virtual void OnDispose() {}

private:
    bool Own(std::shared_ptr<IDisposable> child);
    void DisposeChildren();

    OwnedList _children;
    Event<> _onDispose;
    bool _disposing = false;
    bool _disposed = false;
};

// Hands an object to its owner and returns the link to keep.
template <class T>
Ref<T> DisposeWith(std::shared_ptr<T> source, IDisposeProvider& owner) {
    Ref<T> link = source;
    owner.AddDisposable(std::move(source));
    return link;
}
template <class T>
Lent<T> DisposeWith(const Lent<T>& loan, IDisposeProvider& owner) {
    owner.AddDisposable(loan);
    return loan;
}

}  // namespace framework
