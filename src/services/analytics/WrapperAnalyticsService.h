/*
 * Offers typed calls for reporting game events and holds the three analytics services behind them.
 * Callers pass plain values, or a ready report for runs and levels, and get nothing back, so they
 * cannot react to a failed delivery. Events sent by a text name go through the private Send, which
 * hands them to the insight service alone. Run events have a longer Send that also needs the run
 * report. Apart from the services the class declares no fields, so each call must bring the facts
 * it reports.
 */
#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "configuration/rules/ItemKinds.h"
#include "configuration/rules/TalentKinds.h"
#include "framework/lifetime/ADisposable.h"
#include "services/AdViewStatus.h"
#include "services/analytics/EngineAnalyticsService.h"
#include "services/analytics/InsightAnalyticsService.h"
#include "services/analytics/ReferralAnalyticsService.h"
#include "services/analytics/RunReport.h"

namespace configuration {
// These two are declared without their values, which is enough to name them in signatures. An enum
// class declared this way has int as its underlying type, and the full definition must agree with
// that.
enum class DQParameterAmount;
enum class LeaderboardType;
}  // namespace configuration

namespace game {

// Both types appear below only as references, so a declaration is enough here; code that reads
// their members must include the full definitions.
class ReferralCallbacks;
struct RunEvent;

// Everything that the game tells its analytics, one operation for each event. Dashboards read the names of
// events and parameters: they never change. The game context owns it.
//
// `consumer` is what a balance was spent on and `source` what filled it (Constants); `balance` is what is
// left and `previous` what was there before; `offer` is the id of the offer that gave it.
class WrapperAnalyticsService final : public framework::ADisposable {
public:
    using Abilities = std::vector<configuration::PlayerAbilityId>;
    using Text = const std::string&;

    // The callbacks come as a mutable reference, so there is no way to pass none: the object must
    // exist before the service is built.
    WrapperAnalyticsService(Text appType, Text appVersion, bool offlineConfiguration, Text abKey,
                            ReferralCallbacks& callbacks);

    // Text is a const reference, so a temporary passed here is gone once the full call expression
    // ends. An implementation that keeps the id needs its own copy.
    void SetUserId(Text userId);

    // ---- the application ----
    // Seconds since the start.
    void TrackLoadTimings(float appLoaded, float configurationLoaded, float mainLoaded);
    void TrackAd(AdViewStatus status, Text placement);
    void TrackNotificationLogin(Text name);
    // A vector of pairs keeps the caller's order and does not stop a name from appearing twice, as
    // a map would.
    void TrackSnapshot(const std::vector<std::pair<std::string, std::int32_t>>& snapshot);
    void TrackShopTabOpened();
    void TrackEventsTabOpened();
    void TrackHeroDialogOpened();
    void TrackLeaderboardsOpened();
    // No field remembers which step is open, so begin, complete and end must each be given the
    // level index.
    void TrackTutorialCoreStepBegin(std::int32_t levelIndex);
    void TrackTutorialCoreStepComplete(std::int32_t levelIndex);
    void TrackTutorialCoreStepEnd(std::int32_t levelIndex);

    // ---- spending ----
    void TrackHardCurrencySpend(std::int32_t cost, std::int32_t balance, Text consumer);
    // The balance is taken after the spending: paying 30 out of 100 passes a cost of 30 and a
    // balance of 70. Both are plain integers, so the compiler does not notice when they are
    // swapped.
    void TrackSoftCurrencySpend(std::int32_t cost, std::int32_t balance, Text consumer);
    void TrackMaterialsSpend(Text material, std::int32_t cost, std::int32_t balance, Text consumer);
    void TrackHidesSpend(Text hide, std::int32_t cost, std::int32_t balance, Text consumer);
    void TrackPotionsSpend(Text potion, std::int32_t cost, std::int32_t balance, Text consumer);
    void TrackTokenSpend(std::int32_t amount, std::int32_t balance, Text consumer);
    // The only spending call without a consumer.
    void TrackFreeReviveSpent(std::int32_t amount, std::int32_t balance);

