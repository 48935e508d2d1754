#include "framework/fsm/Fsm.h"

#include "framework/fsm/FsmBuilder.h"

namespace framework {

const Fsm::Transition* Fsm::Find(int state, const IFsmEvent& event) const {
    const auto at = _transitions.find({state, typeid(event)});
    return at == _transitions.end() ? nullptr : &at->second;
}

FsmBuilder::FsmBuilder(int initial) {
    _fsm->_initial = initial;
    InState(initial);
}

void FsmBuilder::InState(int state) {
    if (!_described.insert(state).second) throw engine::GameError("State is described twice");
    _state = state;
}

void FsmBuilder::On(std::type_index event, int target, Fsm::Handler handler) {
    const bool isNew = _fsm->_transitions.try_emplace({_state, event}, target, std::move(handler)).second;
    if (!isNew) throw engine::GameError("Event is declared twice for one state");
}

}  // namespace framework
