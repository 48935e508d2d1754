/*
 * Tests the code blocks of the README. Examples cuts out the fenced blocks of one language: the
 * first xml block is written to disk and loaded as the quests template, and the cpp blocks must
 * occur word for word in the example sources. The last test then runs that feature and compares
 * live counts from before and after.
 */
#include "engine/tween/TweenSystem.h"
#include "framework/SceneTest.h"
#include "framework/example/QuestBoard.h"
#include "framework/nodes/CtxNodeScope.h"

namespace example {
namespace {

std::string ReadText(const std::string& path) {
    // A file that cannot be opened gives an empty string, not an error; the tests notice it by the
    // blocks they then miss.
    std::ifstream file(PROJECT_FOLDER + path);
    return {std::istreambuf_iterator<char>(file), {}};
}

// The README's examples in one language.
std::vector<std::string> Examples(const std::string& language) {
    const auto readme = ReadText("/src/framework/README.md");
    // The newline belongs to the fence, so that asking for "c" does not match a block that starts
    // with "cpp".
    const auto fence = "```" + language + "\n";
    std::vector<std::string> found;
    for (std::size_t at = 0; (at = readme.find(fence, at)) != readme.npos;) {
        // Steps over the opening fence, so the copy starts at the first line of code and stops
        // before the closing fence. It also moves the next search forward; without it the same
        // block would be found for ever.
        at += fence.size();
        found.push_back(readme.substr(at, readme.find("```", at) - at));
    }
    return found;
}

struct ReadmeExamples : SceneTest {
    ReadmeExamples() {
        // With no xml block in the README, at(0) throws and the fixture fails before a test body
        // runs.
        Write("quests.xml", Examples("xml").at(0));
        // Done before a test takes its first snapshot, so what is kept here counts on both sides
        // of the comparison.
        resources.Load<engine::Template>("quests")->Prototype();  // kept for all copies
    }

    template <class T>
    std::vector<T*> Shown() {
        std::vector<T*> views;
        engine::SceneSystem::Get().Root().GetComponentsInChildren(views);
        return views;
    }
    std::vector<QuestView*> Rows() { return Shown<QuestView>(); }
    struct Alive {
        long owned = IDisposable::LiveCount();  // contexts, scopes, subscriptions
        std::size_t objects = engine::SceneSystem::Get().Root().Children().size();
        std::size_t tweens = engine::TweenSystem::Get().Count();
        bool operator==(const Alive&) const = default;
    };
};

TEST_F(ReadmeExamples, AreTheCodeThatRunsHere) {
    std::string code;
    // This file is searched too, so a README example may also quote a test from it.
    for (auto* file : {"QuestBoard.h", "ReadmeExamplesTest.cpp"}) {
        code += ReadText(std::string("/tests/framework/example/") + file);
    }
    // The loop below would pass with no blocks at all, hence the fixed count.
    EXPECT_EQ(Examples("cpp").size(), 2u);
    for (auto& example : Examples("cpp")) EXPECT_THAT(code, testing::HasSubstr(example));
}

TEST_F(ReadmeExamples, TheQuestBoardLeavesNothingBehind) {
    const Alive before;
    {
        const auto root = Make<TestContext>();
        const auto lateUpdate = frame.LateUpdate.Connect([&] { root->EndFrame(); });
        const auto feature = Make<CtxNodeScope>(
            Make<QuestCtx>(*root, std::vector<std::string>{"Find the cat", "Feed the cat"}));
        frame.Step(0.1f);
        ASSERT_EQ(Rows().size(), 2u);
        EXPECT_EQ(Rows()[1]->Title->Text(), "Feed the cat");

        Rows()[1]->Done->Clicked.Raise();
        ASSERT_EQ(Rows().size(), 1u);
        EXPECT_EQ(Rows()[0]->Title->Text(), "Find the cat");

        Rows()[0]->Done->Clicked.Raise();  // the last row: the state changes in the same frame
        frame.Step(0.1f);
        EXPECT_EQ(Rows().size(), 0u);
        // The scene is level again although the feature still lives: leaving the Board state has
        // already destroyed the instantiated board.
        EXPECT_EQ(Alive().objects, before.objects);

        feature->Dispose();
        root->Dispose();
    }
    frame.Step(0.1f);
    EXPECT_TRUE(Alive() == before);
    EXPECT_TRUE(log.lines.empty());
}

}  // namespace
}  // namespace example
