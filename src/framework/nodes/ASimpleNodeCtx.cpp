/*
 * Keeps the parent's memory through Self, so the parent must come from Make; the factories are
 * only linked.
 */
#include "framework/nodes/ASimpleNodeCtx.h"

#include "framework/nodes/NodeFactories.h"

namespace framework {

ASimpleNodeCtx::ASimpleNodeCtx(IContext& parent)
    : _parent(Self(&parent)), _nodeFactories(&parent.NodeFactories()) {}

}  // namespace framework
