#pragma once
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>

#include "engine/core/RecycledMemory.h"

namespace engine {

// A stored function. Unlike std::function it may be replaced, reset or copied while it runs:
// the running body stays alive until it returns. Copies share one body.
// Calling an empty callback is an error; test it first.
template <class>
class Callback;

template <class R, class... Args>
class Callback<R(Args...)> {
public:
    Callback() = default;
    Callback(std::nullptr_t) {}

    template <class F>
    requires(!std::is_same_v<std::decay_t<F>, Callback> && std::is_invocable_r_v<R, F&, Args...>)
        Callback(F function)
        : _body(std::allocate_shared<BodyOf<F>>(RecycledMemory<Body>(), std::move(function))) {}

    explicit operator bool() const { return _body != nullptr; }

    R operator()(Args... args) const {
        if (!_body) throw std::bad_function_call();
        auto running = _body;
        return running->Run(std::forward<Args>(args)...);
    }

private:
    struct Body {
        virtual ~Body() = default;
        virtual R Run(Args... args) = 0;
    };
    template <class F>
    struct BodyOf final : Body {
        explicit BodyOf(F f) : function(std::move(f)) {}
        R Run(Args... args) override { return function(std::forward<Args>(args)...); }
        F function;
    };

    std::shared_ptr<Body> _body;
};

using Action = Callback<void()>;

}  // namespace engine
