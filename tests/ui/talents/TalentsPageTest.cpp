#include "app/RunningGame.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "profile/IMetaState.h"
#include "profile/talents/TalentsState.h"
#include "ui/menu/MainMenuCtx.h"
#include "ui/menu/MainMenuSceneView.h"
#include "ui/menu/MainScreenCtx.h"

namespace game {
namespace {

class TalentsPageTest : public RunningGame {
protected:
    TalentsPageTest() {
        Screen().SelectedTab().Set(MainScreenTab::Talents);
        Run(30);
    }
    MainScreenCtx& Screen() { return *Game().Menu()->Screen(); }
    bool IsToldOf() { return Screen().Windows().IsOpen("views/talents/talent"); }
    std::int32_t Learned() { return Game().MetaContext().State().Talents().Obtained().Get(); }
    void Tap(const std::string& name) {
        const auto* found = Game().Menu()->MainMenuSceneView().Owner().Find(name);
        ASSERT_TRUE(found) << name;
        found->GetComponent<engine::Button>()->Clicked.Raise();
    }
};

TEST_F(TalentsPageTest, FirstVisitShowsTheTierThatIsOpen) {
    const auto& page = *Game().Menu()->MainMenuSceneView().Owner().Find("TalentsPage");
    EXPECT_EQ(page.GetComponentInChildren<engine::ScrollView>(true)->NormalisedPosition().y, 1);
}

TEST_F(TalentsPageTest, BuysOnceHoweverTheWheelEnds) {
    Tap("Learn");
    EXPECT_EQ(Learned(), 1);
    Tap("Learn");
    EXPECT_EQ(Learned(), 1) << "the wheel still turns";
    EXPECT_FALSE(IsToldOf());
    Tap("Skip");
    Run(5);
    EXPECT_TRUE(IsToldOf());
}

TEST_F(TalentsPageTest, OpensNoWindowOnAnotherPage) {
    Tap("Learn");
    Run(10);
    Screen().SelectedTab().Set(MainScreenTab::Adventure);
    Run(600);
    EXPECT_EQ(Learned(), 1);
    EXPECT_FALSE(IsToldOf());
}

}  // namespace
}  // namespace game
