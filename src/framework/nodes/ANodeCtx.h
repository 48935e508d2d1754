#pragma once
#include "framework/nodes/ANodeFactory.h"
#include "framework/nodes/ASimpleNodeCtx.h"

namespace framework {

// Base of contexts whose node comes from a factory; most dialogs need only an ASimpleNodeCtx.
class ANodeCtx : public ASimpleNodeCtx {
public:
    std::shared_ptr<INode> CreateCtxNode() override { return NodeFactory().CreateNode(nullptr); }

protected:
    using ASimpleNodeCtx::ASimpleNodeCtx;
    virtual INodeFactory& NodeFactory() = 0;
};

}  // namespace framework
