#pragma once
#include "framework/lifetime/ADisposable.h"
#include "framework/nodes/INode.h"
#include "framework/nodes/NodeUpdaterSrv.h"

namespace framework {

// The node itself. Its owner is the scope or context that it belongs to; it owns its current scope.
class Node : public ADisposable, public virtual INode {
public:
    // The first scope, when given, opens at the end of the frame.
    explicit Node(NodeUpdaterSrv& updater, CreateScope firstScope = nullptr);

    Ref<IDisposable> CurrentScope() const override { return _scope; }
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
