#pragma once
#include "framework/fsm/AFsmNodeFactory.h"
#include "framework/nodes/ASimpleNodeCtx.h"

namespace framework {

class IFsmNodeContext : public virtual INodeContext {
public:
    virtual std::shared_ptr<FsmNode> CreateCtxFsmNode() = 0;
};

// Base of contexts whose state machine has a factory of its own. A small machine can also be written in the
// CreateCtxNode of an ASimpleNodeCtx, as README.md shows.
class AFsmNodeCtx : public ASimpleNodeCtx, public virtual IFsmNodeContext {
public:
    std::shared_ptr<FsmNode> CreateCtxFsmNode() override { return FsmNodeFactory().CreateFsmNode(nullptr); }
    std::shared_ptr<Node> CreateCtxNode() override { return CreateCtxFsmNode(); }

protected:
    using ASimpleNodeCtx::ASimpleNodeCtx;
    virtual IFsmNodeFactory& FsmNodeFactory() = 0;
};

}  // namespace framework
