/*
 * Plays the home page of a running game: what it shows, what a tap opens and what comes up by
 * itself. The tests change the profile through cheats, controllers and a shifted clock, then read
 * the view or the list of windows that were opened. Visit and Tap both end in CloseWindows, which
 * notes each window in _opened before closing it, so counts and names are taken from there. The
 * view belongs to one menu and has to be looked up again when the menu is replaced.
 */
#include "app/RunningGame.h"
#include "configuration/GameConfiguration.h"
#include "engine/core/SecondsPerDay.h"
#include "engine/services/Platform.h"
#include "engine/ui/Label.h"
#include "framework/TestContext.h"
#include "framework/lifetime/CompositeDisposable.h"
#include "meta/common/MetaCommonController.h"
#include "meta/debug/CheatsController.h"
#include "meta/expeditions/ExpeditionsController.h"
#include "meta/shop/WishRewardsController.h"
#include "profile/IMetaState.h"
#include "profile/battlepass/BattlePassState.h"
#include "profile/chapters/ChaptersProgressionState.h"
#include "profile/heroes/HeroesState.h"
#include "profile/promotions/PromotionsState.h"
#include "ui/home/HomeView.h"
#include "ui/menu/MainMenuCtx.h"
#include "ui/menu/MainMenuSceneView.h"
#include "ui/menu/MainScreenCtx.h"
#include "ui/screen/MenuWindows.h"
#include "ui/window/ClosesWindow.h"
#include "ui/window/Windows.h"

namespace game {
namespace {

class HomePageTest : public RunningGame {
protected:
    HomePageTest() { FindView(); }

    // The frames come first, because the menu must have been built before its view can be found.
    // The handle belongs to the menu of this moment: call it again after another menu has been
    // opened.
    void FindView() {
        Run(5);
        _view = Game().Menu()->MainMenuSceneView().Owner().GetComponentInChildren<HomeView>(true);
    }

    // Comes to the page anew, and closes whatever pops up.
    void Visit() {
        Screen().GoTo(MainScreenTab::Talents);
        Run(5);
        Screen().GoTo(MainScreenTab::Adventure);
        // Fifteen rounds of 40 frames, and 20 more after each closing, make 900 frames, so that
        // something that pops up late is still caught.
        for (int i = 0; i < 15; ++i) {
            Run(40);
            CloseWindows();
        }
    }
    void CloseWindows() {
        for (const auto* window : Windows().Open()) {
            // Noted before the click, while the window is still there to tell its name.
            _opened.push_back(NameOf(*window));
            std::vector<ClosesWindow*> buttons;
            window->GetComponentsInChildren(buttons);
            // ASSERT leaves only this method, so the test itself goes on after a window without a
            // way to close it.
            ASSERT_FALSE(buttons.empty()) << window->Name();
            buttons.front()->Owner().GetComponent<engine::Button>()->Clicked.Raise();
        }
        Run(20);
    }
    // What a tap on it opens.
    std::string Tap(const engine::Handle<SideButtonView>& side) {
        // Forgets what earlier visits have opened, so that the answer can only come from this tap.
        _opened.clear();
        side->Button->Clicked.Raise();
        Run(20);
        CloseWindows();
        return Opened();
    }
    // The window closed last, or an empty text if there was none; back() must not be called on an
    // empty list.
    std::string Opened() { return _opened.empty() ? "" : _opened.back(); }
    // DailyQuests: "daily-quests".
    static std::string NameOf(const engine::SceneObject& window) {
        std::string name;
        for (const char c : window.Name()) {
            // The first letter gets no dash, since name is still empty there.
            if (c >= 'A' && c <= 'Z' && !name.empty()) name += '-';
            name += static_cast<char>(std::tolower(c));
        }
        return name;
    }
    MainScreenCtx& Screen() { return *Game().Menu()->Screen(); }
    game::Windows& Windows() { return Screen().Windows(); }
    template <class T>
    static bool Shown(const engine::Handle<T>& widget) {
        return widget->Owner().ActiveSelf();
    }

    IMetaContext& Meta() { return Game().MetaContext(); }
    const IMetaState& Profile() { return Meta().State(); }

