/*
 * Builds all steps before it invokes the first, then marks each as it completes until the plan's
 * condition holds, calls back and disposes itself together with every step.
 */
#include "framework/operations/ParallelOperation.h"

#include <algorithm>

#include "framework/lifetime/Make.h"

namespace framework::detail {

void ParallelOperation::Invoke(Action onCompleted) {
    const auto self = Self(this);
    _onCompleted = std::move(onCompleted);
    // Taken out of the plan, since a builder that disposes this operation clears _plan.steps
    // during the loop.
    for (const auto& build : std::exchange(_plan.steps, {})) {
        auto step = build();
        if (!step) continue;
        if (IsDisposed()) return step->Dispose();  // by the code that built the step
        _running.push_back({std::move(step)});
    }
    // A step that completes at once may end the operation, which empties _running; the size check
    // then stops the loop.
    for (std::size_t i = 0; i < _running.size(); ++i) {
        const auto step = _running[i].step;
        step->Invoke([self, i](bool) { self->OnStepCompleted(i); });
    }
}

void ParallelOperation::OnStepCompleted(std::size_t index) {
    if (IsDisposed()) return;
    _running[index].completed = true;
    if (_plan.waitAll && !std::ranges::all_of(_running, &Running::completed)) return;
    // Called through a copy, because the callback may dispose this operation and so reset
    // _onCompleted.
    if (const auto done = _onCompleted) done();
    Dispose();
}

void ParallelOperation::OnDispose() {
    for (auto& running : std::exchange(_running, {})) running.step->Dispose();
    _plan.steps.clear();
    _onCompleted = nullptr;
}

}  // namespace framework::detail
