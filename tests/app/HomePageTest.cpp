#include "app/RunningGame.h"
#include "app/menu/MainMenuCtx.h"
#include "app/menu/MainScreenCtx.h"
#include "engine/ui/Label.h"
#include "framework/TestContext.h"
#include "meta/debug/IMetaCheatsController.h"
#include "meta/expeditions/IExpeditionsController.h"
#include "meta/shop/IWishRewardsController.h"
#include "profile/IMetaState.h"
#include "profile/battlepass/IBattlePassState.h"
#include "profile/heroes/IHeroesState.h"
#include "profile/promotions/IPromotionsState.h"
#include "ui/adventure/AdventurePage.h"
#include "ui/shell/MainMenuSceneView.h"

namespace game {
namespace {

// The main screen as if the game had every window that the home page leads to. They only note that they were
// opened; Answer closes the last one.
class CompleteScreen final : public MainScreenCtx {
public:
    using MainScreenCtx::MainScreenCtx;

    std::vector<std::string> Opened;
    void Answer() { std::exchange(_open, framework::Pending<>()).Resolve(); }

    Window<> CreateBattlePassDialog() override { return Make("battle pass"); }
    Window<> CreateBattlePassPurchaseDialog() override { return Make("buy the pass"); }
    Window<> CreateOffersShopDialog() override { return Make("packs"); }
    Window<> CreateOffersShopNewDialog() override { return Make("ladder"); }
    Window<> CreateDialogWanderingVendor() override { return Make("vendor"); }
    Window<> CreateDialogWishReward() override { return Make("wish"); }
    Window<> CreateDialogDailyQuests(bool) override { return Make("quests"); }
    Window<> CreateDialogAchievements(bool) override { return Make("achievements"); }
    Window<> CreateDialogTavern() override { return Make("tavern"); }
    Window<> CreateDialogExpeditions() override { return Make("expeditions"); }
    Window<> CreateDialogLeaderboards() override { return Make("leagues"); }
    Window<> CreateDialogPromotionUIContext(std::shared_ptr<PromotionEntryState> promotion) override {
        return Make(promotion->Configuration().Id);
    }

private:
    class Noted final : public virtual IWindow<> {
    public:
        Noted(CompleteScreen& screen, std::string name) : _screen(screen), _name(std::move(name)) {}
        framework::Promise<> Open(framework::IDisposeProvider&) override {
            _screen.Opened.push_back(_name);
            return _screen._open = framework::Pending<>();
        }
        void Dispose() override {}

    private:
        CompleteScreen& _screen;
        std::string _name;
    };
    Window<> Make(std::string name) { return framework::Make<Noted>(*this, std::move(name)); }

    framework::Pending<> _open;
};

class HomePageTest : public RunningGame {
protected:
    ~HomePageTest() override {
        if (_page) _page->Dispose();
        if (_screen) _screen->Dispose();
    }

    void Show() {
        if (_page) _page->Dispose();
        if (!_screen) _screen = framework::Make<CompleteScreen>(*Game().Menu());
        _screen->Loaded().Set(true);
        const auto place = engine::SceneObject::Create("Page", &Game().Menu()->MainMenuSceneView().Owner());
        _page = framework::Make<AdventurePage>(*_screen);
        _page->Open(*place);
        _view = place->GetComponentInChildren<AdventureTabView>(true);
        Visit();
    }
    void Visit() {
        _page->Select();
        Run(45);
    }
    void Tap(const engine::Handle<SideButtonView>& side) { side->Button->Clicked.Raise(); }
    std::string Opened() { return _screen->Opened.empty() ? "" : _screen->Opened.back(); }
    template <class T>
    static bool Shown(const engine::Handle<T>& widget) {
        return widget->Owner().ActiveSelf();
    }

    IMetaContext& Meta() { return Game().MetaContext(); }
    const IMetaState& Profile() { return Meta().State(); }

    framework::CapturedLog _log;
    std::shared_ptr<CompleteScreen> _screen;
    std::shared_ptr<AdventurePage> _page;
    engine::Handle<AdventureTabView> _view;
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
                {_view->Expeditions, "expeditions"}, {_view->DailyQuests, "quests"},
                {_view->OfferShop, "packs"},         {_view->OfferShopNew, "ladder"}};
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
    EXPECT_TRUE(_screen->Windows().IsOpen("views/raid-start"));
    EXPECT_FALSE(Shown(_view->ButtonPlay));
    _page->Leave();
    Run(5);
    EXPECT_FALSE(_screen->Windows().IsOpen("views/raid-start"));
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
    EXPECT_TRUE(_screen->Windows().IsOpen("views/awards"));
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
    Show();
    for (std::size_t i = 0; i < due.size(); ++i) {
        ASSERT_EQ(_screen->Opened.size(), i + 1) << "one after the other";
        _screen->Answer();
    }
    EXPECT_EQ(_screen->Opened, due) << "the pass isn't offered at first sight";

    Visit();
    EXPECT_EQ(Opened(), "buy the pass");
    _screen->Answer();
    Visit();
    EXPECT_EQ(_screen->Opened.size(), due.size() + 1);
    Meta().AddTimeOffset(86400);
    Run(5);
    _screen->Opened.clear();
    Visit();
    while (Opened() != "buy the pass" && !_screen->Opened.empty() && _screen->Opened.size() < 9)
        _screen->Answer();
    EXPECT_EQ(Opened(), "buy the pass") << "a new day";
}

}  // namespace
}  // namespace game
