#pragma once
#include "framework/fsm/FsmBuilder.h"
#include "framework/fsm/IFsmNodeFactory.h"
#include "framework/nodes/IContext.h"

namespace framework {

// Makes the machines of one kind; a member of its context:
//
//     class DoorNodeFactory final : public AFsmNodeFactory {
//     public:
//         explicit DoorNodeFactory(DoorCtx& door)
//             : AFsmNodeFactory(door, FsmBuilder(Door::Init).On<Close>(Door::Init, Door::Closed).ToFsm()) {}
//
//     protected:
//         void OnCreateFsmNode(IFsmEventDispatcher& fsm) override { fsm.Dispatch(Close()); }
//     };
class AFsmNodeFactory : public IFsmNodeFactory {
public:
    std::shared_ptr<FsmNode> CreateFsmNode(IFsmEventDispatcher* parent) override;

protected:
    AFsmNodeFactory(IContext& context, std::shared_ptr<const Fsm> fsm);
    // The place for the first event, which leads out of the initial state.
    virtual void OnCreateFsmNode(IFsmEventDispatcher& fsm) = 0;

private:
    IContext& _context;
    std::shared_ptr<const Fsm> _fsm;
};

}  // namespace framework
