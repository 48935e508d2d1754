#pragma once
#include "framework/nodes/IContext.h"

namespace framework {

class IFsmEventDispatcher;

class INodeFactory {
public:
    virtual ~INodeFactory() = default;
    // `parent` is the machine that the node lives in, or null.
    virtual std::shared_ptr<INode> CreateNode(IFsmEventDispatcher* parent) = 0;
};

// Makes plain nodes of one kind; a member of its context.
class ANodeFactory : public INodeFactory {
public:
    std::shared_ptr<INode> CreateNode(IFsmEventDispatcher* parent) override;

protected:
    explicit ANodeFactory(IContext& context) : _context(context) {}
    // Asks the new node for its first scope.
    virtual void InitNode(ISelectorTarget& node, IFsmEventDispatcher* parent) = 0;

private:
    IContext& _context;
};

}  // namespace framework
