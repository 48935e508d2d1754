/*
 * Makes plain and machine nodes on one shared updater, which it links to without owning it.
 */
#include "framework/nodes/NodeFactories.h"

#include "framework/fsm/FsmNode.h"

namespace framework {

NodeFactories::NodeFactories(NodeUpdaterSrv& updater) : _updater(&updater) {}

std::shared_ptr<Node> NodeFactories::CreateNode(CreateScope firstScope) {
    // Dereferencing the link throws a GameError after Dispose or once the updater is released.
    return Make<Node>(*_updater, std::move(firstScope));
}

std::shared_ptr<FsmNode> NodeFactories::CreateFsmNode(std::shared_ptr<const Fsm> fsm,
                                                      IFsmEventDispatcher* parent) {
    return Make<FsmNode>(*_updater, std::move(fsm), parent);
}

}  // namespace framework
