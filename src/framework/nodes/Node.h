#pragma once
#include "framework/lifetime/ADisposable.h"
#include "framework/nodes/ISelectorTarget.h"
#include "framework/nodes/NodeUpdaterSrv.h"

namespace framework {

// A place in the tree of the game that is in one scope at a time: the unit of lifetime of a screen or state.
// Its owner is the scope or context that it belongs to; it owns its current scope.
class Node : public ADisposable, public virtual ISelectorTarget {
public:
    // The first scope, when given, opens at the end of the frame.
    explicit Node(NodeUpdaterSrv& updater, CreateScope firstScope = nullptr);

    Ref<IDisposable> CurrentScope() const { return _scope; }
    void PushNextScope(CreateScope scopeFactory, int priority) override;

protected:
    void OnDispose() override;

private:
    void ApplyNextScope();
    void EndScope();
    bool IsClosed() const { return _closed || IsDisposed(); }

    Ref<NodeUpdaterSrv> _updater;
    Action _apply;  // made once: a burst of requests costs nothing
    std::shared_ptr<IDisposable> _scope;
    CreateScope _next;
    int _priority = -1;  // of the pending request
    bool _isPending = false;
    bool _closed = false;
};

}  // namespace framework
