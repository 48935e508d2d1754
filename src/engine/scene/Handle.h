#pragma once
#include <concepts>
#include <cstdint>
#include <type_traits>

#include "engine/core/GameError.h"

namespace engine {

// Base of everything a Handle can point at. Its place in the object table is never given to another
// object of the same generation, so an old handle can't meet a stranger.
class Object {
public:
    Object();
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    virtual ~Object();

    // Unique while the program runs, in order of creation; never used again.
    std::int32_t Id() const { return _id; }
    std::uint32_t Slot() const { return _slot; }
    std::uint32_t Generation() const { return _generation; }
    bool IsDestroyed() const { return _destroyed; }

    // The object in a slot, destroyed ones included until their memory is released; else null.
    static Object* Find(std::uint32_t slot, std::uint32_t generation) {
        return slot < _cellCount && _cells[slot].generation == generation ? _cells[slot].object : nullptr;
    }

protected:
    void MarkDestroyed() { _destroyed = true; }

private:
    struct Cell {
        Object* object = nullptr;
        std::uint32_t generation = 0;  // of the object that was here last; 0 only while there was none
    };
    struct Table;
    // Of the table, so that handles find their object without a call.
    static inline Cell* _cells = nullptr;
    static inline std::uint32_t _cellCount = 0;

    std::int32_t _id;
    std::uint32_t _slot, _generation;
    bool _destroyed = false;
};

// A link to a scene object or component that doesn't own it. False as soon as the object is destroyed,
// readable to the end of that frame, throws afterwards. Copy it freely; never keep a raw pointer instead.
template <class T>
class Handle {
public:
    using Target = T;

    Handle() = default;
    Handle(std::nullptr_t) {}
    Handle(T* object) : _object(object) {
        if (!object) return;
        const Object& base = *object;
        _slot = base.Slot();
        _generation = base.Generation();
    }
    template <class U>
    requires(!std::same_as<U, T> && std::convertible_to<U*, T*>) Handle(const Handle<U>& other)
        : Handle(other.Readable()) {}

    explicit operator bool() const {
        const Object* found = Object::Find(_slot, _generation);
        return found && !found->IsDestroyed();
    }
    T* operator->() const {
        T* object = Readable();
        if (!object) throw GameError("Use of a destroyed scene object");
        return object;
    }
    T& operator*() const { return *operator->(); }

    // Null once destroyed.
    T* Get() const { return *this ? _object : nullptr; }
    // Null only once its memory has been released.
    T* Readable() const { return Object::Find(_slot, _generation) ? _object : nullptr; }

    bool operator==(const Handle& other) const {
        return _slot == other._slot && _generation == other._generation;
    }

private:
    T* _object = nullptr;
    std::uint32_t _slot = 0, _generation = 0;  // generation 0 is no object
};

}  // namespace engine
