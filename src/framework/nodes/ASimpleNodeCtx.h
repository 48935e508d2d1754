#pragma once
#include "framework/lifetime/ADisposable.h"
#include "framework/nodes/IContext.h"

namespace framework {

// Base of contexts that make their node themselves. A plain reference to the parent is safe in fields.
class ASimpleNodeCtx : public ADisposable, public virtual INodeContext {
public:
    framework::NodeFactories& NodeFactories() const override { return *_nodeFactories; }

protected:
    explicit ASimpleNodeCtx(IContext& parent);

private:
    std::shared_ptr<IContext> _parent;
    Ref<framework::NodeFactories> _nodeFactories;
};

}  // namespace framework
