#pragma once
#include <vector>

#include "framework/lifetime/IDisposable.h"

namespace framework {

// An entry of an owner's list. An entry of a pooled object ends with the loan, not with the object.
class Owned {
public:
    Owned() = default;
    explicit Owned(std::shared_ptr<IDisposable> object)
        : _object(std::move(object)), _lease(_object ? _object->Lease() : 0) {}
    Owned(Owned&&) = default;
    Owned& operator=(Owned&&) = default;
    // An owner may go undisposed, as when its constructor fails. Its pool would go on calling it back.
    ~Owned() {
        if (_lease > 0) Dispose();
    }

    // The object stays held, so that it may be disposed from inside its own functions.
    void Dispose() {
        if (IsHeld()) _object->Dispose();
    }
    // Hands the object to the deferred release.
    void Release();

    bool IsSpent() const { return _object && (!IsHeld() || _object->IsSpent()); }
    const IDisposable* Get() const { return _object.get(); }

private:
    bool IsHeld() const { return _object && _object->Lease() == _lease; }

    std::shared_ptr<IDisposable> _object;
    std::uint32_t _lease = 0;
};

// What an owner holds. States come and go many times a second, so its memory is used again.
using OwnedList = std::vector<Owned, engine::RecycledMemory<Owned>>;

// Before an owner's list would grow: forgets what has ended by itself, so that a long-lived owner of many
// short subscriptions stays small. Amortised constant cost per addition.
void DropSpent(OwnedList& owned);

}  // namespace framework
