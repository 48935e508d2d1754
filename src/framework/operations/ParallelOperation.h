#pragma once
#include "framework/operations/AOperation.h"
#include "framework/operations/OperationBuilder.h"

namespace framework::detail {

// Runs its steps all at once. Without steps it never ends by itself.
class ParallelOperation final : public AOperation, public virtual IComplexOperation {
public:
    explicit ParallelOperation(OperationPlan plan) : _plan(std::move(plan)) {}

    void Invoke(Action onCompleted) override;

private:
    struct Running {
        std::shared_ptr<IConditionalOperation> step;
        bool completed = false;
    };

    void OnDispose() override;
    void OnStepCompleted(std::size_t index);

    OperationPlan _plan;
    std::vector<Running> _running;
    Action _onCompleted;
};

}  // namespace framework::detail
