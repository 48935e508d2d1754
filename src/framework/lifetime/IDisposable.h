#pragma once
#include <cstdint>
#include <memory>
#include <utility>

#include "engine/core/Callback.h"

namespace framework {

using engine::Action;
using engine::Callback;

// Root of everything that is owned. Dispose ends the object's behaviour; its memory stays readable to the
// end of the frame and is then released (engine/core/DeferredRelease.h). Make instances with Make<T>(…).
// Interfaces and bases inherit it, and each other, `virtual`.
class IDisposable {
public:
    IDisposable();
    IDisposable(const IDisposable&) = delete;
    IDisposable& operator=(const IDisposable&) = delete;
    virtual ~IDisposable();

    virtual void Dispose() = 0;

    // True when a further Dispose would do nothing: owners may forget the object.
    virtual bool IsSpent() const { return false; }

    // Expires when the object's memory is released. Empty for objects that Make didn't make.
    const std::weak_ptr<void>& Life() const { return _life; }

    // Counts how often a pool has lent this object, so that an old link can't meet a stranger; see Lent.h.
    std::uint32_t Lease() const { return _lease; }

    // How many exist in the whole program; a test compares it before and after.
    static long LiveCount();

private:
    template <class>
    friend class PoolEx;
    std::weak_ptr<void> _life;
    std::uint32_t _lease = 0;
};

class IBaseDisposable : public virtual IDisposable {
public:
    virtual bool IsDisposed() const = 0;
    bool IsSpent() const override { return IsDisposed(); }
};

class ISubscription : public virtual IDisposable {};

// Ends with its last copy, even if nobody disposes it.
using Subscription = std::shared_ptr<ISubscription>;

class IBaseDisposableEx : public virtual IBaseDisposable {
public:
    // Runs when the disposal begins. On a disposed object it never runs.
    [[nodiscard]] virtual Subscription OnDisposeEvent(Action call) = 0;
};

// An owner: it disposes what it is given when it is disposed itself.
class IDisposeProvider {
public:
    virtual ~IDisposeProvider() = default;
    virtual void AddDisposable(std::shared_ptr<IDisposable> child) = 0;
};

}  // namespace framework
