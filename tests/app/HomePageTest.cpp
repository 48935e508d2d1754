#include "app/RunningGame.h"
#include "engine/ui/Label.h"
#include "framework/TestContext.h"
#include "meta/debug/IMetaCheatsController.h"
#include "meta/expeditions/IExpeditionsController.h"
#include "meta/shop/IWishRewardsController.h"
#include "profile/IMetaState.h"
#include "profile/battlepass/IBattlePassState.h"
#include "profile/heroes/IHeroesState.h"
#include "profile/promotions/IPromotionsState.h"
#include "ui/home/HomeView.h"
#include "ui/menu/MainMenuCtx.h"
#include "ui/menu/MainMenuSceneView.h"
#include "ui/menu/MainScreenCtx.h"
#include "ui/window/MissingWindow.h"
#include "ui/window/Pages.h"

namespace game {
namespace {

class HomePageTest : public RunningGame {
protected:
    HomePageTest() {
        MissingWindow<framework::Unit>::Noted = [this](const std::string& name) { _opened.push_back(name); };
    }
    ~HomePageTest() override {
        MissingWindow<framework::Unit>::Noted = nullptr;
        if (_page) _page->Dispose();
    }

    void Show() {
        if (_page) _page->Dispose();
        Screen().Loaded().Set(true);
        const auto place = engine::SceneObject::Create("Page", &Game().Menu()->MainMenuSceneView().Owner());
        _page = HomePage(Screen());
        _page->Open(*place);
        _view = place->GetComponentInChildren<HomeView>(true);
        Visit();
    }
    void Visit() {
        _page->Select();
        Run(45);
    }
    MainScreenCtx& Screen() { return *Game().Menu()->Screen(); }
    void Tap(const engine::Handle<SideButtonView>& side) { side->Button->Clicked.Raise(); }
    std::string Opened() { return _opened.empty() ? "" : _opened.back(); }
    template <class T>
    static bool Shown(const engine::Handle<T>& widget) {
        return widget->Owner().ActiveSelf();
    }

    IMetaContext& Meta() { return Game().MetaContext(); }
    const IMetaState& Profile() { return Meta().State(); }

    framework::CapturedLog _log;
    std::vector<std::string> _opened;
    std::shared_ptr<IPage> _page;
    engine::Handle<HomeView> _view;
};

TEST_F(HomePageTest, OpensAFeatureWhenItsChapterIsReached) {
    Show();
    EXPECT_FALSE(Shown(_view->Tavern));
    EXPECT_FALSE(Shown(_view->Leaderboards));
    EXPECT_FALSE(Shown(_view->WishRewards)) << "nothing is wished for";
    for (int i = 0; i < 6; ++i) Meta().Cheats().CompleteNextRaid();
    Meta().AddTimeOffset(1);
    Show();
    const struct {
        engine::Handle<SideButtonView> side;
        const char* window;
    } ways[] = {{_view->Tavern, "tavern"},           {_view->Leaderboards, "leagues"},
                {_view->Expeditions, "expeditions"}, {_view->DailyQuests, "daily-quests"},
                {_view->OfferShop, "daily-packs"},   {_view->OfferShopNew, "ladder"}};
    for (const auto& way : ways) {
        EXPECT_TRUE(Shown(way.side)) << way.window;
        Tap(way.side);
        EXPECT_EQ(Opened(), way.window);
    }
    EXPECT_NE(_view->Leaderboards->Text->Text(), "") << "the league's name";
    Root().MenuMemory.ShowAchievements = true;
    Tap(_view->DailyQuests);
    EXPECT_EQ(Opened(), "achievements");
    EXPECT_THAT(_log.lines, testing::IsEmpty());
}

TEST_F(HomePageTest, LetsThePlayerSetOutAgainAfterAnotherPage) {
    Show();
    _view->ButtonPlay->Clicked.Raise();
    Run(5);
    EXPECT_TRUE(Screen().Windows().IsOpen("views/home/raid-start"));
    EXPECT_FALSE(Shown(_view->ButtonPlay));
    _page->Leave();
    Run(5);
    EXPECT_FALSE(Screen().Windows().IsOpen("views/home/raid-start"));
    Visit();
    EXPECT_TRUE(Shown(_view->ButtonPlay));
}

TEST_F(HomePageTest, CountsDownToAWishAndGivesIt) {
    for (const auto step : {TutorialStep::TutorialTalentAcquired, TutorialStep::TutorialItemEquipped})
        Meta().Tutorial().Reach(step);
    Show();
    ASSERT_TRUE(Meta().WishRewards().UpdateIndex(0));
    EXPECT_TRUE(Shown(_view->WishRewards));
    EXPECT_TRUE(Shown(_view->WishRewards->Text));
    EXPECT_FALSE(Shown(_view->WishRewards->Notify));
    Tap(_view->WishRewards);
    EXPECT_EQ(Opened(), "wish");

    Meta().AddTimeOffset(2 * 86400);
    EXPECT_TRUE(Shown(_view->WishRewards->Notify));
    EXPECT_FALSE(Shown(_view->WishRewards->Text));
    Tap(_view->WishRewards);
    Run(5);
    EXPECT_TRUE(Screen().Windows().IsOpen("views/menu/awards"));
    EXPECT_FALSE(Shown(_view->WishRewards)) << "the next wish is still to be chosen";
}

TEST_F(HomePageTest, ShowsWhereTheHeroesAre) {
    for (int i = 0; i < 3; ++i) Meta().Cheats().CompleteNextRaid();
    Show();
    Meta().AddTimeOffset(1);
    EXPECT_TRUE(Shown(_view->Expeditions->Notify)) << "somebody could go";
    IHeroState& hero = *Profile().Heroes().Heroes().front();
    ASSERT_TRUE(Meta().Expeditions().StartExpedition(hero));
    Meta().AddTimeOffset(1);
    EXPECT_FALSE(Shown(_view->Expeditions->Notify));
    Run(90);
    EXPECT_TRUE(Shown(_view->ExpeditionsTimer));
    Meta().AddTimeOffset(3 * 86400);
    EXPECT_TRUE(_view->ExpeditionsReady->ActiveSelf());
    EXPECT_FALSE(Shown(_view->ExpeditionsTimer));
}

TEST_F(HomePageTest, OffersEachPromotionOnceAndThePassOnceADay) {
    for (int i = 0; i < 6; ++i) Meta().Cheats().CompleteNextRaid();
    Meta().AddTimeOffset(1);
    std::vector<std::string> due;
    for (int group = 0; group < 7; ++group) {
        const auto& active = Profile().Promotions().Active(static_cast<configuration::PromotionGroup>(group));
        if (active.Get()) due.push_back(active.Get()->Configuration().Id);
    }
    ASSERT_FALSE(due.empty());
    ASSERT_TRUE(Profile().BattlePass().Available().Get());
    Root().MenuMemory.BattlePassOffers = 0;  // the menu has looked, too
    Show();
    EXPECT_EQ(_opened, due) << "the pass isn't offered at first sight";

    Visit();
    EXPECT_EQ(Opened(), "battle-pass-purchase");
    Visit();
    EXPECT_EQ(_opened.size(), due.size() + 1);
    Meta().AddTimeOffset(86400);
    Run(5);
    _opened.clear();
    Visit();
    EXPECT_EQ(Opened(), "battle-pass-purchase") << "a new day";
}

}  // namespace
}  // namespace game
