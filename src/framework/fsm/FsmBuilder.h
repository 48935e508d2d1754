#pragma once
#include "framework/fsm/Fsm.h"

namespace framework {

// Writes a state machine down as a table: in a state, on an event, to a state, with its scope:
//
//     FsmBuilder::InitialState(Door::Init)
//         .On<Close>(Door::Closed)
//         .InState(Door::Closed)
//         .On<Open>(Door::Opened, [this] { return Make<HallScope>(_hall); })
//         .InState(Door::Opened)
//         .On<Close>(Door::Closed)
//         .ToFsm();
//
// A handler may take the machine, to dispatch further events, and the event: `(fsm, event)`, `(fsm)` or `()`.
// The machine's parent and owner outlive it, so handlers capture references to them.
class FsmBuilder {
public:
    template <class State>
    class Transitions;

    template <class State>
    static Transitions<State> InitialState(State state) {
        return Transitions<State>(state);
    }

private:
    explicit FsmBuilder(int initial);
    void InState(int state);
    void On(std::type_index event, int target, Fsm::Handler handler);

    std::shared_ptr<Fsm> _fsm = std::make_shared<Fsm>();
    std::set<int> _described;
    int _state = 0;
};

template <class State>
class FsmBuilder::Transitions {
public:
    // One event leads to one state; a second row for the same state and event throws.
    template <class E, class F>
    Transitions& On(State target, F handler) {
        _builder.On(typeid(E), static_cast<int>(target), Adapt<E>(std::move(handler)));
        return *this;
    }
    template <class E>
    Transitions& On(State target) {
        return On<E>(target, [] {});
    }
    // The rows that follow are about this state. A state is described once.
    Transitions& InState(State state) {
        _builder.InState(static_cast<int>(state));
        return *this;
    }
    std::shared_ptr<const Fsm> ToFsm() { return std::move(_builder._fsm); }

private:
    friend class FsmBuilder;
    explicit Transitions(State initial) : _builder(static_cast<int>(initial)) {}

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

    FsmBuilder _builder;
};

}  // namespace framework
