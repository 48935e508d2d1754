/*
 * Tells the player one after the other what is new when the menu opens. Run chains the steps; each
 * looks at the profile when its turn comes and gives either a window's promise or one already
 * resolved. Show opens every window, counts it and makes the offers wait. The chapter news all
 * rest on the copy of the unlocks taken in the constructor. ShowTokenTaken also serves after the
 * start, when the tokens change.
 */
#include "ui/menu/StartupPopups.h"

#include <algorithm>

#include "configuration/ConfigurationExtensions.h"
#include "configuration/GameConfiguration.h"
#include "configuration/constants/Constants.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/view/ViewConfiguration.h"
#include "engine/core/Guard.h"
#include "engine/core/Numbers.h"
#include "engine/services/Platform.h"
#include "meta/IMetaContext.h"
#include "meta/common/MetaCommonController.h"
#include "meta/debug/MetaContextVersionMigrator.h"
#include "meta/tutorial/TutorialController.h"
#include "profile/IMetaState.h"
#include "profile/chapters/UnlockedRaidsInfo.h"
#include "profile/currency/ExperienceState.h"
#include "profile/items/InventoryState.h"
#include "profile/leagues/LeaderboardsState.h"
#include "profile/statistics/PlayerStatsState.h"
#include "profile/tavern/InnkeeperState.h"
#include "profile/tavern/WitchState.h"
#include "profile/wishes/WishRewardState.h"
#include "ui/screen/EventsWindows.h"
#include "ui/screen/HomeWindows.h"
#include "ui/screen/MenuWindows.h"
#include "ui/screen/OffersWindows.h"
#include "ui/screen/TalentsWindows.h"
#include "ui/screen/TavernWindows.h"

