#pragma once
#include "framework/lifetime/Ref.h"
#include "framework/nodes/Node.h"

namespace framework {

class Fsm;
class IFsmEventDispatcher;
class FsmNode;
class NodeUpdaterSrv;

// Makes nodes. One exists: the root context owns it, and every context hands it on to those opened on it.
class NodeFactories final : public virtual IDisposable {
public:
    explicit NodeFactories(NodeUpdaterSrv& updater);

    // `firstScope` opens at the end of the frame.
    std::shared_ptr<Node> CreateNode(CreateScope firstScope);
    // Events that the machine doesn't take go to `parent`, if their propagation says so; it may be null.
    std::shared_ptr<FsmNode> CreateFsmNode(std::shared_ptr<const Fsm> fsm, IFsmEventDispatcher* parent);
    void Dispose() override { _updater = nullptr; }

private:
    Ref<NodeUpdaterSrv> _updater;
};

}  // namespace framework
