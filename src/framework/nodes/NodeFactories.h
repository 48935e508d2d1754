#pragma once
#include "framework/lifetime/Ref.h"
#include "framework/nodes/INode.h"

namespace framework {

class Fsm;
class IFsmEventDispatcher;
class IFsmNode;
class NodeUpdaterSrv;

// Makes nodes. Every context hands it on to the contexts opened on it.
class INodeFactories : public virtual IDisposable {
public:
    // `firstScope` opens at the end of the frame.
    virtual std::shared_ptr<INode> CreateNode(CreateScope firstScope) = 0;
    // Events that the machine doesn't take go to `parent`, if their propagation says so; it may be null.
    virtual std::shared_ptr<IFsmNode> CreateFsmNode(std::shared_ptr<const Fsm> fsm,
                                                    IFsmEventDispatcher* parent) = 0;
};

// One exists; the root context owns it.
class NodeFactories final : public virtual INodeFactories {
public:
    explicit NodeFactories(NodeUpdaterSrv& updater);

    std::shared_ptr<INode> CreateNode(CreateScope firstScope) override;
    std::shared_ptr<IFsmNode> CreateFsmNode(std::shared_ptr<const Fsm> fsm,
                                            IFsmEventDispatcher* parent) override;
    void Dispose() override { _updater = nullptr; }

private:
    Ref<NodeUpdaterSrv> _updater;
};

}  // namespace framework
