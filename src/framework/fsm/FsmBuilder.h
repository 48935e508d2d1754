#pragma once
#include "framework/fsm/Fsm.h"

namespace framework {

// Writes a state machine down as a table. A row says: this event, in this state, leads to that state, whose
// scope the handler opens.
//
//     FsmBuilder(Door::Init)
//         .On<Close>(Door::Init, Door::Closed)
//         .On<Open>(Door::Closed, Door::Opened, [this] { return Make<HallScope>(_hall); })
//         .On<Close>(Door::Opened, Door::Closed)
//         .ToFsm();
//
// A handler may take the machine, to dispatch further events, and the event: `(fsm, event)`, `(fsm)` or `()`.
// It may return nothing: the state then has no scope. What it refers to must outlive the machine, as the
// context that owns it does.
template <class State>
class FsmBuilder {
public:
    explicit FsmBuilder(State initial) : _fsm(std::make_shared<Fsm>(static_cast<int>(initial))) {}

    // A second row for the same state and event throws.
    template <class E, class F>
    FsmBuilder& On(State from, State to, F handler) {
        _fsm->Add(static_cast<int>(from), typeid(E), static_cast<int>(to), Adapt<E>(std::move(handler)));
        return *this;
    }
    template <class E>
    FsmBuilder& On(State from, State to) {
        return On<E>(from, to, [] {});
    }
    std::shared_ptr<const Fsm> ToFsm() { return std::move(_fsm); }

private:
    template <class E, class F>
    static Fsm::Handler Adapt(F handler) {
        return [handler = std::move(handler)](IFsmEventDispatcher& fsm,
                                              const IFsmEvent& event) -> std::shared_ptr<IDisposable> {
            auto open = [&]() -> decltype(auto) {
                if constexpr (std::invocable<const F&, IFsmEventDispatcher&, const E&>) {
                    return handler(fsm, static_cast<const E&>(event));
                } else if constexpr (std::invocable<const F&, IFsmEventDispatcher&>) {
                    return handler(fsm);
                } else {
                    return handler();
                }
            };
            if constexpr (std::is_void_v<decltype(open())>) {
                open();
                return nullptr;
            } else {
                return open();
            }
        };
    }

    std::shared_ptr<Fsm> _fsm;
};

}  // namespace framework
