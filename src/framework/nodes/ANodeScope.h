#pragma once
#include "framework/lifetime/ADisposable.h"
#include "framework/nodes/IContext.h"
#include "framework/operations/IOperation.h"
#include "framework/operations/OperationBuilder.h"

namespace framework {

// The lifetime of a screen, a state or a feature: whatever is added ends with it, newest first. Every call
// returns the scope, so that a state can be written in one go:
//
//     return Make<NodeScope>()
//         ->AddCtxNode(Make<ShopCtx>(game))
//         ->AddOp(game.StartWaitAct([&fsm] { fsm.Dispatch(Close()); }, 3.0f))
//         ->OnFinish([this] { HideSpinner(); });
class ANodeScope : public ADisposable {
public:
    using Ptr = std::shared_ptr<ANodeScope>;

    // Owns the context and the node that it makes; the node ends first.
    Ptr AddCtxNode(std::shared_ptr<INodeContext> context);
    // A child that comes too late, after the scope has ended, is disposed at once. So are operations.
    Ptr AddChild(std::shared_ptr<IDisposable> child);
    Ptr AddOp(std::shared_ptr<IDisposable> operation) { return AddChild(std::move(operation)); }
    template <class... Args>
    Ptr AddOp(const Lent<IOperation<Args...>>& operation,
              std::type_identity_t<Callback<void(Args...)>> onNext) {
        if (operation && !IsDisposed()) operation.Get()->SetOnNext(std::move(onNext));
        return AddChild(operation);
    }
    Ptr StartOperation(std::shared_ptr<IComplexOperation> operation, Action onCompleted = nullptr);
    Ptr StartOperation(std::shared_ptr<IConditionalOperation> operation,
                       Callback<void(bool)> onCompleted = nullptr);
    Ptr StartOperation(const ComplexOperationBuilder& operation, Action onCompleted = nullptr);
    Ptr StartOperation(const ConditionalOperationBuilder& operation,
                       Callback<void(bool)> onCompleted = nullptr);

    // Runs now.
    Ptr Invoke(Action action);
    // Runs now, unless the scope has ended.
    Ptr Invoke(Callback<void(ANodeScope&)> action);
    // Runs first when the scope ends.
    Ptr OnFinish(Action action);

protected:
    ANodeScope() = default;
    // A scope with a plain reference to its context keeps the context's memory.
    explicit ANodeScope(IContext& context) : _context(Self(&context)) {}

private:
    std::shared_ptr<IContext> _context;
};

// A scope without code of its own.
class NodeScope final : public ANodeScope {
public:
    NodeScope() = default;
};

}  // namespace framework
