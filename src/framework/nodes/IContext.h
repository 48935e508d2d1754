#pragma once
#include "framework/nodes/Node.h"

namespace framework {

class NodeFactories;

// A feature's services: the root of the game, a level, a dialog. Lives as long as its owner says; who was
// opened on it keeps its memory, so the way up stays open in late callbacks.
class IContext : public virtual IDisposable {
public:
    virtual framework::NodeFactories& NodeFactories() const = 0;
};

// A context that lives in scopes: whoever owns it also owns the one node that it makes.
class INodeContext : public virtual IContext {
public:
    virtual std::shared_ptr<Node> CreateCtxNode() = 0;
};

}  // namespace framework
