/*
 * Plays the main menu of a running game as a player would: windows, offers, quests, pages, news
 * and the row of heroes. A test prepares the profile through cheats and controllers, raises the
 * events of buttons, lets frames pass with Run and then reads the screen, the profile or the log.
 * Windows belong to an owner and go when it is disposed of; given the screen as owner they last
 * until they are closed or the menu is left. Several tests replace the menu or restart the game,
 * so menu, screen and view are asked for anew at each use rather than kept.
 */
#include <filesystem>
#include <iomanip>
#include <sstream>

#include "app/RunningGame.h"
#include "configuration/application/GameSettings.h"
#include "configuration/resolver/SecurityUtilities.h"
#include "engine/animation/Animator.h"
#include "engine/core/SecondsPerDay.h"
#include "engine/services/IModalPresenter.h"
#include "engine/storage/FailingDisk.h"
#include "engine/storage/Files.h"
#include "engine/tween/TweenSystem.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Inspection.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiSystem.h"
#include "framework/TestContext.h"
#include "framework/lifetime/CompositeDisposable.h"
#include "meta/IMetaContext.h"
#include "meta/common/MetaCommonController.h"
#include "meta/debug/CheatsController.h"
#include "meta/heroes/MetaHeroesController.h"
#include "meta/tutorial/TutorialController.h"
#include "profile/IMetaState.h"
#include "profile/chapters/ChaptersProgressionState.h"
#include "profile/currency/CurrencyState.h"
#include "profile/heroes/HeroesState.h"
#include "profile/items/InventoryState.h"
#include "profile/promotions/PromotionsState.h"
#include "ui/menu/MainMenuCtx.h"
#include "ui/menu/MainMenuSceneView.h"
#include "ui/menu/MainScreenCtx.h"
#include "ui/menu/MainScreenView.h"
#include "ui/quests/QuestPlaces.h"
#include "ui/screen/MenuWindows.h"
#include "ui/screen/OffersWindows.h"
#include "ui/screen/ShopWindows.h"
#include "ui/window/ClosesWindow.h"
#include "ui/window/NamedWindow.h"

