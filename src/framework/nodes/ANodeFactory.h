#pragma once
#include "framework/nodes/IContext.h"

namespace framework {

class IFsmEventDispatcher;

// Makes plain nodes of one kind; a member of its context.
class ANodeFactory {
public:
    virtual ~ANodeFactory() = default;
    // `parent` is the machine that the node lives in, or null.
    std::shared_ptr<Node> CreateNode(IFsmEventDispatcher* parent);

protected:
    explicit ANodeFactory(IContext& context) : _context(context) {}
    // Asks the new node for its first scope.
    virtual void InitNode(ISelectorTarget& node, IFsmEventDispatcher* parent) = 0;

private:
    IContext& _context;
};

}  // namespace framework