namespace game {

using configuration::GameDifficulty;
using framework::Promise;
using framework::Unit;

namespace {

// What a step returns when it has no news: already resolved, so the next step follows without a
// wait.
const Promise<> Nothing() { return Promise<>::Resolved(); }

}  // namespace

// Without unlocks _unlocks stays empty, and the steps for chapters and modes find nothing to tell.
// The info is copied because the shared one is const and modes are erased from it here.
StartupPopups::StartupPopups(IMainScreenCtx& main, const std::shared_ptr<const UnlockedRaidsInfo>& unlocks)
    : _main(main) {
    if (!unlocks) return;
    _unlocks = *unlocks;
    // The rules may open it, but no chapter has rooms for it.
    std::erase_if(_unlocks->Modes,
                  [](const auto& mode) { return mode.Difficulty == GameDifficulty::Nightmare; });
}

// Each step starts only after the window before it has closed, so it sees what that window changed
// in the profile. The order of the table is the order on the screen.
Promise<> StartupPopups::Run() {
    constexpr Step Steps[] = {
        &StartupPopups::ShowMigrationCompensations,
        &StartupPopups::ShowRaidCompletionRewards,
        &StartupPopups::ShowLevelUp,
        &StartupPopups::ShowNextRaidUnlocked,
        // Of these one comes. The first two are told only now; what follows the third can be seen elsewhere
        // or waits.
        &StartupPopups::ShowHardModeUnlocked,
        &StartupPopups::ShowNextEventUnlocked,
        &StartupPopups::ShowRateUs,
        &StartupPopups::ShowFirstToken,
        &StartupPopups::ShowTavernSplash,
        &StartupPopups::ShowTavernWitchSplash,
        &StartupPopups::ShowLeaderboardsSplash,
        &StartupPopups::ShowWishReward,
    };
    Promise<> all = Nothing();
    for (const Step step : Steps) {
        // The link holds on to this object, so the call through self stays valid. If it was
        // disposed of in the meantime, the remaining steps pass without opening anything.
        all = all.Then([self = framework::Self(this), step](Unit) {
                     return self->IsDisposed() ? Nothing() : (self.get()->*step)();
                 })
                  .Catch([](std::exception_ptr error) {
                      // A faulty one doesn't hold back the others.
                      engine::Guard("news of the main menu", [&] { std::rethrow_exception(error); });
                      // The error ends here and the link counts as done. Without this one failure
                      // would skip all later steps, and the caller waiting for the end as well.
                      return Unit{};
                  });
    }
    return all;
}

// then runs after the window has closed, whatever its result, and may be empty.
template <class T>
Promise<> StartupPopups::Show(const Window<T>& window, framework::Action then) {
    _main.Requests().OffersWait = true;
    ++_shown;
    return window->Open(*this).Then([then](const T&) {
        if (then) then();
    });
}

// An empty chapter name counts as no chapter. The steps that read *_unlocks->Mainline ask this
// first.
bool StartupPopups::HasNewChapter() const {
    return _unlocks && _unlocks->Mainline && !_unlocks->Mainline->empty();
}

// Anything below 1 coin means there is nothing to make up for.
Promise<> StartupPopups::ShowMigrationCompensations() {
    const auto coins = _main.GameCtx().MetaContext().VersionMigrator().GetTalentsV2MigrationCompensation();
    return coins < 1 ? Nothing() : Show(TalentsMigrationWindow(_main, coins));
}

// In one run either this step or ShowNextRaidUnlocked asks for the awards, never both, since they
// test HasNewChapter the opposite way.
Promise<> StartupPopups::ShowRaidCompletionRewards() {
    if (HasNewChapter()) return Nothing();  // its window shows them
    const Awards awards = _main.GameCtx().MetaContext().CheckAwardsAfterCore();
    return awards.empty() ? Nothing() : Show(AwardsWindow(_main, awards));
}

// MayIntroduce is asked last, once the step's own conditions hold; the other steps that use it do
// the same.
Promise<> StartupPopups::ShowRateUs() {
    const bool isDue = HasNewChapter() && _main.GameCtx().CanShowRateUs();
    return isDue && MayIntroduce() ? Show(RateUsWindow(_main)) : Nothing();
}

// The check comes first and the level is read after it, so the window gets the level as it stands
// then.
Promise<> StartupPopups::ShowLevelUp() {
    IMetaContext& meta = _main.GameCtx().MetaContext();
    return meta.CheckLevelUpAfterCore() ? Show(LevelUpWindow(_main, meta.State().Experience().Level().Get()))
                                        : Nothing();
}

// The awards are passed on even when there are none; the window opens for the chapter anyway.
Promise<> StartupPopups::ShowNextRaidUnlocked() {
    if (!HasNewChapter()) return Nothing();
    return Show(RaidAvailableWindow(_main, *_unlocks, _main.GameCtx().MetaContext().CheckAwardsAfterCore()));
}

Promise<> StartupPopups::ShowHardModeUnlocked() {
    const std::string first = configuration::FirstRaid(_main.GameCtx().GameConfig());
    // Only hard mode of the first raid is told. Hard mode opening for a later raid doesn't count.
    const bool isDue = _unlocks && std::ranges::any_of(_unlocks->Modes, [&](const auto& mode) {
                           return mode.Difficulty == GameDifficulty::Hard && mode.Raid == first;
                       });
    return isDue && MayIntroduce() ? Show(HardmodeSplashWindow(_main, *_unlocks)) : Nothing();
}

// Goes from the new chapter's name to its raid, from there to an event, and from the event to its
// picture. If one of them is missing, nothing is shown and no tickets are given.
Promise<> StartupPopups::ShowNextEventUnlocked() {
    if (!HasNewChapter()) return Nothing();
    const auto& configuration = _main.GameCtx().GameConfig();
    const auto& rules = configuration.Logic();
    const auto raid = std::ranges::find(rules.Raids.Raids, *_unlocks->Mainline,
                                        &configuration::RaidsConfiguration::Raid::Name);
    if (raid == rules.Raids.Raids.end()) return Nothing();
    // A new chapter with index 3 looks for an event that unlocks after raid 2, the one before it.
    // If several match, the first is taken.
    const auto event = std::ranges::find_if(rules.EventsRework.EventsRework, [&](const auto& row) {
        return row.second.UnlockAfterRaidIndex == raid->Index - 1;
    });
    if (event == rules.EventsRework.EventsRework.end()) return Nothing();
    const auto& pictures = configuration.View().UI.EventSplashBackgrounds.All();
    const bool hasPicture = std::ranges::any_of(
        pictures, [&](const auto& picture) { return picture.Name() == event->second.EventSplashBackground; });
    if (!hasPicture) return Nothing();

    // The tickets are granted before the splash opens, so they don't depend on how it is closed.
    _main.GameCtx().MetaContext().Common().WelcomeUnlocks({TicketAward{rules.Constants.FreeEventsAttempt}});
    _hasIntroduced = true;
    return Show(EventSplashWindow(_main, event->second.Name));
}

// Both are needed: tokens in the inventory and a splash not shown yet. Once it is marked as shown,
// later changes of the tokens are no news.
bool StartupPopups::IsFirstTokenNews() const {
    const IMetaState& state = _main.GameCtx().MetaContext().State();
    return state.Inventory().Tokens().Get() != 0 && !state.PlayerStats().TokenSplashWasShown().Get();
}

// The way in at startup, where MayIntroduce has a say. ShowTokenTaken, called for later changes,
// doesn't ask it.
Promise<> StartupPopups::ShowFirstToken() {
    return IsFirstTokenNews() && MayIntroduce() ? ShowTokenTaken() : Nothing();
}

Promise<> StartupPopups::ShowTokenTaken() {
    return IsFirstTokenNews() ? Show(TokenSplashWindow(_main)) : Nothing();
}

// The step is reached only after the window has closed, so until then the introduction still
// counts as due. meta is captured by reference and has to outlive the window.
Promise<> StartupPopups::ShowSplash(DialogSplashType type, TutorialStep step) {
    IMetaContext& meta = _main.GameCtx().MetaContext();
    if (meta.State().Tutorial().Reached(step).Get() || !MayIntroduce()) return Nothing();
    return Show(IntroductionWindow(_main, type), [&meta, step] { meta.Tutorial().Reach(step); });
}

// Whoever has found the way there needs no introduction.
Promise<> StartupPopups::ShowTavernSplash() {
    // Two steps keep this quiet: TutorialTavernViewed here, and TavernSplashShown inside
    // ShowSplash.
    const IMetaState& state = _main.GameCtx().MetaContext().State();
    return state.Innkeeper().TavernAvailable().Get() &&
                   !state.Tutorial().Reached(TutorialStep::TutorialTavernViewed).Get()
               ? ShowSplash(DialogSplashType::Innkeeper, TutorialStep::TavernSplashShown)
               : Nothing();
}

Promise<> StartupPopups::ShowTavernWitchSplash() {
    // As for the tavern, with the witch's own pair of steps.
    const IMetaState& state = _main.GameCtx().MetaContext().State();
    return state.Witch().Available().Get() &&
                   !state.Tutorial().Reached(TutorialStep::TutorialWitchViewed).Get()
               ? ShowSplash(DialogSplashType::Witch, TutorialStep::TavernSplashWitchShown)
               : Nothing();
}

Promise<> StartupPopups::ShowLeaderboardsSplash() {
    return _main.GameCtx().MetaContext().State().Leaderboards().Available().Get()
               ? ShowSplash(DialogSplashType::Leaderboards, TutorialStep::LeaderboardsSplashShown)
               : Nothing();
}

// Whoever closes it without a wish is left alone for some days.
Promise<> StartupPopups::ShowWishReward() {
    // The key under which the day of the last refusal is kept.
    constexpr const char* Declined = "WISH_DECLINED";
    constexpr std::int64_t Pause = 4;  // days
    engine::Platform& platform = engine::Platform::Current();
    // Happens on every call, before any of the returns below.
    platform.Memory.Delete(configuration::Constants::Meta::WISH_REWARD_POPUP);
    const std::int64_t today =
        platform.Calendar.DateOf(_main.GameCtx().MetaContext().Time().Get().Timestamp());
    const auto declined = engine::ParseNumber<std::int64_t>(platform.Memory.GetText(Declined, ""));
    // Declined on day 100, it stays away on days 100 to 103 and may come again on day 104. A
    // stored day later than today, as after the clock was set back, doesn't hold it back.
    if (declined && *declined <= today && today < *declined + Pause) return Nothing();

    const IMetaState& state = _main.GameCtx().MetaContext().State();
    const auto reached = [&](TutorialStep step) { return state.Tutorial().Reached(step).Get(); };
    // A negative index means that no reward is chosen yet. The three tutorial steps must all be
    // reached.
    const bool isDue = state.WishRewards().CurrentWishConfig().Get() &&
                       state.WishRewards().SelectedRewardIndex().Get() < 0 &&
                       reached(TutorialStep::CoreTutorialFullCompleted) &&
                       reached(TutorialStep::TutorialTalentAcquired) &&
                       reached(TutorialStep::TutorialItemEquipped);
    if (!isDue || !MayIntroduce()) return Nothing();
    return Show(WishWindow(_main), [&state, today] {
        // Asked again after closing, because the player may have made the wish in the window. Only
        // without one is the day written down.
        if (state.WishRewards().SelectedRewardIndex().Get() < 0)
            engine::Platform::Current().Memory.SetText(Declined, std::to_string(today));
    });
}

}  // namespace game
