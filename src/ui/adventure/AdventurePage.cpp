/*
 * Fills the adventure tab with the selected chapter, the nearest stage reward and the side
 * buttons, and keeps them in step with the profile. Opening the page subscribes to the selection
 * and to reward changes, and each signal redraws chapter and rewards together from the current
 * state. The side buttons follow their own flags instead, through Bind. Subscriptions are tied to
 * the scope given on opening, and windows are created through the main context and opened with the
 * page's visit.
 */
#include "ui/adventure/AdventurePage.h"

#include "configuration/ConfigurationExtensions.h"
#include "configuration/GameConfiguration.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "framework/services/ILocalizationService.h"
#include "meta/IMetaContext.h"
#include "meta/ReactiveTransforms.h"
#include "meta/common/IMetaCommonController.h"
#include "profile/IMetaState.h"
#include "profile/battlepass/IBattlePassState.h"
#include "profile/chapters/IChaptersProgressionState.h"
#include "profile/leagues/ILeaderboardsState.h"
#include "profile/packs/IDailyPacksState.h"
#include "profile/packs/ILadderPacksState.h"
#include "profile/tavern/IInnkeeperState.h"
#include "profile/vendor/IWanderingVendorStateNew.h"
#include "profile/wishes/IWishRewardState.h"
#include "ui/adventure/ChapterTexts.h"
#include "ui/shell/parts/OpenOnClick.h"
#include "ui/shell/parts/Show.h"

