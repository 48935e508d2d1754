// What pages and windows of the menu tell, and where a finger leads.
#include "app/RunningGame.h"
#include "configuration/GameConfiguration.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "engine/ui/BackButton.h"
#include "engine/ui/Greyscale.h"
#include "engine/ui/Inspection.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/UiSystem.h"
#include "framework/services/ILocalizationService.h"
#include "meta/common/MetaCommonController.h"
#include "meta/debug/CheatsController.h"
#include "meta/quests/DailyQuestsController.h"
#include "profile/IMetaState.h"
#include "profile/TimeInfo.h"
#include "profile/events/EventsState.h"
#include "profile/quests/DailyQuestsState.h"
#include "ui/menu/MainMenuCtx.h"
#include "ui/menu/MainMenuSceneView.h"
#include "ui/menu/MainScreenCtx.h"
#include "ui/menu/MainScreenView.h"
#include "ui/menu/StartupPopups.h"
#include "ui/screen/HomeWindows.h"
#include "ui/screen/MenuWindows.h"
#include "ui/window/NamedWindow.h"
#include "ui/window/Windows.h"

namespace game {
namespace {

using configuration::GameDifficulty;

// Drives the whole running game through its menu. The helpers bring the player forward with
// cheats, open windows by name, read the texts on show and move a finger, so the tests see what a
// player would see.
class MenuTest : public RunningGame {
protected:
    IMetaContext& Meta() { return Game().MetaContext(); }
    MainScreenCtx& Screen() { return *Game().Menu()->Screen(); }
    void Complete(int chapters) {
        while (chapters-- > 0) Meta().Cheats().CompleteNextRaid();
        Meta().AddTimeOffset(1);
    }
    void Open(const std::string& window) {
        // A failure here leaves only this helper; the test itself goes on. The frames afterwards
        // give the window time to open.
        ASSERT_TRUE(NamedWindow::All().find(window)->second(Screen(), Screen()));
        Run(180);
    }
    static std::string TextsOf(const char* name) { return engine::ListTree(engine::FindShown(name)); }
    static int Count(const std::string& text, std::string_view part) {
        int count = 0;
        // The search goes on one character after each find, so overlapping matches count as well.
        for (auto at = text.find(part); at != std::string::npos; at = text.find(part, at + 1)) ++count;
        return count;
    }
    static glm::vec2 PlaceOf(const char* name) {
        // Brings the layout up to date first, as the place is read from it.
        engine::UiSystem::Get().Layout();
        return engine::TouchPixel(engine::FindShown(name));
    }
    // Presses, lets a frame pass and releases. With a slide the finger is lifted at place + slide,
    // so it leaves a button that is smaller than the slide.
    void Tap(glm::vec2 place, glm::vec2 slide = {0, 0}) {
        constexpr int Finger = 1;
        Fingers().Press(Finger, place);
        Run(1);
        if (slide != glm::vec2(0)) Fingers().Move(Finger, place + slide);
        Fingers().Release(Finger, place + slide);
        Run(1);
    }
};

TEST_F(MenuTest, FarOffEventsOnlySayThatTheyCome) {
    constexpr std::int64_t Day = 86400;
    Complete(6);
    const auto& first = *Meta().State().Events().Events().front();  // the others begin a day apart
    // Sets the clock to five days and five seconds before the first event. After two seconds it is
    // still more than five days away, like the other two, so three say that they come; after seven
    // seconds it is two seconds inside the limit, and two are left.
    Meta().AddTimeOffset(first.Configuration().TimestampOrigin - 5 * Day - 5 -
                         Meta().Time().Get().Timestamp());
    Screen().GoTo(MainScreenTab::Events);
    const auto farOff = [] { return Count(TextsOf("EventsPage"), "Coming soon"); };
    Run(2, 1);
    EXPECT_EQ(farOff(), 3);
    Run(5, 1);
    EXPECT_EQ(farOff(), 2);
}

TEST_F(MenuTest, OffersStandStillUnderAFinger) {
    Screen().GoTo(MainScreenTab::Shop);
    Run(60);
    const auto& pages = *Game().Menu()->MainMenuSceneView().MainScreenView->TabsView->Pages->Pages;
    auto& offers = *pages.Children().front()->GetComponentInChildren<TabScrollView>();
    // The drag is given straight to the offers through their interface, without a finger on the
    // screen.
    engine::IDragTarget& finger = offers;
    int turned = 0;
    // The connection is kept in a variable so that the counting lasts for the whole test.
    const auto counting = offers.ToIndex().SubscribeChanges([&](int) { ++turned; });
    finger.OnBeginDrag({});
    // Twenty seconds would be enough for the offers to turn if the drag didn't hold them.
    Run(20, 1);
    EXPECT_EQ(turned, 0);
    finger.OnEndDrag({});
    Run(2, 1);
    EXPECT_EQ(turned, 1);

    // Scrolls the page to its start, so that the price is within reach. The second half repeats
    // the check with a real finger that lies on a button inside the offers.
    pages.Children().front()->GetComponentInChildren<engine::ScrollView>()->SetNormalisedPosition({0, 1});
    Run(30);
    const glm::vec2 price = PlaceOf("Sale/Buy");
    Fingers().Press(1, price);
    Run(20, 1);
    EXPECT_EQ(turned, 1) << "it rests without moving";
    Fingers().Move(1, price + glm::vec2(0, 300));  // so that it buys nothing
    Fingers().Release(1, price + glm::vec2(0, 300));
    Run(2, 1);
    EXPECT_EQ(turned, 2);
}

TEST_F(MenuTest, WithoutATokenATapLeadsToTheShopAndASlideNowhere) {
    Complete(1);
    Meta().Common().SelectRaid("buttercup");
    // Both windows have a button that asks for a token, and both have to lead the same way.
    const struct {
        const char *window, *button;
    } ways[] = {{"raid-start", "ButtonToken"}, {"token-result", "TakeBonus"}};
    for (const auto& way : ways) {
        Screen().GoTo(MainScreenTab::Adventure);
        Run(30);
        Open(way.window);
        const glm::vec2 place = PlaceOf(way.button);
        // The slide comes first because the tap leaves for the shop; after that this window would
        // no longer be there to try.
        Tap(place, {0, -600});
        Run(30);
        EXPECT_EQ(Screen().SelectedTab().Get(), MainScreenTab::Adventure) << way.window;
        Tap(place);
        Run(30);
        EXPECT_EQ(Screen().SelectedTab().Get(), MainScreenTab::Shop) << way.window;
    }
    Screen().GoTo(MainScreenTab::Adventure);
    Open("raid-start");
    const auto* grey = engine::FindShown("ButtonToken").GetComponent<engine::Greyscale>();
    // No frame runs between giving the token and the next check, so the button has to follow the
    // change at once.
    EXPECT_EQ(grey->Amount(), 1);
    Meta().Cheats().Give("token_1");
    EXPECT_EQ(grey->Amount(), 0);
}

TEST_F(MenuTest, QuestsFollowWhatIsDoneAndMoveUnderNoFinger) {
    Complete(6);
    const auto& quests = Meta().State().DailyQuests();
    // Looks for an ordinary quest that needs more than one step, so that it can be seen half done.
    const auto several = std::ranges::find_if(quests.CurrentSteps().Items(), [](const auto* step) {
        return !step->Bonus && step->TargetParamCountForComplete > 1;
    });
    ASSERT_NE(several, quests.CurrentSteps().Items().end());
    const auto& step = **several;
    Open("daily-quests");
    // Another quest with the same target may already read "1/3", for example. The test therefore
    // compares with the count before and expects one more.
    const auto said = [&](int have) {
        return Count(TextsOf("DailyQuests"),
                     std::to_string(have) + "/" + std::to_string(step.TargetParamCountForComplete));
    };
    const int before = said(1);
    Meta().DailyQuests().IncrementParameter(step.TargetParam);
    EXPECT_EQ(said(1), before + 1);
    // Adds the full target on top of the one step already made, which takes the quest past its
    // goal.
    Meta().DailyQuests().AddToParam(step.TargetParam, step.TargetParamCountForComplete);
    Run(1);

    // The place is measured once and tapped seven times. When the claimed quest moves away,
    // whatever comes under the finger must neither close the window nor be claimed.
    const glm::vec2 take = PlaceOf("Take");
    for (int i = 0; i < 7; ++i) {
        Tap(take);
        Run(5);
        EXPECT_TRUE(Screen().Windows().IsOpen("views/quests/daily-quests")) << i;
    }
    // The score of a single quest shows that the other six taps took nothing.
    EXPECT_EQ(quests.CurrentScores().Get(), step.Scores);
    Meta().AddTimeOffset(86400);
    Run(180);
    EXPECT_EQ(engine::ShownText(engine::FindShown("Goal")), "0") << "the stars were yesterday's";
}

TEST_F(MenuTest, AClaimedQuestKeepsItsPlaceWhileItsStarsBurst) {
    Complete(6);
    // Completes every quest of the day, so that the rows tapped below have something to take.
    for (const auto* step : Meta().State().DailyQuests().CurrentSteps().Items())
        Meta().DailyQuests().AddToParam(step->TargetParam, step->TargetParamCountForComplete);
    Open("daily-quests");
    const auto& drops = *Screen().Windows().Open().back()->Find("StarDrops");
    Tap(PlaceOf("Quests/1/1/Take"));
    Tap(PlaceOf("Quests/2/1/Take"));  // its stars wait for the first one's
    const auto isFirstDone = [] { return Count(TextsOf("Quests/1"), "Done") > 0; };
    // Waits for the first row to give up its "Done", for 120 frames at most. The assertion after
    // it tells a row that moved on from a wait that ran out.
    for (int i = 0; i < 120 && isFirstDone(); ++i) Run(1);
    ASSERT_FALSE(isFirstDone());
    for (const auto& star : drops.Children()) {
        // Stars that aren't active are passed over, as their positions say nothing about a burst.
        if (star->Name() != "Star0" || !star->ActiveSelf()) continue;
        EXPECT_GT(star->LocalPosition().y, 80) << "it has left its row";
    }
}

TEST_F(MenuTest, OnlyARefusalSoundsLikeOne) {
    // Lets two frames pass so that a sound can start, then counts the voices whose clip has
    // "refused" in its name. The cast relies on the tests running with the silent audio device.
    const auto refusals = [this] {
        Run(2);
        const auto& heard = static_cast<const engine::SilentAudioDevice&>(Platform().Audio.Device()).Voices();
        return std::ranges::count_if(
            heard, [](const auto& voice) { return voice.clip.find("refused") != std::string::npos; });
    };
    // A plain message has to stay without the sound; the same check after Explain proves that the
    // count can find one.
    Screen().Say("pass-bought");
    EXPECT_EQ(refusals(), 0);
    Screen().Explain(Refusal::AlreadyDone);
    EXPECT_EQ(refusals(), 1);
}

TEST_F(MenuTest, TheBackKeyEndsWhatAWindowPlaysAndThenTheWindow) {
    Run(60);
    for (const auto& [window, layout] :
         {std::pair{"talent", "views/talents/talent"}, {"fuse-result", "views/gear/fuse-result"}}) {
        ASSERT_TRUE(NamedWindow::All().find(window)->second(Screen(), Screen()));
        // The first press only ends what the window is playing, so it stays open; the second
        // closes it.
        for (const bool stays : {true, false}) {
            Run(20);
            engine::UiSystem::Get().Layout();
            engine::BackButton::TapFrontmost();
            Run(20);
            EXPECT_EQ(Screen().Windows().IsOpen(layout), stays) << window;
        }
    }
}

TEST_F(MenuTest, TheBackKeyDeclinesOneQuestionAfterTheOther) {
    Run(60);
    RateUsWindow(Screen())->Open(Screen());
    Run(60);
    QuestionWindow(Screen(), "pause-leave-title", "pause-leave-text", "pause-leave", "pause-stay", true)
        ->Open(Screen());
    // The question lies on top of the rating window. Each press may close just one of them: one is
    // left after the first, none after the second.
    for (const std::size_t left : {1, 0}) {
        Run(60);
        engine::UiSystem::Get().Layout();
        engine::BackButton::TapFrontmost();
        Run(60);
        EXPECT_EQ(Screen().Windows().Open().size(), left);
    }
}

TEST_F(MenuTest, TheLongListOfAResultEndsWithItsCoinsInSight) {
    JourneyCompletionResults run;
    run.Chapter = "buttercup";
    // Twenty awards are meant to be more than the list can show at once, so that it has to scroll.
    run.Awards = Awards(20, ItemAward{"hazel_bow", configuration::ItemRarity::Common});
    TokenResultWindow(Screen(), run, nullptr)->Open(Screen());
    Run(60);
    const auto& list = *engine::FindShown("LootList").GetComponent<engine::ScrollView>();
    // A position of 1 is the start of the list and 0 its end. The lowest value is recorded along
    // the way because the list travels to the end and back, and the last position alone would not
    // show that it had moved.
    float lowest = 1;
    for (int i = 0; i < 200; ++i) {
        Run(1, 0.1f);
        lowest = std::min(lowest, list.NormalisedPosition().y);
    }
    EXPECT_EQ(lowest, 0) << "it has shown them all";
    EXPECT_EQ(list.NormalisedPosition().y, 1);
}

TEST_F(MenuTest, APriceInEnergyThatCantBePaidIsRed) {
    Complete(5);
    Open("raid-start");
    const auto& price = *engine::FindShown("EnergyRequired").GetComponent<engine::Label>();
    const auto& colours = Game().GameConfig().View().UI.Colors;
    EXPECT_EQ(price.Tint(), glm::vec4(colours.Neutral));
    // Two journeys use up enough energy that a third can't be paid. The window stays open
    // meanwhile, and its price has to change colour without a frame in between.
    ASSERT_TRUE(Meta().Common().StartJourney("buttercup", GameDifficulty::Normal));
    ASSERT_TRUE(Meta().Common().StartJourney("buttercup", GameDifficulty::Normal));
    EXPECT_EQ(price.Tint(), glm::vec4(colours.Negative));
}

TEST_F(MenuTest, TheSettingsNameTheReleaseAlone) {
    Open("settings");
    // The label ends with a space and has nothing behind it.
    EXPECT_EQ(engine::ShownText(engine::FindShown("Version")), Root().ApplicationContext().Version() + " ");
}

TEST_F(MenuTest, ATierBeyondTheHerosLevelIsntMarkedAsHis) {
    Complete(4);
    // The game hands its rules out as constant, so the test has to cast that away to change them
    // while the game runs.
    auto& tiers = const_cast<std::vector<configuration::HeroesTable::HeroExpedition>&>(
        Game().GameConfig().Logic().Heroes.Expeditions);
    for (const int now : {1, 0}) {
        Open("expedition");
        EXPECT_EQ(Count(TextsOf("Tiers"), "Now"), now);
        Screen().GoTo(MainScreenTab::Adventure);
        Run(60);
        // Raising every tier by one level puts the tier marked in the first pass above the hero,
        // so the second pass expects no mark.
        for (auto& tier : tiers) tier.HeroLevel += 1;
    }
}

// Of the harder ways only those that can be played.
TEST_F(MenuTest, TellsWhichChaptersAreOpenOnHardAndWhatTheyBring) {
    const auto& raids = Game().GameConfig().Logic().Raids.Raids;
    // The same chapter is announced for hard and for nightmare, next to a newly opened one; the
    // text below may name hard alone.
    const auto unlocks = std::make_shared<UnlockedRaidsInfo>(UnlockedRaidsInfo{
        raids[7].Name, {{raids[1].Name, GameDifficulty::Hard}, {raids[1].Name, GameDifficulty::Nightmare}}});
    const auto news = framework::Make<StartupPopups>(Screen(), unlocks);
    news->Run();
    Run(60);
    EXPECT_EQ(engine::ShownText(engine::FindShown("Modes")),
              "Open on Hard: " + Game().LocalizationService().Localize(raids[1].Localization));
    news->Dispose();
}

}  // namespace
}  // namespace game
