/*
 * Plays the quest board from its first row to its last and checks that nothing of it survives. The
 * fixture registers the view types, the test clicks both rows away, and a snapshot of live counts
 * taken beforehand is compared with a new one at the end. The feature is disposed before the root,
 * which is its parent context.
 */
#include "framework/example/QuestBoard.h"

#include "engine/tween/TweenSystem.h"
#include "framework/SceneTest.h"
#include "framework/nodes/CtxNodeScope.h"

namespace example {
namespace {

constexpr const char* Layout = R"(
    <column name="Board">
        <QuestBoardView quests="."/>
        <ReactiveCollectionLayoutUIView/>
        <area name="Template" active="false">
            <QuestView/>
            <text name="Title"/>
            <button name="Done"/>
        </area>
    </column>)";

struct QuestBoard : SceneTest {
    // The layout uses these names as elements, so they must be registered before it is
    // instantiated.
    QuestBoard() {
        engine::ComponentTypes::Add<QuestView>("QuestView");
        engine::ComponentTypes::Add<QuestBoardView>("QuestBoardView");
    }

    std::vector<QuestView*> Rows() {
        std::vector<QuestView*> rows;
        engine::SceneSystem::Get().Root().GetComponentsInChildren(rows);
        return rows;
    }
    // The members are read at construction, so each Alive() is a snapshot of its own moment.
    struct Alive {
        long owned = IDisposable::LiveCount();
        std::size_t objects = engine::SceneSystem::Get().Root().Children().size();
        std::size_t tweens = engine::TweenSystem::Get().Count();
        bool operator==(const Alive&) const = default;
    };
};

TEST_F(QuestBoard, LeavesNothingBehind) {
    const Alive before;
    {
        const auto root = Make<TestContext>();
        // Lets a frame step also end the context's frame, which the scope switches wait for. It is
        // declared after root, to which its handler refers, and is therefore destroyed first.
        const auto lateUpdate = frame.LateUpdate.Connect([&] { root->EndFrame(); });
        const auto feature = Make<CtxNodeScope>(
            Make<QuestCtx>(*root, std::vector<std::string>{"Find the cat", "Feed the cat"},
                           [&] { return Instantiate(Layout)->GetComponent<QuestBoardView>(); }));
        frame.Step(0.1f);
        ASSERT_EQ(Rows().size(), 2u);
        EXPECT_EQ(Rows()[1]->Title->Text(), "Feed the cat");

        Rows()[1]->Done->Clicked.Raise();
        // No frame lies between the click and this count: a row goes at once, while a change of
        // state waits.
        ASSERT_EQ(Rows().size(), 1u);
        EXPECT_EQ(Rows()[0]->Title->Text(), "Find the cat");

        Rows()[0]->Done->Clicked.Raise();
        frame.Step(0.1f);
        EXPECT_EQ(Rows().size(), 0u);
        // The feature and the root are still alive here, which shows that the counter does notice
        // them.
        EXPECT_GT(IDisposable::LiveCount(), before.owned);

        feature->Dispose();
        root->Dispose();
    }
    frame.Step(0.1f);
    EXPECT_TRUE(Alive() == before);
    EXPECT_TRUE(log.lines.empty());
}

}  // namespace
}  // namespace example
