/*
 * Pins down which events a state machine accepts, when its state changes and how an event travels
 * along a chain of machines. Dispatch answers at once by the current state, but the switch itself
 * is a request that waits for the context's updater, so the tests call EndFrame before they look
 * for the new state. Machines are disposed by the tests, ahead of the root.
 */
#include <gmock/gmock.h>

#include "framework/TestContext.h"
#include "framework/fsm/AFsmNodeFactory.h"
#include "framework/fsm/FsmBuilder.h"
#include "framework/fsm/FsmNode.h"
#include "framework/fsm/MixedFsmNodeFactory.h"
#include "framework/nodes/ANodeScope.h"

namespace framework {
namespace {

enum class Door { Init, Closed, Open };

struct Close : AFsmEvent<Close> {};
struct Open : AFsmEvent<Open> {
    explicit Open(std::string b = "") : by(std::move(b)) {}
    std::string by;
};
struct Slam : AFsmEvent<Slam> {
    // The 10 ranks it above events that give no priority: below, a Slam beats an Open that was
    // dispatched earlier in the same frame.
    Slam() : AFsmEvent(FsmEventPropagation::Exact, 10) {}
};
struct Knock : AFsmEvent<Knock> {
    explicit Knock(FsmEventPropagation propagation) : AFsmEvent(propagation) {}
};

struct FsmTest : testing::Test {
    ~FsmTest() override { root->Dispose(); }

    // FsmNode is not typed by the enum of its table, so the caller must cast back to the enum the
    // table was built from.
    Door StateOf(const std::shared_ptr<FsmNode>& node) { return static_cast<Door>(node->FsmState()); }

    std::shared_ptr<TestContext> root = Make<TestContext>();
};

TEST_F(FsmTest, EventsAreJudgedByTheStateOfTheMomentWhichChangesAtTheEndOfTheFrame) {
    std::vector<std::string> log;
    auto fsm = FsmBuilder(Door::Init)
                   .On<Close>(Door::Init, Door::Closed)
                   .On<Open>(Door::Closed, Door::Open,
                             [&](IFsmEventDispatcher&, const Open& e) { log.push_back(e.by); })
                   .On<Slam>(Door::Closed, Door::Closed, [&] { log.push_back("slam"); })
                   .On<Close>(Door::Open, Door::Closed)
                   .ToFsm();
    auto door = root->NodeFactories().CreateFsmNode(fsm, nullptr);
    EXPECT_FALSE(door->Dispatch(Open("early")));
    EXPECT_TRUE(door->Dispatch(Close()));
    // Close has been accepted, but until the frame ends the state is still Init, which has no row
    // for Open.
    EXPECT_FALSE(door->Dispatch(Open("still too early")));
    EXPECT_EQ(StateOf(door), Door::Init);
    root->EndFrame();
    EXPECT_EQ(StateOf(door), Door::Closed);

    EXPECT_TRUE(door->Dispatch(Open("cat")));
    EXPECT_TRUE(door->Dispatch(Open("dog")));  // taken, but the first one wins
    root->EndFrame();
    EXPECT_EQ(StateOf(door), Door::Open);

    door->Dispatch(Close());
    root->EndFrame();
    // Builds a dispatcher from the machine and the arguments of Open, then calls it. The event is
    // accepted, yet "ghost" is not logged because Slam takes the frame.
    Open::DefaultDispatcher(*door, "ghost")();
    door->Dispatch(Slam());
    root->EndFrame();
    EXPECT_EQ(StateOf(door), Door::Closed);
    // Only the winning transition runs its callback, so "dog" is missing as well. Slam leads from
    // Closed to Closed and still counts as a transition.
    EXPECT_THAT(log, testing::ElementsAre("cat", "slam"));
    door->Dispose();
}

TEST_F(FsmTest, PropagationDecidesWhichMachinesOfAChainSwitch) {
    auto knocked = FsmBuilder(Door::Closed).On<Knock>(Door::Closed, Door::Open).ToFsm();
    auto deaf = FsmBuilder(Door::Closed).ToFsm();
    using enum FsmEventPropagation;
    // The hears flags say which machine has a row for Knock, the opens flags which one switches.
    // Exact concerns the inner machine alone. Bubbling prefers the inner and falls back to the
    // outer, Capturing the reverse, and All switches whichever can hear. If both hear, Bubbling
    // opens the inner one and Capturing the outer one.
    struct Case {
        FsmEventPropagation propagation;
        bool outerHears, innerHears;
        bool outerOpens, innerOpens;
    } cases[] = {
        {Exact, true, true, false, true},     {Exact, true, false, false, false},
        {Bubbling, true, true, false, true},  {Bubbling, true, false, true, false},
        {Capturing, true, true, true, false}, {Capturing, false, true, false, true},
        {All, true, true, true, true},        {All, true, false, true, false},
    };
    for (auto& c : cases) {
        auto outer = root->NodeFactories().CreateFsmNode(c.outerHears ? knocked : deaf, nullptr);
        auto inner = root->NodeFactories().CreateFsmNode(c.innerHears ? knocked : deaf, outer.get());
        // Dispatched at the inner machine, the event counts as taken if either machine switches.
        EXPECT_EQ(inner->Dispatch(Knock(c.propagation)), c.outerOpens || c.innerOpens);
        root->EndFrame();
        EXPECT_EQ(StateOf(outer) == Door::Open, c.outerOpens);
        EXPECT_EQ(StateOf(inner) == Door::Open, c.innerOpens);
        // The inner machine was given a bare pointer to the outer one, so it goes first.
        inner->Dispose();
        outer->Dispose();
    }
}

TEST_F(FsmTest, AMixedFactoryDrawsAnewForEachMachine) {
    struct Doors final : AFsmNodeFactory {
        Doors(IContext& context, Door state) : AFsmNodeFactory(context, FsmBuilder(state).ToFsm()) {}
        void OnCreateFsmNode(IFsmEventDispatcher&) override {}
    } closed(*root, Door::Closed), open(*root, Door::Open);
    FsmNodeFactoryCollection factories;
    // Weights of 3 and 1 give an open door in one draw of four, about 100 in 400. The standard
    // deviation is near 9, so the margin of 30 below is more than three of them.
    factories.Add(&closed, 3);
    factories.Add(&open, 1);
    engine::Random random(1);
    MixedFsmNodeFactory mixed(factories, random);
    const auto outer = closed.CreateFsmNode(nullptr);
    int opened = 0;
    for (int i = 0; i < 400; ++i) {
        const auto door = mixed.CreateFsmNode(outer.get());
        EXPECT_EQ(door->Parent(), outer.get());
        opened += StateOf(door) == Door::Open;
        door->Dispose();
    }
    outer->Dispose();
    EXPECT_NEAR(opened, 100, 30);
    // With no factories there is nothing to draw from, which is an error and not an empty result.
    EXPECT_THROW(MixedFsmNodeFactory({}, random).CreateFsmNode(nullptr), engine::GameError);
}

TEST_F(FsmTest, ATableThatContradictsItselfIsRefused) {
    auto builder = FsmBuilder(Door::Init).On<Close>(Door::Init, Door::Closed);
    // One state and event cannot lead to two targets. The refusal comes from On itself, before the
    // table is built.
    EXPECT_THROW(builder.On<Close>(Door::Init, Door::Open), engine::GameError);
}

}  // namespace
}  // namespace framework
