/*
 * Fills a scope with contexts, children, operations and callbacks, and returns it for chaining.
 * What is added goes into the list of ADisposable, operations before they are invoked. The
 * returned pointer comes from Self, which throws unless Make made the scope.
 */
#include "framework/nodes/ANodeScope.h"

namespace framework {

ANodeScope::Ptr ANodeScope::AddCtxNode(std::shared_ptr<INodeContext> context) {
    if (!IsDisposed()) {
        // Taken before the move empties the pointer; the context must not be null.
        auto& added = *context;
        Add(std::move(context));
        Add(added.CreateCtxNode());
    }
    return Self(this);
}

ANodeScope::Ptr ANodeScope::AddChild(std::shared_ptr<IDisposable> child) {
    if (!IsDisposed()) {
        Add(std::move(child));
    } else if (child) {
        child->Dispose();
    }
    return Self(this);
}

ANodeScope::Ptr ANodeScope::StartOperation(std::shared_ptr<IComplexOperation> operation, Action onCompleted) {
    // Owned before it starts, so that it ends with the scope even if Invoke closes that at once.
    // On an ended scope AddChild has already disposed it, and it isn't started.
    AddChild(operation);
    if (!IsDisposed()) operation->Invoke(std::move(onCompleted));
    return Self(this);
}

ANodeScope::Ptr ANodeScope::StartOperation(std::shared_ptr<IConditionalOperation> operation,
                                           Callback<void(bool)> onCompleted) {
    AddChild(operation);
    if (!IsDisposed()) operation->Invoke(std::move(onCompleted));
    return Self(this);
}

ANodeScope::Ptr ANodeScope::StartOperation(const ComplexOperationBuilder& operation, Action onCompleted) {
    // An ended scope doesn't even build the operation.
    return IsDisposed() ? Self(this) : StartOperation(operation.Build(), std::move(onCompleted));
}

ANodeScope::Ptr ANodeScope::StartOperation(const ConditionalOperationBuilder& operation,
                                           Callback<void(bool)> onCompleted) {
    return IsDisposed() ? Self(this) : StartOperation(operation.Build(), std::move(onCompleted));
}

ANodeScope::Ptr ANodeScope::Invoke(Action action) {
    // Runs on an ended scope too, unlike the overload that receives the scope.
    action();
    return Self(this);
}

ANodeScope::Ptr ANodeScope::Invoke(Callback<void(ANodeScope&)> action) {
    if (!IsDisposed()) action(*this);
    return Self(this);
}

ANodeScope::Ptr ANodeScope::OnFinish(Action action) {
    // The scope holds the subscription to its own end; dropped, it would never run.
    Add(OnDisposeEvent(std::move(action)));
    return Self(this);
}

}  // namespace framework
