#pragma once
#include <map>
#include <memory>
#include <set>
#include <typeindex>

#include "framework/fsm/FsmEvent.h"

namespace framework {

// The table of a state machine. Never changes, and is shared by all machines that follow it.
class Fsm {
public:
    // Builds the scope of the state that an event leads to; null when it needs none.
    using Handler = Callback<std::shared_ptr<IDisposable>(IFsmEventDispatcher&, const IFsmEvent&)>;
    struct Transition {
        int target;
        Handler handler;
    };

    int Initial() const { return _initial; }
    const Transition* Find(int state, const IFsmEvent& event) const;

private:
    friend class FsmBuilder;
    int _initial = 0;
    std::map<std::pair<int, std::type_index>, Transition> _transitions;
};

}  // namespace framework
