/*
 * Keeps the profile in step with a run. While it lasts, payments, finds, revives, potions, films
 * and bosses change the profile and are counted in the journeys state as well; EnterRun sets those
 * counts against the saved run and undoes the difference. After the run its loot waits in the
 * journeys state until TakeLoot gives it, plain or multiplied, and a film that ends too late gets
 * only the difference from TakeLateFactor. SkipJourney goes round this path: it takes tokens and
 * gives a drawn run's awards at once.
 */
#include "meta/journey/MetaCoreController.h"

#include <algorithm>

#include "abilities/PlayerComponentsExtensions.h"
#include "configuration/ConfigurationExtensions.h"
#include "configuration/constants/Constants.h"
#include "configuration/rules/CellText.h"
#include "configuration/rules/GoalKinds.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "engine/core/Numbers.h"
#include "engine/services/Platform.h"
#include "meta/MetaContext.h"
#include "meta/achievements/AchievementStorageController.h"
#include "meta/common/MetaCommonController.h"
#include "meta/journey/JourneyCommit.h"
#include "meta/journey/RewardsPreviewBuilder.h"
#include "meta/journey/SimulatedRun.h"
#include "meta/leagues/LeaderboardsController.h"
#include "meta/player/PlayerComputeState.h"
#include "meta/quests/DailyQuestsController.h"
#include "meta/statistics/MetaStatisticsProvider.h"
#include "meta/tavern/WitchController.h"
#include "profile/MetaState.h"
#include "profile/achievements/AchievementStorageState.h"
#include "profile/battlepass/BattlePassState.h"
#include "profile/chapters/ChaptersProgressionState.h"
#include "profile/currency/CurrencyState.h"
#include "profile/currency/ExperienceState.h"
#include "profile/items/InventoryState.h"
#include "profile/leagues/LeaderboardsState.h"
#include "profile/progress/AdsState.h"
#include "profile/progress/JourneysState.h"
#include "profile/progress/TutorialState.h"
#include "profile/quests/DailyQuestsState.h"
#include "profile/shop/ShopState.h"
#include "profile/statistics/PlayerStatsState.h"
#include "run/RunAwards.h"
#include "run/stats/HealthComp.h"
#include "services/IGameCtx.h"
#include "services/analytics/WrapperAnalyticsService.h"

