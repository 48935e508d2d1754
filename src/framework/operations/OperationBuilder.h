#pragma once
#include <optional>
#include <vector>

#include "framework/operations/Step.h"

namespace framework {

class OperationBuilder;

enum class OperationExecutionBehaviour {
    Sequential,  // one step after another; each is disposed before the next is built
    Parallel,    // all steps at once; all are disposed at the end
};
enum class ParallelOperationBehaviour {
    All,  // ends when every step has
    Any,  // ends with the first
};
enum class ConditionalOperationBehaviour {
    Selector,  // tries its steps until one answers yes
    Sequence,  // runs its steps while they answer yes
};

namespace detail {

struct OperationPlan {
    std::vector<StepFactory> steps;
    OperationExecutionBehaviour execution = OperationExecutionBehaviour::Sequential;
    bool waitAll = true;           // Parallel
    bool neutral = true;           // the answer of a step that has none, and of an operation that ran through
    std::optional<bool> endsWith;  // Sequential: the answer that ends it early
    int loopTimes = 0;
    bool infiniteLoop = false;

    void Loop(int times, bool infinite);
    std::shared_ptr<IComplexOperation> Build(IComplexOperation*) const;
    std::shared_ptr<IConditionalOperation> Build(IConditionalOperation*) const;
};

// Describes an operation; each Build makes a new one. Copies describe the same operation.
template <class TOperation>
class StepsBuilder {
public:
    // A step, as a function (see ToStep) or another builder, which is built anew each time.
    template <class F>
    StepsBuilder& Add(F step) {
        _plan->steps.push_back(ToStep(std::move(step), _plan->neutral));
        return *this;
    }
    template <class Other>
    StepsBuilder& Add(StepsBuilder<Other> nested) {
        return Add([nested] { return nested.Build(); });
    }
    // Fewer than two times means once. Parallel operations can't repeat: throws.
    StepsBuilder& Loop(int times) {
        _plan->Loop(times, false);
        return *this;
    }
    StepsBuilder& InfiniteLoop() {
        _plan->Loop(0, true);
        return *this;
    }
    std::shared_ptr<TOperation> Build() const { return _plan->Build(static_cast<TOperation*>(nullptr)); }

private:
    friend OperationBuilder;
    explicit StepsBuilder(OperationPlan plan) : _plan(std::make_shared<OperationPlan>(std::move(plan))) {}

    std::shared_ptr<OperationPlan> _plan;
};

}  // namespace detail

using ComplexOperationBuilder = detail::StepsBuilder<IComplexOperation>;
using ConditionalOperationBuilder = detail::StepsBuilder<IConditionalOperation>;

// Puts activities together from steps:
//
//     scope.StartOperation(OperationBuilder::Complex()
//                              .Add([=](Action done) { return game.StartWaitAct(done, 0.5f); })
//                              .Add([=] { Shoot(); })
//                              .Loop(3),
//                          [=] { fsm.Dispatch(Search()); });
class OperationBuilder {
public:
    static ComplexOperationBuilder Complex(
        OperationExecutionBehaviour execution = OperationExecutionBehaviour::Sequential,
        ParallelOperationBehaviour parallel = ParallelOperationBehaviour::All);
    // Parallel is declared but not available: Build throws.
    static ConditionalOperationBuilder Conditional(
        ConditionalOperationBehaviour behaviour,
        OperationExecutionBehaviour execution = OperationExecutionBehaviour::Sequential);
};

}  // namespace framework
