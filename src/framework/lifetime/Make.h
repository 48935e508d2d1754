#pragma once
#include <concepts>
#include <new>

#include "engine/core/DeferredRelease.h"
#include "engine/core/GameError.h"
#include "framework/lifetime/IDisposable.h"

namespace framework {
namespace detail {

// The memory in which Make is constructing an object. IDisposable finds its own life here, so that
// Self(this) works from the first line of a constructor on.
struct Birth {
    const void* memory;
    std::size_t size;
    const std::shared_ptr<void>* self;
};
extern constinit Birth* birth;

template <class T>
struct Bury {
    bool built = false;
    void operator()(T* object) const {
        if (built) {
            engine::DeferredRelease::Get().Bury(object, [](void* dead) {
                static_cast<T*>(dead)->~T();
                engine::GiveBlock(dead, sizeof(T));
            });
        } else {
            engine::GiveBlock(object, sizeof(T));  // its constructor failed
        }
    }
};

template <class F>
struct BoundCall {
    std::weak_ptr<void> life;
    F function;

    template <class... Args>
    void operator()(Args&&... args) requires std::invocable<F&, Args...> {
        if (const auto alive = life.lock()) function(std::forward<Args>(args)...);
    }
};

}  // namespace detail

// Makes an owned object. Hand the result to its owner (Add, DisposeWith) and keep the Ref that this returns.
template <class T, class... Args>
std::shared_ptr<T> Make(Args&&... args) {
    static_assert(alignof(T) <= __STDCPP_DEFAULT_NEW_ALIGNMENT__);
    void* memory = engine::TakeBlock(sizeof(T));
    std::shared_ptr<T> made(static_cast<T*>(memory), detail::Bury<T>{}, engine::RecycledMemory<T>());
    std::shared_ptr<void> self = made;
    detail::Birth here{memory, sizeof(T), &self};
    struct Nest {
        detail::Birth* outer;
        ~Nest() { detail::birth = outer; }
    } nest{std::exchange(detail::birth, &here)};
    ::new (memory) T(std::forward<Args>(args)...);
    std::get_deleter<detail::Bury<T>>(made)->built = true;
    return made;
}

// Keeps `object` alive: for callbacks that must run although its owner has let it go.
template <class T>
std::shared_ptr<T> Self(T* object) {
    auto life = object->Life().lock();
    if (!life) throw engine::GameError("Self of an object that Make did not make");
    return {std::move(life), object};
}

// A callback for somebody else to keep: silent once `object` is gone.
template <class T, class F>
auto Bound(T* object, F function) {
    return detail::BoundCall<F>{object->Life(), std::move(function)};
}

}  // namespace framework
