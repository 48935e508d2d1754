#include "framework/fsm/AFsmNodeFactory.h"

#include "framework/nodes/NodeFactories.h"

namespace framework {

AFsmNodeFactory::AFsmNodeFactory(IContext& context, std::shared_ptr<const Fsm> fsm)
    : _context(context), _fsm(std::move(fsm)) {}

std::shared_ptr<FsmNode> AFsmNodeFactory::CreateFsmNode(IFsmEventDispatcher* parent) {
    auto node = _context.NodeFactories().CreateFsmNode(_fsm, parent);
    OnCreateFsmNode(*node);
    return node;
}

}  // namespace framework
