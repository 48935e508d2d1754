/*
 * Runs the home page: the selected chapter with its progress, the hero, the stage rewards, the
 * play button and the ways to other features. OnOpen connects everything to the page's scope, and
 * changes of chapter, difficulty or rewards redraw through ShowChapter and ShowStageRewards.
 * OnSelect does what belongs to a single visit: it wakes the play button, points at it on request
 * and starts the pulse that may bring up an offer. Windows opened from here belong to Visit().
 */
#include "configuration/ConfigurationExtensions.h"
#include "configuration/GameConfiguration.h"
#include "configuration/constants/Layers.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "engine/services/Platform.h"
#include "framework/services/ILocalizationService.h"
#include "meta/IMetaContext.h"
#include "meta/ReactiveTransforms.h"
#include "meta/common/MetaCommonController.h"
#include "profile/IMetaState.h"
#include "profile/chapters/ChaptersProgressionState.h"
#include "profile/heroes/HeroesState.h"
#include "profile/idle/IdleState.h"
#include "profile/items/EquipmentState.h"
#include "ui/home/HomeView.h"
#include "ui/home/Offers.h"
#include "ui/home/RunTexts.h"
#include "ui/home/SideButtons.h"
#include "ui/parts/ChapterTexts.h"
#include "ui/parts/OpenOnClick.h"
#include "ui/screen/HomeWindows.h"
#include "ui/screen/MenuWindows.h"
#include "ui/screen/Pages.h"
#include "ui/window/APage.h"
#include "ui/window/Windows.h"

namespace game {

namespace {

using configuration::GameDifficulty;

// The home page: the chapter to go to next, the button that starts a run, and what else waits for the player.
class HomeContext final : public APage<HomeView> {
public:
    explicit HomeContext(IMainScreenCtx& main) : APage(main, LayoutOf(MainScreenTab::Adventure)) {}

private:
    using View = engine::Handle<HomeView>;
    using Scope = framework::IDisposeProvider;

    void OnOpen(View view, Scope& scope) override;
    void OnSelect(View view) override;
    void ShowChapter(const HomeView& view);
    GameDifficulty DifficultyOfRewards() const;
    void ShowStageRewards(const HomeView& view);
    void ShowHero(const HomeView& view, Scope& scope);
    void Play(View view);

