/*
 * Shows how a node changes its scope and how contexts share the life of their nodes. PushNextScope
 * only files a request; EndFrame on the root picks one for each node, ends the old scope and opens
 * the new one. Scopes made by Open log a plus when they open and a minus when they finish, so the
 * tests can read the order from the log.
 */
#include <gmock/gmock.h>

#include "framework/TestContext.h"
#include "framework/lifetime/DeferredDisposable.h"
#include "framework/nodes/ASimpleNodeCtx.h"
#include "framework/nodes/CtxNodeScope.h"
#include "framework/promises/Promise.h"

namespace framework {
namespace {

using testing::ElementsAre;

struct NodeTest : testing::Test {
    // Done in the destructor's body because log is declared after root and destroyed before it;
    // whatever root still owns can log its end here.
    ~NodeTest() override { root->Dispose(); }

    // Returns a factory, not a scope: the plus is written when the node calls it, the minus when
    // the scope it made finishes.
    CreateScope Open(std::string name) {
        return [this, name] {
            log.push_back("+" + name);
            return Make<NodeScope>()->OnFinish([this, name] { log.push_back("-" + name); });
        };
    }

    std::shared_ptr<TestContext> root = Make<TestContext>();
    std::vector<std::string> log;
};

TEST_F(NodeTest, OfTheRequestsOfAFrameTheHighestPriorityWinsAndAmongEqualOnesTheFirst) {
    // Scopes are named by their position, so "+1" is the second request. {0, 2, 1} opens it for
    // its priority. Of two requests at 0 the first is opened, but of two at -1 the later one.
    struct Case {
        std::vector<int> priorities;
        std::string opened;
    } cases[] = {{{0, 0}, "+0"}, {{0, 1}, "+1"}, {{1, 0}, "+0"}, {{-1, -1}, "+1"}, {{0, 2, 1}, "+1"}};
    for (auto& [priorities, opened] : cases) {
        log.clear();
        auto node = root->NodeFactories().CreateNode(nullptr);
        int index = 0;
        for (int priority : priorities) node->PushNextScope(Open(std::to_string(index++)), priority);
        EXPECT_FALSE(node->CurrentScope());
        root->EndFrame();
        EXPECT_THAT(log, ElementsAre(opened));
        EXPECT_TRUE(node->CurrentScope());
        node->Dispose();
    }
}

TEST_F(NodeTest, TheOldScopeEndsBeforeTheNewOneOpens) {
    auto node = root->NodeFactories().CreateNode(Open("a"));
    root->EndFrame();
    node->PushNextScope(Open("b"), 0);
    root->EndFrame();
    node->Dispose();
    // A disposed node accepts the call but never opens the scope, whatever its priority.
    node->PushNextScope(Open("c"), 9);
    root->EndFrame();
    EXPECT_THAT(log, ElementsAre("+a", "-a", "+b", "-b"));
}

TEST_F(NodeTest, RequestsOfAnEndingScopeAreDroppedThoseOfAnOpeningOneRunInTheSameFrame) {
    auto node = root->NodeFactories().CreateNode(nullptr);
    node->PushNextScope(
        [&] { return Make<NodeScope>()->OnFinish([&] { node->PushNextScope(Open("dropped"), 5); }); }, 0);
    root->EndFrame();
    node->PushNextScope(
        [&] {
            // Requested while "first" is being opened. That scope still opens, then makes way
            // within the same EndFrame, which is why one call logs three entries.
            node->PushNextScope(Open("next"), 0);
            return Open("first")();
        },
        0);
    root->EndFrame();
    EXPECT_THAT(log, ElementsAre("+first", "-first", "+next"));
    node->Dispose();
}

TEST_F(NodeTest, AFailingSwitchHoldsUpNoOther) {
    CapturedLog errors;
    auto failing = root->NodeFactories().CreateNode(
        []() -> std::shared_ptr<IDisposable> { throw engine::GameError("no scene"); });
    auto other = root->NodeFactories().CreateNode(Open("other"));
    root->EndFrame();
    // The second frame shows that a failed switch is not tried again: the error is logged only
    // once.
    root->EndFrame();
    EXPECT_THAT(log, ElementsAre("+other"));
    EXPECT_THAT(errors.lines, ElementsAre("scope switch: no scene"));
    EXPECT_FALSE(failing->IsDisposed());
    // The failure cost the node its scope but not its life, and a new request opens as usual.
    failing->PushNextScope(Open("recovered"), 0);
    root->EndFrame();
    EXPECT_THAT(log, ElementsAre("+other", "+recovered"));
    failing->Dispose();
    other->Dispose();
}

TEST_F(NodeTest, AScopeMayCloseItsOwnNodeWhileItOpensOrEnds) {
    auto opening = root->NodeFactories().CreateNode(nullptr);
    opening->PushNextScope(
        [&] {
            // The node ends before its scope exists. The scope returned afterwards has no node to
            // live in and is finished straight away.
            opening->Dispose();
            return Open("orphan")();
        },
        0);
    root->EndFrame();
    EXPECT_THAT(log, ElementsAre("+orphan", "-orphan"));

    log.clear();
    // Captured by reference, because the variable is assigned only after the lambda is made. That
    // works since the factory does not run before EndFrame.
    std::shared_ptr<Node> ending = root->NodeFactories().CreateNode(
        [&] { return Make<NodeScope>()->OnFinish([&] { ending->Dispose(); }); });
    root->EndFrame();
    // Making room for this scope ends the current one, which disposes the node, so the new scope
    // is not opened.
    ending->PushNextScope(Open("never"), 0);
    root->EndFrame();
    EXPECT_TRUE(log.empty());
}

struct Feature final : ASimpleNodeCtx {
    Feature(IContext& parent, std::vector<std::string>& l) : ASimpleNodeCtx(parent), log(l) {}
    std::shared_ptr<Node> CreateCtxNode() override {
        // The scope's callback uses the context through a bare this, which is why the context must
        // end after the node.
        return NodeFactories().CreateNode(
            [this] { return Make<NodeScope>()->OnFinish([this] { log.push_back("scope"); }); });
    }
    void OnDispose() override { log.push_back("context"); }
    std::vector<std::string>& log;
};

TEST_F(NodeTest, AContextEndsAfterItsNode) {
    auto scope = Make<CtxNodeScope>(Make<Feature>(*root, log));
    root->EndFrame();
    scope->Dispose();
    EXPECT_THAT(log, ElementsAre("scope", "context"));
    EXPECT_FALSE(scope->Ctx());
}

struct Dialog final : ASimpleNodeCtx {
    Dialog(IContext& parent, bool fails) : ASimpleNodeCtx(parent) {
        // Added before the constructor may throw, so a failed dialog already owns a node that must
        // not be left behind.
        Add(NodeFactories().CreateNode([] { return Make<NodeScope>(); }));
        if (fails) throw engine::GameError("no such dialog");
    }
    std::shared_ptr<Node> CreateCtxNode() override { return nullptr; }
    void Buy(const Promise<int>& paid, int& coins) {
        // Tied to the dialog, so it must not run once the dialog is disposed.
        paid.Then(*this, [](int) { FAIL() << "the dialog has gone"; });
        // Not tied to it: self keeps the object in memory after disposal, so that this, and
        // through it the parent's factories, can still be used when the payment arrives late.
        paid.Then([this, self = Self(this), &coins](int price) {
            EXPECT_TRUE(IsDisposed());
            EXPECT_TRUE(&NodeFactories());
            coins -= price;
        });
    }
};

TEST_F(NodeTest, AContinuationFindsItsContextAndTheWayUpAlthoughAllIsClosed) {
    const long before = IDisposable::LiveCount();
    int coins = 10;
    Pending<int> store;
    auto dialog = Make<Dialog>(*root, false);
    dialog->Buy(store, coins);
    dialog->Dispose();
    // With the test's own reference gone, the continuation's self carries the dialog through the
    // drain that follows.
    dialog = nullptr;
    root->EndFrame();
    store.Resolve(7);
    EXPECT_EQ(coins, 3);
    root->EndFrame();
    // Once the continuation has run it lets go of the dialog, and the count falls back after
    // another frame.
    EXPECT_EQ(IDisposable::LiveCount(), before);

    EXPECT_THROW(Make<Dialog>(*root, true), engine::GameError);
    root->EndFrame();
    EXPECT_EQ(IDisposable::LiveCount(), before);
}

TEST_F(NodeTest, ChildrenThatComeTooLateAreDisposedAndContextsAreLeftAlone) {
    auto scope = Make<NodeScope>();
    scope->Dispose();
    bool ended = false, ran = false;
    auto context = Make<Feature>(*root, log);
    // The scope has already ended. A child is disposed as it is added and Invoke still runs its
    // callback, but the context is not the scope's to end.
    scope->AddChild(Make<DeferredDisposable>([&] { ended = true; }))->AddCtxNode(context)->Invoke([&] {
        ran = true;
    });
    EXPECT_TRUE(ended);
    EXPECT_TRUE(ran);
    EXPECT_FALSE(context->IsDisposed());
}

}  // namespace
}  // namespace framework
