#pragma once
#include <concepts>
#include <memory>

#include "engine/core/GameError.h"

namespace framework {

// A link to an owned object that doesn't own it: what fields hold. Valid until the object's memory is
// released (a disposed object stays readable to the end of the frame); afterwards it is false and throws.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    template <class U>
    requires std::convertible_to<U*, T*> Ref(const std::shared_ptr<U>& owned)
        : _object(owned.get()), _life(owned) {}
    template <class U>
    requires std::convertible_to<U*, T*> Ref(const Ref<U>& other)
        : _object(other.Get()), _life(other.Life()) {}
    explicit Ref(T* object) : _object(object), _life(object->Life()) {}

    T* Get() const { return _life.expired() ? nullptr : _object; }
    explicit operator bool() const { return Get() != nullptr; }
    T* operator->() const {
        T* object = Get();
        if (!object) throw engine::GameError("Use of a released object");
        return object;
    }
    T& operator*() const { return *operator->(); }

    // Shares ownership for as long as a call lasts.
    std::shared_ptr<T> Keep() const {
        auto life = _life.lock();
        return life ? std::shared_ptr<T>(std::move(life), _object) : nullptr;
    }
    const std::weak_ptr<void>& Life() const { return _life; }

    bool operator==(const Ref& other) const { return Get() == other.Get(); }

private:
    T* _object = nullptr;
    std::weak_ptr<void> _life;
};

}  // namespace framework
