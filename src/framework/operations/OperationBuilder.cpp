/*
 * Turns the builder's choices into a plan and the plan into an operation. Complex and Conditional
 * fill in the plan, Loop amends it, and each Build hands a copy to a new operation, so running one
 * uses up nothing of the builder's. Unsupported combinations throw from Loop or Build, not when
 * the builder is made.
 */
#include "framework/operations/OperationBuilder.h"

#include "framework/lifetime/Make.h"
#include "framework/operations/ParallelOperation.h"
#include "framework/operations/SequentialOperation.h"

namespace framework {

ComplexOperationBuilder OperationBuilder::Complex(OperationExecutionBehaviour execution,
                                                  ParallelOperationBehaviour parallel) {
    detail::OperationPlan plan;
    plan.execution = execution;
    plan.waitAll = parallel == ParallelOperationBehaviour::All;
    return ComplexOperationBuilder(std::move(plan));
}

ConditionalOperationBuilder OperationBuilder::Conditional(ConditionalOperationBehaviour behaviour,
                                                          OperationExecutionBehaviour execution) {
    detail::OperationPlan plan;
    plan.execution = execution;
    // Sequence: neutral is true and endsWith false, so the first no ends it and running through
    // answers yes. Selector is the reverse: the first yes ends it, running through answers no.
    plan.neutral = behaviour == ConditionalOperationBehaviour::Sequence;
    plan.endsWith = !plan.neutral;
    return ConditionalOperationBuilder(std::move(plan));
}

namespace detail {

void OperationPlan::Loop(int times, bool infinite) {
    if (execution != OperationExecutionBehaviour::Sequential) {
        throw engine::GameError("Loops is unsupported for parallel operations");
    }
    loopTimes = times;
    infiniteLoop = infinite;
}

// The pointer is never read; its type picks the overload that matches the builder.
std::shared_ptr<IComplexOperation> OperationPlan::Build(IComplexOperation*) const {
    if (execution == OperationExecutionBehaviour::Parallel) return Make<ParallelOperation>(*this);
    return Make<SequentialOperation>(*this);
}

std::shared_ptr<IConditionalOperation> OperationPlan::Build(IConditionalOperation*) const {
    if (execution == OperationExecutionBehaviour::Parallel) {
        throw engine::GameError("Parallel conditional operations are not implemented");
    }
    return Make<SequentialOperation>(*this);
}

}  // namespace detail
}  // namespace framework
