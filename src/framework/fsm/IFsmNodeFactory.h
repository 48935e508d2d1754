#pragma once
#include "framework/fsm/FsmNode.h"

namespace framework {

// Makes running state machines.
class IFsmNodeFactory {
public:
    virtual ~IFsmNodeFactory() = default;
    // `parent` is the machine that this one lives in, or null.
    virtual std::shared_ptr<FsmNode> CreateFsmNode(IFsmEventDispatcher* parent) = 0;
};

}  // namespace framework
