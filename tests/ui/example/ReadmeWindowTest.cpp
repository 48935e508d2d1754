/*
 * Runs the window that the README describes and checks that the README still shows the code that
 * is run. The layout is taken from its XML example and written out by the fixture, and the C++
 * examples are looked up in the sources. The other tests open the window through Opener and click
 * its buttons by raising their signals, then step on until it has closed.
 */
#include "engine/tween/TweenSystem.h"
#include "ui/WindowTest.h"
#include "ui/example/RewardWindow.h"
#include "ui/window/ClosesWindow.h"

namespace example {
namespace {

// Returns the whole file, or an empty string if it can't be opened. The path is simply appended to
// the folder, so it has to begin with a slash.
std::string ReadText(const std::string& path) {
    std::ifstream file(PROJECT_FOLDER + path);
    return {std::istreambuf_iterator<char>(file), {}};
}

// The README's examples in one language.
std::vector<std::string> Examples(const std::string& language) {
    const auto readme = ReadText("/src/ui/README.md");
    const auto fence = "```" + language + "\n";
    std::vector<std::string> found;
    // Each find moves the position past the opening fence, and the example reaches to the next
    // three backticks. A closing fence is never taken for an opening one, because the language and
    // a line break have to follow it.
    for (std::size_t at = 0; (at = readme.find(fence, at)) != readme.npos;) {
        at += fence.size();
        found.push_back(readme.substr(at, readme.find("```", at) - at));
    }
    return found;
}

// Keeps the answer of its window in _taken, which stays empty until there is one. The answer is
// tied to the opener, so a disposed opener hears nothing more.
class Opener final : public ADisposable {
public:
    explicit Opener(IWindowContext& context) : _context(context) {}

    void Open() {
        Make<RewardWindow>(_context, _gems)->Open(*this).Then(*this, [this](bool taken) { _taken = taken; });
    }

    IWindowContext& _context;
    ReactiveProperty<int> _gems{5};
    std::optional<bool> _taken;
};

struct ReadmeWindow : game::WindowTest {
    ReadmeWindow() {
        engine::ComponentTypes::Add<RewardView>("RewardView");
        // Written before any window is opened. If the README has no XML example, at throws and the
        // test fails here.
        Write("views/reward.xml", Examples("xml").at(0));
    }
    // Checked in the destructor so that it covers everything a test has logged, whatever the test
    // itself looks at.
    ~ReadmeWindow() override { EXPECT_THAT(log.lines, testing::IsEmpty()); }

    Handle<RewardView> View() { return windows->Owner().GetComponentInChildren<RewardView>(); }

    std::shared_ptr<Opener> opener = Make<Opener>(*screen);
};

TEST_F(ReadmeWindow, AreWrittenAsTheReadmeSays) {
    const auto code =
        ReadText("/tests/ui/example/RewardWindow.h") + ReadText("/tests/ui/example/ReadmeWindowTest.cpp");
    EXPECT_EQ(Examples("cpp").size(), 3u);
    // The examples have to appear letter by letter, spaces and line breaks included. Whoever edits
    // a quoted passage has to change the README as well.
    for (auto& example : Examples("cpp")) EXPECT_THAT(code, testing::HasSubstr(example));
}

TEST_F(ReadmeWindow, OpenInThePauseShowWhatTheyFollowAndTellTheirResult) {
    frame.SetTimeScale(0);
    opener->Open();
    Run();
    ASSERT_TRUE(View());
    opener->_gems.Set(7);
    EXPECT_EQ(View()->Amount->Text(), "7");
    View()->Take->Clicked.Raise();
    EXPECT_FALSE(opener->_taken) << "the window is still closing";
    // Four frames are 0.4 seconds, enough for the window to close and only then give its answer.
    Run(4);
    EXPECT_EQ(opener->_taken, true);
    EXPECT_FALSE(View());
}

TEST_F(ReadmeWindow, OpenOnceHoweverOftenTheyAreAskedFor) {
    opener->Open();
    opener->Open();
    Run();
    // The second request is answered with false at once, while the window of the first stays open.
    EXPECT_EQ(opener->_taken, false) << "the second one";
    ASSERT_TRUE(View()) << "the first one";
    windows->Owner()
        .GetComponentInChildren<game::ClosesWindow>()
        ->Owner()
        .GetComponent<engine::Button>()
        ->Clicked.Raise();
    // The window is already closing, so this click must not turn the answer into true.
    View()->Take->Clicked.Raise();  // too late
    Run(4);
    EXPECT_EQ(opener->_taken, false);
    EXPECT_FALSE(View());
}

TEST_F(ReadmeWindow, MayBeOpenedAgainByWhoeverWaitedForThem) {
    bool again = false;
    // This answer goes to the test's own callback and leaves _taken alone. It is still empty at
    // the end because the window opened from within the callback hasn't been answered.
    Make<RewardWindow>(*screen, opener->_gems)->Open(*opener).Then(*opener, [&](bool) {
        opener->Open();
        again = true;
    });
    Run(4);
    View()->Take->Clicked.Raise();
    Run(4);
    EXPECT_TRUE(again);
    EXPECT_TRUE(View());
    EXPECT_FALSE(opener->_taken);
}

TEST_F(ReadmeWindow, GoWithTheirOpenerAndLeaveNothingBehind) {
    opener->Open();
    Run(4);
    opener->Dispose();
    Run(1);
    // Counted after one complete round, so that whatever is made once and kept is part of the
    // number. Here as at the end, one disposed opener is still held, which makes the two counts
    // comparable.
    const auto live = IDisposable::LiveCount();
    EXPECT_FALSE(View());
    EXPECT_FALSE(opener->_taken);
    for (int i = 0; i < 3; ++i) {
        opener = Make<Opener>(*screen);
        opener->Open();
        Run(4);
        ASSERT_TRUE(View());
        View()->Take->Clicked.Raise();
        Run(4);
        opener->Dispose();
        Run(1);
    }
    EXPECT_EQ(IDisposable::LiveCount(), live);
    EXPECT_EQ(windows->Owner().Children().size(), 1u) << "the layout is made once";
    EXPECT_EQ(engine::TweenSystem::Get().Count(), 0u);
}

}  // namespace
}  // namespace example
