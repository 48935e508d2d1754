#pragma once
#include "framework/operations/AOperation.h"
#include "framework/operations/OperationBuilder.h"

namespace framework::detail {

// Runs its steps one after another, complex and conditional ones alike.
class SequentialOperation final : public AOperation,
                                  public virtual IComplexOperation,
                                  public virtual IConditionalOperation {
public:
    explicit SequentialOperation(OperationPlan plan) : _plan(std::move(plan)) {}

    void Invoke(Action onCompleted) override;
    void Invoke(StepDone onCompleted) override;

private:
    void OnDispose() override;
    void Advance(bool answer);
    bool StartNextStep();
    void Complete(bool answer);

    OperationPlan _plan;
    StepDone _onCompleted;
    std::shared_ptr<IConditionalOperation> _step;
    std::size_t _next = 0;
    int _pass = 1;
    int _started = 0;  // steps so far: the late answer of an ended one is not that of the present one
    bool _answer = false, _answered = false;
    bool _running = false;
};

}  // namespace framework::detail
