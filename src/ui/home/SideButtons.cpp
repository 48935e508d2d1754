#include "ui/home/SideButtons.h"

#include <algorithm>

#include "configuration/ConfigurationExtensions.h"
#include "configuration/GameConfiguration.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "engine/services/Platform.h"
#include "framework/lifetime/CompositeDisposable.h"
#include "framework/services/ILocalizationService.h"
#include "meta/IMetaContext.h"
#include "meta/ReactiveTransforms.h"
#include "meta/shop/WishRewardsController.h"
#include "profile/IMetaState.h"
#include "profile/TimeInfo.h"
#include "profile/battlepass/BattlePassState.h"
#include "profile/chapters/ChaptersProgressionState.h"
#include "profile/expeditions/ExpeditionsState.h"
#include "profile/idle/IdleState.h"
#include "profile/leagues/LeaderboardsState.h"
#include "profile/packs/DailyPacksState.h"
#include "profile/packs/LadderPacksState.h"
#include "profile/progress/TutorialState.h"
#include "profile/quests/DailyQuestsState.h"
#include "profile/tavern/InnkeeperState.h"
#include "profile/tavern/WitchState.h"
#include "profile/vendor/WanderingVendorStateNew.h"
#include "profile/wishes/WishRewardState.h"
#include "services/IRootCtx.h"
#include "ui/parts/Show.h"
#include "ui/screen/ExpeditionsWindows.h"
#include "ui/screen/LeaguesWindows.h"
#include "ui/screen/MenuWindows.h"
#include "ui/screen/OffersWindows.h"
#include "ui/screen/QuestsWindows.h"
#include "ui/screen/TavernWindows.h"

