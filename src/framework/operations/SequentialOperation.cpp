/*
 * Drives the steps from one loop in Advance, which Invoke enters first. An answer that arrives
 * while the loop runs is picked up by its next turn; a later one enters the loop again.
 * StartNextStep disposes the previous step before it builds the next, and Complete calls back
 * before it disposes the operation.
 */
#include "framework/operations/SequentialOperation.h"

#include "framework/lifetime/Latch.h"
#include "framework/lifetime/Make.h"

namespace framework::detail {

void SequentialOperation::Invoke(Action onCompleted) {
    Invoke(StepDone([onCompleted = std::move(onCompleted)](bool) {
        if (onCompleted) onCompleted();
    }));
}

void SequentialOperation::Invoke(StepDone onCompleted) {
    _onCompleted = std::move(onCompleted);
    Advance(_plan.neutral);
}

// A step that answers at once only leaves its answer here: the calls don't nest, however long the loop.
void SequentialOperation::Advance(bool answer) {
    _answer = answer;
    _answered = true;
    if (_running) return;
    const auto self = Self(this);
    Latch latch(_running);
    while (!IsDisposed() && std::exchange(_answered, false)) {
        // A complex plan has no endsWith, which equals neither answer, so it completes only when
        // the steps run out.
        if (_answer == _plan.endsWith || !StartNextStep()) Complete(_answer);
    }
}

// False when there are no more steps.
bool SequentialOperation::StartNextStep() {
    if (auto ended = std::exchange(_step, nullptr)) ended->Dispose();
    // Disposing the old step may have ended the operation; true keeps Advance from completing it,
    // and its loop then stops.
    if (IsDisposed()) return true;
    if (_next == _plan.steps.size()) {
        // _pass starts at 1: with loopTimes 3 the tests are 2, 3 and 4 <= 3, giving three passes;
        // 0 or 1 gives one.
        const bool again = _plan.infiniteLoop || ++_pass <= _plan.loopTimes;
        if (!again || _plan.steps.empty()) return false;
        _next = 0;
    }
    const auto step = _plan.steps[_next++]();
    if (!step) {
        // A skipped step counts as answered and leaves the previous answer standing.
        _answered = true;
        return true;
    }
    if (IsDisposed()) {  // by the code that built the step
        step->Dispose();
        return true;
    }
    _step = step;
    step->Invoke([self = Self(this), number = ++_started](bool answer) {
        if (number == self->_started) self->Advance(answer);
    });
    return true;
}

void SequentialOperation::Complete(bool answer) {
    if (_onCompleted) _onCompleted(answer);
    Dispose();
}

void SequentialOperation::OnDispose() {
    if (auto ended = std::exchange(_step, nullptr)) ended->Dispose();
    _plan.steps.clear();
    _onCompleted = nullptr;
}

}  // namespace framework::detail
