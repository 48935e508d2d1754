/*
 * Wraps plain functions and complex operations as conditional operations, the one kind of step
 * that the sequential and parallel operations run. The argument of MakeStep decides the wrapper,
 * and disposing a wrapper also disposes what it started or holds.
 */
#include "framework/operations/Step.h"

#include "framework/lifetime/Make.h"
#include "framework/lifetime/Owned.h"
#include "framework/operations/AOperation.h"

namespace framework::detail {
namespace {

class FunctionStep final : public AOperation, public virtual IConditionalOperation {
public:
    explicit FunctionStep(StepStart start) : _start(std::move(start)) {}

    void Invoke(StepDone onCompleted) override {
        _made = Owned(_start(onCompleted));
        // The function may answer before it returns, and that answer may dispose this step while
        // _made is still empty. OnDispose then had nothing to end, so the result is disposed here.
        if (IsDisposed()) _made.Dispose();  // it ended while it was starting
    }

private:
    void OnDispose() override { _made.Dispose(); }

    StepStart _start;
    Owned _made;
};

class ComplexStep final : public AOperation, public virtual IConditionalOperation {
public:
    ComplexStep(std::shared_ptr<IComplexOperation> operation, bool neutral)
        : _operation(std::move(operation)), _neutral(neutral) {}

    void Invoke(StepDone onCompleted) override {
        _operation->Invoke([onCompleted, neutral = _neutral] { onCompleted(neutral); });
    }

private:
    void OnDispose() override { _operation->Dispose(); }

    std::shared_ptr<IComplexOperation> _operation;
    bool _neutral;
};

}  // namespace

std::shared_ptr<IConditionalOperation> MakeStep(StepStart start) {
    return Make<FunctionStep>(std::move(start));
}

std::shared_ptr<IConditionalOperation> MakeStep(std::shared_ptr<IComplexOperation> operation, bool neutral) {
    // Null is passed on, so that the operation skips the step.
    return operation ? Make<ComplexStep>(std::move(operation), neutral) : nullptr;
}

}  // namespace framework::detail