    // ---- receiving ----
    void TrackSoftCurrencyReceived(std::int32_t amount, std::int32_t previous, Text source, Text offer,
                                   bool adMultiplier);
    // Receiving counts from the other side than spending: adding 50 to 100 passes an amount of 50
    // and a previous of 100, not the new total of 150.
    void TrackHardCurrencyReceived(std::int32_t amount, std::int32_t previous, Text source, Text offer);
    // Three texts stand in a row here, so a wrong order of chest type, source and offer still
    // compiles.
    void TrackKeysReceived(std::int32_t amount, std::int32_t previous, Text chestType, Text source,
                           Text offer, bool adMultiplier);
    void TrackMaterialReceived(Text name, std::int32_t count, std::int32_t previous, Text source, Text offer,
                               bool adMultiplier);
    // Unlike materials, hides and potions have no flag for an ad multiplier, so a caller cannot
    // report one for them.
    void TrackHidesReceived(Text name, std::int32_t count, std::int32_t previous, Text source, Text offer);
    void TrackPotionsReceived(Text name, std::int32_t count, std::int32_t previous, Text source, Text offer);
    void TrackTabletsReceived(std::int32_t count, std::int32_t previous, Text source, Text offer,
                              bool adMultiplier);
    void TrackTokensReceived(std::int32_t count, std::int32_t previous, Text source, Text offer,
                             bool adMultiplier);
    void TrackTicketsReceived(std::int32_t count, std::int32_t previous, Text source, Text offer,
                              bool adMultiplier);
    void TrackFreeReviveReceived(std::int32_t count, std::int32_t previous, Text source, Text offer);
    // There is no count and no previous amount: one call describes one item. Type and rarity are
    // separate scoped enums, so swapping them does not compile.
    void TrackItemReceived(Text item, configuration::ItemType type, configuration::ItemRarity rarity,
                           Text source, Text offer);

    // ---- purchases, packs, battle pass, wishes ----
    // `price` in `currency` is what the player paid; the estimate in dollars values the conversion.
    void TrackPurchase(Text productId, bool succeeded, Text reason, Text message, double price, Text currency,
                       double revenueUSD);
    void TrackDailyPack(Text pack);
    void TrackBattlePassPurchased(Text season, bool full);
    // The part is a float beside two integers. A caller that divides integers to get it must
    // convert first, since 3 / 10 gives 0 and 3.0f / 10 gives 0.3.
    void TrackBattlePassReward(Text season, bool bought, std::int32_t current, std::int32_t max, float part,
                               bool completed);
    void TrackBattlePassCompleted(Text season, bool bought);
    void TrackBattlePassBuyStep(Text season, bool bought, std::int32_t level, std::int32_t unlockCost);
    void TrackBattlePassUpgraded(Text season);
    void TrackBattlePassNextSeasonsPurchased(Text season);
    // Selecting and taking share one parameter list, so the same values can describe both moments.
    // The wish's index comes before the other index, and swapping the two compiles.
    void TrackWishRewardSelected(Text wish, std::int32_t wishIndex, std::int32_t index, Text reward);
    void TrackWishRewardTaken(Text wish, std::int32_t wishIndex, std::int32_t index, Text reward);
    void TrackChest(Text type, Text openType);