namespace game {

using namespace configuration::Constants;

// ---- within a run

// To the makers: what was paid or found in a room that begins anew has been told already.
constexpr const char* RoomAgain = "ROOM_AGAIN";

// Two counts of one run are compared: the profile's own, which CountCostsOf hands back, and the
// saved one. Gems, matches and films are reckoned as profile minus saved, so more than 0 is given
// back and less than 0 is taken. With 30 gems counted and 10 saved, 20 come back; with -5 counted
// and 0 saved, 5 found gems go.
bool MetaCoreController::EnterRun(const std::string& runId, const RunCosts& saved) {
    RunCosts costs = saved;
    // Recount needs the end of the present quest day to tell whether the quests still hold what
    // the run added to them.
    costs.QuestsUntil = Profile.DailyQuests->ResetIn().Get();
    return DoUnsaved([&] {
        const auto counted = Profile.Journeys->CountCostsOf(runId, costs);
        if (!counted) return true;
        // Below 0 when the run was saved and the profile was not.
        const int32_t gems = engine::SubtractSaturated(counted->GemsSpent, costs.GemsSpent);
        // Read before the change, as the reports need the balance that the change starts from.
        const int32_t gemsBefore = Profile.Currency->Hard().Get();
        if (gems > 0) Profile.Currency->AddHard(gems);
        if (gems < 0) Profile.Currency->RemoveHard(engine::SubtractSaturated(0, gems));
        const int32_t matches = counted->MatchesSpent - costs.MatchesSpent;
        const int32_t matchesBefore = Profile.Inventory->Revives().Get();
        // Below 0 the run has found more gems than it spent. Only then is a removal reported; gems
        // taken because the profile lagged behind the saved run are not.
        const bool wereFound = counted->GemsSpent < 0;
        Tell([=](auto& to) {
            if (gems > 0) to.TrackHardCurrencyReceived(gems, gemsBefore, RoomAgain, "");
            // Takes the balance after the removal: with 50 gems and a difference of -5 it reports
            // 5 spent and 45 left.
            if (gems < 0 && wereFound) to.TrackHardCurrencySpend(-gems, gemsBefore + gems, RoomAgain);
            if (matches > 0) to.TrackFreeReviveReceived(matches, matchesBefore, RoomAgain, "");
        });
        Profile.Inventory->AddRevives(matches);
        if (matches < 0) Profile.Inventory->Revive();  // there is one in a run
        const int32_t films = counted->FilmsWatched - costs.FilmsWatched;
        Profile.Ads->ReturnAdsForRevive(films);
        if (films < 0) Profile.Ads->CommitWatchAdsForRevive();
        // All that the profile counted comes back before the saved potions are withdrawn again, so
        // a kind found in just one of the two counts needs no special case. With 2 counted and 1
        // saved, the player ends with 1 more. The other order could ask an empty pocket for
        // potions.
        for (const auto& [potion, drunk] : counted->PotionsDrunk) Profile.Inventory->AddPotion(potion, drunk);
        for (const auto& [potion, drunk] : costs.PotionsDrunk) {
            Profile.Inventory->WithdrawPotions(potion, drunk);
        }
        Recount(*counted, costs);
        return false;
    });
}

// What quests and achievements have counted.
void MetaCoreController::Recount(const RunCosts& before, const RunCosts& now) {
    using enum configuration::DQParameterAmount;
    // Adds up the potions of all kinds, since quests and achievements count them without regard to
    // kind.
    const auto drunkIn = [](const RunCosts& costs) {
        int32_t sum = 0;
        for (const auto& [potion, drunk] : costs.PotionsDrunk) sum = engine::AddSaturated(sum, drunk);
        return sum;
    };
    // Below 0 when potions went back: 3 counted and 1 saved make -2, which lowers the counters.
    const int32_t drunk = drunkIn(now) - drunkIn(before);
    if (now.QuestsUntil == before.QuestsUntil) {  // a new day has counted nothing of it
        Meta.DailyQuests().AddToParam(HARD_CURRRENCY, now.GemsPaid - before.GemsPaid);
        Meta.DailyQuests().AddToParam(USE_POTION, drunk);
        Meta.DailyQuests().AddToParam(BOSS_KILLED, now.BossesBeaten - before.BossesBeaten);
    }
    // Achievements don't start anew with the day, so they are corrected outside the check of the
    // quest day.
    Profile.AchievementStorage->AddPotionUse(drunk);
    Profile.AchievementStorage->AddPotionUseMultiple(now.PotionsTogether - before.PotionsTogether);
}

// Do is called even if the tutorial has nothing to note, because it also saves what DoUnsaved left
// unsaved.
void MetaCoreController::BeginRun() {
    Do([&] {
        if (Profile.Tutorial->Reached(TutorialStep::CoreTutorialCompleted).Get())
            Profile.Tutorial->Reach(TutorialStep::CoreTutorialFullCompleted);
    });
}

const RunCosts& MetaCoreController::CostsOfRun() const { return Profile.Journeys->Costs(); }

// A run without an id is handled under the empty id. The check for a commit comes first: without
// it a second call would give the loot again.
void MetaCoreController::SettleRun(const JourneyProgressState& run) {
    const std::string id = run.RunId.value_or("");
    if (Profile.Journeys->IsCommitted(id)) return;
    Meta.Arrive(Do([&] {
        // The last room's costs are undone before the run is marked as committed, and the loot is
        // added after both.
        EnterRun(id, run);
        if (run.CompletedLevels.empty()) Meta.Common().ReturnEnergy(run.Raid);
        Profile.Journeys->Commit(id);
        const bool isEvent = !run.Event.value_or("").empty();
        return Meta.Common().ProcessAwards(AwardsOf(run.RewardState),
                                           isEvent ? AssetSource::EVENT : AssetSource::RAID);
    }));
}

// A refused payment returns before anything is counted. Two counts are kept because finds lower
// the first: after paying 30 and finding 10, the net is 20, which EnterRun settles, while 30 were
// paid, which Recount uses for the quest.
Result<> MetaCoreController::PayInRun(int32_t gems, const std::string& consumer) {
    return DoUnsaved([&]() -> Result<> {
        const auto paid = Meta.Common().WithdrawHard(gems, consumer);
        if (!paid) return paid;
        Profile.Journeys->SpendGems(gems);
        Profile.Journeys->CountPaidGems(gems);
        return paid;
    });
}

// Counted for the run and for the quest together, so that Recount can take the boss out of the
// quest if the room begins anew.
void MetaCoreController::BeatBossInRun() {
    DoUnsaved([&] {
        Profile.Journeys->CountBoss();
        Meta.DailyQuests().IncrementParameter(configuration::DQParameterAmount::BOSS_KILLED);
    });
}

void MetaCoreController::CountGemWin() {
    DoUnsaved([&] { Profile.PlayerStats->AddToGemWinList(Meta.Time().Get().Timestamp()); });
}

// The oldest win decides for the whole list. With a cooldown of 100 and wins at 10 and 90, both
// are forgotten at 110.
void MetaCoreController::ForgetOldGemWins() {
    const auto& wins = Profile.PlayerStats->LastRouletteGemsWinTimestamp().Get();
    // The minimum of an empty range is undefined, so this has to stay ahead of it.
    if (wins.empty()) return;
    const int64_t forgotten = std::ranges::min(wins) + Rules.Constants.RouletteGemsCoefCooldown;
    if (Meta.Time().Get().Timestamp() >= forgotten)
        DoUnsaved([&] { Profile.PlayerStats->ClearGemWinList(); });
}

// Found gems count as negative spending, which is how EnterRun knows to take them back when the
// room is played again.
void MetaCoreController::FindGemsInRun(int32_t gems, const std::string& source) {
    Do([&] {
        Meta.Common().AddHardCurrency(gems, source, "");
        Profile.Journeys->SpendGems(-gems);
    });
}

// Names without a pocket, groups already used and refused potions are skipped without a word, so
// the result may be shorter than the list.
std::vector<configuration::PlayerAbilityId> MetaCoreController::DrinkInRun(
    const std::vector<std::string>& potions, const HealthComp& hero) {
    if (hero.Dead()) return {};
    return Do([&] {
        std::vector<configuration::PlayerAbilityId> gained;
        for (const std::string& name : potions) {
            const auto* pocket = Profile.Inventory->Potions().Find(configuration::RowKey(name));
            // CountPotion below adds to the costs that this check reads, so a second potion of the
            // same group is skipped even within one call.
            if (!pocket || IsDrunkInRun((*pocket)->Configuration().Group)) continue;
            const auto ability = Meta.Witch().DrinkPotion(**pocket);
            if (!ability) continue;
            gained.push_back(*ability);
            Profile.Journeys->CountPotion(configuration::RowKey(name));
        }
        // Two or more from one call count once as drunk together; one potion alone doesn't.
        if (gained.size() > 1) Profile.Journeys->CountPotionsTogether();
        Meta.AchievementStorage().TrackPotionUse(static_cast<int32_t>(gained.size()));
        return gained;
    });
}

// The costs hold potions by key, so the group is looked up in the rules. A key that the rules
// don't know blocks no group.
bool MetaCoreController::IsDrunkInRun(configuration::PotionGroup group) const {
    return std::ranges::any_of(CostsOfRun().PotionsDrunk, [&](const auto& drunk) {
        const auto* potion = Rules.Items.Potions.Find(drunk.first);
        return potion && potion->Group == group;
    });
}

// The match is taken from the inventory first; if there is none, neither the run nor the makers
// hear of a revive.
Result<> MetaCoreController::ReviveFree() {
    return DoUnsaved([&]() -> Result<> {
        if (!Profile.Inventory->Revive()) return Refusal::NoneLeft;
        Profile.Journeys->CountMatch();
        Tell([left = Profile.Inventory->Revives().Get()](auto& to) { to.TrackFreeReviveSpent(1, left); });
        return {};
    });
}

// Only takes the payment; raising the hero is left to the caller.
Result<> MetaCoreController::ReviveForGems() {
    return PayInRun(Rules.Constants.ReviveGemsCost, HardCurrencyConsumers::REVIVE);
}

// The callback runs after the film and before any counting. If it answers false, the film uses up
// neither the day's allowance nor the run's count of films.
Later<> MetaCoreController::ReviveForAd(framework::Callback<bool()> revive) {
    if (Profile.Ads->AvailableAdsForRevive() < 1) return Now(Refusal::NoneLeft);
    return AfterAd(AdPlacements::REVIVE, [this, revive = std::move(revive)]() -> Result<> {
        if (!revive()) return Refusal::Unavailable;
        Profile.Ads->CommitWatchAdsForRevive();
        Profile.Journeys->CountFilm();
        return {};
    });
}

Later<Awards> MetaCoreController::GetSoftForAds() {
    const auto& lots = Profile.Shop->SoftCurrencyLots();
    if (lots.empty()) return Now<Awards>(Refusal::Unavailable);
    if (Profile.Ads->AvailableAdsForSoft().Get() < 1) return Now<Awards>(Refusal::NoneLeft);
    return AfterAd(AdPlacements::SHOP_SOFT, [this, &lots]() -> Result<Awards> {
        // Asked again because the last film of the day may have been used up while this one was
        // playing.
        if (Profile.Ads->AvailableAdsForSoft().Get() < 1) return Refusal::NoneLeft;
        // The lot is read when the film has ended, so the player gets the value that holds then.
        const int32_t coins = lots.front().Value.Get();
        Profile.Ads->CommitWatchAdsForSoft();
        Meta.DailyQuests().IncrementParameter(configuration::DQParameterAmount::SOFT_BUY);
        Meta.Common().AddSoftCurrency(coins, AssetSource::SHOP_SOFT, "", true);
        return Awards{SoftCurrencyAward{coins}};
    });
}

// ---- after it

Later<Awards> MetaCoreController::ProcessJourneyRewards(bool withAd) {
    if (!Profile.Journeys->Untaken()) return Now<Awards>(Refusal::AlreadyDone);
    if (withAd) {
        // The film keeps the holder that was current when it started. If it is still the current
        // one, the loot hasn't been taken and is given multiplied; if not, the holder tells
        // whether the loot went out plain and a rest is due. A later run's loot has another holder
        // and isn't touched.
        return AfterAd(AdPlacements::JOURNEY_REWARDS, [this, own = _takenPlain] {
            return own == _takenPlain ? TakeLoot(true) : TakeLateFactor(*own);
        });
    }
    return Now(Do([&] { return TakeLoot(false); }));
}

// Both sides go through Multiply, since it adds up and reorders awards; comparing with the raw
// list would show differences that no film makes. If rounding leaves every count as it was, the
// answer is false.
bool MetaCoreController::CanMultiplyRewards() const {
    const auto& loot = Profile.Journeys->Untaken();
    return loot && Multiply(loot->Awards, Rules.Constants.JourneyEndAdBonus) != Multiply(loot->Awards, 1);
}

Result<Awards> MetaCoreController::TakeLoot(bool multiplied) {
    // A copy, as the loot is still needed after Take has marked it as taken.
    const auto loot = Profile.Journeys->Untaken();
    if (!loot) return Refusal::AlreadyDone;
    Profile.Journeys->Take();
    // Only plain loot is left for films under way. After a multiplied one the old holder stays
    // empty, so another film for it gets AlreadyDone. The new holder is for the next run's loot.
    if (!multiplied) *_takenPlain = loot;
    _takenPlain = std::make_shared<TakenPlain>();
    const Awards awards =
        multiplied ? Multiply(loot->Awards, Rules.Constants.JourneyEndAdBonus) : loot->Awards;
    Awards given = Meta.Common().ProcessAwards(awards, loot->Source, "", multiplied);
    if (loot->LeaderboardPoints > 0) {
        // Points that were counted earlier are still shown among the awards, but not added to the
        // leaderboard twice. The film doesn't multiply them.
        if (!loot->PointsCounted) {
            Meta.Leaderboards().AddRaidsPoints(loot->LeaderboardPoints, loot->Source);
        }
        given.push_back(
            LeaderboardScoreAward{configuration::LeaderboardType::Raids, loot->LeaderboardPoints});
    }
    Meta.StoreAwardsAfterCore(given);
    Meta.MetaStatisticsProvider().Reset();
    return given;
}

// The film was watched, but gave no answer before the player had taken the loot as it was.
Result<Awards> MetaCoreController::TakeLateFactor(TakenPlain& plain) {
    // Emptying the holder makes sure that a second late film finds nothing to add to.
    const auto loot = std::exchange(plain, std::nullopt);
    if (!loot) return Refusal::AlreadyDone;
    const Awards taken = Multiply(loot->Awards, 1);
    const Awards due = Multiply(loot->Awards, Rules.Constants.JourneyEndAdBonus);  // of the same kinds
    Awards rest;
    // Multiply builds both lists in the same order, so equal indices mean the same award. With 100
    // coins and a factor of 2, due is 200, taken is 100 and the rest is 100; keys and items are
    // equal on both sides and drop out.
    for (std::size_t i = 0; i < due.size(); ++i) {
        if (due[i] == taken[i]) continue;
        const auto subtract = [count = CountOf(taken[i])](auto& award) {
            if constexpr (requires { award.Count; }) award.Count -= count;
        };
        std::visit(subtract, rest.emplace_back(due[i]));
    }
    return Meta.Common().ProcessAwards(rest, loot->Source, "", true);
}

namespace {

// Picks one kind out of the list and keeps its order. An award without a Count is copied as it is.
template <class TAward>
void AddKind(float factor, const Awards& awards, Awards& made) {
    for (const Award& award : awards) {
        const auto* given = std::get_if<TAward>(&award);
        if (!given) continue;
        TAward more = *given;
        if constexpr (requires { more.Count; }) {
            // A factor of 1 skips the detour through float, which would change big counts:
            // 16777217 would become 16777216.
            if (factor != 1) more.Count = engine::Round(factor * static_cast<float>(more.Count));
        }
        made.push_back(more);
    }
}

// Those of these kinds, one kind after the other, and so many times as many of them.
template <class... TAwards>
void AddTimes(float factor, const Awards& awards, Awards& made) {
    (AddKind<TAwards>(factor, awards, made), ...);
}

}  // namespace

// Keys, items, hides, tickets and tokens stay as many as they are.
Awards MetaCoreController::Multiply(const Awards& awards, float factor) {
    // Adding up first means that a sum is rounded once, not each of its parts.
    const Awards sums = AddUp(awards);
    Awards made;
    // A kind that stands in none of these lists is missing from the result, so a new kind of award
    // needs a place in one of them.
    AddTimes<SoftCurrencyAward, HardCurrencyAward, EnergyAward>(factor, sums, made);
    AddTimes<SilverKeyAward, GoldenKeyAward, ObsidianKeyAward, MaterialsKeyAward>(1, sums, made);
    AddTimes<TabletAward, MaterialAward, PotionAward>(factor, sums, made);
    // Taken from the awards as they came, not from the sums, so these entries stay separate.
    AddTimes<ItemAward, HideAward, TicketAward, TokenAward>(1, awards, made);
    return made;
}

Result<Awards> MetaCoreController::TakeLevelUpRewards() {
    return Do([&]() -> Result<Awards> {
        if (!Profile.Journeys->IsLevelRewardDue()) return Refusal::AlreadyDone;
        const auto& levels = Rules.Constants.PlayerLevels;
        std::vector<std::string> texts;
        // A run may be worth several levels.
        const auto last =
            std::min(levels.size(), static_cast<std::size_t>(Profile.Experience->Level().Get()));
        // Rows count from 0 and the reached level is the end, not included: with 2 rewarded and
        // level 4, rows 2 and 3 are given. Levels beyond the table add nothing.
        for (auto level = static_cast<std::size_t>(std::max(0, Profile.Journeys->RewardedLevel()));
             level < last; ++level) {
            if (levels[level].Rewards.empty()) continue;
            for (const auto& text : configuration::AllPieces(levels[level].Rewards, ','))
                texts.emplace_back(text);
        }
        // Marked as rewarded before the awards are handed over, even if the rows held none.
        Profile.Journeys->OnLevelRewarded();
        return Meta.Common().ProcessAwards(Meta.Common().GetAwards(texts), AssetSource::LEVELUP_ADVENTURE);
    });
}

// ---- in place of it

JourneyRewardState MetaCoreController::DrawSkippedRun(const std::string& chapter) const {
    // The difficulty is the one selected at this moment; SkipJourney reads it anew, so it should
    // not change between drawing and paying.
    const auto difficulty = Profile.ChaptersProgression->SelectedDifficulty().Get();
    return SimulateRun(Meta.Game(), chapter, difficulty, INT32_MAX).Rewards;
}

Awards MetaCoreController::PreviewSkippedRun(const std::string& chapter,
                                             const JourneyRewardState& rewards) const {
    return DescribeSkippedRun(Rules, chapter, Profile.ChaptersProgression->SelectedDifficulty().Get(),
                              rewards);
}

Result<JourneyCompletionResults> MetaCoreController::SkipJourney(const std::string& chapter,
                                                                 const JourneyRewardState& rewards,
                                                                 const std::string& consumer) {
    // Whatever can refuse comes before the first change: unknown chapter, chapter not completed,
    // awards that can't be given, and last the payment itself. From then on nothing returns early.
    return Do([&]() -> Result<JourneyCompletionResults> {
        const auto& chapters = *Profile.ChaptersProgression;
        const auto difficulty = chapters.SelectedDifficulty().Get();
        const auto* known = chapters.Chapters().Find(configuration::RowKey(chapter));
        if (!known) return Refusal::Unknown;
        if (!(*known)->Completed(difficulty).Get()) return Refusal::Unavailable;
        Awards awards = AwardsOf(rewards);
        // Tokens and tickets that were drawn are left out, so a run paid with tokens brings none
        // back.
        std::erase_if(awards, [](const Award& award) {
            return std::holds_alternative<TokenAward>(award) || std::holds_alternative<TicketAward>(award);
        });
        if (!Meta.Common().CanGive(awards)) return Refusal::Unavailable;
        const auto paid = Meta.Common().WithdrawTokens(Rules.Constants.SkipRaidTokenPrice, consumer);
        if (!paid) return paid.Why();
        const auto& raid = (*known)->Configuration();
        // The quest counts only the furthest chapter that the player has completed, not an easier
        // one before it.
        if (raid.Index == chapters.MaximumCompletedRaidIndex().Get()) {
            Meta.DailyQuests().IncrementParameter(
                configuration::DQParameterAmount::COMPLETE_LAST_AVAILABLE_RAID);
        }
        JourneyCompletionResults results;
        results.Chapter = raid.Name;
        results.ChapterIndex = raid.Index;
        // One less than the rooms of the chapter: 10 rooms give 9 completed stages.
        results.CompletedStages = configuration::CountRooms(configuration::StagesOf(raid, difficulty)) - 1;
        // The chapter and its stages are filled in before, because the experience is added from
        // these results.
        JourneyCommit::AddExperience(*Profile.Experience, results);
        results.Awards = Meta.Common().ProcessAwards(awards, AssetSource::TOKEN_USE,
                                                     "raid_" + std::to_string(raid.Index), false);
        return results;
    });
}

// ---- before it

RaidRewardsPreview MetaCoreController::BuildRewardsPreview(const std::string& chapter,
                                                           configuration::GameDifficulty difficulty) const {
    auto preview = BuildPreview(Rules, chapter, difficulty, *engine::Platform::Current().Random);
    // BuildPreview knows nothing of the player and gives the plain sum of the stages; the player's
    // abilities raise it here.
    preview.Soft = RaisedPay(preview.Soft, Meta.Player().Abilities(), Meta.Game().AbilitiesService());
    return preview;
}

}  // namespace game
