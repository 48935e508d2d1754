#pragma once
#include <map>
#include <memory>
#include <typeindex>

#include "framework/fsm/FsmEvent.h"

namespace framework {

// The table of a state machine, made by FsmBuilder and shared by all machines that follow it.
class Fsm {
public:
    // Opens the scope of the state that an event leads to; null when it has none.
    using Handler = Callback<std::shared_ptr<IDisposable>(IFsmEventDispatcher&, const IFsmEvent&)>;
    struct Transition {
        int target;
        Handler handler;
    };

    explicit Fsm(int initial) : _initial(initial) {}
    void Add(int state, std::type_index event, int target, Handler handler);

    int Initial() const { return _initial; }
    // Events are told apart by their exact class. Null when the state doesn't take this one.
    const Transition* Find(int state, const IFsmEvent& event) const;

private:
    int _initial;
    std::map<std::pair<int, std::type_index>, Transition> _transitions;
};

}  // namespace framework
