/*
 * Checks how operations made of steps run, finish and clean up. A step either ends when it returns
 * or takes a done callback and returns something to dispose. Sequences run their steps in turn,
 * parallel groups start them together and wait for all or any, and conditional operations stop at
 * the answer that decides. Wait stores the done callback until the test calls Finish, so the log
 * shows starts and disposals in order.
 */
#include <gmock/gmock.h>

#include "framework/lifetime/DeferredDisposable.h"
#include "framework/operations/OperationBuilder.h"

namespace framework {
namespace {

using testing::ElementsAre;
using enum OperationExecutionBehaviour;
using enum ParallelOperationBehaviour;

struct OperationTest : testing::Test {
    // A step that waits for Finish(name) and shows its disposal.
    auto Wait(std::string name) {
        return [this, name](Action done) {
            log += "+" + name;
            // A second run of the same step replaces the callback of the first, so Finish always
            // reaches the latest one.
            waiting[name] = done;
            return Make<DeferredDisposable>([this, name] { log += "-" + name; });
        };
    }
    auto Say(std::string text) {
        return [this, text] { log += text; };
    }
    void Finish(const std::string& name) { waiting.at(name)(); }

    std::string log;
    std::map<std::string, Action> waiting;
};

TEST_F(OperationTest, ASequenceDisposesEachStepBeforeItBuildsTheNext) {
    // Loop(2) means two runs in all. Say ends at once, so a single Finish("a") writes "-a!+b".
    auto operation = OperationBuilder::Complex().Add(Wait("a")).Add(Say("!")).Add(Wait("b")).Loop(2).Build();
    operation->Invoke(Say("."));
    for (auto* name : {"a", "b", "a"}) Finish(name);
    EXPECT_EQ(log, "+a-a!+b-b+a-a!+b");
    Finish("a");  // the late answer of a step that has ended
    Finish("b");
    EXPECT_EQ(log, "+a-a!+b-b+a-a!+b-b.");
    EXPECT_TRUE(operation->IsDisposed());
}

TEST_F(OperationTest, HowOftenASequenceRuns) {
    // Counts below 1 still give one run. In the last case the steps end immediately, so a sequence
    // that called itself for each run would nest 50000 deep.
    for (auto [times, runs] : {std::pair{-1, 1}, {0, 1}, {1, 1}, {2, 2}, {50000, 50000}}) {
        int steps = 0, done = 0;
        auto step = [&] { ++steps; };
        OperationBuilder::Complex().Add(step).Loop(times).Build()->Invoke([&] { ++done; });
        EXPECT_EQ(steps, runs);
        EXPECT_EQ(done, 1);
    }
}

TEST_F(OperationTest, AnEmptySequenceEndsAtOnceEvenWhenItLoops) {
    OperationBuilder::Complex().Build()->Invoke(Say("a"));
    // Nothing in this loop could ever wait, so repeating it would never return.
    OperationBuilder::Complex().InfiniteLoop().Build()->Invoke(Say("b"));
    EXPECT_EQ(log, "ab");
    // With no steps there is no ending to react to, so a parallel group stays open until somebody
    // disposes it.
    auto parallel = OperationBuilder::Complex(Parallel).Build();
    parallel->Invoke(Say("never"));
    EXPECT_FALSE(parallel->IsDisposed());
    parallel->Dispose();
    EXPECT_EQ(log, "ab");
    EXPECT_THROW(OperationBuilder::Complex(Parallel).Loop(2), engine::GameError);
}

TEST_F(OperationTest, AParallelGroupKeepsItsStepsToTheEnd) {
    // Takes no done callback and so counts as finished at once, but what it returns is kept until
    // the group ends.
    auto marker = [this] { return Make<DeferredDisposable>(Say("-marker")); };
    OperationBuilder::Complex(Parallel, All)
        .Add(marker)
        .Add(Wait("a"))
        .Add(Wait("b"))
        .Build()
        ->Invoke(Say("."));
    Finish("b");
    Finish("a");
    // Finishing b alone ends nothing. After a the group reports first and then disposes its steps
    // in the order they were added, not the order they finished.
    EXPECT_EQ(log, "+a+b.-marker-a-b");

    log.clear();
    auto nested = OperationBuilder::Complex().Add(Wait("c"));
    OperationBuilder::Complex(Parallel, Any)
        .Add(nested)
        .Add(Say("now"))
        .Add(Wait("never"))
        .Build()
        ->Invoke(Say("."));
    // "now" ends at once and decides the group, so the third step is not even started and c is
    // disposed unfinished.
    EXPECT_EQ(log, "+cnow.-c");
}

TEST_F(OperationTest, ABoundCallbackIsAStepThatEndsAtOnce) {
    const auto owner = Make<DeferredDisposable>(nullptr);
    OperationBuilder::Complex().Add(Bound(owner.get(), Say("step"))).Build()->Invoke(Say("."));
    EXPECT_EQ(log, "step.");
}

TEST_F(OperationTest, AnOperationMayBeDisposedByItsOwnStep) {
    std::shared_ptr<IComplexOperation> operation;
    auto suicidal = [&](Action done) {
        operation->Dispose();
        operation = nullptr;
        // Drained here so that the operation is released while its own step is still on the stack.
        engine::DeferredRelease::Get().Drain();
        // Answers an operation that has already ended; neither the next step nor the final
        // callback may run.
        done();
        // Nobody is left to keep this, so it is disposed as soon as it is returned.
        return Make<DeferredDisposable>(Say("-made"));
    };
    operation = OperationBuilder::Complex().Add(suicidal).Add(Say("never")).Build();
    operation->Invoke(Say("never"));
    EXPECT_EQ(log, "-made");
}

TEST_F(OperationTest, AStepWhoseBuilderEndsTheOperationIsNotRun) {
    for (auto execution : {Sequential, Parallel}) {
        std::shared_ptr<IComplexOperation> operation, step;
        operation = OperationBuilder::Complex(execution)
                        .Add([&] {
                            // The operation ends while the step is still being built. The step
                            // that is then returned must be disposed without being invoked.
                            operation->Dispose();
                            return step = OperationBuilder::Complex().Add(Say("never")).Build();
                        })
                        .Build();
        operation->Invoke(Say("never"));
        EXPECT_EQ(log, "");
        EXPECT_TRUE(step->IsDisposed());
    }
}

TEST_F(OperationTest, ConditionalOperationsStopAtTheDecidingAnswer) {
    using enum ConditionalOperationBehaviour;
    // Selector stops at the first true and Sequence at the first false. With no deciding answer
    // Selector gives false and Sequence true, which also holds for empty lists. {true, true} with
    // two loops asks 2 * 2 = 4 times.
    struct Case {
        ConditionalOperationBehaviour behaviour;
        std::vector<bool> answers;
        int loops;
        int runs;
        bool result;
    } cases[] = {{Selector, {false, true, false}, 0, 2, true},
                 {Selector, {false, false}, 0, 2, false},
                 {Selector, {}, 0, 0, false},
                 {Sequence, {true, false, true}, 0, 2, false},
                 {Sequence, {true, true}, 2, 4, true},
                 {Sequence, {}, 0, 0, true}};
    for (auto& c : cases) {
        int runs = 0;
        // Stays empty if the callback is not called, so a missing answer is not mistaken for an
        // expected false.
        std::optional<bool> result;
        auto builder = OperationBuilder::Conditional(c.behaviour).Loop(c.loops);
        builder.Add([] {}).Add(OperationBuilder::Complex().Add([] {}));  // these never decide
        // The comma counts the run and then returns the answer; returning a bool is what lets a
        // step decide.
        for (bool answer : c.answers) builder.Add([&runs, answer] { return ++runs, answer; });
        builder.Build()->Invoke([&](bool answer) { result = answer; });
        EXPECT_EQ(runs, c.runs);
        EXPECT_EQ(result, c.result);
    }
}

}  // namespace
}  // namespace framework
