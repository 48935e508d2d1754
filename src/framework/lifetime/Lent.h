#pragma once
#include <concepts>

#include "framework/lifetime/IDisposable.h"

namespace framework {

// A link to an object that a pool has lent out: a timer, a projectile, an effect. The pool owns and reuses
// the object; this link knows only its own loan, so whatever is done through an old link does nothing:
//
//     Lent<IOperation<>> _reload;
//     _reload = Add(game.StartWaitAct([this] { Shoot(); }, 0.5f));   // ends with this owner
//     _reload.Dispose();                                             // or earlier; harmless when long over
template <class T>
class Lent {
public:
    Lent() = default;
    Lent(std::nullptr_t) {}
    explicit Lent(T* object) : _object(object), _life(object->Life()), _lease(object->Lease()) {}
    template <class U>
    requires std::convertible_to<U*, T*> Lent(const Lent<U>& other) {
        if (U* object = other.Get()) *this = Lent(static_cast<T*>(object));
    }

    // Null once the object has been lent to somebody else or its pool has gone.
    T* Get() const { return IsMine() ? _object : nullptr; }
    // True while the loan lasts.
    explicit operator bool() const {
        T* object = Get();
        return object && !object->IsDisposed();
    }
    void Dispose() const {
        if (auto kept = Keep()) kept->Dispose();
    }

    // For owners: everything that takes a disposable takes a loan.
    operator std::shared_ptr<IDisposable>() const { return Keep(); }

private:
    std::shared_ptr<T> Keep() const { return IsMine() ? std::shared_ptr<T>(_life.lock(), _object) : nullptr; }
    bool IsMine() const { return !_life.expired() && _object->Lease() == _lease; }

    T* _object = nullptr;
    std::weak_ptr<void> _life;
    std::uint32_t _lease = 0;
};

}  // namespace framework