    // Empty until OnOpen has made it, and it stays empty if that fails; OnSelect then offers
    // nothing.
    framework::Ref<Offers> _offers;
};

// Nothing here calls show directly; the subscriptions do all the drawing. Their callbacks outlive
// this method, which is why they hold the view's handle by value.
void HomeContext::OnOpen(View view, Scope& scope) {
    const auto& chapters = Profile().ChaptersProgression();
    // Both are redrawn together because the rewards shown may depend on the selected difficulty,
    // too.
    const auto show = [this, view] {
        ShowChapter(*view);
        ShowStageRewards(*view);
    };
    chapters.SelectedChapter().Subscribe(scope, [show](const std::string&) { show(); });
    chapters.SelectedDifficulty().Subscribe(scope, [show](GameDifficulty now) {
        // Stored as a bare number, so renumbering GameDifficulty would change what a stored value
        // means.
        engine::Platform::Current().Memory.SetInt("SELECTED_DIFFICULTY", static_cast<std::int32_t>(now));
        show();
    });
    // Changes are enough here, as ShowChapter writes the price whenever it draws the chapter.
    Profile().Idle().Energy().SubscribeChanges(
        scope, [this, view](const EnergyState&) { ShowEnergyPrice(Game(), view->EnergyRequired); });
    ShowHero(*view, scope);
    // Either change redraws everything: once the last waiting Normal reward is taken,
    // DifficultyOfRewards moves on to the selected difficulty, and the button's text changes with
    // it.
    Meta().Transforms().NormalRewardsChanged().Subscribe(scope, [show](std::uint32_t) { show(); });
    Meta().Transforms().HardRewardsChanged().Subscribe(scope, [show](std::uint32_t) { show(); });

    Subscribe(view->ButtonPlay->Clicked, scope, [this, view] { Play(view); });
    OpenOnClick(view->ButtonSettings, scope, Visit(), [this] { return SettingsWindow(Main()); });
    OpenOnClick(view->SelectRaid, scope, Visit(), [this] { return SelectRaidWindow(Main()); });
    // With a single numbered chapter there is nothing to select. The number is compared and not
    // the index, because the first chapters may not count.
    chapters.MaximumAvailableRaidIndex().Subscribe(scope, [this, view](std::int32_t last) {
        view->SelectRaid->Owner().SetActive(ChapterNumber(Game(), last) > 1);
    });
    // The difficulty is worked out at the click, by the same rule that ShowStageRewards uses, so
    // the window matches what the button shows.
    Subscribe(view->StageRewards->Button->Clicked, scope,
              [this] { StageRewardsWindow(Main(), DifficultyOfRewards())->Open(Visit()); });
    view->RoadLit->Notify->Disable();
    // Asked anew at each click; Hard goes before Normal once its road is lit.
    OpenOnClick(view->RoadLit->Button, scope, Visit(), [this, &chapters] {
        const bool isHard = chapters.IsRoadLit(GameDifficulty::Hard);
        return RoadLitWindow(Main(), Game(), isHard ? GameDifficulty::Hard : GameDifficulty::Normal);
    });
    Add(framework::Make<SideButtons>(Main(), *view, Visit()));
    engine::Guard("promotions", [&] {  // they change with the rules, and the page works without them
        _offers = Add(framework::Make<Offers>(Main(), view->Promotions, Visit()));
    });
}

// What is on offer waits for the news of the last run, for whatever the player opens, and for another visit
// when a quest has sent them here.
void HomeContext::OnSelect(View view) {
    view->ButtonPlay->Owner().SetActive(true);  // its window went with the last visit and told nobody
    // Reading the request also clears it, so the pointer shows for one visit only.
    const bool wasSentToPlay = std::exchange(Main().Requests().PointsAtPlay, false);
    view->PlayPointer->SetActive(wasSentToPlay);
    if (!_offers || wasSentToPlay) return;
    _offers->Begin();
    // The pulse belongs to the visit and ends with it. It keeps checking until the screen is
    // loaded and no window is open; OffersWait is cleared only then, so it isn't lost while
    // something is still in the way. Later pulses do no harm, as OfferOne acts once and then
    // returns early.
    Visit().AddDisposable(Game().StartPulseAct(
        [this] {
            if (Main().Loaded().Get() && Main().Windows().AreClosed().Get())
                _offers->OfferOne(std::exchange(Main().Requests().OffersWait, false));
        },
        0.5f));
}

// Without a selected chapter the view stays as it was.
void HomeContext::ShowChapter(const HomeView& view) {
    const auto& game = Game();
    const auto chapter = SelectedChapter(game);
    if (!chapter) return;
    const auto difficulty = Profile().ChaptersProgression().SelectedDifficulty().Get();
    // A difficulty this chapter doesn't offer falls back to Normal. That selection comes back here
    // through the subscription in OnOpen, so this pass stops before drawing anything. Normal
    // itself skips the check, which keeps the two from calling each other without end.
    if (difficulty != GameDifficulty::Normal && !chapter->Available(difficulty).Get()) {
        return Meta().Common().SelectDifficulty(GameDifficulty::Normal);  // shows it again
    }
    view.SelectedRaid->SetText(ChapterTitle(game, *chapter));
    const auto& chapters = Profile().ChaptersProgression();
    const auto next = chapters.NextOnRoad();
    // If even the next step on the road is completed, nothing is left to do, and the text says so
    // in place of the chapter's progress.
    const bool isAllDone = chapters.Chapters().at(next.Raid)->Completed(next.Difficulty).Get();
    view.RoadLit->SetActive(chapters.IsRoadLit(GameDifficulty::Normal));
    view.SelectedRaidProgress->SetText(isAllDone ? game.LocalizationService().Localize("adventure-all-done")
                                                 : ChapterProgress(game, *chapter, difficulty));
    // The share of completed levels: 3 of 10 fill the bar to 0.3. The minimum of 1 avoids dividing
    // by zero for a chapter without levels.
    view.SelectedRaidBar->SetFillAmount(static_cast<float>(chapter->LevelsCompleted(difficulty).Get()) /
                                        static_cast<float>(std::max(chapter->LevelsTotal(), 1)));
    view.Island->SetLook("looks/places/" + configuration::RowKey(chapter->Configuration().Image));
    // Set again after each new look, for the island's object and all below it.
    view.Island->Owner().SetLayerRecursively(configuration::Constants::Layers::LayerUICharacter);
    ShowEnergyPrice(game, view.EnergyRequired);
    // Everything above Normal gets the hard look, Nightmare included.
    const bool isHard = difficulty != GameDifficulty::Normal;
    view.Hard->SetActive(isHard);
    view.HardTag->SetActive(isHard);
    view.Ribbon->SetSprite(isHard ? "ribbon-red" : "ribbon-blue");
}

// He stands on the chapter's island, as he is and with what he wears. It has a picture of its own: while one
// swipes, the page beside this one shows him, too.
void HomeContext::ShowHero(const HomeView& view, Scope& scope) {
    const auto stage = view.Stage;
    stage->Initialize(Game());
    stage->ShowIn(view.SelectedRaidImage);
    // Follows the selected hero for as long as the page's scope lasts, so this method is called
    // once from OnOpen and not with each chapter.
    stage->FollowSelected(scope);
}

// Those that wait on Normal come first: who has gone on to Hard wouldn't find them.
GameDifficulty HomeContext::DifficultyOfRewards() const {
    return Meta().Transforms().AnyNormalRewardAvailable().Get()
               ? GameDifficulty::Normal
               : Profile().ChaptersProgression().SelectedDifficulty().Get();
}

// The next one to be reached, or the last one.
void HomeContext::ShowStageRewards(const HomeView& view) {
    const auto& chapters = Profile().ChaptersProgression();
    const auto difficulty = DifficultyOfRewards();
    const auto& rewards = chapters.Rewards(difficulty);
    view.StageRewards->SetActive(!rewards.empty() && difficulty != GameDifficulty::Nightmare);
    // The button is already hidden by now; returning also keeps back() below from being called on
    // an empty list.
    if (rewards.empty()) return;
    // The last reward stands unless the loop finds an earlier one that isn't available yet. Of
    // four rewards with the first two available, the third is shown; with all four available, the
    // fourth. This relies on the list being in the order they are reached.
    auto next = rewards.back();
    for (const auto& reward : rewards) {
        if (reward->Available().Get()) continue;
        next = reward;
        break;
    }
    const auto& game = Game();
    view.StageRewards->Text->SetText(game.LocalizationService().Localize(
        "dialog-stage-rewards-title-short", ChapterNumber(game, next->ChapterIndex()), next->Stage()));
    const auto& news = Meta().Transforms();
    // The text names the reward to come, while the mark tells of those already waiting. Hard's
    // news serves every difficulty but Normal.
    const bool waits = (difficulty == GameDifficulty::Normal ? news.AnyNormalRewardAvailable()
                                                             : news.AnyHardRewardAvailable())
                           .Get();
    waits ? view.StageRewards->Notify->Enable() : view.StageRewards->Notify->Disable();
}

// The button rests while its window is open.
void HomeContext::Play(View view) {
    view->PlayPointer->SetActive(false);
    view->ButtonPlay->Owner().SetActive(false);
    // The answer brings the button back. If the window goes without one, OnSelect does it at the
    // next visit.
    RaidStartWindow(Main())->Open(Visit()).Then(
        *this, [view](framework::Unit) { view->ButtonPlay->Owner().SetActive(true); });
}

}  // namespace

std::shared_ptr<IPage> HomePage(IMainScreenCtx& main) { return framework::Make<HomeContext>(main); }

}  // namespace game