    // ---- heroes, items, quests, leagues, expeditions ----
    void TrackHero(Text hero, std::int32_t level);
    // The hero being left comes first. Both pairs have the same types, so swapping them compiles
    // and reports the change backwards.
    void TrackHeroSelected(Text previousHero, std::int32_t previousLevel, Text hero, std::int32_t level);
    void TrackTalent(configuration::Talent talent, std::int32_t obtained);
    void TrackItemUpgraded(configuration::ItemType type, Text name, configuration::ItemRarity rarity,
                           std::int32_t level);
    void TrackFuse(configuration::ItemType type, Text name, configuration::ItemRarity rarity,
                   std::int32_t level);
    void TrackDailyQuestStarted(Text quest, configuration::DQParameterAmount parameter,
                                std::int32_t stepsRequired, std::int64_t timestamp);
    void TrackDailyQuestCompleted(Text quest, configuration::DQParameterAmount parameter,
                                  std::int32_t stepsRequired, std::int64_t timestamp);
    // This one has no required steps. A step count passed in third place would widen silently to
    // 64 bits and be taken for the timestamp.
    void TrackDailyQuestGoTo(Text quest, configuration::DQParameterAmount parameter, std::int64_t timestamp);
    void TrackDailyQuestRewardTaken(Text step, std::int32_t score, std::int64_t timestamp);
    // `outcome` is the name of the league's completion result.
    void TrackLeagueCompleted(configuration::LeaderboardType type, std::int32_t score, Text outcome,
                              Text from, Text to);
    // Here the score precedes the type, while TrackLeagueCompleted starts with the type. The
    // scoped enum turns that mix-up into a build error, but the player's score and place can still
    // be swapped unnoticed.
    void TrackLeaderboardScore(std::int32_t score, configuration::LeaderboardType type, Text league,
                               std::int32_t playerScore, std::int32_t playerPlace, Text source);
    void TrackExpeditionStart(Text heroName);
    // Serves cancelled expeditions too; the flag is what tells them from finished ones.
    void OnHeroExpeditionComplete(Text heroName, bool isCanceled);
    void OnCommonRewardReceived(std::int32_t current, std::int32_t max);
    void TrackEventReward(std::int32_t eventIndex, std::int32_t eventStage, Text rewardType, Text rewardName,
                          std::int32_t amount);
    void TrackEventRefill(std::int32_t eventIndex, std::int32_t hardSpent);

    // ---- runs ----
    void TrackRunStarted(const RunReport& run);
    // The signature does not rule out a run that is both interrupted and completed, so the caller
    // must keep the two flags consistent and in this order.
    void TrackRunEnded(const RunReport& run, std::int32_t stagesCompleted, bool interrupted, bool completed);
    void TrackLevelStarted(const LevelReport& level);
    // `seconds` since the level started.
    void TrackLevelClean(const LevelReport& level, bool wasKilled, std::int64_t seconds);
    // The flag comes before the time, and both convert silently: passing 45 and then true would
    // mean killed, after 1 second.
    void TrackLevelCompleted(const LevelReport& level, bool wasKilled, std::int64_t seconds);
    void TrackDead(const LevelReport& level);
    // One call covers both answers to the offer, with the flag telling whether the ability was
    // taken; TrackDevil follows the same pattern.
    void TrackAngel(const LevelReport& level, Text abilityToSelect, bool selected);
    void TrackDevil(const LevelReport& level, Text abilityToAccept, bool accepted);
    // Both lists have the same type, so their order matters: first the abilities that were
    // rerolled, then the selection.
    void TrackAbilityRoll(const LevelReport& level, const Abilities& rerolled, const Abilities& selection,
                          Text source);
    void TrackAbilitySelected(const LevelReport& level, const Abilities& selection, Text selected,
                              Text source);
    void TrackRoulette(const LevelReport& level, Text spinType, std::int32_t spinNumber, Text reward);
    void TrackFPS(const LevelReport& level, std::int32_t fps);

private:
    void TrackInstall();
    void TrackConversionData(const std::map<std::string, std::string>& data);
    // The default lets an event without parameters be sent by name alone. Nothing reaches the
    // engine or referral service from here.
    void Send(Text event, const Parameters& parameters = {}) { _insight.Custom(event, parameters); }
    // Closes the event with the hero's power.
    void Send(const RunEvent& event, const RunReport& run, Parameters parameters);

    // Members are built in this order and destroyed in reverse, whatever order a constructor's
    // initializer list uses. Moving one changes which of the others already exist while it is
    // built.
    EngineAnalyticsService _engine;
    InsightAnalyticsService _insight;
    ReferralAnalyticsService _referral;
};

}  // namespace game
