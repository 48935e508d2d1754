#pragma once
#include <concepts>

#include "framework/operations/IComplexOperation.h"

namespace framework::detail {

// Every step reports yes or no. One without an answer of its own reports the neutral one, which lets the
// operation go on.
using StepDone = Callback<void(bool)>;
// Builds a step when the operation reaches it; null skips it.
using StepFactory = Callback<std::shared_ptr<IConditionalOperation>()>;
// Starts a piece of the caller's code. What it returns ends with the step.
using StepStart = Callback<std::shared_ptr<IDisposable>(const StepDone&)>;

std::shared_ptr<IConditionalOperation> MakeStep(StepStart start);
std::shared_ptr<IConditionalOperation> MakeStep(std::shared_ptr<IComplexOperation> operation, bool neutral);

// Reads a function's signature as a step: it may take the callback that ends the step, with or without an
// answer, and return an answer, something to dispose with the step, or a whole operation.
template <class F>
StepFactory ToStep(F function, bool neutral) {
    constexpr bool answers = std::invocable<F&, StepDone>;
    constexpr bool ends = std::invocable<F&, Action>;
    if constexpr (answers || ends) {
        return [function, neutral] {
            return MakeStep(
                [function, neutral](const StepDone& done) mutable -> std::shared_ptr<IDisposable> {
                    auto run = [&]() -> decltype(auto) {
                        if constexpr (answers) {
                            return function(done);
                        } else {
                            return function(Action([done, neutral] { done(neutral); }));
                        }
                    };
                    if constexpr (std::is_void_v<decltype(run())>) {
                        run();
                        return nullptr;
                    } else {
                        return run();
                    }
                });
        };
    } else {
        using Result = std::invoke_result_t<F&>;
        if constexpr (std::convertible_to<Result, std::shared_ptr<IConditionalOperation>>) {
            return function;
        } else if constexpr (std::convertible_to<Result, std::shared_ptr<IComplexOperation>>) {
            return [function, neutral]() mutable { return MakeStep(function(), neutral); };
        } else {
            return [function, neutral] {
                return MakeStep([function, neutral](const StepDone& done) mutable {
                    std::shared_ptr<IDisposable> made;
                    bool answer = neutral;
                    if constexpr (std::same_as<Result, bool>) {
                        answer = function();
                    } else if constexpr (std::is_void_v<Result>) {
                        function();
                    } else {
                        made = function();
                    }
                    done(answer);
                    return made;
                });
            };
        }
    }
}

}  // namespace framework::detail
