/*
 * Turns what happens in the game into named events and spreads them over the engine's analytics,
 * the game's analytics and the attribution service. A Track method gathers its facts in a
 * Parameters and hands them to Send; the helpers at the top keep names and order alike where
 * several events share them. Installs, ads and purchases are also handed to single services
 * directly. The constructor reports the start of a session, SetUserId comes later, and the
 * campaign follows when the attribution service has answered.
 */
#include "services/analytics/WrapperAnalyticsService.h"

#include "configuration/rules/GoalKinds.h"
#include "configuration/rules/LeaderboardType.h"
#include "configuration/rules/RowKey.h"
#include "engine/core/Numbers.h"
#include "engine/services/Platform.h"
#include "services/ReferralCallbacks.h"

namespace game {
namespace {

using configuration::DQParameterAmount;
using configuration::ItemRarity;
using configuration::ItemType;
using configuration::RowKey;

constexpr const char* A_TRACK_INSTALL = "A_TRACK_INSTALL";  // 1 once the installation has been reported

// Both continue what was said about the thing.

Parameters Spent(std::int32_t amount, std::int32_t balance, const std::string& consumer,
                 Parameters thing = {}) {
    // The thing comes first: a material is sent as material, amount, balance_after, consumer.
    // Currencies leave it empty.
    return thing.Add("amount", amount).Add("balance_after", balance).Add("consumer", consumer);
}

Parameters Received(std::int32_t amount, std::int32_t previous, const std::string& source,
                    const std::string& offer, Parameters thing = {}) {
    // Counterpart of Spent, with the balance from before: 20 added to 100 are sent as amount 20,
    // previous 100, and the new balance isn't sent.
    return thing.Add("amount", amount).Add("previous", previous).Add("source", source).Add("offer", offer);
}

// Type and rarity go out as the names of their enumerators, so renaming one changes what the
// analytics receive.
Parameters Item(ItemType type, const std::string& name, ItemRarity rarity, std::int32_t level) {
    return Parameters().Add("item", name).Add("type", type).Add("rarity", rarity).Add("level", level);
}

// Shared by the start and the completion of a quest, so that the two carry the same parameters.
// TrackDailyQuestGoTo has no steps and builds its own.
Parameters Quest(const std::string& quest, DQParameterAmount parameter, std::int32_t steps,
                 std::int64_t timestamp) {
    return Parameters()
        .Add("quest", quest)
        .Add("parameter", parameter)
        .Add("steps", steps)
        .Add("timestamp", timestamp);
}

// Selecting and taking a reward differ only in the name of the event.
Parameters Wish(const std::string& wish, std::int32_t wishIndex, std::int32_t index,
                const std::string& reward) {
    return Parameters()
        .Add("wish", wish)
        .Add("wish_index", wishIndex)
        .Add("selected_index", index)
        .Add("selected_reward", reward);
}

}  // namespace

// RowKey puts the app type into the same form for all three services. The device id is read from
// the platform, which therefore has to be there before this object.
WrapperAnalyticsService::WrapperAnalyticsService(Text appType, Text appVersion, bool offlineConfiguration,
                                                 Text abKey, ReferralCallbacks& callbacks)
    : _engine(RowKey(appType)),
      _insight(engine::Platform::Current().Device.id, RowKey(appType), appVersion, offlineConfiguration,
               abKey),
      _referral(RowKey(appType)) {
    // The answer may come late or never, so nothing below waits for it.
    callbacks.GetConversionData().Then(*this, [this](const auto& data) { TrackConversionData(data); });
    // Before the session, so that the first launch reads install, custom_session_started,
    // app_opened.
    TrackInstall();
    Send("custom_session_started");
    _referral.Custom("app_opened");
}

// The events of the constructor have gone out before the id is known here. Call it once: the
// engine's context appends, so a second call would add a second auth_id.
void WrapperAnalyticsService::SetUserId(Text userId) {
    _engine.SetupUserId(userId);
    _insight.SetupUserId(userId);
    _referral.SetupUserId(userId);
}

void WrapperAnalyticsService::TrackInstall() {
    auto& memory = engine::Platform::Current().Memory;
    // One installation is reported once, also over later launches, as long as the platform keeps
    // its memory.
    if (memory.GetInt(A_TRACK_INSTALL) >= 1) return;
    _engine.Custom("install");
    Send("install");
    // Set after both events: if one of them throws, the flag stays unset and the next launch
    // reports the installation again.
    memory.SetInt(A_TRACK_INSTALL, 1);
}

void WrapperAnalyticsService::TrackConversionData(const std::map<std::string, std::string>& data) {
    // A key that the service left out reads as an empty text instead of failing.
    const auto read = [&data](const char* key) {
        const auto found = data.find(key);
        return found == data.end() ? std::string() : found->second;
    };
    const std::string campaign = read("campaign"), mediaSource = read("media_source");
    // Set before ref_install is sent, so that the campaign is known by then. The engine's
    // analytics get no media source.
    _insight.SetupCampaign(campaign, mediaSource);
    _engine.SetupCampaign(campaign);
    // An empty media source counts as organic: without one organic is 1, with any text 0.
    Send("ref_install", Parameters()
                            .Add("campaign", campaign)
                            .Add("campaign_id", read("campaign_id"))
                            .Add("media_source", mediaSource)
                            .Add("adgroup_id", read("adgroup_id"))
                            .Add("organic", mediaSource.empty()));
}

// ---- the application ----

void WrapperAnalyticsService::TrackLoadTimings(float appLoaded, float configurationLoaded, float mainLoaded) {
    // The times are passed on as they come, in the caller's unit.
    Send(
        "loading_time",
        Parameters().Add("app", appLoaded).Add("configuration", configurationLoaded).Add("menu", mainLoaded));
}

void WrapperAnalyticsService::TrackAd(AdViewStatus status, Text placement) {
    // One set of parameters serves both events; the attribution service gets the values as text
    // and knows the event as ad_view.
    const auto parameters = Parameters().Add("status", status).Add("placement", placement);
    Send("ad", parameters);
    _referral.Custom("ad_view", parameters);
    // Any other status is reported above but isn't a conversion.
    if (status == AdViewStatus::Ok) _insight.AdConversion();
}

void WrapperAnalyticsService::TrackNotificationLogin(Text name) {
    Send("notification_login", Parameters().Add("notification", name));
}

void WrapperAnalyticsService::TrackSnapshot(
    const std::vector<std::pair<std::string, std::int32_t>>& snapshot) {
    Parameters parameters;
    // The names come from the snapshot itself. A name that occurs twice is sent twice, and an
    // empty snapshot still sends the event.
    for (const auto& [name, value] : snapshot) parameters.Add(name, value);
    Send("player_snapshot", parameters);
}

void WrapperAnalyticsService::TrackShopTabOpened() { Send("ui_shop_tab_opened"); }
void WrapperAnalyticsService::TrackEventsTabOpened() { Send("ui_events_tab_opened"); }
void WrapperAnalyticsService::TrackHeroDialogOpened() { Send("ui_hero_dialog_opened"); }
void WrapperAnalyticsService::TrackLeaderboardsOpened() { Send("dialog_leaderboards_opened"); }
// The level is part of the name: level 2 begins as core_tutorial_begin_2. So each level has an
// event of its own and needs no parameters; the same holds for the two below.
void WrapperAnalyticsService::TrackTutorialCoreStepBegin(std::int32_t levelIndex) {
    Send("core_tutorial_begin_" + std::to_string(levelIndex));
}
void WrapperAnalyticsService::TrackTutorialCoreStepComplete(std::int32_t levelIndex) {
    Send("core_tutorial_complete_" + std::to_string(levelIndex));
}
void WrapperAnalyticsService::TrackTutorialCoreStepEnd(std::int32_t levelIndex) {
    Send("core_tutorial_end_" + std::to_string(levelIndex));
}

// ---- spending ----

void WrapperAnalyticsService::TrackHardCurrencySpend(std::int32_t cost, std::int32_t balance, Text consumer) {
    // Currencies need no thing, for the event's name says which one it is.
    Send("hard_spend", Spent(cost, balance, consumer));
}
void WrapperAnalyticsService::TrackSoftCurrencySpend(std::int32_t cost, std::int32_t balance, Text consumer) {
    Send("soft_spend", Spent(cost, balance, consumer));
}
void WrapperAnalyticsService::TrackMaterialsSpend(Text material, std::int32_t cost, std::int32_t balance,
                                                  Text consumer) {
    Send("materials_spend", Spent(cost, balance, consumer, Parameters().Add("material", material)));
}
void WrapperAnalyticsService::TrackHidesSpend(Text hide, std::int32_t cost, std::int32_t balance,
                                              Text consumer) {
    // The key is "hide" here, but "name" in TrackHidesReceived; materials and potions differ in
    // the same way.
    Send("hides_spend", Spent(cost, balance, consumer, Parameters().Add("hide", hide)));
}
void WrapperAnalyticsService::TrackPotionsSpend(Text potion, std::int32_t cost, std::int32_t balance,
                                                Text consumer) {
    Send("potions_spend", Spent(cost, balance, consumer, Parameters().Add("potion", potion)));
}
void WrapperAnalyticsService::TrackTokenSpend(std::int32_t amount, std::int32_t balance, Text consumer) {
    Send("token_spend", Spent(amount, balance, consumer));
}
void WrapperAnalyticsService::TrackFreeReviveSpent(std::int32_t amount, std::int32_t balance) {
    // The consumer is fixed, so the caller names none.
    Send("free_revive_spend", Spent(amount, balance, "RAID"));
}

// ---- receiving ----

void WrapperAnalyticsService::TrackSoftCurrencyReceived(std::int32_t amount, std::int32_t previous,
                                                        Text source, Text offer, bool adMultiplier) {
    // Added after Received, so adMultiplier is last; as a yes or no it is sent as 1 or 0.
    Send("soft_received", Received(amount, previous, source, offer).Add("adMultiplier", adMultiplier));
}
void WrapperAnalyticsService::TrackHardCurrencyReceived(std::int32_t amount, std::int32_t previous,
                                                        Text source, Text offer) {
    Send("hard_received", Received(amount, previous, source, offer));
}
void WrapperAnalyticsService::TrackKeysReceived(std::int32_t amount, std::int32_t previous, Text chestType,
                                                Text source, Text offer, bool adMultiplier) {
    // Written out because type stands between previous and source, while Received would put it
    // first.
    Send("keys_received", Parameters()
                              .Add("amount", amount)
                              .Add("previous", previous)
                              .Add("type", chestType)
                              .Add("source", source)
                              .Add("offer", offer)
                              .Add("adMultiplier", adMultiplier));
}
void WrapperAnalyticsService::TrackMaterialReceived(Text name, std::int32_t count, std::int32_t previous,
                                                    Text source, Text offer, bool adMultiplier) {
    // A count of 0 sends nothing, here and for hides and potions. The other receipts with an
    // amount are reported with 0 as well.
    if (count == 0) return;
    Send("materials_received", Received(count, previous, source, offer, Parameters().Add("name", name))
                                   .Add("adMultiplier", adMultiplier));
}
void WrapperAnalyticsService::TrackHidesReceived(Text name, std::int32_t count, std::int32_t previous,
                                                 Text source, Text offer) {
    if (count == 0) return;
    // The caller can't tell of a multiplier, so the fixed number 1.0 takes its place; it is sent
    // as a floating-point value, unlike the yes or no of other events.
    Send("hides_received",
         Received(count, previous, source, offer, Parameters().Add("name", name)).Add("adMultiplier", 1.0f));
}
void WrapperAnalyticsService::TrackPotionsReceived(Text name, std::int32_t count, std::int32_t previous,
                                                   Text source, Text offer) {
    if (count == 0) return;
    Send("potions_received",
         Received(count, previous, source, offer, Parameters().Add("name", name)).Add("adMultiplier", 1.0f));
}
void WrapperAnalyticsService::TrackTabletsReceived(std::int32_t count, std::int32_t previous, Text source,
                                                   Text offer, bool adMultiplier) {
    Send("tablets_received", Received(count, previous, source, offer).Add("adMultiplier", adMultiplier));
}
void WrapperAnalyticsService::TrackTokensReceived(std::int32_t count, std::int32_t previous, Text source,
                                                  Text offer, bool adMultiplier) {
    Send("tokens_received", Received(count, previous, source, offer).Add("adMultiplier", adMultiplier));
}
void WrapperAnalyticsService::TrackTicketsReceived(std::int32_t count, std::int32_t previous, Text source,
                                                   Text offer, bool adMultiplier) {
    Send("tickets_received", Received(count, previous, source, offer).Add("adMultiplier", adMultiplier));
}
void WrapperAnalyticsService::TrackFreeReviveReceived(std::int32_t count, std::int32_t previous, Text source,
                                                      Text offer) {
    Send("free_revive_received", Received(count, previous, source, offer));
}
void WrapperAnalyticsService::TrackItemReceived(Text item, ItemType type, ItemRarity rarity, Text source,
                                                Text offer) {
    // There is neither amount nor previous, so several items take several calls.
    Send("item_received", Parameters()
                              .Add("item", item)
                              .Add("type", type)
                              .Add("rarity", rarity)
                              .Add("source", source)
                              .Add("offer", offer));
}

// ---- purchases, packs, battle pass, wishes ----

void WrapperAnalyticsService::TrackPurchase(Text productId, bool succeeded, Text reason, Text message,
                                            double price, Text currency, double revenueUSD) {
    // Failed purchases are sent as well, with reason and message. The price is in the currency
    // beside it; the revenue in dollars isn't part of this event.
    Send("purchase", Parameters()
                         .Add("product_id", productId)
                         .Add("succeeded", succeeded)
                         .Add("reason", reason)
                         .Add("message", message)
                         .Add("price", price)
                         .Add("currency", currency));
    // Only here does the revenue count: a purchase for 4.99 EUR is sent above with that price,
    // while the conversion gets revenueUSD.
    if (succeeded) _insight.PurchaseConversion(revenueUSD);
}
void WrapperAnalyticsService::TrackDailyPack(Text pack) {
    Send("daily_pack", Parameters().Add("pack", pack));
}
void WrapperAnalyticsService::TrackBattlePassPurchased(Text season, bool full) {
    Send("battle_pass_purchased", Parameters().Add("season", season).Add("full", full));
}
void WrapperAnalyticsService::TrackBattlePassReward(Text season, bool bought, std::int32_t current,
                                                    std::int32_t max, float part, bool completed) {
    // The progress is cut to two decimals, not rounded: 0.678 becomes 67.8, 67 and then 0.67. So
    // 0.999 is sent as 0.99, and 1 appears only once the whole is reached.
    Send("battle_pass_step_taken",
         Parameters()
             .Add("season", season)
             .Add("bought", bought)
             .Add("level_taken", current)
             .Add("level_max", max)
             .Add("progress", static_cast<float>(engine::Truncate(part * 100)) / 100)
             .Add("completed", completed));
}
void WrapperAnalyticsService::TrackBattlePassCompleted(Text season, bool bought) {
    Send("battle_pass_completed", Parameters().Add("season", season).Add("bought", bought));
}
void WrapperAnalyticsService::TrackBattlePassBuyStep(Text season, bool bought, std::int32_t level,
                                                     std::int32_t unlockCost) {
    Send(
        "battle_pass_step_purchased",
        Parameters().Add("season", season).Add("bought", bought).Add("level", level).Add("cost", unlockCost));
}
void WrapperAnalyticsService::TrackBattlePassUpgraded(Text season) {
    Send("battle_pass_upgraded", Parameters().Add("season", season));
}
void WrapperAnalyticsService::TrackBattlePassNextSeasonsPurchased(Text season) {
    Send("battle_pass_next_advanced_purchased", Parameters().Add("season", season));
}
void WrapperAnalyticsService::TrackWishRewardSelected(Text wish, std::int32_t wishIndex, std::int32_t index,
                                                      Text reward) {
    Send("wish_reward_selected", Wish(wish, wishIndex, index, reward));
}
void WrapperAnalyticsService::TrackWishRewardTaken(Text wish, std::int32_t wishIndex, std::int32_t index,
                                                   Text reward) {
    Send("wish_reward_taken", Wish(wish, wishIndex, index, reward));
}
void WrapperAnalyticsService::TrackChest(Text type, Text openType) {
    Send("chest_opened", Parameters().Add("chest_type", type).Add("mode", openType));
}

// ---- heroes, items, quests, leagues, expeditions ----

void WrapperAnalyticsService::TrackHero(Text hero, std::int32_t level) {
    // RowKey is applied here; TrackHeroSelected sends both names as it gets them.
    Send("hero", Parameters().Add("hero", RowKey(hero)).Add("level", level));
}
void WrapperAnalyticsService::TrackHeroSelected(Text previousHero, std::int32_t previousLevel, Text hero,
                                                std::int32_t level) {
    // The new hero takes the plain names, the one before gets "_prev".
    Send("hero_changed", Parameters()
                             .Add("hero", hero)
                             .Add("level", level)
                             .Add("hero_prev", previousHero)
                             .Add("level_prev", previousLevel));
}
void WrapperAnalyticsService::TrackTalent(configuration::Talent talent, std::int32_t obtained) {
    Send("talent_obtained", Parameters().Add("talent", talent).Add("obtained", obtained));
}
void WrapperAnalyticsService::TrackItemUpgraded(ItemType type, Text name, ItemRarity rarity,
                                                std::int32_t level) {
    // Fusing sends the same parameters under item_fused, so an addition to Item reaches both
    // events.
    Send("item_upgraded", Item(type, name, rarity, level));
}
void WrapperAnalyticsService::TrackFuse(ItemType type, Text name, ItemRarity rarity, std::int32_t level) {
    Send("item_fused", Item(type, name, rarity, level));
}
void WrapperAnalyticsService::TrackDailyQuestStarted(Text quest, DQParameterAmount parameter,
                                                     std::int32_t stepsRequired, std::int64_t timestamp) {
    Send("daily_quest_started", Quest(quest, parameter, stepsRequired, timestamp));
}
void WrapperAnalyticsService::TrackDailyQuestCompleted(Text quest, DQParameterAmount parameter,
                                                       std::int32_t stepsRequired, std::int64_t timestamp) {
    Send("daily_quest_completed", Quest(quest, parameter, stepsRequired, timestamp));
}
void WrapperAnalyticsService::TrackDailyQuestGoTo(Text quest, DQParameterAmount parameter,
                                                  std::int64_t timestamp) {
    // Quest, parameter and timestamp are named as in Quest, so this event can be set beside the
    // start and the completion.
    Send("daily_quest_go_to",
         Parameters().Add("quest", quest).Add("parameter", parameter).Add("timestamp", timestamp));
}
void WrapperAnalyticsService::TrackDailyQuestRewardTaken(Text step, std::int32_t score,
                                                         std::int64_t timestamp) {
    Send("daily_quest_reward_taken",
         Parameters().Add("step", step).Add("score", score).Add("timestamp", timestamp));
}
void WrapperAnalyticsService::TrackLeagueCompleted(configuration::LeaderboardType type, std::int32_t score,
                                                   Text outcome, Text from, Text to) {
    // Outcome, from and to are texts of the caller's choosing and sent unchecked; the type goes by
    // its enumerator.
    Send("league_completed", Parameters()
                                 .Add("type", type)
                                 .Add("outcome", outcome)
                                 .Add("score", score)
                                 .Add("from", from)
                                 .Add("to", to));
}
void WrapperAnalyticsService::TrackLeaderboardScore(std::int32_t score, configuration::LeaderboardType type,
                                                    Text league, std::int32_t playerScore,
                                                    std::int32_t playerPlace, Text source) {
    // The first argument is sent as score and playerScore as total_score; the two numbers are only
    // passed on, not added up here.
    Send("leaderboard_score", Parameters()
                                  .Add("type", type)
                                  .Add("league", league)
                                  .Add("score", score)
                                  .Add("total_score", playerScore)
                                  .Add("place", playerPlace)
                                  .Add("source", source));
}
void WrapperAnalyticsService::TrackExpeditionStart(Text heroName) {
    // The expedition events are spelled with hyphens and their keys with capitals. Both are part
    // of what is sent, so another spelling would make a different event.
    Send("expedition-hero-start", Parameters().Add("HeroName", heroName));
}
void WrapperAnalyticsService::OnHeroExpeditionComplete(Text heroName, bool isCanceled) {
    // A cancelled expedition sends the finish, too, with Canceled as 1.
    Send("expedition-hero-finish", Parameters().Add("HeroName", heroName).Add("Canceled", isCanceled));
}
void WrapperAnalyticsService::OnCommonRewardReceived(std::int32_t current, std::int32_t max) {
    // Both numbers are sent, so that progress can be read as 2 of 5, say.
    Send("expedition-common-reward-taken", Parameters().Add("CurrentReward", current).Add("MaxReward", max));
}
void WrapperAnalyticsService::TrackEventReward(std::int32_t eventIndex, std::int32_t eventStage,
                                               Text rewardType, Text rewardName, std::int32_t amount) {
    // One reward for each call; a stage with three rewards takes three calls with the same event
    // and event_stage.
    Send("custom_event_reward", Parameters()
                                    .Add("event", eventIndex)
                                    .Add("event_stage", eventStage)
                                    .Add("reward_type", rewardType)
                                    .Add("reward_name", rewardName)
                                    .Add("amount", amount));
}
void WrapperAnalyticsService::TrackEventRefill(std::int32_t eventIndex, std::int32_t hardSpent) {
    // This sends no hard_spend; that takes a call of TrackHardCurrencySpend.
    Send("custom_event_refill", Parameters().Add("event", eventIndex).Add("hard", hardSpent));
}

}  // namespace game