    framework::CapturedLog _log;
    // Grows over several visits until a test or Tap clears it; some tests count on that.
    std::vector<std::string> _opened;
    engine::Handle<HomeView> _view;
};

TEST_F(HomePageTest, OpensAFeatureWhenItsChapterIsReached) {
    EXPECT_FALSE(Shown(_view->Tavern));
    EXPECT_FALSE(Shown(_view->Leaderboards));
    EXPECT_FALSE(Shown(_view->WishRewards)) << "nothing is wished for";
    for (int i = 0; i < 6; ++i) Meta().Cheats().CompleteNextRaid();
    Meta().AddTimeOffset(1);
    Visit();
    // Each pair holds a button and the name, as NameOf spells it, of the window that its tap must
    // open last.
    const struct {
        engine::Handle<SideButtonView> side;
        const char* window;
    } ways[] = {{_view->Tavern, "tavern"},           {_view->Leaderboards, "leagues"},
                {_view->Expeditions, "expeditions"}, {_view->DailyQuests, "achievements"},
                {_view->OfferShop, "daily-packs"},   {_view->OfferShopNew, "ladder"},
                {_view->TimeRewards, "time-rewards"}};
    for (const auto& way : ways) {
        EXPECT_TRUE(Shown(way.side)) << way.window;
        EXPECT_EQ(Tap(way.side), way.window);
    }
    EXPECT_NE(_view->Leaderboards->Text->Text(), "") << "the league's name";
    Screen().GoTo(MainScreenTab::Events);
    for (const auto step : {TutorialStep::TutorialTavernViewed, TutorialStep::TutorialWitchViewed,
                            TutorialStep::TutorialEventsViewed})
        EXPECT_TRUE(Profile().Tutorial().Reached(step).Get()) << "nobody is shown what they have found";
    EXPECT_THAT(_log.lines, testing::IsEmpty());
}

TEST_F(HomePageTest, LetsThePlayerSetOutAgainAfterAnotherPage) {
    _view->ButtonPlay->Clicked.Raise();
    Run(5);
    EXPECT_TRUE(Windows().IsOpen("views/home/raid-start"));
    EXPECT_FALSE(Shown(_view->ButtonPlay));
    Screen().GoTo(MainScreenTab::Talents);
    Run(5);
    EXPECT_FALSE(Windows().IsOpen("views/home/raid-start"));
    // Goes to another page and back, which is what brings the button to set out again.
    Visit();
    EXPECT_TRUE(Shown(_view->ButtonPlay));
}

// The button has three states. While a wish is awaited its Text counts down, when it is due Notify
// takes the place of Text, and afterwards neither shows until the next is chosen. A tap leads to
// the awards only in the second state, otherwise to the choice of a wish.
TEST_F(HomePageTest, CountsDownToAWishAndGivesIt) {
    for (const auto step : {TutorialStep::TutorialTalentAcquired, TutorialStep::TutorialItemEquipped})
        Meta().Tutorial().Reach(step);
    // Has to succeed, because without a wish the button isn't shown at all.
    ASSERT_TRUE(Meta().WishRewards().UpdateIndex(0));
    EXPECT_TRUE(Shown(_view->WishRewards));
    EXPECT_TRUE(Shown(_view->WishRewards->Text));
    EXPECT_FALSE(Shown(_view->WishRewards->Notify));
    EXPECT_EQ(Tap(_view->WishRewards), "wish");

    Meta().AddTimeOffset(2 * engine::SecondsPerDay);
    EXPECT_TRUE(Shown(_view->WishRewards->Notify));
    EXPECT_FALSE(Shown(_view->WishRewards->Text));
    EXPECT_EQ(Tap(_view->WishRewards), "awards");
    EXPECT_TRUE(Shown(_view->WishRewards)) << "the next wish is still to be chosen";
    EXPECT_FALSE(Shown(_view->WishRewards->Notify));
    EXPECT_FALSE(Shown(_view->WishRewards->Text));
    EXPECT_EQ(Tap(_view->WishRewards), "wish");
}

TEST_F(HomePageTest, ShowsWhereTheHeroesAre) {
    for (int i = 0; i < 4; ++i) Meta().Cheats().CompleteNextRaid();
    Meta().AddTimeOffset(1);
    EXPECT_TRUE(Shown(_view->Expeditions->Notify)) << "somebody could go";
    IHeroState& hero = *Profile().Heroes().Heroes().front();
    // With this hero away the mark goes out, which shows that nobody else could be sent.
    ASSERT_TRUE(Meta().Expeditions().StartExpedition(hero));
    Meta().AddTimeOffset(1);
    EXPECT_FALSE(Shown(_view->Expeditions->Notify));
    Run(90);
    EXPECT_TRUE(Shown(_view->ExpeditionsTimer));
    // Three days are enough for the hero to be back: the timer must then give way to the sign that
    // they are ready.
    Meta().AddTimeOffset(3 * engine::SecondsPerDay);
    EXPECT_TRUE(_view->ExpeditionsReady->ActiveSelf());
    EXPECT_FALSE(Shown(_view->ExpeditionsTimer));
}

// The mark goes out once the vendor has been seen. A new day alone doesn't bring it back; the time
// reward must be collected as well, so the order of the last steps matters.
TEST_F(HomePageTest, CallsToThePeddlerOncePerVisit) {
    for (int i = 0; i < 6; ++i) Meta().Cheats().CompleteNextRaid();
    Meta().AddTimeOffset(1);
    ASSERT_TRUE(Shown(_view->WanderingVendor));
    EXPECT_TRUE(Shown(_view->WanderingVendor->Notify));
    EXPECT_EQ(Tap(_view->WanderingVendor), "vendor");
    EXPECT_FALSE(Shown(_view->WanderingVendor->Notify));
    Meta().AddTimeOffset(engine::SecondsPerDay);
    EXPECT_FALSE(Shown(_view->WanderingVendor->Notify)) << "first they find what has gathered";
    Meta().Common().CollectTimeReward(false);
    EXPECT_TRUE(Shown(_view->WanderingVendor->Notify)) << "he has new goods";
}

TEST_F(HomePageTest, OffersEachPromotionOnceAndThePassOnceADay) {
    for (int i = 0; i < 6; ++i) Meta().Cheats().CompleteNextRaid();
    Meta().AddTimeOffset(1);
    std::size_t due = 0;
    // Goes through the groups 0 to 6 and adds 1 for each that has a promotion running. With three
    // of them due is 3, and the loop below then takes three rounds.
    for (int group = 0; group < 7; ++group)
        due +=
            Profile().Promotions().Active(static_cast<configuration::PromotionGroup>(group)).Get() != nullptr;
    ASSERT_GT(due, 0u);
    ASSERT_TRUE(Profile().BattlePass().Available().Get());
    Root().MenuMemory.LeftInPeace = false;

    // Stands for the owner of the window: disposing of it closes the settings.
    const auto settings = framework::Make<framework::CompositeDisposable>();
    SettingsWindow(Screen())->Open(*settings);
    Run(60);
    EXPECT_THAT(_opened, testing::IsEmpty()) << "not over what the player has opened";
    settings->Dispose();
    // _opened isn't cleared between the rounds, so after round 2 it must hold exactly two names.
    // The second visit of a round must add none.
    for (std::size_t i = 1; i <= due; ++i) {
        Visit();
        Visit();
        EXPECT_EQ(_opened.size(), i) << "one a day";
        // Forgets when the last offer was made, so the next round may make one without the clock
        // being moved.
        engine::Platform::Current().Memory.Delete("BP_OFFER_TS");
    }
    // Each promotion has had its turn by now, so what is left to offer is the pass, again once a
    // day.
    for (const char* day : {"the next day", "a new day"}) {
        Meta().AddTimeOffset(engine::SecondsPerDay);
        Run(5);
        _opened.clear();
        Visit();
        EXPECT_EQ(Opened(), "pass-deals") << day;
        Visit();
        EXPECT_EQ(_opened.size(), 1u) << day;
    }
    // The clock isn't moved here and today's offer has been made already. Only the stored time
    // differs, and as it lies in the future it must not silence the offer until then.
    engine::Platform::Current().Memory.SetText("BP_OFFER_TS", "4102444800");
    _opened.clear();
    Visit();
    EXPECT_EQ(Opened(), "pass-deals") << "the clock ran far ahead once";
}

TEST_F(HomePageTest, SellsNothingToWhoeverHasJustComeBack) {
    for (int i = 0; i < 6; ++i) Meta().Cheats().CompleteNextRaid();
    Meta().AddTimeOffset(14 * engine::SecondsPerDay);
    Run(5);
    Root().MenuMemory.LeftInPeace = false;
    Visit();
    EXPECT_THAT(_opened, testing::IsEmpty());
    Visit();
    // Nothing was cleared in between, so the one window comes from the second visit.
    EXPECT_EQ(_opened.size(), 1u);
}

TEST_F(HomePageTest, MarksNoGiftsOfMerchantsUntilWhatHasGatheredIsTaken) {
    for (int i = 0; i < 6; ++i) Meta().Cheats().CompleteNextRaid();
    Meta().AddTimeOffset(14 * engine::SecondsPerDay);
    Game().Machine().Dispatch(GameNodeFactory::OpenMainMenu());
    // The view found by the constructor went with the old menu.
    FindView();
    // The order counts: the first round looks before anything is taken, the second takes it and
    // looks again. The two marks are never lit together.
    for (const bool isTaken : {false, true}) {
        if (isTaken) Meta().Common().CollectTimeReward(false);
        EXPECT_EQ(Shown(_view->TimeRewards->Notify), !isTaken);
        EXPECT_EQ(Shown(_view->OfferShop->Notify), isTaken);
    }
}

// Asks for the tutorial's raid by its name from the configuration; the choice must stay where it
// was instead of moving there or becoming empty.
TEST_F(HomePageTest, NeverLeadsBackIntoTheTutorial) {
    const auto& chapters = Profile().ChaptersProgression();
    const std::string first = chapters.SelectedChapter().Get();
    Meta().Common().SelectRaid(Game().GameConfig().Logic().Constants.TutorialRaid);
    EXPECT_EQ(chapters.SelectedChapter().Get(), first);
}

}  // namespace
}  // namespace game
