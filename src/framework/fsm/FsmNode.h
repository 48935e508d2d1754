#pragma once
#include "framework/fsm/Fsm.h"
#include "framework/nodes/Node.h"

namespace framework {

// A running state machine: a node whose scope is that of its state. It begins in the initial state, which
// has no scope. Events are judged by the state of the moment, which changes when the new scope opens.
class FsmNode final : public Node, public virtual IFsmEventDispatcher {
public:
    FsmNode(NodeUpdaterSrv& updater, std::shared_ptr<const Fsm> fsm, IFsmEventDispatcher* parent);

    // The present state, as the number of its enumerator.
    int FsmState() const { return _state; }
    IFsmEventDispatcher* Parent() const override { return _parent.Get(); }
    bool DispatchEvent(std::shared_ptr<const IFsmEvent> event) override;

private:
    bool TryOwn(const std::shared_ptr<const IFsmEvent>& event);

    std::shared_ptr<const Fsm> _fsm;
    Ref<IFsmEventDispatcher> _parent;
    int _state;
};

}  // namespace framework
