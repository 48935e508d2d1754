/*
 * Creates a node without a scope, then has InitNode ask for the first one.
 */
#include "framework/nodes/ANodeFactory.h"

#include "framework/nodes/NodeFactories.h"

namespace framework {

std::shared_ptr<Node> ANodeFactory::CreateNode(IFsmEventDispatcher* parent) {
    auto node = _context.NodeFactories().CreateNode(nullptr);
    InitNode(*node, parent);
    return node;
}

}  // namespace framework