namespace game {

using configuration::GameDifficulty;

namespace {

// Shared by the two countdowns, on the wish rewards and the wandering vendor.
constexpr Show::TimeTexts TimeLeft{"offer-timer-days", "offer-timer-hours"};

}  // namespace

void AdventurePage::OnOpen(View view, Scope& scope) {
    const auto& chapters = Meta().State().ChaptersProgression();
    // Captures the page and the view handle by value, because the subscriptions keep copies that
    // run after OnOpen has returned.
    const auto show = [this, view] {
        ShowChapter(*view);
        ShowStageRewards(*view);
    };
    // The delivered values are ignored: show reads the state again, so it does not matter which
    // signal came. OnOpen does not call show itself, so drawing depends on these four
    // subscriptions.
    chapters.SelectedChapter().Subscribe(scope, [show](const std::string&) { show(); });
    chapters.SelectedDifficulty().Subscribe(scope, [show](GameDifficulty) { show(); });
    Meta().Transforms().NormalRewardsChanged().Subscribe(scope, [show](std::uint32_t) { show(); });
    Meta().Transforms().HardRewardsChanged().Subscribe(scope, [show](std::uint32_t) { show(); });

    Subscribe(view->ButtonPlay->Clicked, scope, [this, view] { Play(view); });
    OpenOnClick(view->ButtonSettings, scope, Visit(),
                [this] { return Main().CreateDialogSettingsUIContext(); });
    OpenOnClick(view->SelectRaid, scope, Visit(), [this] { return Main().CreateSelectRaidDialog(); });
    // Read once on opening and copied into the callback. The comparison is strict: with a value of
    // 2 the button stays hidden up to raid index 2 and appears at 3.
    const auto counted = Main().GameCtx().GameConfig().Logic().Constants.ABWorkaroundSkipRaids;
    chapters.MaximumAvailableRaidIndex().Subscribe(
        scope, [view, counted](std::int32_t last) { view->SelectRaid->Owner().SetActive(last > counted); });
    BindSideButtons(*view, scope);
}

void AdventurePage::ShowChapter(const AdventureTabView& view) {
    const auto& game = Main().GameCtx();
    const auto chapter = SelectedChapter(game);
    if (!chapter) return;
    const auto difficulty = Meta().State().ChaptersProgression().SelectedDifficulty().Get();
    // A chapter may not be open on the chosen difficulty. Selecting Normal changes the property
    // OnOpen listens to, and returning here avoids drawing the refused difficulty. The first test
    // keeps Normal from being replaced by itself.
    if (difficulty != GameDifficulty::Normal && !chapter->Available(difficulty).Get()) {
        return Meta().Common().SelectDifficulty(GameDifficulty::Normal);  // shows it again
    }
    view.SelectedRaid->SetText(ChapterTitle(game, *chapter));
    view.SelectedRaidProgress->SetText(ChapterProgress(game, *chapter, difficulty));
    view.SelectedRaidImage->SetSprite(
        GetRaidImage(game.GameConfig().View().UI, chapter->Configuration().Image));
    // Marks everything above Normal, so Nightmare shows it as well.
    view.Hard->SetActive(difficulty != GameDifficulty::Normal);
}

// The next one to be reached, or the last one.
void AdventurePage::ShowStageRewards(const AdventureTabView& view) {
    const auto& chapters = Meta().State().ChaptersProgression();
    const auto difficulty = chapters.SelectedDifficulty().Get();
    const auto& rewards = chapters.Rewards(difficulty);
    // Set before the early return, so that an empty list hides the button rather than leaving its
    // last state.
    view.StageRewards->SetActive(!rewards.empty() && difficulty != GameDifficulty::Nightmare);
    if (rewards.empty()) return;
    // Calling back on an empty list is undefined, which the return above prevents. The last reward
    // stands in when the loop finds none still to be reached.
    auto next = rewards.back();
    // Relies on the order of the list: with reached, reached, not reached, not reached it stops at
    // the third.
    for (const auto& reward : rewards) {
        if (reward->Available().Get()) continue;
        next = reward;
        break;
    }
    const auto& game = Main().GameCtx();
    view.StageRewards->Text->SetText(game.LocalizationService().Localize(
        "dialog-stage-rewards-title-short", ChapterNumber(game, next->ChapterIndex()), next->Stage()));
    const auto& news = Meta().Transforms();
    // The flag is read once, not subscribed to; the mark is renewed when show runs again.
    // Nightmare falls to the hard flag, but its button is hidden above.
    view.StageRewards->Notify->SetActive((difficulty == GameDifficulty::Normal
                                              ? news.AnyNormalRewardAvailable()
                                              : news.AnyHardRewardAvailable())
                                             .Get());
}

// Ties one side button to a flag that shows it, a flag that marks news and a maker for its window.
// The maker runs once here and again on each click, so it must bear repeated calls.
void AdventurePage::Bind(engine::Handle<SideButtonView> side, Scope& scope, const Flag& available,
                         const Flag& news, MakeWindow create) {
    // A button whose window is missing is hidden for good in this scope: nothing is subscribed
    // that could show it again.
    if (create()->IsMissing()) return side->SetActive(false);
    available.Subscribe(scope, [side](bool open) { side->SetActive(open); });
    news.Subscribe(scope, [side](bool has) { side->Notify->SetActive(has); });
    Subscribe(side->Button->Clicked, scope, [this, create] { create()->Open(Visit()); });
}

void AdventurePage::BindSideButtons(const AdventureTabView& view, Scope& scope) {
    auto& main = Main();
    const auto& profile = Meta().State();
    const auto& news = Meta().Transforms();
    const auto& rules = main.GameCtx().GameConfig().Logic().Constants;
    // Constant flags let buttons without a condition or without news go through the same Bind.
    const Flag always = framework::ReactiveProperty<bool>(true),
               never = framework::ReactiveProperty<bool>(false);
    // Builds a flag that follows the player's progress: for raid 3 it is false while the last
    // available index is 2 and true from 3 on.
    const auto from = [&profile](std::int32_t raid) {
        return framework::Derive([raid](std::int32_t last) { return last >= raid; },
                                 profile.ChaptersProgression().MaximumAvailableRaidIndex());
    };

    // The difficulty is read at the click, so the window matches the selection of that moment.
    // This button skips Bind because ShowStageRewards decides its visibility.
    Subscribe(view.StageRewards->Button->Clicked, scope, [this] {
        const auto difficulty = Meta().State().ChaptersProgression().SelectedDifficulty().Get();
        Main().CreateDialogStageRewardsUIContext(difficulty)->Open(Visit());
    });
    // The makers outlive this function, but main is a reference, so they reach the object behind
    // it and not a local.
    Bind(view.BattlePass, scope, profile.BattlePass().Available(), news.BattlePassStepAvailable(),
         [&main] { return main.CreateBattlePassDialog(); });
    Bind(view.Leaderboards, scope, profile.Leaderboards().Available(), news.AnyLeaderboardsCompleted(),
         [&main] { return main.CreateDialogLeaderboards(); });
    // Opens one index earlier than the constant says: 5 unlocks at index 4. Daily quests below use
    // their constant unchanged, so 5 there means index 5.
    Bind(view.Expeditions, scope, from(rules.ExpeditionsUnlocksWithRaid - 1), never,
         [&main] { return main.CreateDialogExpeditions(); });
    Bind(view.Tavern, scope, profile.Innkeeper().TavernAvailable(), news.TutorialTavernAvailable(),
         [&main] { return main.CreateDialogTavern(); });
    Bind(view.OfferShop, scope, always, profile.DailyPacks().AnyFreePackAvailable(),
         [&main] { return main.CreateOffersShopDialog(); });
    // Unlike the shop above, this one is shown only while some ladder pack can be bought.
    Bind(view.OfferShopNew, scope, profile.LadderPacks().CanBuyAnyPack(),
         profile.LadderPacks().AnyFreePackAvailable(), [&main] { return main.CreateOffersShopNewDialog(); });
    Bind(view.WishRewards, scope, always, never, [&main] { return main.CreateDialogWishReward(); });
    Bind(view.DailyQuests, scope, from(rules.DailyQuestRaidIndex), news.NotifyDailyQuests(),
         [&main] { return main.CreateDialogDailyQuests(true); });
    Bind(view.WanderingVendor, scope, profile.WanderingVendorNew().Available(), never,
         [&main] { return main.CreateDialogWanderingVendor(); });
    // The countdowns are started whether or not Bind has hidden their buttons.
    Show::TimeLeft(scope, profile.WishRewards().AvailableIn(), TimeLeft, view.WishRewards->Text);
    Show::TimeLeft(scope, profile.WanderingVendorNew().Remain(), TimeLeft, view.WanderingVendor->Text);
}

// The button rests while its window is open.
void AdventurePage::Play(View view) {
    // Hidden before the window is created, so a second click cannot open another.
    view->ButtonPlay->Owner().SetActive(false);
    // The callback runs after Play has returned, so it holds its own copy of the view handle.
    // Without it the button would stay hidden after the window closes.
    Main().CreateDialogRaidStart()->Open(Visit()).Then(
        *this, [view](framework::Unit) { view->ButtonPlay->Owner().SetActive(true); });
}

}  // namespace game
