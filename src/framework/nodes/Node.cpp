#include "framework/nodes/Node.h"

#include "engine/core/Guard.h"
#include "engine/core/Log.h"

namespace framework {

Node::Node(NodeUpdaterSrv& updater, CreateScope firstScope)
    : _updater(&updater), _apply(Bound(this, [this] { ApplyNextScope(); })) {
    if (firstScope) Node::PushNextScope(std::move(firstScope), 0);
}

void Node::PushNextScope(CreateScope scopeFactory, int priority) {
    if (IsClosed() || (_isPending && _priority >= 0 && _priority >= priority)) return;
    if (!_isPending) _updater->PushAction(_apply);
    _isPending = true;
    _next = std::move(scopeFactory);
    _priority = priority;
}

void Node::ApplyNextScope() {
    if (IsClosed()) return;
    const auto factory = _next;
    EndScope();  // what the old scope asks for while it ends is measured against this request, then dropped
    _next = nullptr;
    _isPending = false;
    if (IsClosed()) return;  // the old scope took the node with it
    if (!factory) {
        engine::Log::Error("Node Scope Factory is null!");
        Dispose();
        return;
    }
    auto scope = factory();
    if (!IsClosed()) {
        _scope = std::move(scope);
    } else if (scope) {
        scope->Dispose();  // the new scope closed the node while it was being built
    }
}

void Node::EndScope() {
    auto old = std::exchange(_scope, nullptr);
    if (!old) return;
    engine::Guard("scope disposal", [&] { old->Dispose(); });
    engine::DeferredRelease::Get().Keep(std::move(old));
}

void Node::OnDispose() {
    _closed = true;
    EndScope();
    _next = nullptr;
}

}  // namespace framework
