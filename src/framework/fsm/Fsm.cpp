#include "framework/fsm/Fsm.h"

namespace framework {

void Fsm::Add(int state, std::type_index event, int target, Handler handler) {
    const bool isNew =
        _transitions.try_emplace({state, event}, Transition{target, std::move(handler)}).second;
    if (!isNew) throw engine::GameError("Event is declared twice for one state");
}

const Fsm::Transition* Fsm::Find(int state, const IFsmEvent& event) const {
    const auto at = _transitions.find({state, typeid(event)});
    return at == _transitions.end() ? nullptr : &at->second;
}

}  // namespace framework
