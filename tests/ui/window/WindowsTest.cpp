#include "engine/tween/TweenSystem.h"
#include "engine/ui/BackButton.h"
#include "framework/lifetime/CompositeDisposable.h"
#include "ui/WindowTest.h"
#include "ui/window/ClosesWindow.h"
#include "ui/window/RewardWindow.h"

namespace example {
namespace {

constexpr const char* Layout = R"(
<use part="window" name="Reward">
    <RewardView/>
    <use part="dialog" name="Content" title="Yours">
        <text name="Amount"/>
        <use part="button" name="Take" anchor="bottom" pivot="0.5 0"/>
    </use>
</use>)";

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

struct WindowsTest : game::WindowTest {
    WindowsTest() { Write("views/reward.xml", Layout); }
    ~WindowsTest() override { EXPECT_THAT(log.lines, testing::IsEmpty()); }

    Handle<RewardView> View() { return windows->Owner().GetComponentInChildren<RewardView>(); }

    std::shared_ptr<Opener> opener = Make<Opener>(*screen);
};

TEST_F(WindowsTest, OpenInThePauseShowWhatTheyFollowAndTellTheirResult) {
    frame.SetTimeScale(0);
    opener->Open();
    Run();
    ASSERT_TRUE(View());
    opener->_gems.Set(7);
    EXPECT_EQ(View()->Amount->Text(), "7");
    View()->Take->Clicked.Raise();
    EXPECT_FALSE(opener->_taken) << "the window is still closing";
    Run(4);
    EXPECT_EQ(opener->_taken, true);
    EXPECT_FALSE(View());
}

TEST_F(WindowsTest, OpenOnceHoweverOftenTheyAreAskedFor) {
    opener->Open();
    opener->Open();
    Run();
    EXPECT_EQ(opener->_taken, false) << "the second one";
    ASSERT_TRUE(View()) << "the first one";
    windows->Owner()
        .GetComponentInChildren<game::ClosesWindow>()
        ->Owner()
        .GetComponent<engine::Button>()
        ->Clicked.Raise();
    View()->Take->Clicked.Raise();  // too late
    Run(4);
    EXPECT_EQ(opener->_taken, false);
    EXPECT_FALSE(View());
}

TEST_F(WindowsTest, MayBeOpenedAgainByWhoeverWaitedForThem) {
    bool again = false;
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

TEST_F(WindowsTest, GoWithTheirOpenerAndLeaveNothingBehind) {
    opener->Open();
    Run(4);
    opener->Dispose();
    Run(1);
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
    EXPECT_EQ(windows->Owner().Children().size(), 3u) << "the layout is made once";
    EXPECT_EQ(engine::TweenSystem::Get().Count(), 0u);
}

TEST_F(WindowsTest, TakeNoLateAnswerAndDontAppearForSomebodyWhoHasGone) {
    const auto first = Make<RewardWindow>(*screen, opener->_gems);
    const auto owner = Make<CompositeDisposable>();
    first->Open(*owner);
    Run(4);
    owner->Dispose();
    opener->Open();
    Run(4);
    first->AnswerLate();
    Run(4);
    EXPECT_TRUE(View()) << "the next one stays";
    opener->Dispose();
    Run(4);
    opener->Open();
    Run(4);
    EXPECT_FALSE(View());
}

TEST_F(WindowsTest, AreClosedByTheBackKeyFromTheFrontUnlessThePlayerHasToChoose) {
    Write("views/choice.xml", R"(<use part="window" name="Choice"><RewardView/>
        <area name="Content" anchor="fill"><text name="Amount"/><button name="Take"/></area></use>)");
    opener->Open();
    Run(4);
    const auto choice = Make<RewardWindow>(*screen, opener->_gems, "views/choice");
    choice->Open(*opener);
    Run(4);
    engine::UiSystem::Get().Layout();
    engine::BackButton::TapFrontmost();
    Run(4);
    EXPECT_TRUE(windows->IsOpen("views/choice"));
    EXPECT_TRUE(windows->IsOpen("views/reward")) << "it is covered";
    choice->Dispose();
    Run(4);
    engine::UiSystem::Get().Layout();
    engine::BackButton::TapFrontmost();
    Run(4);
    EXPECT_FALSE(windows->IsOpen("views/reward"));
}

TEST_F(WindowsTest, AreClosedByATapBesideThemUnlessSomethingWouldBeLost) {
    const auto tapIn = [this](glm::vec2 place) {
        auto& ui = engine::UiSystem::Get();
        ui.Layout();
        ui.Touches().Press(0, place);
        ui.Touches().Release(0, place);
        Run(4);
    };
    const glm::vec2 beside{-500, 900}, inside{0, 300};
    std::string careful = Layout;
    careful.insert(careful.find("<RewardView/>"), "<StaysOpen/>");
    Write("views/careful.xml", careful);
    opener->Open();
    Run(4);
    Make<RewardWindow>(*screen, opener->_gems, "views/careful")->Open(*opener);
    Run(8);
    tapIn(beside);
    EXPECT_TRUE(windows->IsOpen("views/careful"));
    windows->EndAll();
    opener->Open();
    Run(1, 30);  // the time before it came doesn't count
    Run(2);
    Run(1, 2);  // nor does that of a slow frame
    tapIn(beside);
    EXPECT_TRUE(windows->IsOpen("views/reward")) << "it has only just come";
    tapIn(inside);
    EXPECT_TRUE(windows->IsOpen("views/reward"));
    auto& button = windows->Owner().GetComponentInChildren<game::ClosesWindow>()->Owner();
    button.SetLocalScale(glm::vec3(0));
    tapIn(beside);
    EXPECT_TRUE(windows->IsOpen("views/reward")) << "its button hasn't appeared yet";
    button.SetLocalScale(glm::vec3(1));
    tapIn(beside);
    EXPECT_FALSE(windows->IsOpen("views/reward"));
}

TEST_F(WindowsTest, DarkenWhatIsBehindTheFrontOneAndKeepItDarkFromOneToTheNext) {
    // How much light is left on the screen behind all of them.
    const auto light = [this] {
        float left = 1;
        for (const auto& shade : {windows->Shade, windows->LastShade}) {
            if (shade->Owner().ActiveSelf()) left *= 1 - shade->Alpha();
        }
        return left;
    };
    EXPECT_EQ(light(), 1);
    Make<RewardWindow>(*screen, opener->_gems)->Open(*opener).Then(*opener, [&](bool) { opener->Open(); });
    Run(6);
    const float dark = light();
    EXPECT_LT(dark, 0.5f);
    View()->Take->Clicked.Raise();
    for (int i = 0; i < 30; ++i) {
        Run(1, 0.02f);
        EXPECT_NEAR(light(), dark, 0.01f) << i;
    }
    Write("views/second.xml", Layout);
    Make<RewardWindow>(*screen, opener->_gems, "views/second")->Open(*opener);
    for (int i = 0; i < 30; ++i) {
        Run(1, 0.02f);
        EXPECT_NEAR(light(), dark, 0.01f) << i;
    }
    EXPECT_GT(windows->Shade->Owner().SiblingIndex(), View()->Owner().SiblingIndex()) << "between the two";
    opener->Dispose();
    Run(6);
    EXPECT_EQ(light(), 1);
}

}  // namespace
}  // namespace example
