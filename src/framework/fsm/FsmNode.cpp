#include "framework/fsm/FsmNode.h"

namespace framework {

FsmNode::FsmNode(NodeUpdaterSrv& updater, std::shared_ptr<const Fsm> fsm, IFsmEventDispatcher* parent)
    : Node(updater), _fsm(std::move(fsm)), _state(_fsm->Initial()) {
    if (parent) _parent = Ref<IFsmEventDispatcher>(parent);
}

bool FsmNode::DispatchEvent(std::shared_ptr<const IFsmEvent> event) {
    auto* parent = Parent();
    if (!parent) return TryOwn(event);
    switch (event->Propagation()) {
        case FsmEventPropagation::Exact: return TryOwn(event);
        case FsmEventPropagation::Bubbling: return TryOwn(event) || parent->DispatchEvent(event);
        case FsmEventPropagation::Capturing: return parent->DispatchEvent(event) || TryOwn(event);
        case FsmEventPropagation::All: break;
    }
    const bool own = TryOwn(event);
    return parent->DispatchEvent(event) || own;
}

bool FsmNode::TryOwn(const std::shared_ptr<const IFsmEvent>& event) {
    const auto* transition = _fsm->Find(_state, *event);
    if (!transition) return false;
    PushNextScope(
        [this, transition, event] {
            _state = transition->target;
            return transition->handler(*this, *event);
        },
        event->Priority());
    return true;
}

}  // namespace framework
