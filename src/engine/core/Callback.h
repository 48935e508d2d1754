#pragma once
#include <atomic>
#include <cstddef>
#include <functional>
#include <type_traits>
#include <utility>

#include "engine/core/RecycledMemory.h"

namespace engine {

// What callbacks of all signatures share, so that the compiler meets it once and not for each of them.
class AnyCallback {
public:
    AnyCallback() = default;
    AnyCallback(std::nullptr_t) {}
    AnyCallback(const AnyCallback& other);
    AnyCallback(AnyCallback&& other) noexcept : _body(std::exchange(other._body, nullptr)) {}
    AnyCallback& operator=(AnyCallback other) noexcept {
        std::swap(_body, other._body);
        return *this;
    }
    ~AnyCallback();

    explicit operator bool() const { return _body != nullptr; }

protected:
    struct Body {
        virtual ~Body() = default;
        static void* operator new(std::size_t size) { return TakeBlock(size); }
        static void operator delete(void* block, std::size_t size) { GiveBlock(block, size); }

        std::atomic<int> users = 1;
    };
    explicit AnyCallback(Body* body) : _body(body) {}

    Body* _body = nullptr;
};

// A stored function. Unlike std::function it may be replaced, reset or copied while it runs:
// the running body stays alive until it returns. Copies share one body.
// Calling an empty callback is an error; test it first.
template <class>
class Callback;

template <class R, class... Args>
class Callback<R(Args...)> : public AnyCallback {
public:
    Callback() = default;
    Callback(std::nullptr_t) {}

    template <class F>
    requires(!std::is_same_v<std::decay_t<F>, Callback> && std::is_invocable_r_v<R, F&, Args...>)
        Callback(F function)
        : AnyCallback(new BodyOf<F>(std::move(function))) {}

    R operator()(Args... args) const { return Call(*this, std::forward<Args>(args)...); }

    // For who keeps callbacks of several signatures in one place: `callback` must be of this one.
    static R Call(const AnyCallback& callback, Args... args) {
        if (!callback) throw std::bad_function_call();
        const Callback running(callback);
        return static_cast<Function*>(running._body)->Run(std::forward<Args>(args)...);
    }

private:
    struct Function : Body {
        virtual R Run(Args... args) = 0;
    };
    template <class F>
    struct BodyOf final : Function {
        static_assert(alignof(F) <= __STDCPP_DEFAULT_NEW_ALIGNMENT__);
        explicit BodyOf(F f) : function(std::move(f)) {}
        R Run(Args... args) override { return function(std::forward<Args>(args)...); }
        F function;
    };

    explicit Callback(const AnyCallback& other) : AnyCallback(other) {}
};

using Action = Callback<void()>;

}  // namespace engine