namespace game {
namespace {

class MainMenuTest : public RunningGame {
protected:
    IMainScreenCtx& Screen() { return *Game().Menu()->Screen(); }
    const MainMenuSceneView& View() { return Game().Menu()->MainMenuSceneView(); }
    // What would make a window useless if it were left from the last time: it can't be seen, or not be
    // touched.
    static std::string Describe(const engine::SceneObject& window) {
        std::ostringstream text;
        // Two decimals hide the tiny rest of an animation: 0.999 and 1 both read 1.00, while 0.98
        // stays visible as a difference.
        text << std::fixed << std::setprecision(2);
        const auto tell = [&](const engine::SceneObject& object) {
            text << object.Name() << " scale " << object.LocalScale().x;
            if (const auto* group = object.GetComponent<engine::CanvasGroup>())
                text << " group " << group->Alpha() << group->IsInteractable();
            text << '\n';
        };
        // Looks at the window and, if it has one, at its Content, since either may be what was
        // scaled or faded.
        tell(window);
        if (const auto* content = window.Find("Content")) tell(*content);
        return text.str();
    }
    // Opens the menu anew; gives what it tells by itself, each closed in its turn.
    std::vector<std::string> Visit() {
        Game().Menu()->Reload();
        std::vector<std::string> told;
        // Ten rounds of 60 frames at most. A round in which nothing is open is used up by waiting,
        // so a menu that never finishes ends the loop instead of hanging the test.
        for (int i = 0; i < 10; ++i) {
            Run(60);
            if (Screen().Loaded().Get()) break;  // what comes later are offers
            // The last in the list lies on top, so that one is noted and closed; whatever lies
            // below has its turn in a later round.
            const auto open = Screen().Windows().Open();
            if (open.empty()) continue;
            told.push_back(open.back()->Name());
            std::vector<ClosesWindow*> ways;
            open.back()->GetComponentsInChildren(ways);
            // A window without a ClosesWindow is left through the first button found in it.
            if (ways.empty()) {
                open.back()->GetComponentInChildren<engine::Button>()->Clicked.Raise();
            } else {
                ways.front()->Owner().GetComponent<engine::Button>()->Clicked.Raise();
            }
        }
        return told;
    }
    // Raises the button's event directly, so neither its place nor anything lying over it matters.
    // The name must belong to something shown at this moment.
    static void Click(const char* name) {
        engine::FindShown(name).GetComponent<engine::Button>()->Clicked.Raise();
    }
    // From the lowest window to the topmost, so tests can check the order as well as the names.
    std::vector<std::string> OpenWindows() {
        std::vector<std::string> names;
        for (const auto* window : Screen().Windows().Open()) names.push_back(window->Name());
        return names;
    }
    // Gathers what is logged during the test; tests that expect no trouble check at the end that
    // it is empty.
    framework::CapturedLog _log;
};

TEST_F(MainMenuTest, OpensAndClosesEveryWindowWithoutLeavingAnythingBehind) {
    for (int i = 0; i < 6; ++i) Game().MetaContext().Cheats().CompleteNextRaid();
    Game().MetaContext().AddTimeOffset(1);
    Screen().SelectedTab().Set(MainScreenTab::Talents);  // the home page would open some by itself
    Run(60);
    for (const auto& [name, open] : NamedWindow::All()) {
        long live = 0;
        std::string before;
        // The first round may load things that stay for good, so it sets no count. Live objects
        // are counted after the second round and compared after the third: what still grows by
        // then is left behind by the window.
        for (int round = 0; round < 3; ++round) {
            const auto owner = framework::Make<framework::CompositeDisposable>();
            if (!open(Screen(), *owner)) break;  // nothing to show it with
            Run(3);
            ASSERT_FALSE(Screen().Windows().Open().empty()) << name;
            // Taken after the same three frames in each round. The window may still be moving, but
            // then it must be at the same point of its movement each time.
            const std::string now = Describe(*Screen().Windows().Open().front());
            if (round > 0) {
                EXPECT_EQ(now, before) << name << " isn't as it was";
            }
            before = now;
            Run(30);
            owner->Dispose();
            Run(45);
            EXPECT_TRUE(Screen().Windows().Open().empty()) << name;
            EXPECT_FALSE(Screen().CheckInputBlocked()) << name;
            if (round == 1) live = framework::IDisposable::LiveCount();
        }
        // Stays 0 if the window couldn't be opened, and then there is nothing to compare.
        if (live > 0) {
            EXPECT_EQ(framework::IDisposable::LiveCount(), live) << name;
        }
    }
    EXPECT_THAT(_log.lines, testing::IsEmpty());
}

// Starts a film from a window and leaves for a journey in the same frame, so the film's answer
// arrives when the menu that asked has gone. Both answers are tried, as they may take different
// ways back.
TEST_F(MainMenuTest, AFilmMayEndWhenTheMenuHasGone) {
    for (const auto answer : {engine::AdAnswer::Watched, engine::AdAnswer::Skipped}) {
        Platform().Desktop.Ad = answer;
        Run(60);
        // The window gets the screen as its owner, so it goes together with the menu.
        ASSERT_TRUE(NamedWindow::All().find("event-attempts")->second(Screen(), Screen()));
        Run(60);
        const auto* buy = Screen().Windows().Open().back()->Find("Buy");
        ASSERT_TRUE(buy);
        buy->GetComponent<engine::Button>()->Clicked.Raise();
        Game().Machine().Dispatch(GameNodeFactory::StartJourney({.Raid = "buttercup"}));
        Run(180);
        EXPECT_FALSE(Game().Menu());
        // The start of the raid is the one thing that may be logged; any other line means that the
        // late answer caused trouble.
        EXPECT_THAT(_log.lines, testing::Each(testing::HasSubstr("RAID 1 STARTED")));
        // The second round needs a menu again.
        Game().Machine().Dispatch(GameNodeFactory::OpenMainMenu());
        Run(180);
    }
}

TEST_F(MainMenuTest, ShowsWhatAFilmBringsWhenTheWindowOfTheChestHasGone) {
    // Shows nothing and keeps the callback, so the test decides when the film ends: here after the
    // window that asked for it has been closed.
    struct Film final : engine::IModalPresenter {
        void Show(const engine::Modal&, engine::Callback<void(int)> closed) override { end = closed; }
        engine::Callback<void(int)> end;
    } film;
    const auto& bag = Game().MetaContext().State().Inventory().Items();
    const auto before = bag.Count();
    Game().MetaContext().AddTimeOffset(engine::SecondsPerDay);
    Run(120);  // until there is a film
    Platform().Desktop.SetPresenter(&film);
    ChestWindow(Screen(), configuration::Chest::Silver, {ItemAward{"twig_sling"}}, true)->Open(Screen());
    Run(480);
    Click("Next");
    Run(5);
    // The callback is empty until Show is called, so this proves that a film was really asked for.
    ASSERT_TRUE(film.end);
    Click("ButtonClose");
    Run(60);
    ASSERT_FALSE(Screen().Windows().IsOpen("views/shop/chest"));
    film.end(engine::Modal::TimeRanOut);
    Run(60);
    // The reward must neither be lost with the window nor given twice, hence exactly one more.
    EXPECT_EQ(bag.Count(), before + 1);
    EXPECT_TRUE(Screen().Windows().IsOpen("views/menu/awards"));
    EXPECT_THAT(_log.lines, testing::IsEmpty());
    // The film lives on the stack of this test, so the platform must let go of it before the test
    // returns.
    Platform().Desktop.SetPresenter(nullptr);
}

TEST_F(MainMenuTest, HasEachPictureOfAChestReadyBeforeItIsSeen) {
    const auto open = engine::UiSystem::Get().Sprites().Get("chest-obsidian-open");
    // Empties the copies first; otherwise one left from earlier drawing would satisfy the check
    // below.
    std::ranges::fill(open->copies, engine::SpriteCopy());
    ChestWindow(Screen(), configuration::Chest::Obsidian, {ItemAward{"twig_sling"}}, true)->Open(Screen());
    Run(5);
    // One copy that has a place on a page is enough. It must be there after five frames, as soon
    // as the window has opened.
    EXPECT_TRUE(std::ranges::any_of(open->copies, [](auto& copy) { return copy.place.page != nullptr; }));
}

TEST_F(MainMenuTest, SellsAPromotionWithItsGoodsAndLeadsToTheHeroOfAnother) {
    using configuration::PromotionGroup;
    const IMetaState& profile = Game().MetaContext().State();
    for (int i = 0; i < 6; ++i) Game().MetaContext().Cheats().CompleteNextRaid();
    Game().MetaContext().AddTimeOffset(1);
    Platform().Desktop.Store = engine::StoreAnswer::Ok;
    Screen().GoTo(MainScreenTab::Talents);
    // Reads the list of goods before the click, because the window may be gone afterwards.
    const auto buy = [&](PromotionGroup group) {
        Run(60);
        PromotionWindow(Screen(), profile.Promotions().Active(group).Get())->Open(Screen());
        Run(60);
        const std::string goods = engine::ListTree(engine::FindShown("Awards"));
        Click("Buy");
        Run(60);
        return goods;
    };
    // Taken before the purchase, since the checks below are about the difference: 300 more gems
    // and 8000 more coins.
    const auto gems = profile.Currency().Hard().Get(), coins = profile.Currency().Soft().Get();
    const std::string goods = buy(PromotionGroup::StarterPack);
    for (const char* count : {"x300", "x40", "x8000"}) EXPECT_THAT(goods, testing::HasSubstr(count));
    EXPECT_EQ(profile.Currency().Hard().Get(), gems + 300);
    EXPECT_EQ(profile.Currency().Soft().Get(), coins + 8000);
    ASSERT_TRUE(Screen().Windows().IsOpen("views/menu/awards"));
    Click("ButtonClose");
    Run(60);
    EXPECT_THAT(Screen().Windows().Open(), testing::IsEmpty());

    // The goods are of no interest here. Instead of the awards, this purchase leads to the page
    // with the gear, where the new hero is selected and the list of heroes is open.
    buy(PromotionGroup::Hero);
    EXPECT_EQ(profile.Heroes().SelectedHero().Get()->Name(), "marlow");
    EXPECT_EQ(Screen().SelectedTab().Get(), MainScreenTab::Equip);
    EXPECT_THAT(OpenWindows(), testing::ElementsAre("Heroes"));
}

TEST_F(MainMenuTest, LetsGoOfAnOfferThatCantBeHad) {
    using configuration::PromotionGroup;
    const auto& promotions = Game().MetaContext().State().Promotions();
    for (const auto& row : Game().GameConfig().Logic().Promotions.Promotions) {
        if (row.Group != PromotionGroup::Hero) continue;
        // Turns each hero promotion into a gift of a hero the player already has. The cast takes
        // away the const of the reference only, which is allowed as long as the table itself
        // wasn't created const. It is done before the promotion is asked for below.
        auto& gift = const_cast<configuration::PromotionsTable::Entry&>(row);
        gift.CostInApp = "";
        gift.Rewards = {"hero_default"};
    }
    for (int i = 0; i < 6; ++i) Game().MetaContext().Cheats().CompleteNextRaid();
    Game().MetaContext().AddTimeOffset(1);
    Screen().GoTo(MainScreenTab::Talents);
    Run(60);
    const auto ask = [&](PromotionGroup group) {
        PromotionWindow(Screen(), promotions.Active(group).Get())->Open(Screen());
        Run(60);
        Click("Buy");
        Run(60);
    };
    ask(PromotionGroup::Hero);
    // The one window is the promotion itself: the refused gift leaves it open and opens nothing
    // over it.
    EXPECT_THAT(OpenWindows(), testing::SizeIs(1));
    Click("Close");
    Run(60);
    EXPECT_THAT(OpenWindows(), testing::IsEmpty()) << "a gift that is the player's already";

    // The store gives no answer now, so the purchase stays under way while the promotion's time
    // runs out.
    Platform().Desktop.Store = engine::StoreAnswer::Never;
    ask(PromotionGroup::StarterPack);
    Game().MetaContext().AddTimeOffset(3 * engine::SecondsPerDay);
    Run(3);
    EXPECT_THAT(OpenWindows(), testing::SizeIs(1)) << "it may still be bought";
    // Long frames let the wait for the store run out too; until then the window had to stay,
    // although the promotion was over.
    Run(180, 0.5f);
    EXPECT_THAT(OpenWindows(), testing::IsEmpty()) << "it has ended meanwhile";
}

TEST_F(MainMenuTest, LeadsFromEachQuestToWhereItCanBeDone) {
    using enum configuration::DQParameterAmount;
    using enum MainScreenTab;
    // Fields left out take their defaults. ENERGY therefore expects the home page, no window,
    // nothing special in sight and the chapter croakwater, while HARD_MODE_START names buttercup
    // in place of it.
    const struct {
        configuration::DQParameterAmount quest;
        MainScreenTab page;
        std::vector<std::string> windows = {};
        const char* shown = nullptr;  // there
        std::string chapter = "croakwater";
    } cases[] = {{ENERGY, Adventure},
                 {EVENTS_START, Events},
                 {FUSE, Equip, {"Fuse"}, "FuseArea"},
                 {HARD_CURRRENCY, Shop},
                 {HARD_MODE_START, Adventure, {}, nullptr, "buttercup"},
                 {HERO_UPGRADE, Equip, {"Heroes", "Hero"}},
                 {INNAPPS, Shop},
                 {ITEM_UPGRADES, Equip},
                 {BOSS_KILLED, Adventure},
                 {SILVER_CHESTS, Shop},
                 {GOLD_CHECTS, Shop},
                 {OBSIDIAN_CHESTS, Shop},
                 {RAIDS_START, Adventure},
                 {TIMEREWARDS_TAKEN, Adventure, {"TimeRewards"}},
                 {TALENT_UPGRADE, Talents},
                 {FORGE_ITEM, Equip, {"Fuse"}, "ForgeArea"},
                 {COMPLETE_LAST_AVAILABLE_RAID, Adventure, {}, nullptr, "snuffery"},
                 {INNKEEPER_TASK_COMPLETE, Talents, {"Tavern", "Innkeeper", "Orders"}},
                 {CREATE_POTION, Talents, {"Tavern", "Witch", "Recipes"}},
                 {SOFT_BUY, Shop},
                 {TRADER_BUY, Adventure, {"Vendor"}},
                 {USE_POTION, Adventure}};
    IMetaContext& meta = Game().MetaContext();
    const auto& chapters = meta.State().ChaptersProgression();
    for (int i = 0; i < 6; ++i)
        meta.Cheats().CompleteNextRaid();  // to the end of the road, where Hard begins
    meta.Cheats().ResetToLevel(3);         // from which on there is the forge
    meta.AddTimeOffset(1);
    for (const auto& [quest, page, windows, shown, chapter] : cases) {
        SCOPED_TRACE(static_cast<int>(quest));
        // Each case starts from the same chapter on Normal. Otherwise the choice made by one
        // quest, as buttercup on Hard, would still stand in the next.
        meta.Common().SelectRaid("croakwater");
        meta.Common().SelectDifficulty(configuration::GameDifficulty::Normal);
        // Starts on a page where the jump can be noticed. TALENT_UPGRADE has only its page to show
        // for it, so it starts from the shop; CREATE_POTION may start on Talents, because its
        // three windows prove the way.
        Screen().GoTo(page == Talents && windows.empty() ? Shop : Talents);
        Run(30);
        GoToQuest(Screen(), quest);
        Run(60);
        EXPECT_EQ(Screen().SelectedTab().Get(), page);
        EXPECT_EQ(OpenWindows(), windows);
        if (shown) {
            EXPECT_NO_THROW(engine::FindShown(shown));
        }
        EXPECT_EQ(chapters.SelectedChapter().Get(), chapter);
        // Compares two yes-or-no answers: Hard must be chosen for this one quest and for none of
        // the others.
        EXPECT_EQ(chapters.SelectedDifficulty().Get() == configuration::GameDifficulty::Hard,
                  quest == HARD_MODE_START);
        // Leaves nothing open, since the next case compares the complete list of windows.
        Screen().Windows().EndAll();
        Run(3);
    }
}

// The message stands at full strength first, so the 0 at the end means that the received goods
// have removed it and not that it never came.
TEST_F(MainMenuTest, SaysNothingOfARefusalOverWhatWasReceived) {
    const auto& message = *View().Message->Group;
    Screen().Explain(Refusal::Cancelled);
    Run(30);
    EXPECT_EQ(message.Alpha(), 1);
    ShowReceived(Screen(), Awards{SoftCurrencyAward{5}});
    Run(5);
    EXPECT_EQ(message.Alpha(), 0);
}

TEST_F(MainMenuTest, TellsOnceThatNothingCanBeSavedAndOnceThatItCanAgain) {
    const auto& message = *View().Message->Group;
    // Saves once and tells whether the player was told something about it. The message is ended
    // afterwards, so that one from an earlier save can't be taken for a new one.
    const auto saves = [&] {
        Game().MetaContext().Save();
        Run(30);
        const bool isTold = message.Alpha() == 1;
        Screen().StopSaying();
        Run(30);
        return isTold;
    };
    // Stands in for the disk from here on. The four saves give: told that it failed, silent, told
    // that it works again, silent.
    const engine::FailingDisk full(engine::FailingDisk::Failure::Full, 0);
    EXPECT_TRUE(saves());
    EXPECT_FALSE(saves());
    // Puts the ordinary disk back while the failing one still exists.
    engine::FileDevice::Use(nullptr);
    EXPECT_TRUE(saves());
    EXPECT_FALSE(saves());
}

// Opens one window over the other with the screen as owner and then replaces the menu, which has
// to take them all with it. As above, the first round may load what stays, the second sets the
// count and the third must reach the same.
TEST_F(MainMenuTest, TakesAlongWhateverIsOpen) {
    for (int i = 0; i < 6; ++i) Game().MetaContext().Cheats().CompleteNextRaid();
    long live = 0;
    for (int round = 0; round < 3; ++round) {
        Screen().SelectedTab().Set(MainScreenTab::Talents);
        for (const auto& [name, open] : NamedWindow::All()) {
            // The answer doesn't matter here: a window that has nothing to show simply isn't in
            // the pile.
            open(Screen(), Screen());
            Run(2);
        }
        Game().Menu()->Reload();
        Run(60);
        EXPECT_FALSE(Screen().CheckInputBlocked());
        if (round == 1) live = framework::IDisposable::LiveCount();
    }
    EXPECT_EQ(framework::IDisposable::LiveCount(), live);
    EXPECT_THAT(_log.lines, testing::IsEmpty());
}

// Goes both ways: setting the tab moves the toggle and the page, and switching the toggle sets the
// tab. The choice outlives a new menu but not a restart of the game.
TEST_F(MainMenuTest, KeepsButtonsPagesAndTheSelectedTabInStep) {
    const auto& tabs = *View().MainScreenView->TabsView;
    Screen().SelectedTab().Set(MainScreenTab::Talents);
    EXPECT_TRUE(tabs.TalentsToggle->IsOn());
    // Checked before any frame has passed, so it is the page being headed for and not the one in
    // sight.
    EXPECT_EQ(tabs.Pages->ToIndex().Get(), static_cast<int>(MainScreenTab::Talents));
    Run(30);
    // The left edge of one button must meet the right edge of its neighbour, here once they have
    // had time to settle.
    EXPECT_FLOAT_EQ(tabs.TalentsToggle->Transform().CanvasRect().min.x,
                    tabs.AdventureToggle->Transform().CanvasRect().max.x)
        << "side by side, whatever their width";
    tabs.ShopToggle->SetIsOn(true);
    EXPECT_EQ(Screen().SelectedTab().Get(), MainScreenTab::Shop);

    Game().Menu()->Reload();
    Run(30);
    EXPECT_EQ(Screen().SelectedTab().Get(), MainScreenTab::Shop) << "a new menu opens where the last one was";
    EXPECT_TRUE(View().MainScreenView->TabsView->ShopToggle->IsOn());
    Reopen();
    EXPECT_EQ(Screen().SelectedTab().Get(), MainScreenTab::Adventure) << "a restart begins anew";
}

TEST_F(MainMenuTest, TurnsThePageForALongOrAQuickSwipe) {
    TabScrollView& pages = *View().MainScreenView->TabsView->Pages;
    engine::IDragTarget& finger = pages;
    // Moves a finger by pagesFar widths of a page within so many frames; a positive value goes to
    // the left and so to the next page. The tab is read as soon as the finger is lifted, before
    // the page has glided into place.
    const auto swipe = [&](float pagesFar, int frames) {
        // Each swipe begins on the same page, and the frames let the glide of the last one end.
        Screen().SelectedTab().Set(MainScreenTab::Adventure);
        Run(30);
        finger.OnBeginDrag({});
        for (int i = 1; i <= frames; ++i) {
            // The way from the start and not from the last frame: for 0.25 in 6 frames, the third
            // lies at 0.125 of a width.
            const float way = pagesFar * static_cast<float>(i) / static_cast<float>(frames);
            finger.OnDrag({.position = {-way * pages.Transform().Size().x, 0}});
            Run(1);
        }
        finger.OnEndDrag({});
        return Screen().SelectedTab().Get();
    };
    EXPECT_EQ(swipe(0.4f, 90), MainScreenTab::Adventure) << "glides back";
    EXPECT_EQ(swipe(0.6f, 90), MainScreenTab::Talents);
    // Shorter than the 0.4 that glided back above, yet it turns the page because it is quick.
    EXPECT_EQ(swipe(0.25f, 6), MainScreenTab::Talents);
    EXPECT_EQ(swipe(-0.25f, 6), MainScreenTab::Equip);
}

TEST_F(MainMenuTest, OfTwoFingersTheOneThatBeganLastTurnsThePages) {
    TabScrollView& pages = *View().MainScreenView->TabsView->Pages;
    engine::IDragTarget& fingers = pages;
    // The first finger reports a whole page's width, enough to turn the page if it still counted.
    // The second has taken over by then and hasn't moved, so neither lifting may change the tab.
    const engine::TouchEvent first{.finger = 1, .position = {-pages.Transform().Size().x, 0}},
        second{.finger = 2};
    fingers.OnBeginDrag(first);
    fingers.OnBeginDrag(second);
    fingers.OnDrag(first);
    fingers.OnEndDrag(first);
    fingers.OnEndDrag(second);
    EXPECT_EQ(Screen().SelectedTab().Get(), MainScreenTab::Adventure);
}

TEST_F(MainMenuTest, DrawsNothingOfAPageOverTheOneBesideIt) {
    TabScrollView& pages = *View().MainScreenView->TabsView->Pages;
    // The pages are children in the order of MainScreenTab, so a tab's value is its index.
    auto& gear = *pages.Pages->Children()[static_cast<std::size_t>(MainScreenTab::Equip)];
    engine::IDragTarget& finger = pages;
    finger.OnBeginDrag({});
    // Half a page to the right, so that the page of the gear and the home page share the screen.
    finger.OnDrag({.position = {pages.Transform().Size().x / 2, 0}});
    Run(1);
    // A hidden page would draw nothing, and the comparison below would then prove nothing.
    ASSERT_TRUE(gear.ActiveSelf());
    auto& ui = engine::UiSystem::Get();
    const float edge = ui.ToWindow(gear.GetComponent<engine::RectTransform>()->CanvasRect().max).x;
    const auto beyond = [&] {
        // Counts the corners drawn to the right of the page's edge, with one unit to spare for
        // rounding.
        return std::ranges::count_if(ui.Draw().vertices,
                                     [edge](const auto& vertex) { return vertex.position.x > edge + 1; });
    };
    const auto drawn = beyond();
    // Draws the same screen without the page. An equal count means that none of the corners beyond
    // the edge were its own.
    gear.SetActive(false);
    EXPECT_EQ(drawn, beyond());
}

TEST_F(MainMenuTest, IsThePlayersOnlyWhenTheyHaveSeenWhatIsNew) {
    EXPECT_TRUE(Screen().Loaded().Get()) << "nothing is new";
    Game().MetaContext().StoreAwardsAfterCore({SoftCurrencyAward{50}});
    Game().Menu()->Reload();
    Run(60);
    ASSERT_TRUE(View().Windows->IsOpen("views/menu/awards"));
    EXPECT_FALSE(Screen().Loaded().Get());
    // Presses the way out as the player would; only this makes the menu count as loaded.
    View()
        .Windows->Owner()
        .GetComponentInChildren<ClosesWindow>()
        ->Owner()
        .GetComponent<engine::Button>()
        ->Clicked.Raise();
    Run(60);
    EXPECT_TRUE(Screen().Loaded().Get());
    Game().Menu()->Reload();
    Run(60);
    EXPECT_FALSE(View().Windows->IsOpen("views/menu/awards")) << "told once";
}

// Restarts while the window is still open, so the news hasn't been seen and must be kept in the
// profile.
TEST_F(MainMenuTest, TellsWhatARunHasOpenedAgainUnlessThePlayerHasSeenIt) {
    Game().MetaContext().Cheats().CompleteNextRaid();
    Game().MetaContext().StoreAwardsAfterCore({SoftCurrencyAward{50}});
    Game().Menu()->Reload();
    Run(60);
    ASSERT_TRUE(View().Windows->IsOpen("views/home/raid-available"));
    const auto& abilities = engine::FindShown("AbilitiesCollection").Children();
    // Counts only the cells that are switched on, since others may be there without being used.
    EXPECT_EQ(std::ranges::count_if(abilities, [](auto& cell) { return cell->ActiveSelf(); }),
              std::ssize(Game().AbilitiesService().GetUnlockedAbilitiesForRaid(1)));
    Reopen();
    EXPECT_TRUE(Game().MetaContext().State().ChaptersProgression().UnlockedRaids().Get());
}

TEST_F(MainMenuTest, PaysOnceForTheFirstTalentsAndTellsIt) {
    using configuration::SecurityUtilities;
    const auto coins = [this] { return Game().MetaContext().State().Currency().Soft().Get(); };
    const std::int32_t before = coins();
    // The file is changed while no game is running: Open reads it again below.
    Close();
    const auto file = engine::AppFolder::Path() / "snapshot.json";
    // XOR undoes itself, so the same call makes the file readable here and turns it back before it
    // is written.
    std::string profile = SecurityUtilities::XOR(engine::ReadFile(file).value());
    const std::string none = R"("Obtained":[])";
    // The replacement needs this exact text; without it find would give npos and replace would
    // throw.
    ASSERT_NE(profile.find(none), profile.npos);
    profile.replace(profile.find(none), none.size(),
                    R"("Obtained":[{"Talent":"Glory","Level":2},{"Talent":"GreatHealth_1","Level":3}])");
    engine::ReplaceFile(file, SecurityUtilities::XOR(profile));
    Open();
    Run(60);
    EXPECT_EQ(coins(), before + 1500);
    EXPECT_THAT(engine::ShownText(engine::FindShown("Description")), testing::HasSubstr("1500"));
    Reopen();
    Run(60);
    // The same sum as before: the payment is remembered over a restart and isn't made or told
    // again.
    EXPECT_EQ(coins(), before + 1500);
    EXPECT_THAT(OpenWindows(), testing::IsEmpty());
}

// Gathers more news than one visit tells. Each visit tells its share in a fixed order and leaves
// the rest for the next, and the empty fifth visit shows that nothing is left or repeated.
TEST_F(MainMenuTest, TellsAFewThingsAtATimeAndForgetsNone) {
    IMetaContext& meta = Game().MetaContext();
    for (int i = 0; i < 3; ++i) meta.Cheats().CompleteNextRaid();
    meta.Cheats().Give("token_1");
    meta.StoreAwardsAfterCore({SoftCurrencyAward{50}});
    meta.StoreLevelUpAfterCore(true);
    using testing::ElementsAre;
    EXPECT_THAT(Visit(), ElementsAre("LevelUp", "RaidAvailable", "EventSplash"));
    EXPECT_THAT(Visit(), ElementsAre("TokenSplash"));
    EXPECT_THAT(Visit(), ElementsAre("Introduction")) << "the tavern";
    EXPECT_THAT(Visit(), ElementsAre("Introduction")) << "the leagues";
    EXPECT_THAT(Visit(), ElementsAre());
}

// The explanation lies over the window the first time only; EndAll closes both before the second
// try.
TEST_F(MainMenuTest, ExplainsTokensBeforeTheFirstIsUsed) {
    const auto open = [this] {
        ASSERT_TRUE(NamedWindow::All().find("use-token")->second(Screen(), Screen()));
        Run(60);
    };
    open();
    EXPECT_THAT(OpenWindows(), testing::ElementsAre("UseToken", "TokenSplash"));
    Screen().Windows().EndAll();
    open();
    EXPECT_THAT(OpenWindows(), testing::ElementsAre("UseToken"));
}

// The request for a rating comes after the news of the raid and the tavern moves to the next
// visit, so it is put off and not lost.
TEST_F(MainMenuTest, AsksForARatingInPlaceOfNewsThatCanWait) {
    for (int i = 0; i < 5; ++i) Game().MetaContext().Cheats().CompleteNextRaid();
    using testing::ElementsAre;
    EXPECT_THAT(Visit(), ElementsAre("RaidAvailable", "RateUs"));
    EXPECT_THAT(Visit(), ElementsAre("Introduction")) << "the tavern";
}

// The offsets add up. After 3 days the wish isn't brought up again, after 3 + 1 = 4 days it is.
TEST_F(MainMenuTest, LeavesWhoeverWantsNoWishAloneForSomeDays) {
    IMetaContext& meta = Game().MetaContext();
    for (const auto step : {TutorialStep::CoreTutorialFullCompleted, TutorialStep::TutorialTalentAcquired,
                            TutorialStep::TutorialItemEquipped})
        meta.Tutorial().Reach(step);
    using testing::ElementsAre;
    EXPECT_THAT(Visit(), ElementsAre("Wish"));
    EXPECT_THAT(Visit(), ElementsAre());
    meta.AddTimeOffset(3 * engine::SecondsPerDay);
    EXPECT_THAT(Visit(), ElementsAre());
    meta.AddTimeOffset(engine::SecondsPerDay);
    EXPECT_THAT(Visit(), ElementsAre("Wish"));
}

TEST_F(MainMenuTest, KeepsItsLanguageWhenAnotherCantBeRead) {
    const auto& language = configuration::GameSettings::Current().Language();
    const std::string before = language.Get();
    const auto choose = [this] {
        const auto owner = framework::Make<framework::CompositeDisposable>();
        SettingsWindow(Screen())->Open(*owner);
        Run(40);
        engine::FindShown("ButtonChangeLanguage").GetComponent<engine::Button>()->Clicked.Raise();
        Run(40);
        engine::FindShown("Español").GetComponentInChildren<engine::Button>()->Clicked.Raise();
        Run(60);
        owner->Dispose();
    };
    const auto texts = engine::AppFolder::Path() / "Temp/locale";
    const auto aside = engine::AppFolder::Path() / "Temp/aside";
    // With the folder under another name the texts can't be found, so the choice must fail, leave
    // a line in the log and keep the old language. Afterwards the folder gets its name back and
    // the same clicks succeed.
    std::filesystem::rename(texts, aside);
    choose();
    EXPECT_EQ(language.Get(), before);
    EXPECT_FALSE(_log.lines.empty());
    std::filesystem::rename(aside, texts);
    choose();
    EXPECT_EQ(language.Get(), "es");
}

TEST_F(MainMenuTest, DropsCoinsOneShowerAfterTheOther) {
    UICoinsAnimator& coins = *View().CoinsAnimator;
    // What is returned is pending only until the shower's turn comes, not until its drops have
    // landed. The first has nobody to wait for, so it is done at once.
    EXPECT_FALSE(coins.DropCoins(100).IsPending());
    const auto second = coins.DropGems(5), third = coins.DropCoins(7);
    EXPECT_TRUE(second.IsPending());
    Run(120);
    EXPECT_FALSE(second.IsPending());
    // The third waits for the second, not for the first, so it is still pending when the second
    // has just begun.
    EXPECT_TRUE(third.IsPending()) << "the second is still falling";
    Run(240);
    EXPECT_FALSE(third.IsPending());
    EXPECT_EQ(coins.Drops->Children().size(), 3u) << "only the samples and the text are left";
}

// A touch keeps the full rate for longer than 240 frames, and after 840 the menu is at rest with
// half of it. The next touch must bring the full rate back within one frame.
TEST_F(MainMenuTest, DrawsFewerPicturesWhileNobodyTouchesItAndNothingMoves) {
    const auto rate = [] { return engine::Frame::Current().TargetRate(); };
    engine::UiSystem::Get().Wheel({0, 0}, {0, 0});
    Run(240);
    EXPECT_EQ(rate(), 60);
    Run(600);
    EXPECT_EQ(rate(), 30);
    engine::UiSystem::Get().Wheel({0, 0}, {0, 0});
    Run(1);
    EXPECT_EQ(rate(), 60);
    // Back to rest first, so that the 60 below can only be due to the window.
    Run(600);
    SettingsWindow(Screen())->Open(Screen());
    Run(3);
    EXPECT_EQ(rate(), 60) << "a window appears";
    // Shorter than the wait after a touch: a movement keeps the rate up only while it lasts.
    Run(120);
    EXPECT_EQ(rate(), 30);
}

TEST_F(MainMenuTest, RollsThroughTheHeroesFromEndToEnd) {
    const auto& heroes = Game().MetaContext().State().Heroes().Heroes();
    CharacterRenderer& row = *View().CharacterRenderer;
    row.ShowAll();
    row.SetToHero(*heroes.front());
    // The row doesn't go round: at either end a further step gives the same hero again.
    EXPECT_EQ(row.RollPrev(), heroes.front());
    for (std::size_t i = 1; i < heroes.size(); ++i) EXPECT_EQ(row.RollNext(), heroes[i]);
    EXPECT_EQ(row.RollNext(), heroes.back());
    Run(60);
    // Ten frames later the row is still rolling towards the front. The next step must count from
    // that goal and give the second hero, not a neighbour of whoever is passing by.
    row.RollToHero(*heroes.front());
    Run(10);
    EXPECT_EQ(row.RollNext(), heroes[1]) << "on the way counts, not where it is";
    row.ShowSelected();
    Run(5);
    EXPECT_THAT(_log.lines, testing::IsEmpty());
}

TEST_F(MainMenuTest, KeepsTheRowOfHeroesWhileOneOfThemIsChosen) {
    IMetaContext& meta = Game().MetaContext();
    const auto& heroes = meta.State().Heroes().Heroes();
    CharacterRenderer& row = *View().CharacterRenderer;
    ASSERT_TRUE(NamedWindow::All().find("heroes")->second(Screen(), Screen()));
    Run(60);
    row.RollToHero(*heroes[1]);
    // The hero must belong to the player before it can be selected.
    meta.Common().ProcessAwards({HeroAward{heroes[1]->Name()}}, "");
    ASSERT_TRUE(meta.Heroes().SelectHero(*heroes[1]));
    row.TriggerGlory();
    Run(10);
    // Still one figure for each hero, so the choice has neither added one nor taken one away, and
    // index 1 is the chosen hero.
    ASSERT_EQ(row.Row->Children().size(), heroes.size());
    const auto& chosen = *row.Row->Children()[1];
    // The animation started by TriggerGlory must still be running on the chosen figure, and of the
    // first two only that one may carry the mark.
    EXPECT_EQ(chosen.GetComponentInChildren<engine::Animator>()->StateName(), "Glory");
    EXPECT_TRUE(chosen.Find("Mark")->ActiveSelf());
    EXPECT_FALSE(row.Row->Children()[0]->Find("Mark")->ActiveSelf());
}

}  // namespace
}  // namespace game