namespace game {

using engine::Handle;
using framework::Derive;

SideButtons::SideButtons(IMainScreenCtx& main, const HomeView& view, framework::IDisposeProvider& visit)
    : _main(main),
      _meta(main.GameCtx().MetaContext()),
      _visit(visit),
      _sells(Derive(std::logical_not<bool>(), _meta.State().Idle().TimeRewardFull())) {
    BindBattlePass(view.BattlePass);
    BindLeague(view.Leaderboards);
    BindExpeditions(view);
    Bind(view.TimeRewards,
         RaidReached(main.GameCtx().GameConfig().Logic().Constants.TimeRewardUnlocksWithRaid - 1),
         [this] { return TimeRewardsWindow(_main); });
    // A handful of coins calls nobody; a third of all that fits does.
    const std::int64_t most = main.GameCtx().GameConfig().Logic().Constants.TimeRewardMaxDuration;
    Show::News(*this,
               Derive([most](std::int64_t gathered) { return 3 * gathered >= most; },
                      _meta.State().Idle().TimeRewardDuration()),
               view.TimeRewards->Notify);
    BindTavern(view);
    BindWish(view.WishRewards);
    BindDailyQuests(view.DailyQuests);
    BindVendor(view.WanderingVendor);

    const auto isCalling = [this](const Flag& gift) {
        return Derive(std::logical_and<bool>(), _sells, gift);
    };
    const DailyPacksState& packs = _meta.State().DailyPacks();
    Bind(view.OfferShop, RaidReached(main.GameCtx().GameConfig().Logic().Constants.UnlockDailyPacksAfterRaid),
         [this] { return DailyPacksWindow(_main); });
    Show::News(*this, isCalling(packs.AnyFreePackAvailable()), view.OfferShop->Notify);
    const LadderPacksState& ladder = _meta.State().LadderPacks();
    Bind(view.OfferShopNew, ladder.CanBuyAnyPack(), [this] { return LadderWindow(_main); });
    Show::News(*this, isCalling(ladder.AnyFreePackAvailable()), view.OfferShopNew->Notify);
}

template <class TView>
void SideButtons::Bind(Handle<TView> side, const Flag& available, MakeWindow create) {
    Show::Visible(*this, available, &side->Owner());
    Subscribe(side->Button->Clicked, *this, [this, create] { create()->Open(_visit); });
}

SideButtons::Flag SideButtons::RaidReached(std::int32_t index) const {
    return Derive([index](std::int32_t last) { return last >= index; },
                  _meta.State().ChaptersProgression().MaximumAvailableRaidIndex());
}

void SideButtons::BindBattlePass(Handle<BattlePassView> view) {
    const BattlePassState& pass = _meta.State().BattlePass();
    Bind(view, Derive([](const auto& status) { return status.has_value(); }, pass.Status()),
         [this] { return BattlePassWindow(_main); });
    Show::News(*this, _meta.Transforms().BattlePassStepAvailable(), view->Notify);
    pass.CurrentBattlePass().Subscribe(*this, [this, view](const BattlePassState::Season* season) {
        if (season) view->Name->SetText(_main.GameCtx().LocalizationService().Localize(season->NameLocKey));
    });
    pass.LevelInformation().Subscribe(*this, [view](const BattlePassLevelInformation& now) {
        view->Level->SetText(std::to_string(now.Level));
        view->Level->Owner().SetActive(!now.InfiniteStepReached);
        view->InfiniteLevel->SetActive(now.InfiniteStepReached);
        view->Progress->SetFillAmount(now.Progress);
    });
}

void SideButtons::BindLeague(Side side) {
    const LeagueState& raids = _meta.State().Leaderboards().Raids();
    const LeagueState& tavern = _meta.State().Leaderboards().Tavern();
    Bind(side, _meta.State().Leaderboards().Available(), [this] { return LeaguesWindow(_main); });
    Show::News(*this, _meta.Transforms().AnyLeaderboardsCompleted(), side->Notify);
    // The status may be the same in the next league; the time left never is.
    const auto league = Derive(
        [&raids, &tavern](LeagueStatus, std::int64_t, LeagueStatus, std::int64_t) {
            return raids.Configuration() ? raids.Configuration() : tavern.Configuration();
        },
        raids.Status(), raids.EndsIn(), tavern.Status(), tavern.EndsIn());
    league.Subscribe(*this, [this, side](const LeagueState::League* now) {
        if (!now) return;
        side->Text->SetText(_main.GameCtx().LocalizationService().Localize(now->NameKey));
        side->Icon->SetSprite(GetLeagueSprite(_main.GameCtx().GameConfig().View().UI, now->Icon));
    });
}

void SideButtons::BindExpeditions(const HomeView& view) {
    const auto& configuration = _main.GameCtx().GameConfig();
    Bind(view.Expeditions, RaidReached(configuration.Logic().Constants.ExpeditionsUnlocksWithRaid - 1),
         [this] { return ExpeditionsWindow(_main); });

    const ExpeditionsState& state = _meta.State().Expeditions();
    const auto any = [&state](ExpeditionStatus status) {
        return std::ranges::any_of(state.Expeditions(),
                                   [status](const auto& one) { return one->Status().Get() == status; });
    };
    _meta.Time().Subscribe(
        *this, [&state, any, badge = view.Expeditions->Notify, timer = view.ExpeditionsTimer,
                ready = view.ExpeditionsReady](const TimeInfo&) {
            const bool potIsFull =
                state.CommonMax().Get() >= 1 && state.CommonTotal().Get() == state.CommonMax().Get();
            const bool isBack = any(ExpeditionStatus::Finished);
            const bool canGo = any(ExpeditionStatus::Ready) && !any(ExpeditionStatus::InProgress);
            canGo && !potIsFull && !isBack ? badge->Enable() : badge->Disable();
            ready->SetActive(potIsFull || isBack);
            timer->Owner().SetActive(!potIsFull && !isBack);
        });

    // The clock fills while somebody is away.
    const auto& frames = configuration.View().UI.TimeRewardFrames;
    if (frames.empty()) return;
    const auto show = [&frames, any, timer = view.ExpeditionsTimer, at = std::size_t{0}]() mutable {
        const bool isAway = any(ExpeditionStatus::InProgress);
        if (isAway) at = (at + 1) % frames.size();
        timer->SetSprite(frames[isAway ? at : 0].Get());
    };
    Add(_main.GameCtx().StartPulseAct(show, 1));
}

void SideButtons::BindTavern(const HomeView& view) {
    const ReactiveTransforms& hints = _meta.Transforms();
    Bind(view.Tavern, _meta.State().Innkeeper().TavernAvailable(), [this] { return TavernWindow(_main); });
    Show::Visible(
        *this,
        Derive(std::logical_or<bool>(), hints.TutorialTavernAvailable(), hints.TutorialWitchAvailable()),
        view.TutorialTavern);
    // What can be delivered, and brewed for the first time.
    Show::News(
        *this,
        Derive(std::plus<std::int32_t>(), hints.DeliverableOrders(), _meta.State().Witch().NewRecipes()),
        view.Tavern->Notify);
}

// The reward that the player has wished for: a countdown, then a gift to be taken. Who hasn't wished yet can
// do so here.
void SideButtons::BindWish(Side side) {
    const WishRewardState& wish = _meta.State().WishRewards();
    const TutorialState& learned = _meta.State().Tutorial();
    const auto isDue = Derive([](const auto* current, bool core, bool talent,
                                 bool item) { return current && core && talent && item; },
                              wish.CurrentWishConfig(), learned.Reached(TutorialStep::CoreTutorialCompleted),
                              learned.Reached(TutorialStep::TutorialTalentAcquired),
                              learned.Reached(TutorialStep::TutorialItemEquipped));
    Show::Visible(*this, isDue, &side->Owner());
    Show::News(*this, wish.CanBeTaken(), side->Notify);
    Show::Visible(*this,
                  Derive([](std::int32_t chosen, bool isReady) { return chosen >= 0 && !isReady; },
                         wish.SelectedRewardIndex(), wish.CanBeTaken()),
                  &side->Text->Owner());
    Show::ShortTimeLeft(*this, wish.AvailableIn(), side->Text);
    Subscribe(side->Button->Clicked, *this, [this, &wish] {
        if (!wish.CanBeTaken().Get()) return void(WishWindow(_main)->Open(_visit));
        if (const auto taken = _meta.WishRewards().TakeRewards()) AwardsWindow(_main, *taken)->Open(_visit);
    });
}

void SideButtons::BindDailyQuests(Side side) {
    const auto& rules = _main.GameCtx().GameConfig().Logic();
    const auto areOpen = [&rules](const std::string& quest, const TimeInfo& now, bool reached) {
        return reached && !quest.empty() && !rules.DailyQuests.DailyQuestSteps.empty() &&
               rules.Constants.DailyQuestStartDate < now.Timestamp();
    };
    Bind(side,
         Derive(areOpen, _meta.State().DailyQuests().CurrentDailyQuest(), _meta.Time(),
                RaidReached(rules.Constants.DailyQuestRaidIndex)),
         [this] {
             // The one that calls, or else the one that was open last.
             const bool today = _meta.Transforms().NotifyDailyQuests().Get();
             const bool forGood = _meta.Transforms().NotifyAchievements().Get();
             const bool last = _main.GameCtx().RootCtx().MenuMemory.ShowAchievements;
             return (today == forGood ? last : forGood) ? AchievementsWindow(_main, true)
                                                        : DailyQuestsWindow(_main, true);
         });
    Show::News(*this,
               Derive(std::logical_or<bool>(), _meta.Transforms().NotifyDailyQuests(),
                      _meta.Transforms().NotifyAchievements()),
               side->Notify);
}

// His badge stands for what he gives for a film, until the player has it or has looked in on this visit.
void SideButtons::BindVendor(Side side) {
    constexpr const char* LastSeen = "VENDOR_SEEN";
    const WanderingVendorStateNew& vendor = _meta.State().WanderingVendorNew();
    Bind(side, vendor.Available(), [this] { return VendorWindow(_main); });
    Show::ShortTimeLeft(*this, vendor.Remain(), side->Text);

    const auto show = [this, &vendor, badge = side->Notify](auto&&) {
        bool hasGift = vendor.Available().Get() && _sells.Get() &&
                       engine::Platform::Current().Memory.GetText(LastSeen, "") !=
                           std::to_string(vendor.StartIn().Get());
        for (const auto& rack : vendor.Racks()) {
            for (const auto& slot : rack->Slots())
                hasGift &= !(slot->LotType() == WanderingVendorLotType::FOR_ADS && slot->Purchased().Get());
        }
        hasGift ? badge->Enable() : badge->Disable();
    };
    Subscribe(side->Button->Clicked, *this, [&vendor, show] {
        engine::Platform::Current().Memory.SetText(LastSeen, std::to_string(vendor.StartIn().Get()));
        show(true);
    });
    const auto ofVisit = Add(framework::Make<framework::CompositeDisposable>());
    _sells.SubscribeChanges(*this, show);
    vendor.Available().Subscribe(*this, show);
    vendor.StartIn().Subscribe(*this, [&vendor, show, ofVisit](std::int64_t) {
        ofVisit->Dispose();
        for (const auto& rack : vendor.Racks()) {
            for (const auto& slot : rack->Slots()) slot->Purchased().Subscribe(*ofVisit, show);
        }
    });
}

}  // namespace game
